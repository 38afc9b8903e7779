import type { DateTime } from '@/base/dates'
import { dateTimeOf, dateTimeText, secondsOf } from './clockMembers'
import { DeviceSummerTime, type DeviceDistanceUnit, type WorkoutTypeInfo } from './DeviceDataDefine'

/** One entry in the watch's list of workouts. */
export class DeviceGPSMeasurementSplitLapData {
  /** Names the workout in every later read. */
  index!: number
  workoutTypeInfo!: WorkoutTypeInfo
  /** Metres. */
  totalDistance!: number
  distanceUnit!: DeviceDistanceUnit
  /** Since 2000, as all years of this record. */
  startTimeUTCYear!: number
  startTimeUTCMonth!: number
  startTimeUTCDay!: number
  startTimeUTCHour!: number
  startTimeUTCMinute!: number
  startTimeUTCSecond!: number
  endTimeUTCYear!: number
  endTimeUTCMonth!: number
  endTimeUTCDay!: number
  endTimeUTCHour!: number
  endTimeUTCMinute!: number
  endTimeUTCSecond!: number
  /** Minutes from universal time. */
  timeZoneTime!: number
  summerTime!: DeviceSummerTime
  /** The measured time. */
  splitTimeHour!: number
  splitTimeMinute!: number
  splitTimeSecond!: number

  /** What the watch showed when the workout began, at offset zero. */
  getStartDateTime(): DateTime {
    return this.onWatch(dateTimeOf(this, 'startTimeUTC', 2000))
  }

  getEndDateTime(): DateTime {
    return this.onWatch(dateTimeOf(this, 'endTimeUTC', 2000))
  }

  getStartDateTimeString(): string {
    return dateTimeText(this.getStartDateTime())
  }

  getEndDateTimeString(): string {
    return dateTimeText(this.getEndDateTime())
  }

  /** Seconds. */
  getMeasurementTime(): number {
    return secondsOf(this, 'splitTime')
  }

  private onWatch(date: DateTime): DateTime {
    // The number of `UNKNOWN` is no shift.
    const summerTime = this.summerTime === DeviceSummerTime.UNKNOWN ? 0 : this.summerTime
    return date.plus({ minutes: this.timeZoneTime + summerTime })
  }
}
