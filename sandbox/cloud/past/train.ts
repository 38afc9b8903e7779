/*
 * Decides which workouts a past day holds and stores them. `train` compares the day with weekly
 * habits and passes each match to `record`, which invents a recording, encodes it as a watch would
 * and keeps it as an upload. Winter Sundays may add skiing, either through `record` or as an entry
 * by hand. The choice depends on the date and on `daysAgo`, not on chance.
 */
import type { Database } from 'better-sqlite3'
import { formatDate } from '@/base/dates'
import { Weather } from '@/domain/entity/constant/workoutEntry'
import { SmoothWorkoutEvent, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { changeRow } from '@sandbox/cloud/entries/rows'
import { addByHand } from '@sandbox/cloud/workouts/edits'
import { keepWorkout } from '@sandbox/cloud/workouts/uploads'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout, type Wish } from '@sandbox/watch/life/makeWorkout'
import type { PastDay } from './past'

const { RUN, WALK, BIKE, TREKKING, TREADMILL, POOL_SWIM, OPEN_WATER_SWIM, TRAILRUN } = SmoothWorkoutEvent
const { OTHER1, OTHER2, MULTI_SPORTS, INDOOR_RUN, INDOOR_BIKE } = SmoothWorkoutEvent

/** A sport on a weekday, in one of so many weeks. */
type Habit = [sport: SmoothWorkoutEvent, weekday: number, hour: number, every: number, week?: number]

/**
 * Weekdays run from 1 for Monday to 7 for Sunday. The last two numbers share out the weeks: of
 * eight Saturdays, BIKE takes the even weeks, TRAILRUN 1 and 5, TREKKING 3 and OTHER1 7, so no two
 * of them meet.
 */
const always: readonly Habit[] = [
  [RUN, 2, 6, 1],
  [POOL_SWIM, 3, 19, 1],
  [RUN, 4, 19, 2],
  [TREADMILL, 4, 19, 2, 1],
  [WALK, 5, 12, 2],
  [INDOOR_RUN, 5, 18, 4, 1],
  [INDOOR_BIKE, 5, 18, 4, 3],
  [BIKE, 6, 8, 2],
  [TRAILRUN, 6, 8, 4, 1],
  [TREKKING, 6, 7, 8, 3],
  [OTHER1, 6, 9, 8, 7],
  [RUN, 7, 7, 1],
  [OTHER2, 7, 16, 9],
]
const inSummer: readonly Habit[] = [
  [OPEN_WATER_SWIM, 7, 14, 3],
  [MULTI_SPORTS, 1, 9, 6, 2],
]

/** Sundays with a number on the chest, by how many weeks ago they were. */
const races = new Map([
  [45, { distance: 10_000, type: WorkoutType.RACE_TEN_KM, name: 'Lakeside 10K', rank: 212 }],
  [31, { distance: 21_098, type: WorkoutType.RACE_HARF, name: 'Bridges Half Marathon', rank: 1043 }],
  [9, { distance: 42_195, type: WorkoutType.RACE_FULL, name: 'Lake Marathon', rank: 3217 }],
])

/** What somebody with these habits did that day. */
export function train(database: Database, past: PastDay): void {
  const { day, daysAgo } = past
  // Weeks are counted back in sevens from today, not from a Monday: 63 to 69 days ago is week 9.
  // Each such span holds exactly one Sunday, so a race happens once.
  const weeksAgo = Math.floor(daysAgo / 7)
  const isSummer = day.month >= 5 && day.month <= 9
  for (const [sport, weekday, hour, every, week = 0] of isSummer ? [...always, ...inSummer] : always) {
    // Without a `week` the remainder must be 0. For `[TREADMILL, 4, 19, 2, 1]` the day must be a
    // Thursday in an odd week.
    if (weekday !== day.weekday || weeksAgo % every !== week) continue
    // Only the Sunday run can be a race. On other days the object is empty, `distance` is
    // undefined and no remarks are passed on.
    const { distance, ...remarks } = (sport === RUN && weekday === 7 && races.get(weeksAgo)) || {}
    record(
      database,
      past,
      { sport, hour, distance },
      distance && { ...remarks, weather: Weather.SUNNY, temperature: 14 },
    )
  }
  if ([12, 1, 2, 3].includes(day.month) && day.weekday === 7) ski(database, past, weeksAgo)
}

type Wishes = Omit<Wish, 'start' | 'seed'> & { readonly hour: number }

/** Uploaded by the watch; what somebody remarks about it comes later. */
function record(database: Database, past: PastDay, { hour, ...wish }: Wishes, remarks?: object | 0): void {
  const { user, day, daysAgo, changed, watch } = past
  // The minute lies between 5 and 24, so that starts differ from day to day: 315 days ago gives 5
  // + 15 = 20.
  const recording = makeWorkout({ ...wish, start: day.set({ hour, minute: 5 + (daysAgo % 20) }), seed: daysAgo })
  const recorder = { model_type: watch.name, product_code: watch.modelType, fw_version: watch.firmwareVersion }
  // The upload comes first because the remarks need the `id` of the stored row.
  const { id } = keepWorkout(database, writeWorkout(recording), { user, changed, recorder })
  if (remarks) changeRow(database, 'workout', id, remarks)
}

const snow = { weather: Weather.SNOWY, temperature: -3 }

/** No watch knows this sport: it records a ride, or stays at home. */
function ski(database: Database, past: PastDay, weeksAgo: number): void {
  const { user, day, changed } = past
  const event = WorkoutEvent.SKI
  // Of six weeks, 0 and 3 bring a recorded day, 1 brings one noted by hand, and 2, 4 and 5 bring
  // none.
  if (weeksAgo % 3 === 0) {
    const slopes = { relief: 600, corners: 60 }
    const ride = { sport: BIKE, hour: 13, distance: 24_000, terrain: slopes }
    // The `event` among the remarks turns the stored ride into skiing, while its track stays.
    record(database, past, ride, { event, name: 'Fresh snow', ...snow })
  } else if (weeksAgo % 6 === 1) {
    // The brackets keep the time as literal text, so the start is half past one on that day.
    const start_datetime = formatDate(day, 'YYYY-MM-DD[T13:30:00]')
    const measures = { start_datetime, measure_time: 9000, measure_time_centisecond: 0, distance: 18_000 }
    addByHand(database, { user, changed, event }, { ...measures, name: 'Family skiing', ...snow })
  }
}
