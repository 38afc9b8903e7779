import type { BaseOfWorkoutSearchData } from './BaseOfWorkoutSearchData'
import { writeMembers, type Entry } from './members'

const names = {
  event: 'event',
  from: 'from',
  to: 'to',
  searchWord: 'search_word',
  minDistance: 'distance_from',
  maxDistance: 'distance_to',
  minTime: 'time_from',
  maxTime: 'time_to',
  tagArray: 'race_type',
}

/** Many workouts at once: by their ids, or by a search from which some are left out. */
export const writeSelection = (
  includeIds: readonly string[] | null,
  excludeIds: readonly string[] | null,
  search: BaseOfWorkoutSearchData | null,
): Entry => ({ include_ids: includeIds, exclude_ids: excludeIds, ...writeMembers(search ?? {}, names) })
