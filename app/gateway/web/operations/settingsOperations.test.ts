/*
 * Runs the settings operations against a served component, so a test covers the request that goes
 * out as well as the reading of the answer. `served` is made anew before a test and stopped after
 * it, so nothing one test stores reaches the next. `call` passes the arguments on and is awaited
 * for the result; the operations that take their callbacks differently are wrapped in promises by
 * hand. `cloud.faults.answer` puts a prepared answer in place of the sandbox's own.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import { ApplicationConfigData } from '@/domain/entity/account/ApplicationConfigData'
import { Refusal } from '@sandbox/cloud/Refusal'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

test('settings come back as they were sent; an old tag doesn’t hinder them', async () => {
  const { call, component } = served
  const account = Object.assign(new AccountInformationData(), {
    country: 'TW',
    preInfoDatetime: parseDate('2017-03-01T09:00:00+09:00'),
    lastLoginDatetime: null,
    etag: 'old',
  })
  const stored = await call(component.setAccount, account)
  // `setAccount` sends null where a tag could go and leaves the record's own tag out of the body,
  // so 'old' can't get the request refused. The answer brings a new tag.
  expect(stored).toMatchObject({ country: 'TW', lastLoginDatetime: null, etag: expect.not.stringMatching('old') })
  // 09:00 at +09:00 is midnight in UTC. The moment survives the round trip, the offset it was
  // given in does not.
  expect(stored.preInfoDatetime!.toISO()).toBe('2017-03-01T00:00:00.000Z')
  expect(await call(component.getAccount)).toEqual(stored)

  const config = { language: 'zh-TW', weekdayId: 1, timeZone: 'Asia/Taipei', temperatureId: 1, pressureId: 0 }
  await call(component.setApplicationConfig, Object.assign(new ApplicationConfigData(), config, { etag: 'old' }))
  expect(await call(component.getApplicationConfig)).toMatchObject(config)
})

test('a custom setting is kept under its keys, replaced, and deleted by all of them', async () => {
  const { call, component } = served
  await call(component.setCustomSettings, 'never', '7', null, null, 'true')
  const stored = await call(component.setCustomSettings, 'never', '7', null, null, 'false')
  expect(stored).toMatchObject({ key1: 'never', key2: '7', key3: null, client: null, value: 'false' })
  // Keys left null don't narrow the search. That one entry comes back shows that the second write
  // replaced the first.
  expect(await call(component.getCustomSettings, 'never', null, null, null)).toEqual([stored])
  // The tag stands second, between the first key and the others, so 'old' is the tag here and '7'
  // is `key2`.
  const stale = call(component.deleteCustomSettings, 'never', 'old', '7', null, null)
  await expect(stale).rejects.toMatchObject({ httpStatusCode: 412 })
  expect(await call(component.deleteCustomSettings, 'never', stored.etag!, '7', null, null)).toBeNull()
  expect(await call(component.getCustomSettings, null, null, null, null)).toEqual([])
})

test('what the house has published reaches the app, with or without an account', async () => {
  const { call, component, cloud, address } = served
  const [notice] = await call(component.getNotifications, 'ja', true)
  expect(notice).toMatchObject({ notificationId: 0, language: 'ja', url: `${address}/app/info`, uploadOS: null })

  const banner = { id: 7, content: 'Sale', url_sp: '/sale', importance: 2, publication_date: '2024-05-01 00:00:00' }
  cloud.faults.answer('advertisements', { items: [banner] })
  // The rest of the audience after language and country, from `productName` to `targetOnly`.
  const none = [null, null, null, null, null, null, null] as const
  expect(await call(component.getAdvertisements, 'en', 'JP', ...none)).toEqual([
    { id: 7, content: 'Sale', webURL: null, spURL: '/sale', importance: 2, productName: null, forceFlag: null },
  ])

  // `getNews` asks for no user and takes its two callbacks last, so it is wrapped here without
  // `call`.
  const news = await new Promise<object[]>((resolve, reject) =>
    component.getNews('en', 'JP', '2099-01-01', null, null, 1, 0, resolve, reject),
  )
  expect(news).toEqual([expect.objectContaining({ title: expect.any(String), publication_date: expect.any(String) })])
})

test('a page tells when it changed; whatever goes wrong means that nobody knows', async () => {
  const { component, cloud, address } = served
  // There is no error callback to pass, so this promise can't reject: a failure arrives as null.
  const ask = (since: DateTime | null) =>
    new Promise<DateTime | null>((resolve) => component.getPageModifiedDatetime(`${address}/app/info`, since, resolve))
  const changed = await ask(null)
  expect(changed!.diffNow('years').years).toBeLessThan(0)
  cloud.faults.answer('HEAD /app/info', new Refusal(304, 'not_modified'))
  expect(await ask(changed)).toBeNull()
})
