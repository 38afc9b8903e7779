/*
 * Checks the settings of a user over HTTP: the account record, custom settings and links to
 * outside services. Each test starts with fresh servers and a fresh user, and within a test the
 * order of calls matters, as later steps build on what earlier ones stored. Tags are the common
 * thread: an answer's `etag` sent back as `If-Match` lets a change through while it is current and
 * ends in 412 once it is old.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { HttpRequest } from '@/base/http'
import { ServerSettings } from '@/base/ServerSettings'
import { Visitor } from '@sandbox/cloud/account/Visitor'
import { refused, serveUser } from '@sandbox/cloud/serveUser'

let served: Awaited<ReturnType<typeof serveUser>>
beforeEach(async () => void (served = await serveUser()))
afterEach(() => served.stop())
const ask: typeof served.ask = (...asked) => served.ask(...asked)

test('a change made to an old version is refused; without a version it holds', async () => {
  const { etag } = await ask<{ etag: string }>('PUT /1/halcyx/~/account/', { country_code: 'JP' })
  const next = await ask<{ etag: string }>(
    'PUT /1/halcyx/~/account/',
    { country_code: 'TW' },
    { headers: { 'If-Match': etag } },
  )
  expect(next.etag).not.toBe(etag)
  const stale = ask('PUT /1/halcyx/~/account/', { country_code: 'US' }, { headers: { 'If-Match': etag } })
  await expect(stale).rejects.toMatchObject(refused(412, 'precondition_failed'))
  // An empty change sent without a tag gives the record back, which shows that the refused "US"
  // wasn't stored.
  expect(await ask('PUT /1/halcyx/~/account/', {})).toMatchObject({ country_code: 'TW' })
})

test('custom settings are found by any of their keys and deleted by all of them', async () => {
  const at = (params: HttpRequest['params']) => ({ params })
  await ask('PUT /1/halcyx/~/custom_settings/', { value: 'true' }, at({ key1: 'never', key2: 7 }))
  await ask('PUT /1/halcyx/~/custom_settings/', { value: 'false' }, at({ key1: 'never', key2: 8 }))
  // The same keys as in the first PUT, so this replaces that entry instead of adding a third. The
  // number 7 travels in the query and comes back as the text "7".
  const stored = await ask<{ etag: string }>(
    'PUT /1/halcyx/~/custom_settings/',
    { value: 'false' },
    at({ key1: 'never', key2: 7 }),
  )
  expect(stored).toMatchObject({ key1: 'never', key2: '7', key3: null, client: null, value: 'false' })
  const count = async (params?: HttpRequest['params']) =>
    (await ask<{ items: unknown[] }>('GET /1/halcyx/~/custom_settings/', undefined, { params })).items.length
  // In turn: no filter finds both entries, the shared key1 finds both, key2=8 finds one, and an
  // unknown key1 finds none.
  expect([await count(), await count({ key1: 'never' }), await count({ key2: 8 }), await count({ key1: 'x' })]).toEqual(
    [2, 2, 1, 0],
  )
  // Addresses the entry with an empty key2, which doesn't exist. It succeeds without deleting
  // anything, as the count of 2 below confirms.
  await ask('DELETE /1/halcyx/~/custom_settings/', undefined, at({ key1: 'never' }))
  const stale = ask('DELETE /1/halcyx/~/custom_settings/', undefined, {
    params: { key1: 'never', key2: 7 },
    headers: { 'If-Match': 'old' },
  })
  await expect(stale).rejects.toMatchObject(refused(412, 'precondition_failed'))
  expect(await count()).toBe(2)
  await ask('DELETE /1/halcyx/~/custom_settings/', undefined, {
    params: { key1: 'never', key2: 7 },
    headers: { 'If-Match': stored.etag },
  })
  expect(await count()).toBe(1)
})

test('a service of another house is linked with the code that its own page gives to the app', async () => {
  interface Service {
    service_id: number
    authorization_url: string
    cooperation_setting: object | null
  }
  const findStrava = async () =>
    (await ask<{ items: Service[] }>('GET /1/halcyx/~/external_cooperations/')).items.find(
      (one) => one.service_id === 2,
    )!
  const { authorization_url, cooperation_setting } = await findStrava()
  expect(cooperation_setting).toBeNull()
  // Plays the browser in which the user opens the consent page and sends its form; what comes back
  // is the address that leads to the app.
  const visitor = new Visitor()
  expect(await visitor.open(`${authorization_url}&state=eyJ1dWlkIjoiYSJ9==`)).toContain('Connect Orvanta with Strava?')
  const returned = new URL(await visitor.send({}))
  expect(returned.href.startsWith(ServerSettings.CommonPF.REDIRECT_URI.replace('login', 'link'))).toBe(true)
  // The equals signs must survive being put into the query and read out again, because the app
  // recognizes its own attempt by the state.
  expect(returned.searchParams.get('state')).toBe('eyJ1dWlkIjoiYSJ9==')

  const path = '/1/halcyx/~/external_cooperations/2/'
  const link = { authorization_code: returned.searchParams.get('code'), upload_sync_flag: true }
  // Has to run before the link exists: flags alone can't create one, whereas the same kind of
  // request succeeds further down.
  await expect(ask(`PUT ${path}`, { upload_sync_flag: true })).rejects.toMatchObject(
    refused(404, 'cooperation_setting_not_found'),
  )
  await expect(ask(`PUT ${path}`, { authorization_code: 'guess' })).rejects.toMatchObject(
    refused(401, 'authentication_error'),
  )
  expect(await ask(`PUT ${path}`, link)).toMatchObject({ upload_sync_flag: true })
  // The code was used up by the call before, so even the same request fails now.
  await expect(ask(`PUT ${path}`, link)).rejects.toMatchObject(refused(401, 'authentication_error'))
  // Only the map flag is sent, and the upload flag set earlier has to remain.
  expect(await ask(`PUT ${path}`, { map_sync_flag: true })).toMatchObject({
    upload_sync_flag: true,
    map_sync_flag: true,
  })
  expect((await findStrava()).cooperation_setting).toMatchObject({
    upload_sync_flag: true,
    sync_status: 0,
    error_items: [],
  })
  await ask(`DELETE ${path}`)
  expect((await findStrava()).cooperation_setting).toBeNull()
})
