import { BaseDto } from './BaseDto'
import type { HalcyxDate } from './HalcyxDate'

type Amount = number | null
type Series = number[] | null

/** A day measured by pulse: 24 values an hour apart, 144 values ten minutes apart. */
export class ActivityTrendDto extends BaseDto {
  /** Any time of the day. */
  date!: HalcyxDate
  /** 144 means; 0 or less is no pulse. */
  pulse?: Series
  /** 144 `ActivityTrend` classes. */
  activityTrend?: Series
  exerciseCalorieOut?: Series
  totalExerciseCalorieOut?: Amount
  restCalorieOut?: Series
  totalRestCalorieOut?: Amount
  /** Measured time in hundredths of a second, unlike the durations below. */
  duration?: Series
  /** Above 0 on a day measured with pulse; only there are exercise and rest told apart. */
  totalDuration?: Amount
  steps?: Series
  totalSteps?: Amount
  distance?: Series
  totalDistance?: Amount
  /** Of the fat-burning zone. */
  upperZoneLimit?: Amount
  lowerZoneLimit?: Amount
  belowZoneDuration?: Amount
  fatBurnZoneDuration?: Amount
  aerobicZoneDuration?: Amount
  anaerobicZoneDuration?: Amount
  maximumZoneDuration?: Amount
  deepSleepDuration?: Amount
  /** Shallow sleep. */
  sleepSleepDuration?: Amount
  mentalLowStressDuration?: Amount
  mentalHighStressDuration?: Amount
}
