/*
 * Follows the flag for unread news through the real service, the phone's datastore and a sandbox
 * of the web. The service answers through callbacks, so the tests trigger a step and then wait for
 * the flag or the stored time to change.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { CountryCode, LanguageCode } from '@/domain/entity/constant/settings'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import { NoticeUseCaseServiceImplement } from './NoticeUseCaseServiceImplement'

const { its, datastore, main, web } = withWebManager()
let notices: NoticeUseCaseServiceImplement

/**
 * A second call stands for a restart: the service is new and its flag false, while the datastore
 * and the web keep what they have.
 */
const start = () => {
  const settings = { getUserId: () => web.user, getLanguage: () => LanguageCode.EN, getCountry: () => CountryCode.GB }
  notices = new NoticeUseCaseServiceImplement(datastore, settings, web.manager)
}
beforeEach(start)

const flagBecomes = (flag: boolean) => vi.waitFor(() => expect(notices.noticeFlag).toBe(flag))
const publish = (publication_date: string) =>
  web.cloud.published.news.push({ ...web.cloud.published.news[0], publication_date })

test('news counts until it has been opened, and again once there is more; a restart changes nothing', async () => {
  its.page.run(() => notices.updateNoticeFlag())
  await flagBecomes(true)
  open()
  await flagBecomes(false)
  publish('2024-07-01T00:00:00Z')
  its.page.run(() => notices.updateNoticeFlag())
  await flagBecomes(true)

  start()
  // The answer is what the new service knew before reading; the stored state arrives afterwards
  // and sets the flag.
  expect(its.page.run(() => notices.getNoticeFlagChecked())).toBe(false)
  await flagBecomes(true)
})

const open = () => its.page.run(() => notices.setNoticeFlagChecked(false))
const known = async () => (await main(datastore.getLastPortalCheckDatetime, web.user))!.toMillis()

test('who opens the news before the first check has seen what there was until then', async () => {
  open()
  await vi.waitFor(async () => expect(Date.now() - (await known())).toBeLessThan(60_000))
  // Set by hand, so that the false below can only come from the web's answer and not from the
  // initial value.
  notices.noticeFlag = true
  its.page.run(() => notices.updateNoticeFlag())
  await flagBecomes(false)
})

test('a later look at the news leaves the time of the last check', async () => {
  const date = parseDate('2024-01-01T00:00:00Z')!
  await main(datastore.setLastPortalCheckDatetime, web.user, date)
  open()
  // The phone answers in turn.
  await known()
  // The service's own read is answered before the first read here, so a write that it led to would
  // come ahead of this second one and show.
  expect(await known()).toBe(date.toMillis())
})

test('what can’t be read or stored leaves no sign of news', async () => {
  // Starts from true, as otherwise the flag would be false without the failure having done
  // anything.
  notices.noticeFlag = true
  its.phone.datastore.close()
  its.page.run(() => notices.getNoticeFlagChecked())
  await flagBecomes(false)
})
