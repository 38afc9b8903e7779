/*
 * Checks how records of the watch, whose dates and durations are spread over separate members,
 * become times and totals. Most cases fill a record through the sandbox's member helpers and read
 * it back through the getters, which apply time zone and summer time. The units differ by record:
 * workouts count zones in minutes, sleep and pulses in quarters of an hour. The last two tests
 * cover copying the goals and reading a whole workout from JSON.
 */
import { expect, test } from 'vitest'
import { formatDate, parseDate, type DateTime } from '@/base/dates'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import { dateMembers, dateTimeMembers, durationMembers } from '@sandbox/watch/members'
import { DeviceActivitySimpleData } from './DeviceActivitySimpleData'
import { DeviceSummerTime } from './DeviceDataDefine'
import { DeviceGPSMeasurementAllData } from './DeviceGPSMeasurementAllData'
import { DeviceGPSMeasurementData } from './DeviceGPSMeasurementData'
import { DeviceGPSMeasurementSplitLapData } from './DeviceGPSMeasurementSplitLapData'
import { DeviceMeasurementSummaryData } from './DeviceMeasurementSummaryData'
import { DeviceProfileInformationData } from './DeviceProfileInformationData'
import { DeviceSleepSummaryData } from './DeviceSleepSummaryData'
import { DeviceTargetData } from './DeviceTargetData'

const at = (text: string) => parseDate(text)!

// 23:30 plus a zone of 540 minutes is 08:30 on the next day, and summer time moves it on to 09:30.
// An unknown summer time adds nothing.
test.each([
  [DeviceSummerTime.TIME_0, '2023-08-01T08:30:00'],
  [DeviceSummerTime.TIME_60, '2023-08-01T09:30:00'],
  [DeviceSummerTime.UNKNOWN, '2023-08-01T08:30:00'],
])('a workout begins and ends by the clock of the watch, with summer time %i', (summerTime, shown) => {
  const entry = Object.assign(new DeviceGPSMeasurementSplitLapData(), {
    ...dateTimeMembers('startTimeUTC', at('2023-07-31T23:30:00'), 2000),
    ...dateTimeMembers('endTimeUTC', at('2023-07-31T23:30:00'), 2000),
    ...durationMembers('splitTime', 3723),
    timeZoneTime: 540,
    summerTime,
  })
  expect([entry.getStartDateTimeString(), entry.getEndDateTimeString()]).toEqual([shown, shown])
  // The date shows the wall clock of the watch but carries offset zero, so it must not be compared
  // with true instants.
  expect(entry.getStartDateTime().offset).toBe(0)
  expect(entry.getMeasurementTime()).toBe(3723)
})

test('sleep and pulses count zones in quarters of an hour', () => {
  // 36 quarters are nine hours and 4 more are one hour of summer time, so 21:15 becomes 07:15 on
  // the next day. The 5415 seconds of deep sleep are 1:30:15.
  const sleep = Object.assign(new DeviceSleepSummaryData(), {
    ...dateTimeMembers('sleepStart', at('2020-03-07T21:15:00')),
    sleepStartTimeZone: 36,
    sleepStartDst: 4,
    ...durationMembers('deepSleep', 5415),
  })
  expect(sleep.getSleepStartDateTimeString()).toBe('2020-03-08T07:15:00')
  expect(sleep.getDeepSleepTime()).toBe(5415)

  // The stored duration of 9 seconds is there to be ignored: the getter must take the time between
  // start and end, 3599 seconds.
  const pulses = Object.assign(new DeviceMeasurementSummaryData(), {
    ...dateTimeMembers('measurementStart', at('2020-01-01T03:00:00')),
    ...dateTimeMembers('measurementEnd', at('2020-01-01T03:59:59')),
    ...durationMembers('measurementTime', 9),
    measurementStartTimezone: -20,
    measurementStartDst: 0,
    measurementEndTimezone: -20,
    measurementEndDst: 0,
  })
  expect(pulses.getMeasurementStartDateTimeString()).toBe('2019-12-31T22:00:00')
  expect(pulses.getMeasurementTime()).toBe(3599)
  // Both ends are first moved to their own local clock. An hour of summer time at the end alone
  // therefore lengthens the result from 3599 to 7199 seconds.
  pulses.measurementEndDst = 4
  expect(pulses.getMeasurementTime()).toBe(7199)
})

test('days are those of the watch, wherever the phone is', () => {
  // The last day of a year makes a slip by one day show in every part of the date.
  const activity = Object.assign(new DeviceActivitySimpleData(), dateMembers('activity', at('2019-12-31')))
  expect(activity.getActivityDateString()).toBe('2019-12-31')
  const profile = Object.assign(new DeviceProfileInformationData(), dateMembers('dateOfBirth', at('1985-04-09')))
  expect(profile.getDateOfBirthString()).toBe('1985-04-09')
})

test('the profile counts its changes by the clock of the phone, the goals at offset zero', () => {
  const text = (changed: DateTime | null) => changed && formatDate(changed, 'YYYY-MM-DDTHH:mm:ssZ')
  // Changes are counted in seconds from the start of 2000, so 86400 is midnight on 2 January. The
  // expected +09:00 needs a test run in a zone nine hours ahead. For the goals the same number
  // means an instant nine hours later.
  const profile = Object.assign(new DeviceProfileInformationData(), { weightUpdateAt: 86400, heightUpdateAt: null })
  expect(text(profile.getWeightUpdateAt())).toBe('2000-01-02T00:00:00+09:00')
  expect(profile.getHeightUpdateAt()).toBeNull()
  const target = Object.assign(new DeviceTargetData(), { targetUpdateAt: 86400 })
  expect(text(target.getTargetUpdateAt())).toBe('2000-01-02T00:00:00+00:00')
  expect(new DeviceTargetData().getTargetUpdateAt()).toBeNull()
})

test('a copy of the goals is one of its own', () => {
  const target = Object.assign(new DeviceTargetData(), {
    targetWeight: 60,
    isTargetWeight: false,
    unknown: { deep: 1 },
  })
  const copy = target.clone()
  expect(copy).toEqual(target)
  copy.targetWeight = 6000
  expect(target.targetWeight).toBe(60)
})

test('a whole workout comes with its bytes and every leg with its records', () => {
  // The null among the laps must be dropped, while the null in place of the graph data must stay.
  const leg = (event: number) => ({
    workoutInformationData: { event, startDateTime: '2020-05-01T09:00:00+09:00' },
    workoutLapDataList: [{ lapNumber: 1 }, null],
    workoutGraphData: null,
  })
  const {
    byteData,
    deviceMultiSportsData: session,
    ...rest
  } = DeviceGPSMeasurementAllData.fromJSON(
    JSON.stringify({
      byteData: '',
      deviceGPSMeasurementData: null,
      deviceMultiSportsData: { multiSportsChildInformationDataList: [leg(6), null, leg(2), leg(0)] },
    }),
  )!
  expect(byteData!.byteLength).toBe(0)
  expect(rest).toEqual({ deviceGPSMeasurementData: null })
  const legs = session!.multiSportsChildInformationDataList!
  // The empty leg is gone, the others keep their order, and event 0 is not mistaken for a missing
  // one.
  expect(legs.map(({ workoutInformationData }) => workoutInformationData!.event)).toEqual([6, 2, 0])
  expect(legs[0]).toBeInstanceOf(DeviceGPSMeasurementData)
  expect(legs[0].workoutInformationData).toBeInstanceOf(WorkoutInformationData)
  expect(legs[0].workoutInformationData!.startDateTime!.offset).toBe(540)
  expect(legs[0].workoutLapDataList).toEqual([Object.assign(new WorkoutLapData(), { lapNumber: 1 })])
  expect(legs[0]).toHaveProperty('workoutGraphData', null)
  // A part that the JSON doesn't mention is not even created, unlike one that is given as null.
  expect(legs[0]).not.toHaveProperty('workoutProductInformationData')
})
