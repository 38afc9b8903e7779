/*
 * Fills the tables with what somebody strives for: workout plans, distance goals for each sport,
 * daily activity goals and a record of basic body data. Dates are counted back from the given day,
 * so the same lists give finished, running and future entries whenever it is called.
 */
import type { Database } from 'better-sqlite3'
import { type DateTime, isoDay } from '@/base/dates'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { serverTime } from '@sandbox/cloud/asked'
import { addRow } from '@sandbox/cloud/entries/rows'
import { storeUserRecord } from '@sandbox/cloud/userRecords'
import { person } from '@sandbox/watch/life/person'

const { RUN, BIKE, POOL_SWIM } = WorkoutEvent

/**
 * `begun` counts days before today, and a negative number lies ahead: -10 with 90 days starts in
 * 10 days and ends in 100.
 */
type Plan = [name: string, event: WorkoutEvent, begun: number, days: number, kilometres: number]
/** Done, under way and to come. */
const plans: readonly Plan[] = [
  ['Base training', RUN, 200, 60, 250],
  ['Season goal', RUN, 40, 70, 320],
  ['Alpine passes', BIKE, 20, 60, 400],
  ['Triathlon swims', POOL_SWIM, -10, 90, 40],
]

/**
 * A sport may come twice: RUN gets a row from 300 days ago and a higher one from 90 days ago.
 */
type Goal = [event: WorkoutEvent, begun: number, week: number, month: number]
/** Kilometres; 0 is no goal any more. */
const goals: readonly Goal[] = [
  [RUN, 300, 20, 90],
  [RUN, 90, 30, 120],
  [BIKE, 120, 0, 150],
  [POOL_SWIM, 60, 3, 0],
]

/** What somebody is out for. */
export function aim(database: Database, user: string, today: DateTime): void {
  const day = (daysAgo: number) => isoDay(today.minus({ days: daysAgo }))
  const since = (daysAgo: number) => serverTime(today.minus({ days: daysAgo }))
  for (const [name, event, begun, days, kilometres] of plans) {
    // A plan still to come can't have been changed in the future, so its change is put at
    // yesterday at the latest.
    const period = { start_date: day(begun), end_date: day(begun - days), update_datetime: since(Math.max(begun, 1)) }
    addRow(database, 'workout_plan', { user, name, event, distance: kilometres * 1000, ...period })
  }
  for (const [event, begun, week, month] of goals) {
    addRow(database, 'workout_goal', { user, event, goal_date: day(begun), week: week * 1000, month: month * 1000 })
  }
  for (const [begun, goal_steps] of [
    [250, 8000],
    [70, 10_000],
  ]) {
    // The first goal ends 250 - 180 = 70 days ago, on the day the second begins; the second runs
    // on until 110 days from now.
    const period = { goal_start_date: day(begun), goal_end_date: day(begun - 180), update_datetime: since(begun) }
    const values = { goal_steps, goal_calorie_out: 2200, goal_activity_time: 1800, goal_weight: person.weight - 1 }
    addRow(database, 'activity_goal', { user, ...period, ...values })
  }
  storeUserRecord(database, user, 'wellness_basic_info', { height: 168, physical_activity_level: 1 })
}
