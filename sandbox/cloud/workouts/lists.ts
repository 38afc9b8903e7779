/*
 * Answers a page of workouts, for one sport or for all. The database selects, sorts and cuts the
 * page; then each row is described and given the parts that the query asks for. Parts lie as JSON
 * in a table of their own and are read workout by workout, so a plain list never touches them.
 * Tracks and graphs can be thinned to a number given in the query.
 */
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { readNumber, readOrder, readPage } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest } from '@sandbox/cloud/resource'
import { partNames, type Parts } from './parts'
import { readSearch, select } from './selection'
import { sportOf } from './sports'
import { describeWorkout, type StoredWorkout } from './store'
import { recountLaps, thin } from './thin'

/**
 * Only these words are accepted, because the expression behind them becomes part of the query
 * text. Pace without distance and speed without time divide by zero, which SQLite answers with
 * NULL and sorts below all numbers.
 */
const sorts = new Map([
  ['datetime', 'start_datetime'],
  ['distance', 'distance'],
  ['time', 'measure_time'],
  ['pace', 'measure_time / distance'],
  ['speed', 'distance / measure_time'],
])

/** The workouts of one sport, or of all. */
export function listWorkouts(request: CloudRequest, event?: WorkoutEvent): { items: object[] } {
  const { user } = request.path
  const { database, query } = request
  const sort = sorts.get(query.get('order_type') ?? 'datetime')
  if (!sort) throw new Refusal(400, 'validation_error')
  const search = readSearch(request)
  // The sport comes last, so the one given by the caller prevails over anything in the search.
  const { sql, values } = select({ ...search, event })
  // Left alone, the database would go through all workouts of the sport for a few that are named.
  const index = search.ids ? 'INDEXED BY sqlite_autoindex_workout_1' : ''
  const [limit, offset] = readPage(request, 20, 10)
  const workouts = database
    .prepare<unknown[], StoredWorkout>(
      `SELECT * FROM workout ${index} WHERE user = @user AND ${sql} ORDER BY ${sort} ${readOrder(request)}
      LIMIT @limit OFFSET @offset`,
    )
    .all({ ...values, user, limit, offset })
  // Made once for the page, so the statements are prepared and the detail is read once, not for
  // each workout.
  const addParts = partsAdder(request)
  return { items: workouts.map(addParts) }
}

/** Tracks and graphs stay where they are until they are asked for. */
function partsAdder(request: CloudRequest): (workout: StoredWorkout) => object {
  const { database, query } = request
  const wanted = partNames.filter((name) => query.get(name) === 'true')
  const most = { gps: readDetail(request, 'gps_detail'), graph: readDetail(request, 'graph_detail') }
  const contentOf = database
    .prepare<unknown[], string>('SELECT content FROM workout_part WHERE workout = ? AND name = ?')
    .pluck()
  // Legs come in the order in which they were stored.
  const legsOf = database.prepare('SELECT id, event FROM workout WHERE session = ? ORDER BY rowid')

  function findParts(id: string, names: readonly (typeof partNames)[number][]): Parts {
    const parts: Parts = {}
    for (const name of names) {
      const content = contentOf.get(id, name)
      if (content !== undefined) parts[name] = JSON.parse(content) as object
    }
    const { laps, gps, graph } = parts
    // The laps need the full track, so this has to happen before the track is thinned.
    if (laps && gps) recountLaps(laps, gps, most.gps)
    if (gps) parts.gps = thin(gps, most.gps)
    if (graph) parts.graph = thin(graph, most.graph)
    return parts
  }
  return (workout) => {
    const { id, etag, ...workout_info } = describeWorkout(workout)
    const { hasTrack, kind } = sportOf(workout.event)!
    // A sport without a track leaves gps out even when it was asked for.
    const names = hasTrack ? wanted : wanted.filter((name) => name !== 'gps')
    return {
      id,
      etag,
      workout_info,
      ...findParts(id, names),
      ...(kind === 'session' && { sports: legsOf.all(id) }),
    }
  }
}

function readDetail(request: CloudRequest, name: string): number {
  // No number means no limit. Infinity therefore has to pass the check below, which otherwise
  // allows 0 to 99999.
  const detail = readNumber(request, name) ?? Infinity
  if (detail < 0 || (detail > 99_999 && detail < Infinity)) throw new Refusal(400, 'validation_error')
  return detail
}
