/*
 * Checks the conversion of the watch's daily totals into the record for the local database.
 * Helpers split a time and several durations into the hour, minute and second fields that the
 * watch uses, and the conversion has to put them together again under the database's names.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { dateTimeMembers, durationMembers } from '@sandbox/watch/members'
import { DeviceRealTimeProfileData } from './DeviceRealTimeProfileData'

test("the day's totals become those of the local database", () => {
  // Two seconds before midnight, so that even a small shift forward would show as a wrong
  // `createDate`.
  const createTime = parseDate('2019-12-31T23:59:58')!
  // Every duration is different, so two swapped fields can't go unnoticed. The 3601 seconds also
  // need the hour field: 1 hour, 0 minutes, 1 second.
  const profile = Object.assign(new DeviceRealTimeProfileData(), {
    ...dateTimeMembers('createTime', createTime),
    ...durationMembers('aerobicZoneDuration', 3601),
    ...durationMembers('anaerobicZoneDuration', 2),
    ...durationMembers('easyZoneDuration', 3),
    ...durationMembers('fatBurnZoneDuration', 4),
    ...durationMembers('maximumZoneDuration', 5),
    ...durationMembers('mentalHighStressDuration', 6),
    ...durationMembers('mentalLowStressDuration', 7),
    ...durationMembers('deepSleep', 8),
    ...durationMembers('restlessSleep', 9),
    exerciseCalorieOut: 1239,
    restCalorieOut: 15,
    steps: 8000,
    distance: 6000,
  })
  // Calories are cut, not rounded: 1239 tenths become 123 and 15 become 1.
  expect(profile.convertToDatastoreRealTimeProfileData()).toEqual({
    createDate: '2019-12-31',
    updateDate: createTime,
    exerciseCalorieOut: 123,
    restCalorieOut: 1,
    steps: 8000,
    distance: 6000,
    aerobicZoneDuration: 3601,
    anaerobicZoneDuration: 2,
    belowZoneDuration: 3,
    fatBurnZoneDuration: 4,
    maximumZoneDuration: 5,
    mentalHighStressDuration: 6,
    mentalLowStressDuration: 7,
    deepSleepDuration: 8,
    shallowSleepDuration: 9,
  })
})
