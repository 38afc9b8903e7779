/*
 * Exercises sign-in, token renewal and the storing of a login through the web manager, against a
 * sandbox cloud and a datastore that `withWebManager` supplies. `user` begins with a token in the
 * database, while `other` is known to the cloud and signs in during a test. `whoAmI` is the probe:
 * it succeeds only if the call went out with a token that fits the id it asks for. Tokens grow old
 * by a rewritten issue date or a faked clock, and races are made by holding the token request
 * while the test changes something.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { ServerSettings } from '@/base/ServerSettings'
import type { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { Visitor } from '@sandbox/cloud/account/Visitor'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import type { WebManagerServiceImplement } from './WebManagerServiceImplement'

const { datastore, main, web, open, call, run } = withWebManager()
/**
 * The plus, the ampersand, the percent sign and the spaces change under URL encoding, so a request
 * that pasted them in raw would garble them.
 */
const [mail, password] = ['other+runner@example.com', 'down & up %']
const tokenRequest = '/oauth2/auth/token/'
let manager: WebManagerServiceImplement
let user: string
let other: string
beforeEach(() => {
  ;({ manager, user } = web)
  other = web.cloud.addPerson(mail, password)
})

const signIn = () => call(manager.authenticationCommonPFWithPassword, mail, password)
/**
 * This one is a prototype method that needs its `this`, so it is called through the manager, not
 * handed over like the operations. It calls neither callback when nobody has just signed in, so
 * sign in first.
 */
const save = () => run((...callbacks) => manager.saveTemporaryAuthenticationInfo(...callbacks))
const whoAmI = async (userId: string) => (await call(manager.getUserInfo, userId)).userId
const stored = () => main(datastore.getAccessTokenInfo, user) as Promise<AccessTokenInformationData>
/** The user's stored token becomes one that has worked for so many milliseconds. */
const age = async (milliseconds: number) =>
  main(
    datastore.setAccessTokenInfo,
    Object.assign(await stored(), { issueDate: DateTime.now().minus({ milliseconds }).startOf('second') }),
  )
/**
 * A failure comes as two values, the database's error and then the web's; null in front means that
 * the database had none.
 */
const webFailure = (errorCode: WebErrorCode) => [null, expect.objectContaining({ errorCode })]

test('who signs in is so for now, then for good or not at all', async () => {
  expect(await signIn()).toBe(other)
  // The token in memory serves calls for any id, so this one asks for `user` with the token of
  // `other` and is refused.
  await expect(whoAmI(user)).rejects.toBeDefined()
  manager.invalidTemporaryAuthentication()
  expect(await whoAmI(user)).toBe(user)

  await signIn()
  await save()
  expect(await main(datastore.getLoginInfo)).toMatchObject({ userId: other })
  expect(await Promise.all([whoAmI(other), whoAmI(user)])).toEqual([other, user])
  // A manager that has just been opened holds no token in memory, so this answer rests on what was
  // stored.
  expect((await call(open().getUserInfo, other)).userId).toBe(other)
})

test('a sign-in that fails leaves the one before it', async () => {
  await signIn()
  // The request throws before `useForNow` is reached, so the token in memory is replaced only by a
  // sign-in that succeeded.
  const wrong = call(manager.authenticationCommonPFWithPassword, mail, 'guess')
  await expect(wrong).rejects.toEqual(webFailure(WebErrorCode.POST_AUTH_TOKEN_PASS_INVALID_GRANT))
  expect(await whoAmI(other)).toBe(other)
  const unknown = call(manager.authenticationWithCode, 'guess')
  await expect(unknown).rejects.toEqual(webFailure(WebErrorCode.POST_AUTH_TOKEN_CODE_INVALID_GRANT))
  expect(await whoAmI(other)).toBe(other)
})

/**
 * Goes through the log-in page as a browser would; the code is a query parameter of the address to
 * which the page sends the visitor afterwards.
 */
async function getCode(): Promise<string> {
  const { CLIENT_ID, REDIRECT_URI, UI_PATH } = ServerSettings.CommonPF
  const visitor = new Visitor()
  const asked = { response_type: 'code', client_id: CLIENT_ID, redirect_uri: REDIRECT_URI, state: 's', prompt: 'login' }
  await visitor.open(`${UI_PATH}/login/?${new URLSearchParams(asked)}`)
  return new URL(await visitor.send({ mail, password })).searchParams.get('code')!
}

test('a code lets in whom the account platform vouches for, and no secret is logged', async () => {
  const logged = (['log', 'error', 'warn'] as const).map((level) => vi.spyOn(console, level))
  onTestFinished(() => logged.forEach((spy) => spy.mockRestore()))
  const code = await getCode()
  expect(await call(manager.authenticationWithCode, code)).toBe(other)
  await save()
  const token = (await main(datastore.getAccessTokenInfo, other))!
  // Forces a renewal of `user`'s token, so that the trace lines of that path are in the text
  // searched below.
  await age(3600_000)
  await whoAmI(user)
  await signIn()

  // The made-up id token doesn't pass `validateIdToken`, which throws before `useForNow`; the
  // sign-in just above therefore stays in force.
  web.cloud.faults.answer(tokenRequest, { access_token: 'forged', subject_id: user, id_token: 'a.b.c' })
  const forged = call(manager.authenticationWithCode, code)
  await expect(forged).rejects.toEqual(webFailure(WebErrorCode.OTHER_ERROR))
  expect(await whoAmI(other)).toBe(other)

  const text = logged.flatMap((spy) => spy.mock.calls.flat()).join('\n')
  // Shows that the spies caught the manager's traces; with an empty text the search for secrets
  // would prove nothing.
  expect(text).toContain('[WebManager] getAccessTokenInfo')
  const { accessToken, refreshToken, idToken } = token
  // The password is looked for both raw and encoded, since a logged request body would hold the
  // second form.
  const secrets = [code, password, encodeURIComponent(password), accessToken, refreshToken, idToken, 'forged']
  for (const secret of [...secrets, ServerSettings.CommonPF.CLIENT_SECRET]) expect(text).not.toContain(secret)
})

// The margin is 60 seconds and the comparison includes its edge: with 60,000 ms left the stored
// token is used, with 59,999 it is renewed.
test.each([
  [60_000, true],
  [59_999, false],
])('a token that works for another %i ms is used: %s', async (left, isUsed) => {
  const token = await stored()
  const end = token.issueDate!.toMillis() + token.expiresIn! * 1000
  // Only `Date` is faked. Real timers keep running, so that requests and the database can still
  // finish.
  vi.useFakeTimers({ toFake: ['Date'], now: end - left })
  onTestFinished(() => void vi.useRealTimers())
  expect(await whoAmI(user)).toBe(user)
  const next = await stored()
  expect(next.accessToken === token.accessToken).toBe(isUsed)
  expect(next.refreshToken).toBe(token.refreshToken)
})

test('a phone whose clock runs ahead lets its user in, and goes on after it was set back', async () => {
  const { cloud } = web
  const [start, minute] = [Date.now(), 60_000]
  vi.useFakeTimers({ toFake: ['Date'], now: start + 600 * minute })
  onTestFinished(() => void vi.useRealTimers())
  cloud.now = () => DateTime.fromMillis(start)
  expect(await call(manager.authenticationWithCode, await getCode())).toBe(other)
  await save()

  // By the phone's former clock the token would work for ten hours yet.
  vi.setSystemTime(start + 61 * minute)
  cloud.now = () => DateTime.now()
  // The token was issued at minute 600 of the phone's former clock and it is now minute 61, so its
  // issue date lies 539 minutes ahead. `isValid` takes such a date for unusable, and the token is
  // renewed.
  expect(await whoAmI(other)).toBe(other)
})

test('who signs in while a token is being renewed stays signed in, and each call runs as its own user', async () => {
  await age(3600_000)
  // The order matters in these races: set the hold, start the call, wait until its request is
  // there, change the state, then release. The sign-in below isn't held up by it and ends before
  // the release.
  const renewal = web.cloud.faults.hold(tokenRequest)
  const waiting = whoAmI(user)
  await renewal.isReady
  await signIn()
  renewal.release()
  // This call began without a token in memory, so its renewed token goes to the database and
  // leaves the one of `other` alone.
  expect(await waiting).toBe(user)
  expect(await whoAmI(other)).toBe(other)
  await save()
  expect(await main(datastore.getLoginInfo)).toMatchObject({ userId: other })
  expect(await Promise.all([whoAmI(other), whoAmI(user)])).toEqual([other, user])
})

test('a sign-in that was dropped doesn’t return with its renewed token', async () => {
  // Thirty seconds are less than the margin of sixty, so the token needs renewing as soon as it is
  // used.
  web.cloud.tokenLifetime = 30
  await signIn()
  const renewal = web.cloud.faults.hold(tokenRequest)
  const waiting = whoAmI(other)
  await renewal.isReady
  // Memory no longer holds the token that the renewal started from, so the new one isn't put
  // there. It still serves the call that waits.
  manager.invalidTemporaryAuthentication()
  renewal.release()
  expect(await waiting).toBe(other)
  expect(await whoAmI(user)).toBe(user)
})

test('a token that was renewed while its user logged out isn’t kept', async () => {
  await age(3600_000)
  const renewal = web.cloud.faults.hold(tokenRequest)
  const waiting = whoAmI(user)
  await renewal.isReady
  // The stored record loses its tokens, so its refresh token differs from the one being renewed
  // and the result isn't written.
  await main(datastore.setAccessTokenInfo, { userId: user })
  renewal.release()
  expect(await waiting).toBe(user)
  expect((await stored()).accessToken).toBeUndefined()
})

test('without a token nobody is asked', async () => {
  // Requests made while the test was set up must not count.
  web.cloud.journal.length = 0
  const nobody = [expect.objectContaining({ errorCode: DatastoreError.DB_FATAL_ERROR }), null]
  await expect(whoAmI('nobody')).rejects.toEqual(nobody)
  await age(3600_000)
  web.cloud.faults.answer(tokenRequest, new Refusal(503, 'temporarily_unavailable'))
  const unavailable = webFailure(WebErrorCode.POST_AUTH_TOKEN_REFRESH_TEMPORARILY_UNAVAILABLE)
  await expect(whoAmI(user)).rejects.toEqual(unavailable)
  // `authorize` threw both times, so no question for a user went out.
  expect(web.cloud.journal).toEqual([])
  // The refusal was for one request only, and the failed renewal left the stored refresh token in
  // place, so the next try succeeds.
  expect(await whoAmI(user)).toBe(user)
})
