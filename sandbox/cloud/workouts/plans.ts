/*
 * Keeps a user's distance goals in a table of their own and serves reading, adding, changing and
 * removing them. Both writing paths check the fields first and the period after that, then stamp
 * the time of the change. The distance covered so far isn't stored: it is summed from the workout
 * table when a reader asks for it, so it follows later changes to the workouts.
 */
import { parseDate } from '@/base/dates'
import { checkTag, isDay, isText, readDay, readFields, readNumber, readPage, serverTime } from '@sandbox/cloud/asked'
import { addRow, changeRow, findOwn, identity, removeOwn, shown } from '@sandbox/cloud/entries/rows'
import { isBetween } from '@sandbox/cloud/entries/rules'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { isIds } from './selection'
import { sportOf } from './sports'

/** A distance to cover in one sport between two days. */
interface Plan {
  readonly name: string
  readonly event: number
  readonly start_date: string
  readonly end_date: string
  readonly distance: number
}
type StoredPlan = Plan & { readonly id: string; readonly etag: string; readonly user: string }

const rules = {
  name: isText,
  // Any event with a row in the sports table will do, sessions and legs included.
  event: (value: unknown) => sportOf(value) !== undefined,
  start_date: isDay,
  end_date: isDay,
  distance: isBetween(0, 999_999_999),
}
const mostPlans = 20
const path = '/1/halcyx/users/{user}/workout_plans/'

export const plans: Slice = {
  schema: `CREATE TABLE workout_plan (
    ${identity}, name NOT NULL, event NOT NULL, start_date NOT NULL, end_date NOT NULL, distance NOT NULL, update_datetime
  );`,
  resources: {
    [`GET ${path}`]: findPlans,
    [`POST ${path}`]: registerPlan,
    [`PUT ${path}{id}/`]: changePlan,
    [`DELETE ${path}{id}/`]: (request) => void removeOwn(request, 'workout_plan'),
  },
}

/**
 * The only source of ORDER BY text. A number without an entry is refused, so nothing from the
 * request gets into the statement itself.
 */
const sorts = new Map([
  [null, 'rowid'],
  // The one most likely under way first, or the latest.
  [1, 'end_date, start_date, update_datetime DESC, rowid DESC'],
  [2, 'end_date DESC, update_datetime DESC, rowid DESC'],
])

/** The plans that don't end before the target day. The last of all always belongs to them. */
const fromTarget = `(end_date >= @target OR id = (
  SELECT id FROM workout_plan WHERE user = @user
  ORDER BY end_date DESC, start_date, update_datetime DESC, rowid DESC LIMIT 1
))`

function findPlans(request: CloudRequest) {
  const { user } = request.path
  const { database, query } = request
  const sort = sorts.get(readNumber(request, 'order_type'))
  if (!sort) throw new Refusal(400, 'workout_plan_unknown_order_type')
  const [ids, target] = [query.getAll('ids'), readDay(request, 'target_date')]
  if (!isIds(ids)) throw new Refusal(400, 'validation_error')
  // Named ids win over a target day, and with neither the condition is 1, which holds for each
  // plan of the user.
  const chosen = ids.length ? 'id IN (SELECT value FROM json_each(@ids))' : target ? fromTarget : '1'
  const [limit, offset] = readPage(request, mostPlans, mostPlans)
  // The values may hold more names than the chosen condition uses; better-sqlite3 objects to
  // missing names, not to extra ones.
  const found = database
    .prepare<unknown[], StoredPlan>(
      `SELECT * FROM workout_plan WHERE user = @user AND ${chosen} ORDER BY ${sort} LIMIT @limit OFFSET @offset`,
    )
    .all({ user, ids: JSON.stringify(ids), target, limit, offset })
  const isDistanceWanted = query.get('need_result_distance') === 'true'
  const describe = (plan: StoredPlan) => ({
    ...shown(plan),
    ...(isDistanceWanted && { result_distance: coveredDistance(request, plan) }),
  })
  return { items: found.map(describe) }
}

/**
 * The plan's own columns fill the named parameters. Dates are compared as text, and the '~' sorts
 * after the 'T' of a time, so an end date of 2024-05-31 still takes in 2024-05-31T23:50:00. With
 * no matching workout, total() gives 0 where sum() would give null.
 */
const coveredDistance = ({ database }: CloudRequest, plan: StoredPlan): number =>
  database
    .prepare<unknown[], number>(
      `SELECT total(distance) FROM workout
      WHERE user = @user AND event = @event AND start_datetime BETWEEN @start_date AND @end_date || '~'`,
    )
    .pluck()
    .get(plan)!

function registerPlan(request: CloudRequest) {
  const { user } = request.path
  const { database, now } = request
  const plan = readFields<Plan>(request, rules)
  checkPeriod(plan)
  const count = database.prepare('SELECT count(*) FROM workout_plan WHERE user = ?').pluck().get(user) as number
  // With 19 plans one more fits; with 20 it is refused.
  if (count >= mostPlans) throw new Refusal(400, 'workout_plan_count_limit_exceeded')
  return shown(addRow(database, 'workout_plan', { ...plan, user, update_datetime: serverTime(now) }))
}

function changePlan(request: CloudRequest) {
  const stored = findOwn<StoredPlan>(request, 'workout_plan')
  if (!stored) throw new Refusal(404, 'workout_plan_not_found')
  checkTag(request, stored.etag)
  const plan = readFields<Plan>(request, rules)
  // A change may bring just one of the two dates, so the period is checked with the stored plan
  // filling the gaps. Only what was sent is written.
  checkPeriod({ ...stored, ...plan })
  const changes = { ...plan, update_datetime: serverTime(request.now) }
  return shown(changeRow(request.database, 'workout_plan', stored.id, changes))
}

/** From a day to a year. */
function checkPeriod({ start_date, end_date }: Partial<Plan>): void {
  const [start, end] = [parseDate(start_date), parseDate(end_date)]
  if (!start || !end) throw new Refusal(400, 'validation_error')
  // Both ends are allowed: from 2024-05-01 a plan may end on that same day or as late as
  // 2025-05-01.
  if (end < start || end > start.plus({ years: 1 })) throw new Refusal(400, 'workout_plan_bad_period')
}
