/*
 * Stores goals as rows that each hold for a period, and answers in a nested or a flat form. Both
 * forms share list and register and differ only in the function that describes a row, so a goal
 * set through one can be read through the other. A new goal takes over what it leaves out, and
 * repeating the latest one adds no row.
 */
import { isoDay, parseDate } from '@/base/dates'
import { isDay, readRecord, serverTime } from '@sandbox/cloud/asked'
import { findGoals, readGoal, setMembers } from '@sandbox/cloud/entries/goalSeries'
import { addRow, identity, type Row } from '@sandbox/cloud/entries/rows'
import { isBetween } from '@sandbox/cloud/entries/rules'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'

const bodyNames = ['goal_weight', 'goal_fat']
/** What the service took before it knew goals of the body. */
const firstNames = ['goal_calorie_in', 'goal_calorie_out', 'goal_steps']
const activityNames = [...firstNames, 'goal_activity_time']
/**
 * These names are the table's columns as well as the members that readGoal is given.
 */
const names = [...bodyNames, ...activityNames]

const series = { table: 'activity_goal', day: 'goal_start_date', end: 'goal_end_date', scope: '1' }
const path = '/1/halcyx/users/{user}/activity_goals'

/** The goals of a day in two forms: whole, and as the service first took them. */
export const activityGoals: Slice = {
  schema: `CREATE TABLE activity_goal (${identity}, goal_start_date, goal_end_date, ${names.join()}, update_datetime);`,
  resources: {
    [`GET ${path}/eh/`]: (request) => list(request, describe),
    [`POST ${path}/eh/`]: (request) => describe(register(request)),
    [`GET ${path}/`]: (request) => list(request, describeFirst),
    [`POST ${path}/`]: (request) => describeFirst(register(request)),
  },
}

function list(request: CloudRequest, describeGoal: (goal: Row) => object) {
  const goals = findGoals(request, series)
  // Without goals the result is passed on as it is, not as an empty list.
  return goals && { items: goals.map(describeGoal) }
}

const describe = (goal: Row) => ({
  ...setMembers(goal, [series.day, series.end, 'update_datetime']),
  body_goal: setMembers(goal, bodyNames),
  activity_goal: setMembers(goal, activityNames),
})

const describeFirst = (goal: Row) => ({
  goal_date: goal.goal_start_date,
  ...setMembers(goal, [...firstNames, 'update_datetime']),
})

interface GivenGoal {
  readonly goal_date: string
  readonly goal_days: number
  readonly body_goal: object
  readonly activity_goal: object
}

/** The same day can have several goals; the last one counts. */
function register(request: CloudRequest): Row {
  const { user } = request.path
  const { database, now } = request
  // What is left in first are the goals of the flat form, so one reading serves both forms.
  const { goal_date: date = '', goal_days = 180, body_goal, activity_goal, ...first } = readRecord<GivenGoal>(request)
  // Where the day begins first, it is already today.
  const today = isoDay(now.toUTC(14 * 60))
  // ISO days sort as text in the order of time, so a plain comparison finds a day that lies ahead.
  if (!isDay(date) || date > today || !isBetween(1, 365)(goal_days)) throw new Refusal(400, 'validation_error')
  // The end is the start plus the days and still belongs to the period: 2024-05-01 with 90 days
  // ends on 2024-07-30. Nested goals are spread after flat ones and win over them.
  const goal = {
    goal_start_date: date,
    goal_end_date: isoDay(parseDate(date)!.plus({ days: goal_days })),
    ...readGoal(request, series, { date, names, given: { ...first, ...body_goal, ...activity_goal } }),
  }
  // Among goals that begin on the same day, the row added last comes first.
  const latest = database
    .prepare<unknown[], Row>('SELECT * FROM activity_goal WHERE user = ? ORDER BY goal_start_date DESC, rowid DESC')
    .get(user)
  // The time of the update is not compared, so a repeated goal gets the old row back with its old
  // time. Only the latest goal is looked at; repeating an earlier one adds a row.
  const isKnown = latest && Object.entries(goal).every(([name, value]) => latest[name] === value)
  return isKnown ? latest : addRow(database, series.table, { user, ...goal, update_datetime: serverTime(now) })
}
