/*
 * Keeps the goals set on the watch, nearly each with a flag that tells whether its value means
 * anything. The methods join the split dates and the fat burn time, and turn the update time from
 * seconds into a date. None of them looks at the flags, so callers have to check those first.
 */
import { DateTime, isoDay } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { dateOf, secondsOf } from './clockMembers'

/** The daily goals that the watch holds. */
export class DeviceTargetData {
  targetStep!: number
  isTargetStep!: boolean
  /** Kilocalories, those of rest included. */
  targetAccumulateBurnCalorie!: number
  isTargetAccumulateBurnCalorie!: boolean
  targetAccumulateFatBurnHour!: number
  isTargetAccumulateFatBurnHour!: boolean
  targetAccumulateFatBurnMinute!: number
  isTargetAccumulateFatBurnMinute!: boolean
  targetAccumulateFatBurnSecond!: number
  isTargetAccumulateFatBurnSecond!: boolean
  /** Kilograms. */
  targetWeight!: number
  isTargetWeight!: boolean
  targetFloorCount!: number
  isTargetFloorCount!: boolean
  targetSettingYear!: number
  isTargetSettingYear!: boolean
  targetSettingMonth!: number
  isTargetSettingMonth!: boolean
  targetSettingDay!: number
  isTargetSettingDay!: boolean
  targetAchievePlanYear!: number
  isTargetAchievePlanYear!: boolean
  targetAchievePlanMonth!: number
  isTargetAchievePlanMonth!: boolean
  targetAchievePlanDay!: number
  isTargetAchievePlanDay!: boolean
  /** Seconds since 2000. */
  targetUpdateAt?: number | null
  isTargetUpdateAt!: boolean

  /** At offset zero, unlike the times of the profile. */
  getTargetUpdateAt(): DateTime | null {
    const seconds = this.targetUpdateAt
    // Testing the type instead of the truth keeps 0 valid: it is the first moment of 2000, while
    // null and undefined give null. 86400 gives 2 January 2000.
    return typeof seconds === 'number' ? DateTime.utc(2000).plus({ seconds }) : null
  }

  getTargetSettingDateString(): string {
    return isoDay(dateOf(this, 'targetSetting'))
  }

  getTargetAchievePlanDateString(): string {
    return isoDay(dateOf(this, 'targetAchievePlan'))
  }

  getTargetAccumulateFatBurnTime(): number {
    return secondsOf(this, 'targetAccumulateFatBurn')
  }

  /**
   * The trip through JSON fills a new instance, so the copy has the methods too and can be changed
   * without touching this one.
   */
  clone(): DeviceTargetData {
    return JSONConverter.toObject(new DeviceTargetData(), JSONConverter.toJSON(this))!
  }
}
