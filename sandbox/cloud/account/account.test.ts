/*
 * Leads a visitor with a browser, and the app's own requests, through the account pages and the
 * token address of real servers. A sign-in opens `loginPage`, sends its form, takes the code out
 * of the address that the answer leads to and exchanges it for tokens. The visitor keeps cookie
 * and page from call to call, so the order of `open` and `send` counts; servers and visitor are
 * new for each test. Time passes by replacing the servers' clock, not by waiting.
 */
import { createHash, randomBytes } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { request } from '@/base/http'
import { ServerSettings } from '@/base/ServerSettings'
import { serveCloud } from '@sandbox/cloud/serveCloud'
import { temporaryFolder } from '@sandbox/temporaryFolder'
import { Visitor } from './Visitor'

const { CLIENT_ID, CLIENT_SECRET, ISSUER, REDIRECT_URI } = ServerSettings.CommonPF
/**
 * Both hold characters that mean something else in a form: unencoded, the plus would arrive as a
 * blank, and the percent sign would begin an escape.
 */
const [mail, password] = ['emi+run@example.com', 'long+way%up']

let served: Awaited<ReturnType<typeof serveCloud>>
let visitor: Visitor
beforeEach(async () => {
  served = await serveCloud()
  visitor = new Visitor()
})
afterEach(() => served.stop())

/**
 * The changes come last and so replace the usual members, `prompt` among them.
 */
const loginPage = (changes: Readonly<Record<string, string>> = {}) => {
  const asked = { response_type: 'code', client_id: CLIENT_ID, redirect_uri: REDIRECT_URI, state: 'st4te' }
  return `${served.address}/account/login/?${new URLSearchParams({ ...asked, prompt: 'login', ...changes })}`
}
/**
 * If the visitor got a page instead of being sent on, its text is no address and `new URL` throws
 * here.
 */
const codeIn = (returned: string) => new URL(returned).searchParams.get('code')!

interface Tokens {
  subject_id: string
  access_token: string
  refresh_token: string
  id_token: string
}
/** As the app asks: a form whose members are joined as they stand. */
const askTokens = (form: string, query = '') =>
  request<Tokens>({
    method: 'POST',
    url: `${served.address}/oauth2/auth/token/${query}`,
    headers: {
      Authorization: `Basic ${btoa(`${CLIENT_ID}:${CLIENT_SECRET}`)}`,
      'Content-Type': 'application/x-www-form-urlencoded',
    },
    data: form,
  })
/**
 * What is in `more` is joined as it stands, so it has to begin with an ampersand.
 */
const exchange = (code: string, more = '') =>
  askTokens(`grant_type=authorization_code&code=${code}&redirect_uri=${REDIRECT_URI}${more}`)
/**
 * Signs in without a page. Name and password are encoded here because `askTokens` doesn't do it.
 */
const signIn = (secret: string) =>
  askTokens(
    `grant_type=password&username=${encodeURIComponent(mail)}&password=${encodeURIComponent(secret)}`,
    '?subject=user',
  )
const refusal = (status: number, error: string) => ({ status, data: { error } })

test('who signs up returns to the app with a code that works once, and can sign in with the same words', async () => {
  await visitor.open(loginPage({ prompt: 'register' }))
  const returned = await visitor.send({ mail, password })
  expect(returned).toMatch(new RegExp(`^${REDIRECT_URI}\\?code=[\\w-]+&state=st4te$`))
  const { data } = await exchange(codeIn(returned))
  // The middle one of the token's three parts holds the claims. Its signature isn't looked at
  // here.
  const claims = JSON.parse(Buffer.from(data.id_token.split('.')[1], 'base64url').toString()) as { exp: number }
  expect(claims).toMatchObject({ iss: ISSUER, aud: CLIENT_ID, sub: data.subject_id })
  // `exp` counts seconds and `Date.now()` milliseconds.
  expect(claims.exp * 1000).toBeGreaterThan(Date.now())
  await expect(exchange(codeIn(returned))).rejects.toMatchObject(refusal(400, 'invalid_grant'))

  await visitor.open(loginPage())
  // The address in capitals must lead to the same person, not to a second account.
  const { data: again } = await exchange(codeIn(await visitor.send({ mail: mail.toUpperCase(), password })))
  expect(again.subject_id).toBe(data.subject_id)
  expect((await signIn(password)).data.subject_id).toBe(data.subject_id)
  const { data: renewed } = await askTokens(`grant_type=refresh_token&refresh_token=${data.refresh_token}`)
  expect(renewed).toMatchObject({ subject_id: data.subject_id, token_type: 'Bearer', expires_in: 3600 })
})

test('a code is for the one who has asked for it', async () => {
  served.cloud.addPerson(mail, password)
  const proof = randomBytes(32).toString('base64url')
  // The page learns only the hash; the proof itself is shown when the code is exchanged.
  const challenge = createHash('sha256').update(proof).digest('base64url')
  const askCode = async () => {
    await visitor.open(loginPage({ code_challenge: challenge, code_challenge_method: 'S256' }))
    return codeIn(await visitor.send({ mail, password }))
  }
  // Each attempt takes a fresh code, so that none is refused merely because an earlier attempt has
  // used it up.
  await expect(exchange(await askCode())).rejects.toMatchObject(refusal(400, 'invalid_grant'))
  await expect(exchange(await askCode(), '&code_verifier=guess')).rejects.toMatchObject(refusal(400, 'invalid_grant'))
  expect((await exchange(await askCode(), `&code_verifier=${proof}`)).status).toBe(200)
  const late = await askCode()
  // The same proof has just been accepted, so only the age of 61 seconds can be the reason for the
  // refusal.
  served.cloud.now = () => DateTime.utc().plus({ seconds: 61 })
  await expect(exchange(late, `&code_verifier=${proof}`)).rejects.toMatchObject(refusal(400, 'invalid_grant'))
})

// Each row spoils one thing in a link that otherwise works. The second address begins with the
// right one, so comparing only the beginning would let it pass.
test.each<Record<string, string>>([
  { redirect_uri: 'https://stranger.example/' },
  { redirect_uri: `${REDIRECT_URI}.stranger.example` },
  { client_id: 'stranger' },
  { code_challenge: 'open', code_challenge_method: 'plain' },
])('nobody is sent away by the link of a stranger: %o', async (changes) => {
  served.cloud.addPerson(mail, password)
  // The good page comes first for its cookie and hidden proof, which `open` sends along with the
  // form. Without them the form could be refused for that reason, and the link would go untested.
  await visitor.open(loginPage())
  const answer = await visitor.open(loginPage(changes), { mail, password })
  expect(answer).toContain('This link doesn’t come from the app')
  expect(answer.split('</style>')[1]).not.toContain('stranger')
})

test('a form from elsewhere does nothing, not even with the right password', async () => {
  served.cloud.addPerson(mail, password)
  await visitor.open(loginPage())
  // The form's own members come after the hidden proof, so the guess replaces it. The new visitor
  // in the next line has neither cookie nor proof.
  expect(await visitor.send({ mail, password, proof: 'guess' })).toContain('open for too long')
  expect(await new Visitor().open(loginPage(), { mail, password })).toContain('open for too long')
})

test('five wrong passwords close the account for ten minutes, on the page and for the app', async () => {
  served.cloud.addPerson(mail, password)
  await visitor.open(loginPage())
  for (let time = 0; time < 4; time++) {
    expect(await visitor.send({ mail, password: 'wrong-one' })).toContain('don’t match')
  }
  // The fifth wrong one comes by the app's way and closes the account, so both ways share one
  // count. Afterwards even the right password is refused on the page.
  await expect(signIn('wrong-one')).rejects.toMatchObject(refusal(400, 'account_locked'))
  expect(await visitor.send({ mail, password })).toContain('Too many wrong passwords')
  served.cloud.now = () => DateTime.utc().plus({ minutes: 11 })
  expect((await signIn(password)).status).toBe(200)
})

// Each row replaces part of a sign-up that would do. In the last one the password is the address
// itself.
test.each([
  [{ mail: 'emi@home' }, 'whole email address'],
  [{ mail: 'taken@example.com' }, 'already an account'],
  [{ password: 'short-1' }, 'choose another password'],
  [{ password: 'with a blank' }, 'choose another password'],
  [{ mail: 'me@example.com', password: 'me@example.com' }, 'choose another password'],
])('sign-up says what is wrong: %o', async (changes, sentence) => {
  served.cloud.addPerson('taken@example.com', password)
  await visitor.open(loginPage({ prompt: 'register' }))
  expect(await visitor.send({ mail, password, ...changes })).toContain(sentence)
})

test('a forgotten password is replaced by the letter’s link, which works once and ends what the old one opened', async () => {
  served.cloud.addPerson(mail, password)
  // These tokens come from the old password; the end of the test shows that the refresh token has
  // gone with it.
  const { data } = await signIn(password)
  await visitor.open(loginPage())
  await visitor.open(visitor.linkTo('resetPassword'))
  await visitor.send({ mail })
  // The link of the letter is read from the page that answers the request.
  const link = visitor.linkTo('key=')
  await visitor.open(link)
  await visitor.send({ password: 'another-way' })
  await visitor.open(visitor.linkTo('/login/'))
  expect(await visitor.send({ mail, password: 'another-way' })).toContain(`${REDIRECT_URI}?code=`)
  // The used link leads back to the form that asks for a new one.
  expect(await visitor.open(link)).toContain('Send me a link')
  await expect(signIn(password)).rejects.toMatchObject(refusal(400, 'invalid_grant'))
  const renewal = askTokens(`grant_type=refresh_token&refresh_token=${data.refresh_token}`)
  await expect(renewal).rejects.toMatchObject(refusal(400, 'invalid_grant'))
})

test('the app’s key opens the account once; deleting it asks for the password and takes everything along', async () => {
  const user = served.cloud.addPerson(mail, password)
  const headers = { Authorization: `Bearer ${served.cloud.issueToken(user)}` }
  const ask = (path: string, method: 'GET' | 'POST' = 'GET') => request({ method, url: served.address + path, headers })
  const { data } = await ask(`/1/auth/subjects/user/${user}/login_onetime_keys/`, 'POST')
  const withKey = `${served.address}/account/dashboard/?login_onetime_key=${(data as { login_onetime_key: string }).login_onetime_key}`
  const home = await visitor.open(withKey)
  // The visitor doesn't follow by itself, so this is the address it is sent to: the key is no
  // longer in it, and the cookie alone opens the page next.
  expect(home).toBe(`${served.address}/account/dashboard/`)
  expect(await visitor.open(home)).toContain(mail)
  expect(await new Visitor().open(withKey)).toContain('Log in')
  expect(await visitor.send({ act: 'delete', password: 'wrong-one' })).toContain('don’t match')
  expect(await visitor.send({ act: 'delete', password })).toContain('Your account is deleted')
  expect(await visitor.open(home)).toContain('Log in')
  // Asked with the token from before the deletion. The parts of the servers name a missing user
  // differently, hence a code for each path.
  const others = [
    [`/1/users/${user}/`, 'user_not_found'],
    [`/1/halcyx/users/${user}/account/`, 'service_user_not_found'],
    [`/1/halcyx/users/${user}/body_weights/`, 'user_not_found'],
    [`/1/wellness/users/${user}/sleeps/`, 'user_not_found'],
  ]
  for (const [path, code] of others) await expect(ask(path)).rejects.toMatchObject({ status: 404, data: { code } })
})

test('the servers keep no secret that could be read, write none down, and know everybody after a restart', async () => {
  const folder = temporaryFolder()
  // The spies only listen; what is printed still appears.
  const printed = (['log', 'info', 'warn', 'error', 'debug'] as const).map((way) => vi.spyOn(console, way))
  onTestFinished(() => void vi.restoreAllMocks())
  // `served` has to be set anew, since the helpers read the address from it and `afterEach` stops
  // whatever it holds. The first call exchanges the usual servers for ones with a file in the
  // folder.
  const restart = async () => {
    await served.stop()
    served = await serveCloud(join(folder, 'cloud.sqlite'))
  }
  await restart()
  await visitor.open(loginPage({ prompt: 'register' }))
  const code = codeIn(await visitor.send({ mail, password }))
  const { data } = await exchange(code)
  await expect(exchange(code)).rejects.toMatchObject({ status: 400 })
  // Read while the servers still run, with whatever files the database keeps beside its own. In
  // latin1 each byte becomes one character, so plain text can be found within binary data.
  const files = readdirSync(folder).map((file) => readFileSync(join(folder, file), 'latin1'))
  for (const secret of [password, code, data.access_token, data.refresh_token]) {
    expect(files.some((file) => file.includes(secret))).toBe(false)
  }
  // Shows that the search does find what is stored; with an empty folder the loop above would pass
  // as well.
  expect(files.some((file) => file.includes(mail))).toBe(true)
  for (const way of printed) expect(way).not.toHaveBeenCalled()

  await restart()
  expect((await signIn(password)).data.subject_id).toBe(data.subject_id)
  const { status } = await askTokens(`grant_type=refresh_token&refresh_token=${data.refresh_token}`)
  expect(status).toBe(200)
})

test('a page that may not ask anything needs the app’s key', async () => {
  const user = served.cloud.addPerson(mail, password)
  const silent = loginPage({ prompt: 'none' })
  // Even the failure goes back to the app by its address, with the state, instead of showing a
  // page.
  expect(await visitor.open(silent)).toBe(`${REDIRECT_URI}?error=login_required&state=st4te`)
  const { data } = await request<{ login_onetime_key: string }>({
    method: 'POST',
    url: `${served.address}/1/auth/subjects/user/${user}/login_onetime_keys/`,
    headers: { Authorization: `Bearer ${served.cloud.issueToken(user)}` },
  })
  // `silent` already has a query, so the key is joined with an ampersand. The same link now brings
  // a code without any form being sent.
  const returned = await visitor.open(`${silent}&login_onetime_key=${data.login_onetime_key}`)
  expect((await exchange(codeIn(returned))).data.subject_id).toBe(user)
})
