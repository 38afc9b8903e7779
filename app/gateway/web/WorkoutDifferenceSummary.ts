/*
 * Identifies a differing workout by id and start, nothing more.
 */
import type { DateTime } from '@/base/dates'

export class WorkoutDifferenceSummary {
  id!: string
  startDatetime!: DateTime | null
}
