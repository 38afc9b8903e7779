/*
 * Runs the sleep service against a sandbox of the web, the phone's database and its health store.
 * The tests follow a sleep from the web's difference into the database, out of it again by
 * deletion, and on to the health store. The helpers build nights of May 2024 and shorten results
 * to text that is easy to compare. Calls to the service go through asMain, and the service is
 * fetched anew before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { localDate, parseDate, type DateTime } from '@/base/dates'
import { DashboardDAOErrorAt } from '@/domain/entity/error/DashboardDAOException'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import type { ActivityTrackItemDataServiceImplement } from './ActivityTrackItemDataServiceImplement'

const { its, web, call, datastore, get, asMain } = withDataServices()
let sleeps: ActivityTrackItemDataServiceImplement
beforeEach(() => void (sleeps = get('activityTrackItemDataService')))

const night = (start: string, end: string, updateStatus = SleepUpdateStatus.SYNCED): SleepInformationData =>
  Object.assign(new SleepInformationData(), {
    startDatetime: parseDate(start),
    endDatetime: parseDate(end),
    updateStatus,
  })
/**
 * ofMay(1) lasts from 23:00 on 1 May to 6:00 on 2 May, so getSleepList has it under onDay(2) and
 * the export under onDay(1). The dates are written with one digit after a 0, which allows days 1
 * to 8.
 */
const ofMay = (day: number) => night(`2024-05-0${day}T23:00:00`, `2024-05-0${day + 1}T06:00:00`)
const onDay = (day: number) => localDate(`2024-05-0${day}`)!
const times = (list: SleepInformationData[]) => list.map(({ startDatetime }) => startDatetime!.toFormat('d. H:mm'))

test('what changed on the web since the last time is known by day, and fills the phone', async () => {
  expect(await asMain(() => sleeps.getSleepSyncRecord())).toBeNull()
  await call(web.manager.setSleep, web.user, ofMay(1))
  const { sleepsDifferenceList, acceptDatetime } = await asMain(() => sleeps.getSleepDifference(null))
  const [{ date, sleepList }] = sleepsDifferenceList
  // Asking for the difference stores nothing by itself.
  expect(await asMain(() => sleeps.getSleepList(date!))).toEqual([])
  await asMain(async () => {
    await sleeps.storeSleepList(sleepList)
    await sleeps.setSleepSyncRecord(acceptDatetime!.setZone('Asia/Tokyo'))
  })
  // storeSleepList takes what it has stored out of the very array it was given.
  expect(sleepList).toEqual([])
  expect(times(await asMain(() => sleeps.getSleepList(onDay(2))))).toEqual(['1. 23:00'])

  // The server's clock has gone on, and the phone's zone is no matter.
  web.cloud.now = () => acceptDatetime!.plus({ minutes: 30 })
  await call(web.manager.setSleep, web.user, ofMay(4))
  const since = await asMain(() => sleeps.getSleepSyncRecord())
  // The record is the first acceptDatetime, here moved on by a minute. The night of 1 May was sent
  // before that and the night of 4 May half an hour after the record, so only the latter's day of
  // getting up, 5 May, is told.
  const next = await asMain(() => sleeps.getSleepDifference(since!.plus({ minutes: 1 })))
  expect(next.sleepsDifferenceList.map((day) => day.date)).toEqual([parseDate('2024-05-05')])
})

test('deleting stops at what fails, and the list begins with it', async () => {
  await asMain(() => sleeps.storeSleepList([ofMay(1), night('2024-05-02T13:00:00', '2024-05-02T14:00:00')]))
  const stored = await asMain(() => sleeps.getSleepList(onDay(2)))
  const [first, second] = stored
  // The null can't be taken apart for its sleepId, which raises the TypeError. By then the first
  // sleep is deleted and off the list, while the second hasn't been tried.
  const list = [first, null as never, second]
  await expect(asMain(() => sleeps.deleteSleepList(list))).rejects.toBeInstanceOf(TypeError)
  expect(list).toEqual([null, second])
  expect(await asMain(() => sleeps.getSleepList(onDay(2)))).toEqual([second])
})

/**
 * Sorted, so that the order of writing doesn't matter; the first ten characters of a key are its
 * date.
 */
const written = () =>
  its.phone.health
    .latest(9)
    .map(({ kind, key }) => `${kind} ${key.slice(0, 10)}`)
    .toSorted()
const exportDays = (...days: DateTime[]) => asMain(() => sleeps.exportSleepListToHealthPlatform(days))

test('the health store gets whole days of going to bed, and one that it refuses is left out', async () => {
  const nap = night('2024-05-02T13:00:00', '2024-05-02T14:00:00', SleepUpdateStatus.NOT_UPLOAD)
  await asMain(() => sleeps.storeSleepList([ofMay(1), nap, ofMay(2), ofMay(3)]))
  // Before the cooperation begins, an export ends without even reading the sleeps.
  const read = vi.spyOn(datastore, 'getSleepInfoListByStartDate')
  await exportDays(onDay(1))
  expect(read).not.toHaveBeenCalled()
  read.mockRestore()
  expect(written()).toEqual([])

  await asMain(() => get('healthPlatformUseCase').beginCooperation(true))
  // Only the first write is refused, which is that of 1 May. The export goes on: 2 May gives one
  // entry for its nap and its night together, 5 May has no sleep and gives none, and 3 May gives
  // one.
  its.phone.health.failNext(HealthError.DATA_ACCESS_ERROR)
  await exportDays(onDay(1), onDay(2), onDay(5), onDay(3))
  expect(written()).toEqual(['sleep 2024-05-02', 'sleep 2024-05-03'])
  const third = await asMain(() => sleeps.getSleepList(onDay(4)))
  await asMain(() => sleeps.deleteSleepList(third))
  // The night of 3 May is gone from the phone, so exporting its day again removes the entry from
  // the health store.
  await exportDays(onDay(3))
  expect(written()).toEqual(['sleep 2024-05-02'])
})

test('an export that can’t read the phone’s database fails', async () => {
  const error = Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_FATAL_ERROR })
  // Calls only the failure callback, the third argument, so that the status can't be read.
  const broken = vi
    .spyOn(datastore, 'getHealthCooperationStatus')
    .mockImplementation((...[, , failure]) => failure?.(error))
  await expect(exportDays(onDay(1))).rejects.toMatchObject({
    at: DashboardDAOErrorAt.DB_ACCESS_READ,
    developerInformation: '[DB_ACCESS, FATAL] <- exportSleepListToHealthPlatform',
  })
  broken.mockRestore()
})
