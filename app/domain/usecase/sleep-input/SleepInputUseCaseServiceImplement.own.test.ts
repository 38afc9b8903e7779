/*
 * Tests saving a day's sleep against a phone database and a simulated web service, which have to
 * agree afterwards. Most tests read the day, copy its periods as the known state, edit what was
 * read, and save both. `kept` then compares the two stores and returns what the phone holds. Some
 * tests change the web behind the phone's back or let it refuse requests, to see that nothing is
 * lost or doubled.
 */
import { expect, test } from 'vitest'
import { localDate, parseDate, recordText } from '@/base/dates'
import { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { breakEachSave } from '@sandbox/breakEachSave'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'
import type { SleepData, SleepTimeData } from './SleepData'

const { its, datastore, main, web, call, of } = withApp()
const day = '2024-03-10'
const run = <Result>(act: () => Result): Result => its.page.run(act)
const service = () => of.registry.get('sleepInputUseCaseService')

const read = () => run(() => service().getSleepData(localDate(day)!))
/**
 * The tests edit the periods in place, so the known state needs copies of its own; shared objects
 * would make every edit look as if it had been there before.
 */
const copyOf = ({ sleepTimeDataList }: SleepData) => sleepTimeDataList.map((period) => ({ ...period }))
const save = (sleep: SleepData, known: SleepTimeData[]) => run(() => service().setSleepData(sleep, known))
/**
 * Without ids it counts as newly entered, even where its times equal those of a stored period.
 */
const entry = (asleepTime: string, wakeupTime: string) => ({ sleepId: null, resourceId: null, asleepTime, wakeupTime })

const textOf = ({ startDatetime, endDatetime, durationL1, durationL4, awakeDuration }: SleepInformationData) =>
  [recordText(startDatetime!), recordText(endDatetime!), durationL1, durationL4, awakeDuration].join(' ')
/** Each period once, the same on the phone and on the web. */
async function kept(): Promise<string[]> {
  const [summary] = await main(datastore.getSleepDailyInfoList, web.user, day, day)
  const phone = (summary?.sleepItems ?? []).map((sleep) => `${sleep.id} ${textOf(sleep)}`)
  const online = (await call(web.manager.getSleeps, web.user, null)).map((sleep) => `${sleep.id} ${textOf(sleep)}`)
  // Sorted, because the two stores may list the same periods in a different order. The ids are
  // part of the text, so equal times under different ids fail as well.
  expect(phone.toSorted()).toEqual(online.toSorted())
  return (summary?.sleepItems ?? []).map(textOf)
}
/** With a night that the watch has measured, to the second. */
async function measure(start: string, end: string): Promise<void> {
  const levels = { durationL1: 15_000, durationL4: 9000, awakeDuration: 600, minPulse: 44 }
  const sleep = { startDatetime: parseDate(start), endDatetime: parseDate(end), ...levels }
  // The web comes first, and the phone registers what it returns, so that both hold the same
  // record.
  const stored = await call(web.manager.setSleep, web.user, Object.assign(new SleepInformationData(), sleep))
  await main(datastore.registerSleepInfo, web.user, stored)
}
/**
 * The odd seconds and the split into sleep levels show whether a night is still the measured one:
 * a period entered by hand has whole minutes and light sleep only.
 */
const night = '2024-03-09T23:18:20+00:00 2024-03-10T07:00:10+00:00 15000 9000 600'
const measureNight = () => measure('2024-03-09T23:18:20', '2024-03-10T07:00:10')

test('a nap that is added leaves the night as the watch has measured it', async () => {
  await measureNight()
  const sleep = await read()
  // The seconds don't show here, so 23:18:20 reads as 23:18. Saving the night unchanged must not
  // write that shortened time back.
  expect(sleep.sleepTimeDataList).toMatchObject([{ asleepTime: '23:18', wakeupTime: '07:00' }])
  const known = copyOf(sleep)
  sleep.sleepTimeDataList.push(entry('14:10', '14:35'))
  await save(sleep, known)
  // 25 minutes are 1500 seconds, all of them light sleep.
  expect(await kept()).toEqual([night, '2024-03-10T14:10:00+00:00 2024-03-10T14:35:00+00:00 1500 0 0'])
})

test('what is changed counts as light sleep from the evening before', async () => {
  await measureNight()
  const sleep = await read()
  const known = copyOf(sleep)
  sleep.sleepTimeDataList[0].asleepTime = '23:00'
  await save(sleep, known)
  // From 23:00 to 07:00 are eight hours, or 28800 seconds. As the start is later on the clock than
  // the end, it falls on the day before.
  expect(await kept()).toEqual(['2024-03-09T23:00:00+00:00 2024-03-10T07:00:00+00:00 28800 0 0'])
})

test('a period that is deleted and entered anew is there', async () => {
  await save({ date: day, sleepTimeDataList: [entry('13:00', '14:00')] }, [])
  const known = copyOf(await read())
  // The same times but no ids, so to the save this is one period gone and another one new.
  const again = { date: day, sleepTimeDataList: [entry('13:00', '14:00')] }
  // Even where the web lets go of nothing.
  web.cloud.faults.answer('DELETE', new Refusal(500, 'trouble'))
  await save(again, known)
  expect(await kept()).toHaveLength(1)
  await save({ date: day, sleepTimeDataList: [entry('13:00', '14:00')] }, copyOf(await read()))
  expect(await kept()).toHaveLength(1)
})

test('another phone may have deleted and entered the same periods meanwhile', async () => {
  await save({ date: day, sleepTimeDataList: [entry('13:00', '14:00')] }, [])
  const sleep = await read()
  const known = copyOf(sleep)
  // The phone isn't told, so the period that was read still carries the id of a record that the
  // web no longer has.
  await call(web.manager.deleteSleep, web.user, known[0].resourceId!)
  const [startDatetime, endDatetime] = ['16:00', '16:30'].map((time) => parseDate(`${day}T${time}:00`))
  await call(
    web.manager.setSleep,
    web.user,
    Object.assign(new SleepInformationData(), { startDatetime, endDatetime, durationL1: 1800 }),
  )

  sleep.sleepTimeDataList[0].wakeupTime = '14:30'
  // The same times as the nap that the other phone has put on the web; the two must end up as one.
  sleep.sleepTimeDataList.push(entry('16:00', '16:30'))
  await save(sleep, known)
  expect(await kept()).toEqual([
    '2024-03-10T13:00:00+00:00 2024-03-10T14:30:00+00:00 5400 0 0',
    '2024-03-10T16:00:00+00:00 2024-03-10T16:30:00+00:00 1800 0 0',
  ])
})

// The new times of one period are the old times of another, so a save that goes by times alone
// could take one for the other.
test.each([
  ['one hour on', ['13:00-14:00', '14:00-15:00', '15:00-16:00'], ['14:00-15:00', '15:00-16:00', '16:00-17:00']],
  ['into each other’s places', ['13:00-14:00', '14:00-15:00'], ['14:00-15:00', '13:00-14:00']],
])('periods move %s', async (_, before, after) => {
  const entries = before.map((times) => entry(...(times.split('-') as [string, string])))
  await save({ date: day, sleepTimeDataList: entries }, [])
  const sleep = await read()
  const known = copyOf(sleep)
  after.forEach((times, at) => {
    const [asleepTime, wakeupTime] = times.split('-')
    // Only the times are replaced; the ids stay, which makes this a move and not a new entry.
    Object.assign(sleep.sleepTimeDataList[at], { asleepTime, wakeupTime })
  })
  await save(sleep, known)
  await kept()
  const shown = (await read()).sleepTimeDataList.map(({ asleepTime, wakeupTime }) => `${asleepTime}-${wakeupTime}`)
  // Sorted, since the day is read in order of time, whichever period moved where.
  expect(shown).toEqual(after.toSorted())
})

test('periods in each other’s places are both there when the web takes nothing new', async () => {
  const store = await swap()
  // Set only after `swap` has stored its periods, so that the refusal meets the save under test.
  web.cloud.faults.answer('POST', new Refusal(500, 'trouble'))
  // The save may fail here; what counts is that the night and both naps are still there.
  await store().catch(() => {})
  expect((await read()).sleepTimeDataList).toHaveLength(3)
  expect(await kept()).toHaveLength(3)
})

test('what another phone has corrected and deleted stays so when a nap is added here', async () => {
  await save({ date: day, sleepTimeDataList: [entry('12:00', '12:20'), entry('16:00', '16:20')] }, [])
  const sleep = await read()
  const [corrected, deleted] = await call(web.manager.getSleeps, web.user, null)
  // 900 seconds instead of the nap's 1200 mark the correction. If the save wrote the phone's older
  // copy back, the 900 would be gone.
  await call(web.manager.setSleep, web.user, Object.assign(corrected, { durationL1: 900 }))
  await call(web.manager.deleteSleep, web.user, deleted.id!)
  const known = copyOf(sleep)
  sleep.sleepTimeDataList.push(entry('18:00', '18:20'))
  await save(sleep, known)
  const online = await call(web.manager.getSleeps, web.user, null)
  expect(new Set(online.map(({ durationL1 }) => durationL1))).toEqual(new Set([900, 1200]))
  // The corrected nap and the new one. The deleted one has 1200 seconds like the new one, so only
  // the count shows that it hasn't come back.
  expect(online).toHaveLength(2)
})

test('once somebody has changed a day’s sleep it counts as it stands, whatever the watch has counted', async () => {
  await measureNight()
  // Differs from the night's own 15000 and 9000, so that the totals show which of the two sources
  // they come from.
  const counted = { createDate: day, steps: 900, shallowSleepDuration: 20_000, deepSleepDuration: 9500 }
  await main(datastore.setRealTimeProfileData, web.user, Object.assign(new RealTimeProfileData(), counted))
  const total = async () => {
    const [{ steps, shallowSleepDuration, deepSleepDuration }] = await main(
      datastore.getActivityDailySummaryInfoList,
      web.user,
      day,
      day,
      1,
    )
    return [steps, shallowSleepDuration, deepSleepDuration]
  }
  web.cloud.faults.answer('PUT', new Refusal(500, 'trouble'))
  const known = copyOf(await read())
  // The change never reached the web, so the watch's count must still stand.
  await expect(save({ date: day, sleepTimeDataList: [{ ...known[0], wakeupTime: '06:26' }] }, known)).rejects.toThrow()
  expect(await total()).toEqual([900, 20_000, 9500])
  await save({ date: day, sleepTimeDataList: [entry('00:15', '06:26')] }, copyOf(await read()))
  // From 00:15 to 06:26 are 371 minutes, or 22260 seconds, all light. The steps come from the same
  // record and stay.
  expect(await total()).toEqual([900, 22_260, 0])
  await save({ date: day, sleepTimeDataList: [] }, copyOf(await read()))
  // An emptied day counts as no sleep and doesn't fall back to what the watch has counted.
  expect(await total()).toEqual([900, 0, 0])
})

/** A day with a measured night, of which one of two naps goes, one moves, and one is new. */
async function change(): Promise<() => Promise<void>> {
  await measureNight()
  const naps = [entry('12:00', '12:20'), entry('16:00', '16:20')]
  const first = await read()
  first.sleepTimeDataList.push(...naps)
  // The naps are already in the list, so the copy is cut to the night, the only period known
  // before.
  await save(first, copyOf(first).slice(0, 1))
  const sleep = await read()
  const known = copyOf(sleep)
  // Takes out the nap at 12:00, after which index 1 is the one at 16:00.
  sleep.sleepTimeDataList.splice(1, 1)
  sleep.sleepTimeDataList[1].wakeupTime = '16:40'
  sleep.sleepTimeDataList.push(entry('18:00', '18:20'))
  // Hands the save back without running it, so that the preparation is over before anything is
  // made to fail.
  return () => save(sleep, known)
}

/** Two naps of a day take each other's places. */
async function swap(): Promise<() => Promise<void>> {
  await measureNight()
  const first = await read()
  first.sleepTimeDataList.push(entry('13:00', '14:00'), entry('14:00', '15:00'))
  await save(first, copyOf(first).slice(0, 1))
  const sleep = await read()
  const known = copyOf(sleep)
  // The first period is the night, which keeps its place and has to stay as measured.
  const [, one, other] = sleep.sleepTimeDataList
  Object.assign(one, { asleepTime: '14:00', wakeupTime: '15:00' })
  Object.assign(other, { asleepTime: '13:00', wakeupTime: '14:00' })
  return () => save(sleep, known)
}

test.each([
  ['a changed day', change, ['16:00-16:40', '18:00-18:20']],
  ['periods in each other’s places', swap, ['13:00-14:00', '14:00-15:00']],
])('wherever saving %s breaks off, the next try brings it to its end, each period once', (_, prepare, naps) =>
  breakEachSave(its.page, web.cloud, {
    prepare,
    async check() {
      // Nobody edited the night, so it must keep its seconds and levels through the failed and the
      // repeated save.
      expect((await kept())[0]).toBe(night)
      const sleep = await read()
      const times = sleep.sleepTimeDataList.map(({ asleepTime, wakeupTime }) => `${asleepTime}-${wakeupTime}`)
      expect(times.slice(1)).toEqual(naps)
      // Emptying the day must work as well after a broken save, and would reveal a record left on
      // only one side.
      await save({ date: day, sleepTimeDataList: [] }, copyOf(sleep))
      expect(await kept()).toEqual([])
    },
  }),
)
