/*
 * Defines the table that workouts, sessions and legs share, and the actions that store, find and
 * link them. The records stay whole as JSON in `body`, and the columns used for searching, sorting
 * and summing are generated from it, so an update of the record brings them along. The actions are
 * mostly SQL handed to the helpers `change`, `readValue`, `readValues` and `readRecords`, with a
 * text that names their arguments in order. The condition on `kind` is what keeps the two families
 * of actions apart.
 */
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { partActions, partTable } from './parts'
import { clock, hasTimes, recordActions, recordTable, registerIn, status } from './recordTable'
import { change, hasStatus, page, prepare, readRecords, readValue, readValues, type Actions } from './statements'
import { rowColumns, toRow, type WorkoutColumns } from './workoutRows'

/** A number that the app marked as missing takes part in no search and no sum. */
const given = (member: string): string => `nullif(body ->> '${member}', -1)`

/**
 * Workouts of one sport, multisport sessions and the legs of these share a table, so that each has its place in the
 * one list of all. Legs are in no list but their session's, and go with it.
 */
export const schema = `
  ${recordTable(
    'workout',
    `kind TEXT NOT NULL CHECK (kind IN ('workout', 'session', 'leg')),
    session INTEGER REFERENCES workout ON DELETE CASCADE,
    leg INTEGER,
    event INTEGER AS (iif(kind = 'session', ${WorkoutEvent.MULTI_SPORTS}, body ->> 'event')) STORED,
    instant INTEGER AS (ifnull(unixepoch(body ->> 'startDateTime'), 0)) STORED,
    started ${clock('startDateTime')},
    ended ${clock('endDateTime')},
    -- As the lists show it: a swim from the watch has no other distance than the one swum.
    metres REAL AS (iif(body ->> 'swimDistance' > 0, body ->> 'swimDistance', ${given('distance')})) STORED,
    seconds INTEGER AS (${given('measurementTime')}) STORED,
    type INTEGER AS (body ->> 'type') STORED,
    name TEXT AS (body ->> 'name') STORED,
    status ${status}`,
  )}
  -- Holds all that a search asks for, so that counting and leafing never touch the records.
  CREATE INDEX workout_order
    ON workout (user, instant, id, kind, event, started, metres, seconds, type, name);
  CREATE INDEX workout_start ON workout (user, started);
  CREATE INDEX workout_status ON workout (user, status, instant);
  CREATE INDEX workout_leg ON workout (session, leg);
  ${partTable('workout')}
`

/**
 * Covers the legs too: they are read, updated and deleted one by one like other workouts, although
 * the lists leave them out.
 */
const workout = recordActions('workout', 'workoutId', `kind <> 'session'`)
const session = recordActions('workout', 'multiSportsId', `kind = 'session'`)

/**
 * The values of a numeric enum include the names of its members as well, because of its reverse
 * mapping; the filter keeps the numbers.
 */
const sports = Object.values(WorkoutEvent).filter((event) => typeof event === 'number')
/**
 * Joined with commas to stand inside the `IN (...)` with which a registration decides between
 * 'leg' and 'workout'.
 */
const legSports = sports.filter((sport) => WorkoutInformationData.isChildWorkout(sport)).join()

/** The place on the watch tells workouts of one time apart; -1 stands for any. */
const readWithTimes = (text: string, which: string) =>
  readValue(
    'user start end index size',
    `SELECT ${text} FROM workout WHERE user = :user AND ${which} AND ${hasTimes}
    AND :index IN (-1, body ->> 'workoutIndex') AND :size IN (-1, body ->> 'totalBinarySize')`,
  )

/**
 * `id` is the column to give back, either the local id or the resource id, and rows where it is
 * null are left out. The unary plus before `instant` keeps SQLite from using an index for this
 * order, so the rows are found by the conditions and then sorted.
 */
const readIds = (names: string, id: string, which: string) =>
  readValues(
    names,
    `SELECT ${id} FROM workout WHERE user = :user AND ${which} AND ${id} IS NOT NULL AND ${hasStatus}
    ORDER BY +instant DESC, id DESC ${page}`,
  )
/**
 * With -1 the first value of the list matches in every row; with another number the row's own
 * event has to match.
 */
const isOfEvent = ':event IN (-1, event)'

/**
 * The parts that both families have. Workouts add their graph and laps where the actions are put
 * together.
 */
const parts = ['DetailInfo', 'GpsSummaryData', 'ProductInfo', 'DeviceInfo']

/** A map is kept for each screen that shows one. */
const mapName = `'CachedMap ' || :type`
/**
 * Leaves the argument names to the caller, since `setCachedMap` also gets a family. The SQL has no
 * use for that one: both families share a table, so the id is enough.
 */
const storeMap = (names: string) => change(names, `REPLACE INTO workout_part VALUES (:id, ${mapName}, :map)`)
const readMap = (names: string) =>
  readValue(names, `SELECT body FROM workout_part WHERE owner = :id AND name = ${mapName}`)
/**
 * Ends without a semicolon because `storeTrack` adds a condition to it. There the deletion has to
 * come before the new track is stored: it compares with the track still in place, and afterwards
 * the two would be equal and old pictures would stay.
 */
const mapsOf = `DELETE FROM workout_part WHERE owner = :id AND name LIKE 'CachedMap %'`
const removeMaps = change('id', mapsOf)
/** Pictures show the track that they were drawn with. */
const storeTrack = change(
  'id track',
  `${mapsOf} AND NOT EXISTS (
    SELECT 1 FROM workout_part WHERE owner = :id AND name = 'GpsSummaryData' AND body = :track
  )`,
  `REPLACE INTO workout_part VALUES (:id, 'GpsSummaryData', :track)`,
)

/**
 * The order of the members matters, as the later of two equal keys wins: the track and lap actions
 * have to stay below the spread `partActions`. A sport that can be a leg makes its record a 'leg'
 * on registration, before a session is known. Setting the children first detaches the present
 * legs, then numbers the given ones by their place in the array, so that a shorter list leaves no
 * earlier leg attached.
 */
export const workouts: Actions = {
  registerWorkoutInfo: registerIn('workout', { kind: `iif(:record ->> 'event' IN (${legSports}), 'leg', 'workout')` }),
  updateWorkoutInfo: workout.update,
  deleteWorkoutInfo: workout.remove,
  getWorkoutInfoWithWorkoutId: workout.read,
  getWorkoutInfoWithId: workout.readWithResourceId,
  getWorkoutInfoWithPrimaryColumns: readWithTimes(workout.text, `kind <> 'session'`),
  // The web refuses a whole list for one id that it can't read, so what it doesn't know yet stays out.
  getWorkoutIdList: readIds('user statuses event limit offset', 'resource_id', `kind <> 'session' AND ${isOfEvent}`),
  // A leg goes to the web with its session.
  getWorkoutLocalIdList: readIds('user statuses event limit offset', 'id', `kind = 'workout' AND ${isOfEvent}`),
  ...partActions('workout', 'Workout', [...parts, 'GraphData', 'LapDataList']),
  setWorkoutGpsSummaryData: storeTrack,
  getWorkoutLapDataList: readRecords(
    'id',
    `SELECT lap.value FROM workout_part, json_each(body) AS lap
    WHERE owner = :id AND name = 'LapDataList' ORDER BY lap.value ->> 'endPoint', lap.key`,
  ),

  registerMultiSportsInfo: registerIn('workout', { kind: `'session'` }),
  updateMultiSportsInfo: session.update,
  deleteMultiSportsInfo: session.remove,
  getMultiSportsInfoWithMultiSportsId: session.read,
  getMultiSportsInfoWithId: session.readWithResourceId,
  getMultiSportsInfoWithPrimaryColumns: readWithTimes(session.text, `kind = 'session'`),
  getMultiSportsIdList: readIds('user statuses limit offset', 'resource_id', `kind = 'session'`),
  getMultiSportsLocalIdList: readIds('user statuses limit offset', 'id', `kind = 'session'`),
  ...partActions('workout', 'MultiSports', parts),
  setMultiSportsGpsSummaryData: storeTrack,
  setMultiSportsChildWorkoutIdList: change(
    'session legs',
    'UPDATE workout SET session = NULL WHERE session = :session',
    `UPDATE workout SET session = :session, kind = 'leg', leg = one.key
    FROM json_each(:legs) AS one WHERE workout.id = one.value`,
  ),
  getMultiSportsChildWorkoutInfoList: {
    // Needs no user, as the session's id picks out its legs. They come in the order of their leg
    // numbers and in the same shape as rows of the other lists; a session without legs gives an
    // empty array.
    read(database, session) {
      const sql = `SELECT ${rowColumns} FROM workout WHERE session = :session ORDER BY leg`
      return (prepare(database, sql, { session }).all() as WorkoutColumns[]).map(toRow)
    },
  },

  setCachedMap: storeMap('family id type map'),
  getCachedMap: readMap('family id type'),
  setWorkoutCachedMap: storeMap('id type map'),
  getWorkoutCachedMap: { ...readMap('id type'), neverFails: true },
  deleteWorkoutCachedMap: removeMaps,
  setMultiSportsCachedMap: storeMap('id type map'),
  getMultiSportsCachedMap: { ...readMap('id type'), neverFails: true },
  deleteMultiSportsCachedMap: removeMaps,
}
