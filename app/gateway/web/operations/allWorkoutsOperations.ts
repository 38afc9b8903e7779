/*
 * Handles workouts of all sports together: what has changed since a last sync, how many there are,
 * and the deletion of many at once. A difference sends the known ids with the last sync time, and
 * its answer is grouped by sport through bySport; its accept time serves as the last sync of the
 * next call. A deletion sends a selection made by writeSelection and gets a timeout of its own,
 * Patience.DELETION, so it can outlast the other requests.
 */
import { parseDate, type DateTime } from '@/base/dates'
import { Patience } from '@/base/requestSizes'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { DeleteworkoutsApi, WorkoutApi, WorkoutcountApi } from '@/gateway/web/client/orvantaApi'
import { date, type Entry } from '@/gateway/web/members'
import { reader } from '@/gateway/web/parts'
import { clockText } from '@/gateway/web/values'
import type { User, WebComponentFrame } from '@/gateway/web/WebComponentFrame'
import { WorkoutDifference, type WorkoutsBySport } from '@/gateway/web/WorkoutDifference'
import type { WorkoutDifferenceSeachCondition } from '@/gateway/web/WorkoutDifferenceSeachCondition'
import { WorkoutDifferenceSummary } from '@/gateway/web/WorkoutDifferenceSummary'
import { writeSelection } from '@/gateway/web/writeSelection'

/**
 * One group of the answer: a sport with its changed workouts.
 */
interface SportChanges {
  readonly event: WorkoutEvent
  readonly workouts: readonly Entry[]
}
/**
 * Each list may be null or missing and is then read as empty, but accept_datetime is needed in
 * every answer, as the next sync starts from it.
 */
interface Changes {
  readonly added?: readonly SportChanges[] | null
  readonly modified?: readonly SportChanges[] | null
  /**
   * Bare ids, not grouped by sport, unlike the two lists above.
   */
  readonly deleted?: string[] | null
  readonly accept_datetime: string
}

/**
 * Takes just the id and the start of a workout; whoever needs more has to ask for the workout
 * itself.
 */
const readWorkout = reader(WorkoutDifferenceSummary, { id: 'id', startDatetime: date('start_datetime') })
/**
 * Makes an object with the sport as key: a group for walking with two workouts gives one key with
 * two summaries. Null gives an empty object, and a sport without changes has no key, so a lookup
 * may find undefined. If a sport came in two groups, the later one would replace the earlier.
 */
const bySport = (changes: readonly SportChanges[] | null | undefined): WorkoutsBySport =>
  Object.fromEntries((changes ?? []).map(({ event, workouts }) => [event, workouts.map(readWorkout)]))

/** What concerns the workouts of all sports at once. */
export const allWorkoutsOperations = (web: WebComponentFrame) => ({
  /** Takes the ids of everything that the phone has. */
  getWorkoutDifference: web.operation(
    (
      user: User,
      ids: readonly string[],
      lastSyncDatetime: DateTime | null,
      condition: WorkoutDifferenceSeachCondition | null,
    ) =>
      web
        .orvanta(WorkoutApi)
        .calcWorkoutDifference(
          ...user,
          { ids, last_sync_datetime: clockText(lastSyncDatetime) },
          condition?.from,
          condition?.to,
        ),
    ({ added, modified, deleted, accept_datetime }: Changes) =>
      Object.assign(new WorkoutDifference(), {
        addedWorkoutList: bySport(added),
        modifiedWorkoutList: bySport(modified),
        deletedWorkoutIdList: deleted ?? [],
        acceptDatetime: parseDate(accept_datetime),
      }),
  ),

  /** How many workouts there are, and how many there may be. */
  getWorkoutCount: web.operation(
    (user: User) => web.orvanta(WorkoutcountApi).getWorkoutCount(...user),
    ({ total, max }: { total: number; max: number }) => ({ total, max }),
  ),

  /** Gives how many have gone. */
  deleteWorkouts: web.operation(
    (
      user: User,
      includeIds: readonly string[] | null,
      excludeIds: readonly string[] | null,
      search: BaseOfWorkoutSearchData | null,
    ) =>
      web.orvanta(DeleteworkoutsApi).deleteWorkouts(...user, writeSelection(includeIds, excludeIds, search), {
        timeout: Patience.DELETION,
      }),
    ({ total }: { total: number }) => total,
  ),
})
