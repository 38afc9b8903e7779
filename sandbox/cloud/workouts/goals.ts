/*
 * Keeps how far somebody wants to get per week and month. Each single sport gets an address for
 * reading and one for setting, and all of them share one table. The goal series helpers do the
 * searching and checking; they are told the table, the column with the day and the condition that
 * picks the sport.
 */
import { isDay, readRecord } from '@sandbox/cloud/asked'
import { findGoals, readGoal, setMembers } from '@sandbox/cloud/entries/goalSeries'
import { addRow, identity, type Row } from '@sandbox/cloud/entries/rows'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Resource, Slice } from '@sandbox/cloud/resource'
import { singleSports, type Sport } from './sports'

/** Metres. */
const names = ['week', 'month']

/** How far somebody wants to get in a week and in a month, sport by sport. */
export const workoutGoals: Slice = {
  schema: `CREATE TABLE workout_goal (${identity}, event, goal_date, week, month, UNIQUE (user, event, goal_date));`,
  resources: Object.assign({}, ...singleSports.map(resourcesOf)) as Record<string, Resource>,
}

function resourcesOf({ event, word }: Sport): Record<string, Resource> {
  const path = `/1/halcyx/users/{user}/${word}/goals/`
  // Without this condition the goals of one sport would mix with those of the others in the same
  // table.
  const series = { table: 'workout_goal', day: 'goal_date', scope: `event = ${event}` }
  return {
    [`GET ${path}`](request) {
      const goals = findGoals(request, series)
      return goals && { items: goals.map(describe) }
    },
    /** Another goal for the same day takes the place of the first. */
    [`POST ${path}`](request: CloudRequest) {
      const { goal_date: date = '', distance: given = {} } = readRecord<{ goal_date: string; distance: object }>(
        request,
      )
      if (!isDay(date)) throw new Refusal(400, 'validation_error')
      // Spreading copies the distance and turns a null into an empty object, which the default
      // above does only for a missing one.
      const goal = { goal_date: date, ...readGoal(request, series, { date, names, given: { ...given } }) }
      // User, sport and day are unique together, so the insert removes an earlier goal for that
      // day instead of failing.
      return describe(addRow(request.database, series.table, { ...goal, event, user: request.path.user }, 'OR REPLACE'))
    },
  }
}

const describe = (goal: Row) => ({ goal_date: goal.goal_date, distance: setMembers(goal, names) })
