/*
 * Checks on a real datastore in the sandbox how the service judges a day's sleep. Sleeps are
 * registered for yesterday and today with a chosen upload status, then the service is asked with
 * and without a date.
 */
import { expect, test, vi } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { ActivitySharedServiceImplement } from './ActivitySharedServiceImplement'

const { its, datastore, main } = withDatastore()
const service = new ActivitySharedServiceImplement({ getUserId: () => 'runner' }, datastore)
const hasNotUploaded = (...given: [mode: string, date?: string]) => its.page.run(() => service.hasNotUploaded(...given))
const sleep = (day: string, updateStatus: SleepUpdateStatus) =>
  main(datastore.registerSleepInfo, 'runner', {
    startDatetime: parseDate(`${day}T01:00:00`),
    endDatetime: parseDate(`${day}T07:00:00`),
    updateStatus,
  })

test('a day with a sleep that only the phone has is told, and one that can’t be read', async () => {
  // Days are counted from the current date, because a call without a date asks about today.
  const [yesterday, today] = [1, 0].map((days) => DateTime.local().minus({ days }).toISODate())
  await sleep(yesterday, SleepUpdateStatus.SYNCED)
  expect([await hasNotUploaded('sleep', yesterday), await hasNotUploaded('sleep')]).toEqual([false, false])
  await sleep(today, SleepUpdateStatus.NOT_UPLOAD)
  expect([await hasNotUploaded('sleep', yesterday), await hasNotUploaded('sleep')]).toEqual([false, true])
  expect(await hasNotUploaded('meal')).toBe(false)

  // The failure callback is the fifth argument. The service takes the method from the datastore at
  // each call, so the spy reaches it.
  const broken = vi
    .spyOn(datastore, 'getSleepDailyInfoList')
    .mockImplementation((...[, , , , failure]) => failure?.(new DatastoreComponentServiceError()))
  // Yesterday's synced sleep gave false above, so true comes from the failed read alone.
  expect(await hasNotUploaded('sleep', yesterday)).toBe(true)
  broken.mockRestore()
})
