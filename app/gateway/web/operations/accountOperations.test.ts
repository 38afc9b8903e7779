/*
 * Runs the account operations against a sandbox cloud that is started anew for each test and
 * stopped after it. The first test signs in by code, password and refresh token in turn, then
 * searches the log for what must not be there. The second changes a profile and follows the
 * registration state through joining, leaving and a prepared answer.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { ServerSettings } from '@/base/ServerSettings'
import type { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import type { Failure, Success } from '@/gateway/web/WebComponentFrame'
import { Visitor } from '@sandbox/cloud/account/Visitor'
import { serveComponent } from '@sandbox/cloud/serveComponent'

const { CLIENT_ID, REDIRECT_URI } = ServerSettings.CommonPF
/**
 * The signs +, &, =, % and the space have a meaning of their own in forms and addresses, so
 * signing in works only if they are encoded on the way.
 */
const [mail, password] = ['emi+run@example.com', 'long&way=up %']

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => {
  served = await serveComponent()
  served.cloud.addPerson(mail, password)
})
afterEach(() => served.stop())

type Grant = (successCallback: Success<AccessTokenInformationData>, errorCallback: Failure) => void
/**
 * Turns the pair of callbacks into a promise: success resolves it, and a failure rejects it with
 * the value that the error callback got.
 */
const signIn = (grant: Grant) => new Promise<AccessTokenInformationData>((resolve, reject) => grant(resolve, reject))

/**
 * Plays the browser's part: opens the login page, sends the form and takes the code from the query
 * of the address that comes back. The person must have been added to the cloud before.
 */
async function getCode(): Promise<string> {
  const visitor = new Visitor()
  const asked = { response_type: 'code', client_id: CLIENT_ID, redirect_uri: REDIRECT_URI, state: 's', prompt: 'login' }
  await visitor.open(`${served.address}/account/login/?${new URLSearchParams(asked)}`)
  return new URL(await visitor.send({ mail, password })).searchParams.get('code')!
}

test('each way to sign in gives a token, and nothing secret is logged', async () => {
  // The spy has to be in place before the first request, or lines logged earlier would escape the
  // search below.
  const log = vi.spyOn(console, 'log')
  // Restores console.log even when an expectation fails halfway.
  onTestFinished(() => log.mockRestore())
  const { component } = served
  const code = await getCode()
  const byCode = await signIn((...callbacks) => component.getAuthTokenWithCode(code, REDIRECT_URI, ...callbacks))
  expect(byCode).toMatchObject({ tokenType: 'Bearer', expiresIn: 3600, idToken: expect.stringMatching(/^.+\..+\..+$/) })
  // issueDate comes from the clock at the time of reading and so lies slightly in the past, where
  // diffNow is negative; hence the absolute value.
  expect(Math.abs(byCode.issueDate!.diffNow('seconds').seconds)).toBeLessThan(60)

  const byPassword = await signIn((...callbacks) => component.getAuthTokenWithPassword(mail, password, ...callbacks))
  expect(byPassword).toMatchObject({ userId: byCode.userId, idToken: null })

  const sent = byPassword.refreshToken!
  const renewed = await signIn((...callbacks) => component.getAuthTokenWithRefreshToken(sent, ...callbacks))
  expect(renewed).toMatchObject({ userId: byCode.userId, refreshToken: sent, idToken: null })
  const key = await new Promise((resolve, reject) =>
    component.getLoginOnetimeKey(renewed.accessToken!, renewed.userId!, resolve, reject),
  )

  const wrong = signIn((...callbacks) => component.getAuthTokenWithPassword(mail, 'guess', ...callbacks))
  await expect(wrong).rejects.toEqual({ httpStatusCode: 400, reason: 'invalid_grant', isTimeoutErrorOccured: false })

  const logged = log.mock.calls.flat().join('\n')
  const secrets = [byCode, byPassword, renewed].flatMap((token) => [
    token.accessToken,
    token.refreshToken,
    token.idToken,
  ])
  // The password is looked for as typed and as encoded, where it reads long%26way%3Dup%20%25.
  for (const secret of [code, password, encodeURIComponent(password), key, ...secrets]) {
    // Signing in by password or refresh token gives a null idToken, which is no text to search
    // for.
    if (secret) expect(logged).not.toContain(secret)
  }
})

test('a profile is changed in part; who leaves the service is no longer registered', async () => {
  const { call, component, user } = served
  const profile = await call(component.getUserInfo)
  expect(profile).toMatchObject({ userId: user, emailAddress: 'runner@example.com', subEmailAddress: null })
  const change = Object.assign(profile, { familyName: 'Mori', givenName: null, sex: '2' })
  // setUserInfo takes an access token and finds the user in the record, so it is wrapped by hand
  // here. isEmailAddressVerified is not among the members sent, and must still be there
  // afterwards.
  const changed = await new Promise((resolve, reject) => component.setUserInfo(served.token, change, resolve, reject))
  expect(changed).toMatchObject({ familyName: 'Mori', sex: '2', isEmailAddressVerified: true })

  expect(await call(component.setRegistrationState, true)).toEqual({ registrationFlag: true, isUserDeleted: false })
  expect(await call(component.accountWithdraw)).toEqual({ registrationFlag: false, isUserDeleted: false })
  expect(await call(component.getRegistrationState)).toEqual({ registrationFlag: false, isUserDeleted: false })
  // From here the answer is prepared: user_delete is the name that the reader of
  // setRegistrationState looks for, so isUserDeleted turns true.
  served.cloud.faults.answer('registration_state', { registration_state: false, user_delete: true })
  expect(await call(component.setRegistrationState, false)).toEqual({ registrationFlag: false, isUserDeleted: true })
})
