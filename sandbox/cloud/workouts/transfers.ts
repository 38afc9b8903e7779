/*
 * Simulates the copying of workouts to another service without a background job. A row holds only
 * when the order was given, how many workouts it covers and where it was stopped; progress and
 * status are worked out from the clock at each reading. Starting, stopping and listing all go
 * through findAll, so they agree on what is under way.
 */
import { parseDate } from '@/base/dates'
import { isOneOf, readFields, readNumber, readPage, serverTime } from '@sandbox/cloud/asked'
import { addRow, changeRow, identity } from '@sandbox/cloud/entries/rows'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { readChoice } from './readChoice'

interface Transfer {
  readonly id: string
  readonly service_id: number
  readonly start_date: string
  /**
   * Counted once when the order is given, so later changes to the workouts don't move it.
   */
  readonly total: number
  /** How many had gone when the user stopped it. */
  readonly stopped_at: number | null
}

const path = '/1/halcyx/users/{user}/workout_cooperation/'

/** Copies of many workouts for a linked service. Once ordered they go on by themselves. */
export const transfers: Slice = {
  schema: `CREATE TABLE transfer (${identity}, service_id, start_date, total, stopped_at);`,
  resources: { [`GET ${path}`]: find, [`POST ${path}`]: start, [`PUT ${path}`]: stop },
}

/** Runkeeper and Strava. */
const services = [1, 2]
/**
 * At ten a second, the largest order is complete 105 seconds after it was given, counting the
 * wait.
 */
const mostWorkouts = 1000

/**
 * The order matters: findUnderWay takes everything up to running as not yet finished.
 */
const state = { before: 0, running: 1, complete: 2, cancelled: 5 }
const secondsBefore = 5
const workoutsPerSecond = 10

/** The newest first. */
function findAll({ database, path: { user }, now }: CloudRequest) {
  const transfers = database
    .prepare<unknown[], Transfer>('SELECT * FROM transfer WHERE user = ? ORDER BY rowid DESC')
    .all(user)
  return transfers.map(({ id, service_id, start_date, total, stopped_at }) => {
    // Negative during the wait, which is what marks a transfer as not yet begun.
    const seconds = now.diff(parseDate(start_date)!).as('seconds') - secondsBefore
    // With 100 workouts, 7 seconds after the order give 2 seconds of copying and a progress of 20;
    // from 15 seconds on it stays at 100. A stopped transfer keeps its stored number, even 0.
    const progress = stopped_at ?? Math.floor(Math.min(Math.max(seconds * workoutsPerSecond, 0), total))
    const moving = seconds < 0 ? state.before : progress < total ? state.running : state.complete
    // Compared with null, because a transfer stopped at 0 is cancelled too.
    return { id, service_id, start_date, total, progress, status: stopped_at === null ? moving : state.cancelled }
  })
}

function find(request: CloudRequest) {
  const status = readNumber(request, 'status')
  // The status isn't in the table, so filtering and paging happen here and not in SQL. The total
  // counts matches before the page is cut.
  const found = findAll(request).filter((transfer) => status === null || transfer.status === status)
  const [limit, offset] = readPage(request, Infinity, 1)
  return { total: found.length, items: found.slice(offset, offset + limit) }
}

function start(request: CloudRequest) {
  const { user } = request.path
  const { database, now } = request
  const { service_id } = readFields<{ service_id: number }>(request, { service_id: isOneOf(services) })
  if (service_id === undefined) throw new Refusal(400, 'validation_error')
  if (findUnderWay(request)) throw new Refusal(400, 'resource_duplicated')
  const { sql, values } = readChoice(request)
  // The condition from readChoice leaves out legs, so a session counts as one.
  const total = database
    .prepare<unknown[], number>(`SELECT count(*) FROM workout WHERE user = @user AND ${sql}`)
    .pluck()
    .get({ ...values, user })!
  if (!total) throw new Refusal(404, 'workout_not_found')
  if (total > mostWorkouts) throw new Refusal(404, 'cooperation_limit_exceeded')
  const { start_date } = addRow(database, 'transfer', { user, service_id, start_date: serverTime(now), total })
  return { start_date, total }
}

/** What has gone already stays at the other service. */
function stop(request: CloudRequest): void {
  const transfer = findUnderWay(request)
  if (!transfer) throw new Refusal(404, 'cooperation_info_not_found')
  if (transfer.status === state.running) {
    // Freezes the progress just worked out. A transfer that is still waiting has copied nothing,
    // and its row is deleted instead.
    changeRow(request.database, 'transfer', transfer.id, { stopped_at: transfer.progress })
  } else request.database.prepare('DELETE FROM transfer WHERE id = ?').run(transfer.id)
}

function findUnderWay(request: CloudRequest) {
  // Looking at the newest is enough, because start refuses another while one is under way.
  const latest = findAll(request).at(0)
  return latest && latest.status <= state.running ? latest : undefined
}
