/*
 * Answers the calls that take a user's workouts of all sports together: counting them, comparing
 * them with what a phone holds, looking for races among them and deleting many at once. The
 * selection helpers turn a request into a condition and its named values, and each query here adds
 * the user from the path to it. The slice creates no table of its own, since it works on the
 * workout table.
 */
import { WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { readRecord, serverTime } from '@sandbox/cloud/asked'
import { readSince } from '@sandbox/cloud/entries/readSince'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { readChoice } from './readChoice'
import { isIds, select } from './selection'
import { countWorkouts, mostWorkouts, type StoredWorkout } from './store'

const path = '/1/halcyx/users/{user}'

/** What concerns the workouts of all sports at once. */
export const allWorkouts: Slice = {
  schema: '',
  resources: {
    [`GET ${path}/workout_count/`]: ({ database, path: { user } }) => ({
      total: countWorkouts(database, user),
      max: mostWorkouts,
    }),
    [`POST ${path}/calc_workout_difference/`]: findDifference,
    [`POST ${path}/workout_status/`]: findStatus,
    [`DELETE ${path}/workouts/`]: deleteWorkouts,
  },
}

/** How what the app holds differs from what is here. A workout can be told twice, but none is left out. */
function findDifference(request: CloudRequest) {
  const { user } = request.path
  const { database, query, now } = request
  const { ids, last_sync_datetime } = readRecord<{ ids: string[]; last_sync_datetime: string }>(request)
  if (!isIds(ids)) throw new Refusal(400, 'validation_error')
  const since = readSince(last_sync_datetime)
  const { sql, values } = select({ from: query.get('from') ?? undefined, to: query.get('to') ?? undefined })
  // The period becomes a column and not a filter, because an id counts as deleted only if the user
  // has no such workout at all. One outside the period is still known and so isn't reported as
  // gone.
  const workouts = database
    .prepare<unknown[], StoredWorkout & { readonly isAsked: 0 | 1 }>(
      `SELECT id, event, start_datetime, changed, ${sql} AS isAsked FROM workout WHERE user = @user
      ORDER BY event, start_datetime`,
    )
    .all({ ...values, user })
  const asked = workouts.filter(({ isAsked }) => isAsked)
  const [held, known] = [new Set(ids), new Set(workouts.map(({ id }) => id))]
  // A change in the very second of the last sync counts as modified again, since telling it twice
  // does less harm than missing it. The deleted ids keep the order in which the phone sent them.
  return {
    added: groupBySport(asked.filter(({ id }) => !held.has(id))),
    modified: groupBySport(asked.filter(({ id, changed }) => held.has(id) && changed >= since)),
    deleted: ids!.filter((id) => !known.has(id)),
    accept_datetime: serverTime(now),
  }
}

function groupBySport(workouts: readonly StoredWorkout[]) {
  // The set keeps the order of first appearance. The rows arrive sorted by sport and start, so the
  // groups and the workouts within them come out in that order too.
  const events = [...new Set(workouts.map(({ event }) => event))]
  return events.map((event) => ({
    event,
    workouts: workouts
      .filter((workout) => workout.event === event)
      .map(({ id, start_datetime }) => ({ id, start_datetime })),
  }))
}

/** Whether there is a race among the workouts that match. */
function findStatus(request: CloudRequest) {
  const { sql, values } = readChoice(request)
  // Both ends of the range count. The first match settles the question, and without one get
  // returns undefined.
  const race = request.database
    .prepare(`SELECT 1 FROM workout WHERE user = @user AND ${sql} AND type BETWEEN @first AND @last`)
    .get({ ...values, user: request.path.user, first: WorkoutType.RACE, last: WorkoutType.RACE_FULL })
  return { race: race !== undefined }
}

/** Whoever names nothing deletes nothing: the selection may have got lost on the way. */
function deleteWorkouts(request: CloudRequest) {
  const { sql, values, isEmpty } = readChoice(request)
  // This has to stay ahead of the DELETE, which takes the condition as it is.
  if (isEmpty) throw new Refusal(400, 'validation_error')
  const { changes } = request.database
    .prepare(`DELETE FROM workout WHERE user = @user AND ${sql}`)
    .run({ ...values, user: request.path.user })
  // Rows really removed, so an id that is unknown or named twice doesn't raise the total.
  return { total: changes }
}
