/*
 * Holds the tables for workouts and their parts, and puts a recording from a watch into them. The
 * summary goes into columns of the workout row, and each bulky part becomes a JSON text in a row
 * of its own. A session is a workout row too, and its legs are further rows that point to it. The
 * caller asks checkRoom before addRecording, which doesn't count by itself.
 */
import type { Database } from 'better-sqlite3'
import {
  type EditType,
  MultiWorkoutEventConvTableOfSmoothAndWeb,
  WorkoutEvent,
  WorkoutEventConvTableOfSmoothAndWeb,
} from '@/domain/entity/workout/workoutDefine'
import { renamed } from '@sandbox/cloud/entries/renamed'
import { addRow, identity } from '@sandbox/cloud/entries/rows'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { Recording, Workout } from '@sandbox/watch/codec/records'
import { summaryNames } from './members'
import { sessionParts, workoutParts, type Parts, type Recorder } from './parts'
import { sportOf } from './sports'

/** A workout, a session or one of its legs. Flags are 0 and 1. */
export interface StoredWorkout {
  readonly id: string
  readonly etag: string
  readonly user: string
  /** The session that a leg belongs to. */
  readonly session: string | null
  /** When it was last changed here. */
  readonly changed: string
  /**
   * The number used on this side; addRecording translates it from the watch's own.
   */
  readonly event: WorkoutEvent
  readonly type: number
  readonly start_datetime: string
  readonly measure_time: number
  readonly measure_time_centisecond: number
  readonly distance: number
  readonly share_id: string | null
  readonly create_customize: 0 | 1
  readonly edit_type: EditType
  readonly shared: 0 | 1
  readonly map_shared: 0 | 1
}

/** What a list tells of each workout, and all that a change answers with. */
export function describeWorkout({ user: _user, session: _session, changed: _changed, ...workout }: StoredWorkout) {
  // Destructuring has already taken out user, session and changed, so they stay out of the answer.
  const { shared, map_shared, create_customize } = workout
  return {
    ...workout,
    shared: shared === 1,
    map_shared: map_shared === 1,
    create_customize: create_customize === 1,
  }
}

/**
 * The keys of summaryNames become columns, and addMeasured fills them through the same table, so
 * both change together. The unique index compares moments, not texts: 06:30 at +02:00 and 13:30 at
 * +09:00 on one day collide. Deleting a session takes its legs along, and deleting any workout
 * takes its parts.
 */
export const workoutSchema = `
  CREATE TABLE workout (
    ${identity}, session TEXT REFERENCES workout ON DELETE CASCADE, changed TEXT NOT NULL, event INTEGER NOT NULL,
    name, type NOT NULL DEFAULT 1, note, rank, weather NOT NULL DEFAULT 0, weather_text, temperature, temperature_text,
    shared NOT NULL DEFAULT 0, map_shared NOT NULL DEFAULT 0, share_id, regist_status NOT NULL DEFAULT 0,
    create_customize NOT NULL DEFAULT 0, ${Object.keys(summaryNames).join()}
  );
  -- Nobody does two things at once. The first leg of a session starts with it.
  CREATE UNIQUE INDEX workout_by_start ON workout (user, unixepoch(start_datetime)) WHERE session IS NULL;
  CREATE INDEX workout_by_sport ON workout (user, event, start_datetime);
  CREATE INDEX workout_by_session ON workout (session);
  CREATE TABLE workout_part (
    workout TEXT NOT NULL REFERENCES workout ON DELETE CASCADE, name TEXT NOT NULL, content TEXT NOT NULL,
    PRIMARY KEY (workout, name)
  );
`

/** Workouts that a user may keep. */
export const mostWorkouts = 10_000

/**
 * A session counts once, however many legs it has.
 */
export const countWorkouts = (database: Database, user: string): number =>
  database
    .prepare<unknown[], number>('SELECT count(*) FROM workout WHERE user = ? AND session IS NULL')
    .pluck()
    .get(user)!

/** Refuses one more when the user has as many as anybody may keep. */
export function checkRoom(database: Database, user: string): void {
  // Meant to run before the insert: at 9,999 one more passes, at 10,000 it doesn't.
  if (countWorkouts(database, user) >= mostWorkouts) throw new Refusal(400, 'workout_count_limit_exceeded')
}

export interface Origin {
  readonly user: string
  /** When it came here. */
  readonly changed: string
  /**
   * Not a column of the workout; it ends up in the settings part.
   */
  readonly recorder: Recorder
}

/** Keeps all that a watch recorded: a workout, or a session with its legs. */
export function addRecording(database: Database, { recorder, ...origin }: Origin, recording: Recording): StoredWorkout {
  function add(workout: Workout, events: typeof WorkoutEventConvTableOfSmoothAndWeb, session: string | null) {
    // The same number can't be read without knowing its table, as legs have another than single
    // workouts. An event that the table lacks gives undefined, finds no sport and is refused.
    const sport = sportOf(events[workout.information.event])
    if (!sport) throw new Refusal(400, 'devicedata_workouts_parse_error')
    const { event, kind } = sport
    return addMeasured(database, { ...origin, event, session }, workout, workoutParts(workout, kind, recorder))
  }
  // Only a session has legs, so this member tells the two apart.
  if (!('legs' in recording)) return add(recording, WorkoutEventConvTableOfSmoothAndWeb, null)
  const parts = sessionParts(recording, recorder)
  // The session goes in first because its legs refer to its id. Its own session column is left out
  // and stays null.
  const session = addMeasured(database, { ...origin, event: WorkoutEvent.MULTI_SPORTS }, recording, parts)
  for (const leg of recording.legs) add(leg, MultiWorkoutEventConvTableOfSmoothAndWeb, session.id)
  return session
}

function addMeasured(
  database: Database,
  origin: object,
  { information }: { readonly information: Partial<Workout['information']> },
  parts: Parts,
): StoredWorkout {
  // The row comes before its parts, since they need the id that addRow returns.
  const workout = addRow<StoredWorkout>(database, 'workout', { ...origin, ...renamed(information, summaryNames) })
  const addPart = database.prepare('INSERT INTO workout_part VALUES (?, ?, ?)')
  for (const [name, content] of Object.entries(parts)) addPart.run(workout.id, name, JSON.stringify(content))
  return workout
}
