/*
 * Runs findNewerWeight through a table of entry times, weights and stored days, where the stored
 * weight is 57 whenever there is one.
 */
import { expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import { findNewerWeight } from './matchProfile'

/**
 * Counts from the start of 2000 in local time, so '2000-01-01' gives 0, which passes for no time
 * at all.
 */
const secondsOf = (text: string) => DateTime.fromISO(text).diff(DateTime.local(2000)).as('seconds')

// 25 and 200 come back as 30 and 180, the ends of the range.
test.each([
  ['2024-03-10T08:00:00', 61, '2024-03-10', { date: '2024-03-10', bodyWeight: 61 }],
  ['2024-03-10T00:00:00', 61, '2024-03-10', null],
  ['2024-03-09T23:59:59', 61, '2024-03-10', null],
  ['2024-03-10T08:00:00', 25, '2024-03-01', { date: '2024-03-10', bodyWeight: 30 }],
  ['2024-03-10T08:00:00', 200, undefined, { date: '2024-03-10', bodyWeight: 180 }],
  // The phone gave it to the watch, and the user has deleted it since.
  ['2000-01-01', 61, undefined, null],
  [null, 61, undefined, null],
  [null, 0, undefined, null],
])('entered on the watch %s: %i kg; stored for %s', (enteredAt, weight, storedFor, newer) => {
  const weightUpdateAt = enteredAt && secondsOf(enteredAt)
  const profile = Object.assign(new DeviceProfileInformationData(), { weight, weightUpdateAt })
  expect(findNewerWeight(profile, storedFor ? { date: storedFor, bodyWeight: 57 } : undefined)).toEqual(newer)
})
