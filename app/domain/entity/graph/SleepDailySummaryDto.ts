import type { HalcyxDate } from './HalcyxDate'
import { SleepLevels } from './SleepLevels'

export class SleepDailySummaryDto extends SleepLevels {
  /** The day of the wake-up. */
  endDate!: HalcyxDate
}
