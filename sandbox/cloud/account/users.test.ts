/*
 * Exercises the account calls through a served cloud that is started before each test and stopped
 * after it. The first test varies the token: one of another user, none at all, and one that has
 * run out. The second follows a newcomer from an empty profile to withdrawal; its steps build on
 * each other, so their order matters.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { refused, serveUser } from '@sandbox/cloud/serveUser'

let served: Awaited<ReturnType<typeof serveUser>>
beforeEach(async () => void (served = await serveUser()))
afterEach(() => served.stop())
/**
 * Looks up served at the moment of the call, because beforeEach fills it in after this line has
 * run.
 */
const ask: typeof served.ask = (...asked) => served.ask(...asked)

test('what belongs to a user is open to that user’s living token alone', async () => {
  const stranger = served.cloud.addPerson('stranger@example.com', 'long-way-up')
  await expect(ask(`GET /1/users/${stranger}/`)).rejects.toMatchObject(refused(403, 'forbidden'))
  const unproven = refused(401, 'access_token_verification_failed')
  const nameless = ask('GET /1/halcyx/~/account/', undefined, { headers: { Authorization: '' } })
  await expect(nameless).rejects.toMatchObject(unproven)
  // Moves the clock on by the token's whole lifetime, so that the token accepted until now has run
  // out.
  served.cloud.now = () => DateTime.utc().plus({ seconds: served.cloud.tokenLifetime })
  await expect(ask('GET /1/halcyx/~/account/')).rejects.toMatchObject(unproven)
  // This path names no user, so admit lets it pass; the token is demanded all the same.
  await expect(ask('GET /1/halcyx/agps/')).rejects.toMatchObject(unproven)
})

test('a newcomer says who they are, registers, and leaves nothing behind in the service', async () => {
  expect(await ask('GET /1/~/')).not.toHaveProperty('country')
  await expect(ask('GET /1/halcyx/~/account/')).rejects.toMatchObject(refused(404, 'account_trace_not_found'))
  const configuration = ask('GET /1/halcyx/~/application_config/')
  await expect(configuration).rejects.toMatchObject(refused(404, 'application_config_not_found'))
  const profile = { language: 'ja', country: 'JP', time_zone: 'Asia/Tokyo', sex: '2', date_of_birth: '1991-04-12' }
  expect(await ask('PUT /1/~/', profile)).toMatchObject({ id: served.user, ...profile })
  // A single member changes and the others stay as the call before left them.
  expect(await ask('PUT /1/~/', { sex: '1' })).toMatchObject({ ...profile, sex: '1' })
  await expect(ask('PUT /1/~/', { sex: 'male' })).rejects.toMatchObject(refused(400, 'validation_error'))

  await ask('PUT /1/halcyx/~/account/', { country_code: 'JP', last_login_datetime: '2026-03-01T00:00:00Z' })
  // Language and time zone come from the profile, since the account was sent neither.
  expect(await ask('GET /1/halcyx/~/application_config/')).toMatchObject({ language: 'ja', time_zone: 'Asia/Tokyo' })
  const registration = '/1/~/service/registration_state/'
  expect(await ask(`GET ${registration}`)).toEqual({ registration_state: false })
  expect(await ask(`PUT ${registration}`, { registration_state: true })).toMatchObject({ registration_state: true })

  expect(await ask('POST /1/halcyx/~/withdraw/')).toEqual({ registration_state: false, user_deleted: false })
  await expect(ask('GET /1/halcyx/~/account/')).rejects.toMatchObject(refused(404, 'account_trace_not_found'))
  // Leaving the service removes the account trace but keeps the person and the profile.
  expect(await ask('GET /1/~/')).toMatchObject({ country: 'JP' })
})
