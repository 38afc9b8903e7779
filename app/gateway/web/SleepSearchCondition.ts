/*
 * Adds to range and page which day of a sleep counts.
 */
import { SearchCondition } from './SearchCondition'
import type { SleepSearchTarget } from './SleepSearchTarget'

export class SleepSearchCondition extends SearchCondition {
  sleepTarget?: SleepSearchTarget | null
}
