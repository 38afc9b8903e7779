/*
 * Checks what the cloud gives to everybody: news, notices, banners, firmware, web pages and shared
 * workouts. Each test gets servers and a user of its own, started before it and stopped after it,
 * with the database in memory, so nothing stored by one test reaches the next. Calls through `ask`
 * carry the user's token and give the body of the answer, while plain `fetch` sends no token and
 * so sees the pages as a stranger would.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { request, type HttpRequest } from '@/base/http'
import { serveUser } from '@sandbox/cloud/serveUser'
import { catalogue } from '@sandbox/watch/catalogue'

let served: Awaited<ReturnType<typeof serveUser>>
beforeEach(async () => void (served = await serveUser()))
afterEach(() => served.stop())
/**
 * Looks up `served` at the time of the call, because `beforeEach` puts a new one there for each
 * test.
 */
const ask: typeof served.ask = (...asked) => served.ask(...asked)

test('news, notices and banners speak the caller’s language and reach those whom they are for', async () => {
  const list = async <Item>(path: string, params: HttpRequest['params']) =>
    (await ask<{ items: Item[] }>(`GET ${path}`, undefined, { params })).items
  const news = (params: HttpRequest['params']) =>
    list<{ title: string; publication_date: string }>('/1/halcyx/news/', { language_id: 'ja', ...params })
  const [newest] = await news({ limit: 1, offset: 0, now: '2026-12-22' })
  expect(newest.title).toBe('次のレースに向けたプラン')
  const day = newest.publication_date.slice(0, 10)
  // One second before nine the newest item is still missing, while the bare day counts it in, so
  // the lists differ by exactly one.
  expect((await news({ now: `${day} 08:59:59` })).length).toBe((await news({ now: day })).length - 1)
  expect((await list<{ value: string }>('/1/halcyx/~/notifications/', { language: 'zh-TW' }))[0].value).toContain(
    '手錶',
  )
  const banners = async (params: HttpRequest['params']) =>
    (await list<{ content: string }>('/1/halcyx/~/advertisements/', { language: 'en-US', ...params })).map(
      ({ content }) => content,
    )
  // Without a product name this banner stays away; the next call names the watch and gets it.
  expect(await banners({ orvapp_name: 'Orvanta iOS' })).toEqual([])
  expect(await banners({ orvapp_name: 'Orvanta iOS', product_name: 'T-447' })).toEqual(['New straps for your T-447'])
  expect(await banners({ orvapp_name: 'Orvanta_Android_Review' })).toEqual(['Enabled_Review_Android'])
})

test('every model finds firmware that is newer than its own, of the announced size', async () => {
  const text = await ask<string>('GET /dsc/du/01/DriverUpdateInfo?PR=orvanta')
  const section = text.split('\r\n\r\n').find((one) => one.startsWith('[T-60 iOS Series;iOS]'))!
  const value = (name: string) => new RegExp(`${name}=(.+)`).exec(section)![1].trim()
  // Both sides are texts and are compared character by character. That matches the order of
  // versions as long as their parts have equal widths, since "10" sorts before "9".
  expect(catalogue.every(({ firmwareVersion }) => value('DriverVersion') > firmwareVersion)).toBe(true)
  const { data } = await request<ArrayBuffer>({ url: value('DriverLocation'), responseType: 'arraybuffer' })
  expect(data.byteLength).toBe(Number(value('DriverSize')))
  expect(text).toContain('[RK-600/500/400 Uploader Series;Uploader]')
  expect((await ask<string>('GET /1/halcyx/agps/')).length).toBeGreaterThan(0)
})

test('the website shows the news, campaigns and where any other link of the app leads', async () => {
  const headers = { 'Accept-Language': 'fr-CA,fr;q=0.9' }
  const open = async (path: string) => (await fetch(served.address + path, { headers })).text()
  expect(await open('/app/info')).toContain('3 juin 2024')
  expect(await open('/public/popup/straps')).toContain('De nouveaux bracelets pour votre T-447')
  expect(await open('/public/about-this-app/privacy_en-US.html')).toContain('What we keep')
  // The path has to come back still percent-encoded, not turned into a tag.
  expect(await open('/portal/help/%3Cb%3E')).toContain('/help/%3Cb%3E')
  const { headers: answered } = await fetch(`${served.address}/app/info`, { method: 'HEAD' })
  expect(answered.get('last-modified')).toBe('Mon, 03 Jun 2024 09:00:00 GMT')
})

test('everybody sees a workout while it is shared, and its route only where its owner wants that', async () => {
  const made = await ask<{ id: string }>('POST /1/halcyx/~/run/workouts/', {
    name: 'Round <the> lake',
    start_datetime: '2024-07-01T06:30:00',
    measure_time: 1800,
    distance: 5040,
  })
  const share = (shared: boolean) => ask<{ share_id: string }>(`PUT /1/halcyx/~/run/workouts/${made.id}/`, { shared })
  const { share_id } = await share(true)
  // Keeps the id from the first sharing, so the same address can be tried again once sharing has
  // ended.
  const open = () => fetch(`${served.address}/1/orvanta/fb_shared_workouts/${share_id}?description=1%20%3Cb%3E`)
  const text = await (await open()).text()
  // 5040 metres give 5.04 km and 1800 seconds give 00:30:00; the angle brackets of the name must
  // arrive escaped.
  for (const shown of ['Round &lt;the&gt; lake', '5.04 km', '00:30:00']) expect(text).toContain(shown)
  expect(text).not.toContain('class="route"')
  await share(false)
  const answer = await open()
  expect(answer.status).toBe(404)
  expect(await answer.text()).not.toContain('5.04 km')
})
