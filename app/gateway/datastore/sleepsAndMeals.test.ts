/*
 * Checks how pulse measurements, sleeps and meals are stored, found, changed and deleted in the
 * sandbox's phone database. Most records are written through `main` and read through `background`,
 * so a passing test also shows that one page sees what the other stored. Registering answers a
 * local id, which later steps use for deleting and comparing. The days asked for are those of the
 * +09:00 offset that the times carry.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { withDatastore } from '@sandbox/phone/database/withDatastore'

/**
 * The tests count on an empty database each: the third expects the id 1, although the second
 * leaves a nap behind.
 */
const { datastore, main, background } = withDatastore()

const at = (text: string) => parseDate(text)!
/**
 * Begins on one day and ends on the next, so the tests can tell by which of the two a record is
 * filed.
 */
const night = { startDatetime: at('2016-08-01T23:00:00+09:00'), endDatetime: at('2016-08-02T06:30:00+09:00') }

test('a measurement waits until it is uploaded', async () => {
  const pulse = { ...night, pulseList: '60,61', updateStatus: PulseUpdateStatus.NOT_UPLOAD }
  const pulseId = await main(datastore.registerPulseInfo, 'runner', pulse)
  // A function, because the same question is asked before and after the upload.
  const waiting = () => background(datastore.getPulseLocalIdList, 'runner', [PulseUpdateStatus.NOT_UPLOAD], -1, -1)
  expect(await waiting()).toEqual([pulseId])
  const times = [night.startDatetime, night.endDatetime] as const
  const found = await background(datastore.getPulseInfoWithPrimaryColumns, 'runner', ...times)
  expect(found).toMatchObject({ ...pulse, pulseId })
  // `Object.assign` changes `found` itself, so the comparisons below already expect the new id and
  // status.
  await main(
    datastore.updatePulseInfo,
    Object.assign(found!, { id: 'on the web', updateStatus: PulseUpdateStatus.SYNCED }),
  )
  expect(await waiting()).toEqual([])
  expect(await background(datastore.getPulseInfoWithPulseId, pulseId)).toEqual(found)
  // A measurement counts for the day on which it starts: 1 August finds it, 2 August doesn't,
  // though it ends there at 06:30.
  expect(await background(datastore.getPulseInfoList, 'runner', null, '2016-08-01', '2016-08-01')).toEqual([found])
  expect(await background(datastore.getPulseInfoList, 'runner', null, '2016-08-02', '2016-08-02')).toEqual([])
  await main(datastore.deletePulseInfo, pulseId)
  // An id that is gone answers null and doesn't fail.
  expect(await background(datastore.getPulseInfoWithPulseId, pulseId)).toBeNull()
})

test('a sleep is found by both of its days, its times and its id on the web', async () => {
  const sleep = { ...night, id: 'night', durationL4: 3600, updateStatus: SleepUpdateStatus.NOT_UPLOAD }
  const sleepId = await main(datastore.registerSleepInfo, 'runner', sleep)
  // Has neither an id nor a status, so the searches by status and by web id below must pass it
  // over.
  const nap = {
    startDatetime: at('2016-08-02T13:00:00+09:00'),
    endDatetime: at('2016-08-02T14:00:00+09:00'),
    durationL4: 1800,
  }
  await main(datastore.registerSleepInfo, 'runner', nap)
  const stored = { ...sleep, sleepId }
  // Both end on 2 August, so they share one day: 3600 + 1800 = 5400.
  expect(await background(datastore.getSleepDailyInfoList, 'runner', '2016-08-02', '2016-08-02')).toMatchObject([
    { endDate: '2016-08-02', durationL4: 5400, sleepItems: [stored, nap] },
  ])
  // By its start only the night belongs to 1 August; the nap began a day later.
  expect(await background(datastore.getSleepInfoListByStartDate, 'runner', '2016-08-01', '2016-08-01')).toEqual([
    stored,
  ])
  expect(await background(datastore.getSleepInfoList, 'runner', [SleepUpdateStatus.NOT_UPLOAD], -1, -1)).toEqual([
    stored,
  ])
  expect(await background(datastore.getSleepInfoWithId, 'night')).toEqual(stored)
  const times = [night.startDatetime, night.endDatetime] as const
  expect(await background(datastore.getSleepInfoWithPrimaryColumns, 'runner', ...times)).toEqual(stored)
  await main(datastore.updateSleepInfo, { ...stored, minPulse: 50 })
  expect(await background(datastore.getSleepInfoWithId, 'night')).toMatchObject({ minPulse: 50 })
  await main(datastore.deleteSleepInfo, sleepId)
  expect(await background(datastore.getSleepInfoWithId, 'night')).toBeNull()
})

test('a night and a measurement that are stored twice are there once', async () => {
  // Both records have the same user, start and end. The set folds equal ids into one, so a second
  // row would show as a second member.
  const twice = async (register: typeof datastore.registerSleepInfo) =>
    new Set([await main(register, 'runner', night), await background(register, 'runner', { ...night, id: 'web' })])
  expect([await twice(datastore.registerSleepInfo), await twice(datastore.registerPulseInfo)]).toEqual([
    new Set([1]),
    new Set([1]),
  ])
  // The later record wins: only the second one brought the id `web`.
  expect(await main(datastore.getSleepInfoList, 'runner', null, -1, null)).toMatchObject([{ id: 'web' }])
  expect(await main(datastore.getPulseLocalIdList, 'runner', null, -1, null)).toEqual([1])
})

test('the meals of a day are added up', async () => {
  // The text for the hour serves twice, as the web id and as the beginning of the start time.
  const eat = (time: string, calorieIn: number, userId = 'runner') =>
    main(datastore.registerMealInfo, userId, { id: time, startDatetime: at(`${time}:00:00+09:00`), calorieIn })
  const breakfast = await eat('2016-08-01T07', 400)
  await eat('2016-08-01T12', 700)
  await eat('2016-08-03T12', 900)
  await eat('2016-08-03T13', 500, 'other')
  const days = (userId = 'runner') => background(datastore.getMealDailyInfoList, userId, '2016-08-01', '2016-08-03')
  // 400 + 700 = 1100 on the first day. 2 August has no meal and is left out, and the 500 of the
  // other user doesn't count on 3 August.
  expect(await days()).toMatchObject([
    {
      date: '2016-08-01',
      calorieIn: 1100,
      mealItems: [{ mealId: breakfast, startDatetime: at('2016-08-01T07:00:00+09:00') }, {}],
    },
    { date: '2016-08-03', calorieIn: 900 },
  ])
  const meal = await background(datastore.getMealInfoWithId, '2016-08-01T07')
  await main(datastore.updateMealInfo, Object.assign(meal!, { calorieIn: 300 }))
  // Breakfast went from 400 to 300, so the sum is worked out anew: 300 + 700 = 1000.
  expect((await days())[0].calorieIn).toBe(1000)
  await main(datastore.deleteMealInfo, breakfast)
  expect((await days())[0].calorieIn).toBe(700)
  // Null for both days means no bounds: whatever this user ate goes, while the other user keeps
  // the one day.
  await main(datastore.deleteMealInfoWithUserId, 'runner', null, null)
  expect([await days(), (await days('other')).length]).toEqual([[], 1])
})
