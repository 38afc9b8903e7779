import type { Database } from 'better-sqlite3'
import { formatDate } from '@/base/dates'
import { Weather } from '@/domain/entity/constant/workoutEntry'
import { SmoothWorkoutEvent, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { changeRow } from '@sandbox/cloud/entries/rows'
import { addByHand } from '@sandbox/cloud/workouts/edits'
import { keepWorkout } from '@sandbox/cloud/workouts/uploads'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import type { PastDay } from './past'

const { RUN, WALK, BIKE, TREKKING, TREADMILL, POOL_SWIM, OPEN_WATER_SWIM, TRAILRUN } = SmoothWorkoutEvent
const { OTHER1, OTHER2, MULTI_SPORTS, INDOOR_RUN, INDOOR_BIKE } = SmoothWorkoutEvent

/** A sport on a weekday, in one of so many weeks. */
type Habit = [sport: SmoothWorkoutEvent, weekday: number, hour: number, every: number, week?: number]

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

/** What somebody with these habits did that day, uploaded by the watch like everything else. */
export function train(database: Database, past: PastDay): void {
  const { user, day, daysAgo, changed, watch } = past
  const weeksAgo = Math.floor(daysAgo / 7)
  const isSummer = day.month >= 5 && day.month <= 9
  for (const [sport, weekday, hour, every, week = 0] of isSummer ? [...always, ...inSummer] : always) {
    if (weekday !== day.weekday || weeksAgo % every !== week) continue
    const { distance, ...remarks } = (sport === RUN && weekday === 7 && races.get(weeksAgo)) || {}
    const recording = makeWorkout({
      sport,
      start: day.set({ hour, minute: 5 + (daysAgo % 20) }),
      seed: daysAgo,
      distance,
    })
    const recorder = { model_type: watch.name, product_code: watch.modelType, fw_version: watch.firmwareVersion }
    const { id } = keepWorkout(database, writeWorkout(recording), { user, changed, recorder })
    if (distance) changeRow(database, 'workout', id, { ...remarks, weather: Weather.SUNNY, temperature: 14 })
  }
  if ([12, 1, 2, 3].includes(day.month) && day.weekday === 7 && weeksAgo % 3 === 0) ski(database, past)
}

/** No watch knows this sport, so its days are written down by hand. */
function ski(database: Database, { user, day, changed }: PastDay): void {
  addByHand(
    database,
    { user, changed, event: WorkoutEvent.SKI },
    {
      start_datetime: formatDate(day, 'YYYY-MM-DD[T13:30:00]'),
      measure_time: 9000,
      measure_time_centisecond: 0,
      distance: 24_000,
      name: 'Fresh snow',
      weather: Weather.SNOWY,
      temperature: -3,
    },
  )
}
