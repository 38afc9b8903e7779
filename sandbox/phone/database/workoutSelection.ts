import type { Database, Statement } from 'better-sqlite3'
import { isAmong, page, prepare, type Action, type Actions } from './statements'
import { newestFirst, rowColumns, toRow, type WorkoutColumns } from './workoutRows'

type Search = Readonly<Record<string, unknown>>

/** What the user may search for. What isn't given lets everything through. */
const conditions: Readonly<Record<string, string>> = {
  event: 'event = :event',
  // By the clock where the workout was: its instant may lie on another day here.
  from: 'started >= substr(:from, 1, 10)',
  to: `started <= substr(:to, 1, 10) || '~'`,
  minDistance: 'metres >= :minDistance',
  maxDistance: 'metres <= :maxDistance',
  minTime: 'seconds >= :minTime',
  maxTime: 'seconds <= :maxTime',
  tagArray: 'type IN (SELECT value FROM json_each(:tagArray))',
  searchWord: 'instr(lower(name), lower(:searchWord))',
}

const workouts = `kind = 'workout'`
const sessions = `kind = 'session'`
const both = `kind <> 'leg'`

const place = '(SELECT instant, id FROM chosen WHERE id = :id)'

/**
 * List, count, position, neighbours and deletion all speak of the same `chosen` workouts, so that they agree whatever
 * was searched for.
 */
function ask(database: Database, which: string, search: Search, sql: string, values: Search): Statement {
  // An empty word would leave out what has no name.
  const isGiven = (name: string) => (search[name] ?? '') !== ''
  const where = Object.keys(conditions)
    .filter(isGiven)
    .map((name) => conditions[name])
  const chosen = `SELECT id, instant FROM workout WHERE ${['user = :user', which, ...where].join(' AND ')}`
  return prepare(database, `WITH chosen AS NOT MATERIALIZED (${chosen}) ${sql}`, { ...search, ...values })
}

const parse = (search: string): Search => JSON.parse(search) as Search

const list = (which: string): Action => ({
  read(database, user, text: string) {
    const search = { limit: null, offset: null, ...parse(text) }
    const ids = `SELECT id FROM chosen ${newestFirst} ${page}`
    const sql = `SELECT ${rowColumns} FROM workout WHERE id IN (${ids}) ${newestFirst}`
    return (ask(database, which, search, sql, { user }).all() as WorkoutColumns[]).map(toRow)
  },
})

const count = (which: string): Action => ({
  read: (database, user, search: string) =>
    ask(database, which, parse(search), 'SELECT count(*) FROM chosen', { user }).pluck().get(),
})

/** How many stand before it; 0 as well when it isn't among them. */
const position = (which: string, more: Search = {}): Action => ({
  read(database, user, id, search: string) {
    const sql = `SELECT count(*) FROM chosen WHERE (instant, id) > ${place}`
    return ask(database, which, { ...parse(search), ...more }, sql, { user, id })
      .pluck()
      .get()
  },
})

/** The next newer and the next older one; 0 where there is none. */
const neighbours = (which: string): Action => ({
  read(database, user, id, search: string) {
    const sql = `SELECT
      ifnull((SELECT id FROM chosen WHERE (instant, id) > ${place} ORDER BY instant, id LIMIT 1), 0),
      ifnull((SELECT id FROM chosen WHERE (instant, id) < ${place} ${newestFirst} LIMIT 1), 0)`
    return ask(database, which, parse(search), sql, { user, id }).raw().get()
  },
})

export const workoutSelection: Actions = {
  getWorkoutInfoList: list(workouts),
  getMultiSportsInfoList: list(sessions),
  getAllWorkoutInfoList: list(both),
  getWorkoutInfoCount: count(workouts),
  getMultiSportsInfoCount: count(sessions),
  getAllWorkoutInfoCount: count(both),
  getWorkoutPosition: position(workouts),
  getMultiSportsPosition: position(sessions),
  // Here the sport is that of the workout itself, and no condition.
  getAllWorkoutPosition: position(both, { event: null }),
  getPreviousAndNextWorkoutId: neighbours(workouts),
  getPreviousAndNextMultiSportsId: neighbours(sessions),

  /** Without a list of ids all that match go; an empty one names none. */
  deleteWorkouts: {
    write(database, user, include, exclude, search: string) {
      const sql = `DELETE FROM workout WHERE id IN (SELECT id FROM chosen) AND ${isAmong('resource_id', ':include')}
        AND NOT ifnull(resource_id IN (SELECT value FROM json_each(:exclude)), 0)`
      return ask(database, both, parse(search), sql, { user, include, exclude }).run().changes
    },
  },
}
