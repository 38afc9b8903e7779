import { readDay, readOrder, readPage } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest } from '@sandbox/cloud/resource'
import type { Row } from './rows'
import { isBetween } from './rules'

/** Goals that belong together: each holds from its day until the next one begins. */
export interface Series {
  readonly table: string
  readonly day: string
  /** Its last day, where it has one before the next goal. */
  readonly end?: string
  /** For "… WHERE user = ? AND ${scope}". */
  readonly scope: string
}

/**
 * The goals in force on any day of the period that is asked for; null when there never was one. Of several for the same
 * day the one that counts is the newest.
 */
export function findGoals(request: CloudRequest, { table, day, end = "'~'", scope }: Series): Row[] | null {
  const { user } = request.path
  const { database } = request
  const all = `${table} WHERE user = @user AND ${scope}`
  if (!database.prepare(`SELECT 1 FROM ${all}`).get({ user })) return null
  const [limit, offset] = readPage(request)
  const order = readOrder(request)
  return database
    .prepare<unknown[], Row>(
      `SELECT * FROM ${all} AND ${end} >= @from AND ${day} <= @to
      AND ${day} >= coalesce((SELECT max(${day}) FROM ${all} AND ${day} <= @from), '')
      ORDER BY ${day} ${order}, rowid ${order} LIMIT @limit OFFSET @offset`,
    )
    .all({ user, from: readDay(request, 'from') ?? '', to: readDay(request, 'to') ?? '~', limit, offset })
}

/** The values of a new goal. What is left out goes on as before, and 0 ends it. */
export function readGoal(
  { database, path }: CloudRequest,
  { table, day, scope }: Series,
  { date, given, names }: { date: string; given: Readonly<Record<string, unknown>>; names: readonly string[] },
): Row {
  const before = database
    .prepare<unknown[], Row>(
      `SELECT * FROM ${table} WHERE user = ? AND ${scope} AND ${day} <= ? ORDER BY ${day} DESC, rowid DESC`,
    )
    .get(path.user, date)
  const values = names.map((name) => [name, given[name] ?? before?.[name] ?? null] as const)
  const isGoal = isBetween(0, Infinity)
  if (!values.every(([, value]) => value === null || isGoal(value))) throw new Refusal(400, 'validation_error')
  return Object.fromEntries(values) as Row
}

/** The members that have a value: one that was never set isn't there at all. */
export const setMembers = (row: Row, names: readonly string[]): Row =>
  Object.fromEntries(names.filter((name) => row[name] !== null).map((name) => [name, row[name]]))
