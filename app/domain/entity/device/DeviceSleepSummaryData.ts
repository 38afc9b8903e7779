/*
 * Holds one night's sleep as separate number fields and joins them into times and durations. Start
 * and end are each moved from universal time by their own zone and daylight saving, and the texts
 * are made from the moved times. The three kinds of sleep come out in seconds, independently of
 * start and end.
 */
import type { DateTime } from '@/base/dates'
import { dateTimeOf, dateTimeText, secondsOf } from './clockMembers'
import type { MeasurementSleepMode } from './DeviceDataDefine'

/** One night's sleep. */
export class DeviceSleepSummaryData {
  index!: number
  /** Start and end are in universal time; their zones and daylight saving in quarters of an hour. */
  sleepStartYear!: number
  sleepStartMonth!: number
  sleepStartDay!: number
  sleepStartHour!: number
  sleepStartMinute!: number
  sleepStartSecond!: number
  sleepStartTimeZone!: number
  sleepStartDst!: number
  sleepEndYear!: number
  sleepEndMonth!: number
  sleepEndDay!: number
  sleepEndHour!: number
  sleepEndMinute!: number
  sleepEndSecond!: number
  sleepEndTimeZone!: number
  sleepEndDst!: number
  deepSleepHour!: number
  deepSleepMinute!: number
  deepSleepSecond!: number
  restlessSleepHour!: number
  restlessSleepMinute!: number
  restlessSleepSecond!: number
  awakeSleepHour!: number
  awakeSleepMinute!: number
  awakeSleepSecond!: number
  measurementMode!: MeasurementSleepMode

  /** What the watch showed when the user fell asleep, at offset zero. */
  getSleepStartDateTime(): DateTime {
    // With a zone of 36 and daylight saving of 4, the shift is 40 × 15 = 600 minutes, so 14:30 in
    // universal time becomes 00:30 on the following day.
    return dateTimeOf(this, 'sleepStart').plus({ minutes: (this.sleepStartTimeZone + this.sleepStartDst) * 15 })
  }

  getSleepEndDateTime(): DateTime {
    return dateTimeOf(this, 'sleepEnd').plus({ minutes: (this.sleepEndTimeZone + this.sleepEndDst) * 15 })
  }

  getSleepStartDateTimeString(): string {
    return dateTimeText(this.getSleepStartDateTime())
  }

  getSleepEndDateTimeString(): string {
    return dateTimeText(this.getSleepEndDateTime())
  }

  getDeepSleepTime(): number {
    return secondsOf(this, 'deepSleep')
  }

  getRestlessSleepTime(): number {
    return secondsOf(this, 'restlessSleep')
  }

  getAwakeSleepTime(): number {
    return secondsOf(this, 'awakeSleep')
  }
}
