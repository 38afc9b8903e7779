/*
 * Tests the cloud over HTTP against one server that is started once and shared by the whole run.
 * Before each test a new person and token are made, and ask puts both into its requests, so tests
 * don't meet each other's records. What they do share is the server's clock, which is put back
 * after each test.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { request, type HttpRequest } from '@/base/http'
import { ServerSettings } from '@/base/ServerSettings'
import { catalogue } from '../watch/catalogue'
import { Visitor } from './account/Visitor'
import { serveCloud } from './serveCloud'

let served: Awaited<ReturnType<typeof serveCloud>>
let user = ''
let token = ''
beforeAll(async () => void (served = await serveCloud()))
beforeEach(() => {
  // The address carries the id of the person before, so it differs from test to test although the
  // server keeps running.
  user = served.cloud.addPerson(`${user}@example.com`, 'long-way-up')
  token = served.cloud.issueToken(user)
})
// The clock belongs to the shared server. If one test left it moved forward, the tokens of the
// next ones could be refused.
afterEach(() => void (served.cloud.now = () => DateTime.utc()))
afterAll(() => served.stop())

/** Asks as the user; "~" in a path stands for what belongs to them. */
async function ask<Data>(asked: string, data?: object, more: Partial<HttpRequest> = {}): Promise<Data> {
  const [method, path] = asked.split(' ') as [HttpRequest['method'], string]
  // Only the first "~" is replaced, and a path without one is used as it stands.
  const url = served.address + path.replace('~', `/1/halcyx/users/${user}`)
  // The caller's headers come after the token, so that a test can replace Authorization with its
  // own.
  const headers = { Authorization: `Bearer ${token}`, ...more.headers }
  // The merged headers have to follow the spread of more. The other way round, more.headers would
  // push them out and the token would be lost.
  return (await request<Data>({ method, url, data, ...more, headers })).data
}
/**
 * The part of a failed answer that toMatchObject compares; other members of the error don't
 * matter.
 */
const refusal = (status: number, code: string) => ({ status, data: { code } })

test('what belongs to a user is open to that user’s living token alone', async () => {
  const stranger = served.cloud.addPerson('stranger@example.com', 'long-way-up')
  // The token is alive but belongs to somebody else, hence 403 and not the 401 of a token that
  // fails.
  await expect(ask(`GET /1/users/${stranger}/`)).rejects.toMatchObject(refusal(403, 'forbidden'))
  const refused = refusal(401, 'access_token_verification_failed')
  await expect(ask('GET ~/account/', undefined, { headers: { Authorization: '' } })).rejects.toMatchObject(refused)
  // The token was issued just before the test, so a clock moved on by one whole lifetime finds it
  // expired.
  served.cloud.now = () => DateTime.utc().plus({ seconds: served.cloud.tokenLifetime })
  await expect(ask('GET ~/account/')).rejects.toMatchObject(refused)
  // This path names no user, yet it asks for a living token as well.
  await expect(ask('GET /1/halcyx/agps/')).rejects.toMatchObject(refused)
})

test('a newcomer says who they are, registers, and leaves nothing behind in the service', async () => {
  expect(await ask(`GET /1/users/${user}/`)).not.toHaveProperty('country')
  // The profile exists from the start, but the account record and the configuration are not there
  // until the account is first put.
  await expect(ask('GET ~/account/')).rejects.toMatchObject(refusal(404, 'account_trace_not_found'))
  await expect(ask('GET ~/application_config/')).rejects.toMatchObject(refusal(404, 'application_config_not_found'))
  const profile = { language: 'ja', country: 'JP', time_zone: 'Asia/Tokyo', sex: '2', date_of_birth: '1991-04-12' }
  expect(await ask(`PUT /1/users/${user}/`, profile)).toMatchObject({ id: user, ...profile })
  // Only sex is sent; language, country, time zone and birthday have to survive the change.
  expect(await ask(`PUT /1/users/${user}/`, { sex: '1' })).toMatchObject({ ...profile, sex: '1' })
  // The value has to be one of the service's codes, such as the '1' and '2' above; a word is
  // refused.
  await expect(ask(`PUT /1/users/${user}/`, { sex: 'male' })).rejects.toMatchObject(refusal(400, 'validation_error'))

  await ask('PUT ~/account/', { country_code: 'JP', last_login_datetime: '2026-03-01T00:00:00Z' })
  // The account was put without a language or time zone, so the configuration takes both from the
  // profile.
  expect(await ask('GET ~/application_config/')).toMatchObject({ language: 'ja', time_zone: 'Asia/Tokyo' })
  const registration = `/1/users/${user}/service/registration_state/`
  expect(await ask(`GET ${registration}`)).toEqual({ registration_state: false })
  expect(await ask(`PUT ${registration}`, { registration_state: true })).toMatchObject({ registration_state: true })

  // Withdrawing removes the account record but not the person: the account is gone afterwards,
  // while the profile still answers with its country.
  expect(await ask('POST ~/withdraw/')).toEqual({ registration_state: false, user_deleted: false })
  await expect(ask('GET ~/account/')).rejects.toMatchObject(refusal(404, 'account_trace_not_found'))
  expect(await ask(`GET /1/users/${user}/`)).toMatchObject({ country: 'JP' })
})

test('a change made to an old version is refused; without a version it holds', async () => {
  const { etag } = await ask<{ etag: string }>('PUT ~/account/', { country_code: 'JP' })
  // The tag of the first answer is still current here, so the change passes and draws a new tag.
  // That makes the old one stale for the request after it.
  const next = await ask<{ etag: string }>('PUT ~/account/', { country_code: 'TW' }, { headers: { 'If-Match': etag } })
  expect(next.etag).not.toBe(etag)
  const stale = ask('PUT ~/account/', { country_code: 'US' }, { headers: { 'If-Match': etag } })
  await expect(stale).rejects.toMatchObject(refusal(412, 'precondition_failed'))
  // An empty change without a tag is accepted and shows what is stored: TW, so the refused US
  // wrote nothing.
  expect(await ask('PUT ~/account/', {})).toMatchObject({ country_code: 'TW' })
})

test('custom settings are found by any of their keys and deleted by all of them', async () => {
  const at = (params: HttpRequest['params']) => ({ params })
  await ask('PUT ~/custom_settings/', { value: 'true' }, at({ key1: 'never', key2: 7 }))
  await ask('PUT ~/custom_settings/', { value: 'false' }, at({ key1: 'never', key2: 8 }))
  // The same two keys as in the first request, so its value is replaced and the count below stays
  // at two.
  const stored = await ask<{ etag: string }>(
    'PUT ~/custom_settings/',
    { value: 'false' },
    at({ key1: 'never', key2: 7 }),
  )
  // Keys travel in the query and come back as text, 7 as '7'; those that were not given are null.
  expect(stored).toMatchObject({ key1: 'never', key2: '7', key3: null, client: null, value: 'false' })
  const count = async (params?: HttpRequest['params']) =>
    (await ask<{ items: unknown[] }>('GET ~/custom_settings/', undefined, { params })).items.length
  // In order: both settings, both by their common first key, the one whose second key is 8, and
  // none for an unknown key.
  expect([await count(), await count({ key1: 'never' }), await count({ key2: 8 }), await count({ key1: 'x' })]).toEqual(
    [2, 2, 1, 0],
  )
  // One key of two describes no stored setting completely, so nothing is deleted, and the request
  // still succeeds. The count of two further down covers this and the stale tag together.
  await ask('DELETE ~/custom_settings/', undefined, at({ key1: 'never' }))
  const stale = ask('DELETE ~/custom_settings/', undefined, {
    params: { key1: 'never', key2: 7 },
    headers: { 'If-Match': 'old' },
  })
  await expect(stale).rejects.toMatchObject(refusal(412, 'precondition_failed'))
  expect(await count()).toBe(2)
  // With both keys and the current tag one setting goes, and its neighbour with key2 8 remains.
  await ask('DELETE ~/custom_settings/', undefined, {
    params: { key1: 'never', key2: 7 },
    headers: { 'If-Match': stored.etag },
  })
  expect(await count()).toBe(1)
})

test('news, notices and banners speak the caller’s language and reach those whom they are for', async () => {
  const list = async <Item>(path: string, params: HttpRequest['params']) =>
    (await ask<{ items: Item[] }>(`GET ${path}`, undefined, { params })).items
  // The language comes before the spread, so a test could ask in another one.
  const news = (params: HttpRequest['params']) =>
    list<{ title: string; publication_date: string }>('/1/halcyx/news/', { language_id: 'ja', ...params })
  const [newest] = await news({ limit: 1, offset: 0, now: '2026-12-22' })
  expect(newest.title).toBe('次のレースに向けたプラン')
  const day = newest.publication_date.slice(0, 10)
  // The newest item appears at nine: one second earlier the list is shorter by one, while a bare
  // day already includes what is published in its course.
  expect((await news({ now: `${day} 08:59:59` })).length).toBe((await news({ now: day })).length - 1)
  expect((await list<{ value: string }>('~/notifications/', { language: 'zh-TW' }))[0].value).toContain('手錶')
  const banners = async (params: HttpRequest['params']) =>
    (await list<{ content: string }>('~/advertisements/', { language: 'en-US', ...params })).map(
      ({ content }) => content,
    )
  // The app's name alone brings no banner here; the name of a watch adds the one for that model.
  // The review app gets its own without naming a watch.
  expect(await banners({ orvapp_name: 'Orvanta iOS' })).toEqual([])
  expect(await banners({ orvapp_name: 'Orvanta iOS', product_name: 'T-447' })).toEqual(['New straps for your T-447'])
  expect(await banners({ orvapp_name: 'Orvanta_Android_Review' })).toEqual(['Enabled_Review_Android'])
})

test('a service of another house is linked with the code that its own page gives to the app', async () => {
  interface Service {
    service_id: number
    authorization_url: string
    cooperation_setting: object | null
  }
  // Read anew at each call, because the setting changes from null to an object and back during the
  // test.
  const findStrava = async () =>
    (await ask<{ items: Service[] }>('GET ~/external_cooperations/')).items.find((one) => one.service_id === 2)!
  const { authorization_url, cooperation_setting } = await findStrava()
  expect(cooperation_setting).toBeNull()
  const visitor = new Visitor()
  // The state is made up by the caller. It has to come back unchanged with the code, its trailing
  // equals signs included.
  expect(await visitor.open(`${authorization_url}&state=eyJ1dWlkIjoiYSJ9==`)).toContain('Connect Orvanta with Strava?')
  const returned = new URL(await visitor.send({}))
  // The page returns to the link address, which differs from the configured login address in that
  // one word.
  expect(returned.href.startsWith(ServerSettings.CommonPF.REDIRECT_URI.replace('login', 'link'))).toBe(true)
  expect(returned.searchParams.get('state')).toBe('eyJ1dWlkIjoiYSJ9==')

  const path = '~/external_cooperations/2/'
  const link = { authorization_code: returned.searchParams.get('code'), upload_sync_flag: true }
  // Flags alone can change an existing link but can't create one, so before the code is given this
  // is a 404.
  await expect(ask(`PUT ${path}`, { upload_sync_flag: true })).rejects.toMatchObject(
    refusal(404, 'cooperation_setting_not_found'),
  )
  await expect(ask(`PUT ${path}`, { authorization_code: 'guess' })).rejects.toMatchObject(
    refusal(401, 'authentication_error'),
  )
  expect(await ask(`PUT ${path}`, link)).toMatchObject({ upload_sync_flag: true })
  // A code works once. Sending the same body again is refused even though the link exists by now.
  await expect(ask(`PUT ${path}`, link)).rejects.toMatchObject(refusal(401, 'authentication_error'))
  // Once linked, no code is needed, and the flag that was set before stays on.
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

test('every model finds firmware that is newer than its own, of the announced size', async () => {
  const text = await ask<string>('GET /dsc/du/01/DriverUpdateInfo?PR=orvanta')
  // An empty line separates the sections, so splitting there keeps the values of other models out
  // of the search.
  const section = text.split('\r\n\r\n').find((one) => one.startsWith('[T-60 iOS Series;iOS]'))!
  const value = (name: string) => new RegExp(`${name}=(.+)`).exec(section)![1].trim()
  const { firmwareVersion } = catalogue.find(({ name }) => name === 'T-60')!
  // Both versions are strings and are compared as text, character by character.
  expect(value('DriverVersion') > firmwareVersion).toBe(true)
  // Asked for as raw bytes, so that byteLength is the size of the file and not of decoded text.
  const { data } = await request<ArrayBuffer>({ url: value('DriverLocation'), responseType: 'arraybuffer' })
  expect(data.byteLength).toBe(Number(value('DriverSize')))
  expect(text).toContain('[RK-600/500/400 Uploader Series;Uploader]')
  expect((await ask<string>('GET /1/halcyx/agps/')).length).toBeGreaterThan(0)
})

test('the website shows the news, campaigns and where any other link of the app leads', async () => {
  const headers = { 'Accept-Language': 'fr-CA,fr;q=0.9' }
  // Plain fetch without a token: these pages are open to anyone, and only the language header is
  // sent.
  const open = async (path: string) => (await fetch(served.address + path, { headers })).text()
  expect(await open('/app/info')).toContain('3 juin 2024')
  expect(await open('/public/popup/straps')).toContain('De nouveaux bracelets pour votre T-447')
  // The encoded angle brackets have to stay encoded in the page, or the path would become markup.
  expect(await open('/portal/help/%3Cb%3E')).toContain('/help/%3Cb%3E')
  const { headers: answered } = await fetch(`${served.address}/app/info`, { method: 'HEAD' })
  expect(answered.get('last-modified')).toBe('Mon, 03 Jun 2024 09:00:00 GMT')
})
