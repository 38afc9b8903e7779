/*
 * Keeps a day's hourly entries together with the year, month and day they belong to, and joins
 * those three numbers into a date, from which the text form is made.
 */
import { type DateTime, isoDay } from '@/base/dates'
import { dateOf } from './clockMembers'
import type { DeviceActivitySimpleHourData } from './DeviceActivitySimpleHourData'
import type { DeviceSummerTime } from './DeviceDataDefine'

/** Steps and calories of one day by hour. */
export class DeviceActivitySimpleData {
  index!: number
  activityYear!: number
  activityMonth!: number
  activityDay!: number
  activityHourData?: DeviceActivitySimpleHourData[] | null
  lapIndex?: DeviceActivitySimpleHourData[] | null
  summerTime!: DeviceSummerTime
  byteData?: ArrayBuffer | null

  getActivityDate(): DateTime {
    // The prefix selects `activityYear`, `activityMonth` and `activityDay`, so these fields can't
    // be renamed alone.
    return dateOf(this, 'activity')
  }

  getActivityDateString(): string {
    return isoDay(this.getActivityDate())
  }
}
