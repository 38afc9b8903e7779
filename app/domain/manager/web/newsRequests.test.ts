import { expect, onTestFinished, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { withWebManager } from '@sandbox/cloud/withWebManager'

const { datastore, main, web, call } = withWebManager()

const isUnseen = () => call(web.manager.verifyPortalNotificationModified, web.user, 'en', 'JP')
const see = () => call(web.manager.applyPortalNotificationChecked, web.user)
const publish = (publication_date: string) => web.cloud.faults.answer('/news/', { items: [{ publication_date }] })
const known = () => main(datastore.getLastPortalCheckDatetime, web.user)
const know = (date: string) => main(datastore.setLastPortalCheckDatetime, web.user, parseDate(date))

test('news is unseen from its publication until the user has looked', async () => {
  await know('2024-06-01T09:00:00Z')
  await see()
  expect(await isUnseen()).toBe(true)
  expect((await known())!.toISO()).toBe('2024-06-03T09:00:00.000Z')
  expect(await isUnseen()).toBe(true)
  await see()
  expect(await isUnseen()).toBe(false)
})

test('on a phone that knows no last time nothing is news', async () => {
  const none = vi.spyOn(datastore, 'getLastPortalCheckDatetime').mockImplementation((_, success) => success?.(null))
  onTestFinished(() => none.mockRestore())
  await see()
  expect(await isUnseen()).toBe(false)
})

test.each([
  ['the same instant', '2024-06-01T09:00:00+09:00', false],
  ['a second later', '2024-06-01T00:00:01Z', true],
  ['the same time on the phone’s own clock', '2024-06-01T09:00:00', false],
  ['no date', 'soon', false],
])('beside news of midnight, %s is news: %s', async (_, date, isNews) => {
  await see()
  await know('2024-06-01T00:00:00Z')
  publish(date)
  expect(await isUnseen()).toBe(isNews)
})

test('without the web nothing is new, without the database nothing is noted', async () => {
  await see()
  await know('2024-06-01T09:00:00Z')
  web.cloud.isReachable = false
  expect(await isUnseen()).toBe(false)
  web.cloud.isReachable = true
  const error = Object.assign(new DatastoreComponentServiceError(), { errorCode: 7 })
  const broken = vi.spyOn(datastore, 'setPortalNotificationChecked').mockImplementation((...all) => all[3]?.(error))
  onTestFinished(() => broken.mockRestore())
  await expect(isUnseen()).rejects.toEqual([error, null])
  expect((await known())!.toISO()).toBe('2024-06-01T09:00:00.000Z')
})
