/*
 * Keeps sleeps and remembers which days they touched. They come in through the resources of
 * entriesOf or, from a watch, through addSleep; both ways stamp the day of waking in sleep_day. A
 * client that syncs gets the days stamped since its last time, each with the sleeps it has now.
 */
import type { Database } from 'better-sqlite3'
import { isDay, readRecord, serverTime } from '@sandbox/cloud/asked'
import { clockSpan } from '@sandbox/cloud/entries/clockSpan'
import { entriesOf } from '@sandbox/cloud/entries/entriesOf'
import { findDays } from '@sandbox/cloud/entries/findDays'
import { readSince } from '@sandbox/cloud/entries/readSince'
import { renamed } from '@sandbox/cloud/entries/renamed'
import { addRow, shown, type Row } from '@sandbox/cloud/entries/rows'
import { isBetween, isClock } from '@sandbox/cloud/entries/rules'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import type { Sleep } from '@sandbox/watch/codec/records'

const path = '/1/wellness/users/{user}/sleeps/'
const table = 'sleep'
const duration = isBetween(0, 86_400)
const start = ['start_date', 'start_time']
const end = ['end_date', 'end_time']

/**
 * The check compares date and time joined as text: '2024-03-01' with '23:10:00' sorts before
 * '2024-03-02' with '07:00:00'. A sleep that ends at the moment it starts fails it.
 */
const entries = entriesOf({
  path,
  table,
  rules: {
    start_date: isDay,
    start_time: isClock,
    end_date: isDay,
    end_time: isClock,
    duration_l1: duration,
    duration_l2: duration,
    duration_l3: duration,
    duration_l4: duration,
    awake_duration: duration,
  },
  required: [...start, ...end],
  key: [...start, ...end],
  check: 'start_date || start_time < end_date || end_time',
  sort: start,
  missing: 'sleep_not_found',
  onChange: ({ database, now }, sleep) => markDay(database, sleep, serverTime(now)),
})

/** A night belongs to the day on which it ends. A day stays known after its last sleep is gone. */
const daySchema = `
  CREATE TABLE sleep_day (
    user TEXT NOT NULL, date TEXT NOT NULL, changed TEXT NOT NULL, PRIMARY KEY (user, date)
  ) WITHOUT ROWID;
`

function markDay(database: Database, { user, end_date }: Row, changed: string): void {
  // The primary key leaves one row for each user and date, so a new stamp takes the place of the
  // old one.
  database.prepare('INSERT OR REPLACE INTO sleep_day VALUES (?, ?, ?)').run(user, end_date, changed)
}

/** A night as the watch tells it. */
export function addSleep(database: Database, user: string, sleep: Sleep, changed: string): void {
  // The watch's row sets three of the five durations; duration_l2 and duration_l3 are not part of
  // it.
  const levels = { duration_l1: 'restlessSleep', duration_l4: 'deepSleep', awake_duration: 'awakeSleep' } as const
  const row = { user, ...clockSpan(sleep), ...renamed(sleep, levels) }
  // The row is added first: if that throws, the day isn't stamped. This path doesn't go through
  // onChange, so it has to mark the day itself.
  markDay(database, addRow(database, table, row), changed)
}

/**
 * The other end of the night breaks ties. In a Map, a target such as 'constructor' finds nothing
 * and is refused.
 */
const sorts = new Map([
  ['start_date', [...start, ...end]],
  ['end_date', [...end, ...start]],
])

function findSleeps(request: CloudRequest) {
  const sort = sorts.get(request.query.get('target') ?? 'start_date')
  if (!sort) throw new Refusal(400, 'validation_error')
  return { items: findDays<Row>(request, { table, sort }).map(shown) }
}

/** Every day that changed, with all its sleeps as they are now. */
function findChanges(request: CloudRequest) {
  const { user } = request.path
  const { database, now } = request
  const since = readSince(readRecord<{ last_sync_datetime: string }>(request).last_sync_datetime)
  // With >= a day stamped at the very moment of the last sync is sent again rather than lost.
  const days = database
    .prepare<unknown[], { date: string }>('SELECT date FROM sleep_day WHERE user = ? AND changed >= ? ORDER BY date')
    .all(user, since)
  const sleepsOf = database.prepare<unknown[], Row>(
    'SELECT * FROM sleep WHERE user = ? AND end_date = ? ORDER BY end_time, start_date, start_time',
  )
  // A day whose sleeps are all gone still comes, with an empty sleep_list, so the client can learn
  // of the removal.
  return {
    items: days.map(({ date }) => ({ date, sleep_list: sleepsOf.all(user, date).map(shown) })),
    accept_date_time: serverTime(now),
  }
}

/**
 * The index serves the lookup by end_date in findChanges and must follow the schema that creates
 * its table. findSleeps stands after the spread, so it wins over a route of the same name.
 */
export const sleeps: Slice = {
  schema: `${entries.schema} CREATE INDEX sleep_by_end ON sleep (user, end_date); ${daySchema}`,
  resources: {
    ...entries.resources,
    [`GET ${path}`]: findSleeps,
    [`POST ${path}calc_sleeps_difference/`]: findChanges,
  },
}
