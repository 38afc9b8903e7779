/*
 * Drives the sleep input screen's controller inside a sandboxed app and checks what it shows, what
 * it lets the user change and what it saves. Each test starts with one stored period on each of
 * two neighbouring days, opens the screen through open() and works with the live controller that
 * comes back. Where it matters what was stored, a second open() reads the day again instead of
 * relying on the screen that saved it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime, isoDay, localDate } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { openModals } from '@/base/modals'
import { PFDateTimeFormat } from '@/domain/entity/constant/settings'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import type { CalendarModal } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import { withApp } from '@sandbox/withApp'
import { SleepInputController } from './SleepInputController'

const { its, datastore, main, web, of, press, shown } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const history = () => of.registry.get('viewHistoryUseCaseService')
const [day, dayBefore] = ['2024-03-10', '2024-03-09']

/**
 * Stores one hour of sleep in UTC: hour 5 gives 05:00 to 06:00. The 0 before the hour is fixed, so
 * the hour must stay at 8 or below; 9 would turn the end into T010:00.
 */
const sleepOn = (date: string, hour: number, updateStatus = SleepUpdateStatus.SYNCED) => {
  const [startDatetime, endDatetime] = [hour, hour + 1].map((at) =>
    DateTime.fromISO(`${date}T0${at}:00Z`, { zone: 'utc' }),
  )
  return main(datastore.registerSleepInfo, web.user, {
    id: `${date} ${hour}`,
    startDatetime,
    endDatetime,
    updateStatus,
  })
}
async function open(baseTime: string | undefined = day) {
  const screen = run(() => of.registry.make(SleepInputController, { baseTime }))
  // Reading goes on after the constructor has returned, so a test that looked earlier could find
  // the day still empty.
  await vi.waitUntil(() => !screen.showIndicator)
  const times = () => screen.sleep.sleepTimeDataList.map(({ asleepTime }) => asleepTime)
  // Picks a date through the calendar's own callback and returns without waiting for that day to
  // be read.
  const goTo = (date: string) => {
    run(screen.dateDidNgClick)
    const calendar = openModals.at(-1)!.values as CalendarModal
    run(() => calendar.onDateSelected(localDate(date)!))
  }
  return { screen, times, goTo }
}

beforeEach(async () => {
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  // Two routes, so that leaving the screen shows as a return to /activity-detail.
  history().push('/activity-detail')
  history().push('/sleep-input')
  await sleepOn(day, 1)
  await sleepOn(dayBefore, 5)
})

test('nothing of one day is shown, changed or saved as another’s', async () => {
  const { screen, times, goTo } = await open()
  const read = vi.spyOn(of.registry.get('sleepInputUseCaseService'), 'getSleepData')
  const save = vi.spyOn(of.registry.get('sleepInputUseCaseService'), 'setSleepData')
  // Leaves an unsaved change on the 10th, which must neither appear on the 9th nor be saved from
  // there.
  screen.deleteSleepData(0)
  read.mockRejectedValueOnce(
    Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_FATAL_ERROR }),
  )
  goTo(dayBefore)
  expect([times(), screen.canChange]).toEqual([[], false])
  await press('OK')
  screen.addSleepData()
  expect([times(), screen.canChange]).toEqual([[], false])

  // Two picks with no wait between them: the day chosen last has to win, here the 9th with its
  // 05:00.
  goTo('2024-03-08')
  goTo(dayBefore)
  await vi.waitUntil(() => screen.canChange)
  expect(times()).toEqual(['05:00'])
  // Not awaited, because the route is checked straight afterwards: with nothing changed on the 9th
  // the screen leaves at once.
  run(() => void screen.done())
  expect(save).not.toHaveBeenCalled()
  expect(history().currentRouteName()).toBe('/activity-detail')
})

test('the days go from 2013 to the one with which the screen was opened', async () => {
  const { screen, goTo } = await open()
  goTo('2024-03-12')
  expect(isoDay(screen.date)).toBe(day)
  goTo('2012-12-31')
  expect(isoDay(screen.date)).toBe('2013-01-02')
})

test('a day has room for five periods, each begins with the time at which it was added, and one is filled after the other', async () => {
  const { screen, times } = await open()
  for (let count = 1; count < 7; count++) {
    screen.addSleepData()
    screen.addSleepData()
    // One period is there from the start, and the second call of each round adds nothing while the
    // first one's period is unfilled. Round 1 gives 2, round 4 gives 5, and rounds 5 and 6 stay at
    // 5.
    expect(times().length).toBe(Math.min(1 + count, 5))
    run(() => screen.asleepTimeDidClick(times().length - 1))
    run(() => screen.wakeupTimeDidClick(times().length - 1))
  }
  expect(screen.sleepDataMaxFlag).toBe(true)
  expect(times()[4]).toMatch(/^\d\d:\d\d$/)
})

test.each([
  [PFDateTimeFormat.YMD_SLASH, '03/09'],
  [PFDateTimeFormat.MDY_SLASH, '03/09'],
  [PFDateTimeFormat.DMY_SLASH, '09/03'],
])('with dates as %s a night began on %s', async (dateTimeFormat, shown) => {
  const { screen } = await open()
  vi.spyOn(of.registry.get('ApplicationSettingCallService'), 'getDateTimeFormat').mockReturnValue(dateTimeFormat)
  // Asleep at 23:00 and awake at 07:00 crosses midnight, so the night listed on 10 March began on
  // the 9th.
  expect(screen.asleepDateText({ sleepId: 1, resourceId: '', asleepTime: '23:00', wakeupTime: '07:00' })).toBe(shown)
})

test('what only the phone has can be read, not changed', async () => {
  await sleepOn(dayBefore, 7, SleepUpdateStatus.NOT_UPLOAD)
  const { screen, times, goTo } = await open()
  goTo(dayBefore)
  expect(await press('OK')).toContain('Some of this isn’t online yet')
  await vi.waitUntil(() => times().length === 2)
  // One period that is not uploaded locks the whole day: the synced one at 05:00 cannot be deleted
  // either, and no further dialog opens.
  screen.deleteSleepData(0)
  expect([times().length, shown().length]).toEqual([2, 0])
})

test('what was stored before saving failed can be taken back', async () => {
  const { screen } = await open()
  screen.addSleepData()
  const [night, nap] = screen.sleep.sleepTimeDataList
  night.asleepTime = '00:30'
  Object.assign(nap, { asleepTime: '12:00', wakeupTime: '12:30' })
  const manager = of.registry.get('webManagerService')
  vi.spyOn(manager, 'setSleep')
    .mockImplementationOnce(manager.setSleep)
    .mockImplementationOnce((...[, , , failure]) => failure?.(new DatastoreComponentServiceError(), null))
  run(() => void screen.done())
  await press('OK')
  // Back to the time that was read at the opening. A comparison with that first reading alone
  // would find the night unchanged, although 00:30 was sent in between.
  night.asleepTime = '01:00'
  await run(() => screen.done())
  expect(history().currentRouteName()).toBe('/activity-detail')
  expect((await open()).times()).toEqual(['01:00', '12:00'])
})

test('a second try to save leaves alone what has come since the day was opened', async () => {
  const { screen } = await open()
  screen.deleteSleepData(0)
  const save = vi.spyOn(of.registry.get('webManagerService'), 'deleteSleep')
  save.mockImplementationOnce((...[, , , failure]) => failure?.(new DatastoreComponentServiceError(), null))
  // Comes after the screen has read the day, so its list knows only the period at 01:00. Both
  // tries may delete that one, but not this.
  await sleepOn(day, 6)
  run(() => void screen.done())
  await press('OK')
  await run(() => screen.done())
  expect((await open()).times()).toEqual(['06:00'])
})

test('whoever taps "Done" twice saves once', async () => {
  const { screen } = await open()
  const save = vi.spyOn(of.registry.get('sleepInputUseCaseService'), 'setSleepData')
  screen.deleteSleepData(0)
  // The second call starts while the first is still under way.
  await run(() => Promise.all([screen.done(), screen.done()]))
  expect(save).toHaveBeenCalledOnce()
})
