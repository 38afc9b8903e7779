import type { MultiSportsSearchCondition } from './MultiSportsSearchCondition'
import { pageOf } from './values'

/** What the lists of workouts and those of sessions take first. They come by date. */
export function selectionOf(condition: MultiSportsSearchCondition | null | undefined) {
  const [from, to, limit, offset, order] = pageOf(condition)
  return [condition?.ids, from, to, limit, offset, null, order, condition?.containsWorkoutDetail] as const
}

/** What they take last. The phone searches in its own database. */
export const noFilters = [null, null, null, null, null, null] as const
