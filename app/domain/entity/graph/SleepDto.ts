/*
 * One sleep: the inherited durations by level, with a start and an end that may be absent.
 */
import type { HalcyxDate } from './HalcyxDate'
import { SleepLevels } from './SleepLevels'

export class SleepDto extends SleepLevels {
  startDatetime?: HalcyxDate | null
  endDatetime?: HalcyxDate | null
}
