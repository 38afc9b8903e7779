/*
 * Takes in days of steps from watches and tells which days have changed since a given time. An
 * upload is decoded and handed to addSimpleDay; the difference requests first look up the changed
 * dates and then load those days whole. Days by pulse are put together from their pulses at the
 * time of asking.
 */
import { isText, readDay, readFields, readOrder, readRecord, serverTime } from '@sandbox/cloud/asked'
import { findDays } from '@sandbox/cloud/entries/findDays'
import { readSince } from '@sandbox/cloud/entries/readSince'
import { readUpload } from '@sandbox/cloud/entries/readUpload'
import { zoneOf } from '@sandbox/cloud/entries/zoneOf'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { readSimpleDay } from '@sandbox/watch/codec/simpleDay'
import type { Pulse } from './pulses'
import { addSimpleDay, describeSimpleDay, simpleDaySchema, type StoredDay } from './simpleDays'
import { wellnessDay } from './wellnessDay'

const path = '/1/halcyx/users/{user}'

/** Days as watches count them: by steps alone, or by pulse. */
export const activities: Slice = {
  schema: simpleDaySchema,
  resources: {
    [`GET ${path}/activities/`]: (request) => ({
      items: describe(request, findDays<StoredDay>(request, { table: 'simple_day', sort: ['date'] })),
    }),
    [`GET ${path}/calc_activities_difference/`]: (request) => ({
      ...findSimpleDays(request, readSince(request.query.get('last_sync_datetime'))),
      accept_datetime: serverTime(request.now),
    }),
    [`POST ${path}/calc_activities_difference/eh/`]: findChanges,
    [`POST ${path}/devicedata/simplified_activities/`]: takeSimpleDay,
  },
}

function describe({ database, path: { user } }: CloudRequest, days: readonly StoredDay[]) {
  // The zone belongs to the user, so one lookup serves the whole list.
  const zone = zoneOf(database, user)
  return days.map((day) => describeSimpleDay(day, zone))
}

/**
 * Keyed by the number that a request gives as activity_type. A Map doesn't convert keys, so the
 * text '1' finds nothing and is refused like an unknown number.
 */
const kinds = new Map<unknown, (request: CloudRequest, since: string) => object>([
  [1, (request, since) => ({ activities: findWellnessDays(request, since) })],
  [2, (request, since) => ({ simplified_activities: findSimpleDays(request, since) })],
])

function findChanges(request: CloudRequest) {
  const asked = readRecord<{ activity_type: number; last_sync_datetime: string }>(request)
  const find = kinds.get(asked.activity_type)
  if (!find) throw new Refusal(400, 'validation_error')
  return { ...find(request, readSince(asked.last_sync_datetime)), accept_datetime: serverTime(request.now) }
}

function findSimpleDays(request: CloudRequest, since: string) {
  const dayOf = request.database.prepare<unknown[], StoredDay>('SELECT * FROM simple_day WHERE user = ? AND date = ?')
  const dates = findChangedDates(request, 'simple_day', 'date', since)
  // Each date was just read from the same table for the same user, so its row is there.
  const days = dates.map((date) => dayOf.get(request.path.user, date)!)
  // A day is reported once, as added or as modified. One added at 08:00:00 and changed at 08:01:00
  // is modified for a caller who last asked at 08:00:01. The times are compared as text, so both
  // sides need the same format.
  const added = days.filter((day) => day.added >= since)
  const modified = days.filter((day) => day.added < since)
  return { added: { items: describe(request, added) }, modified: { items: describe(request, modified) } }
}

/** The app reads the days that were added and no others, so a changed day is one of them. */
function findWellnessDays(request: CloudRequest, since: string) {
  const pulsesOf = request.database.prepare<unknown[], Pulse>(
    'SELECT * FROM pulse WHERE user = ? AND start_date = ? ORDER BY start_time',
  )
  // One changed pulse is enough to bring back its whole day, built from all the pulses that start
  // on it.
  const dates = findChangedDates(request, 'pulse', 'start_date', since)
  const items = dates.map((date) => wellnessDay(date, pulsesOf.all(request.path.user, date)))
  return { added: { items }, modified: { items: [] } }
}

function findChangedDates(request: CloudRequest, table: string, day: string, since: string): string[] {
  // Names of tables and columns can't be bound as parameters, so they are written into the
  // statement and have to come from constants, as they do here. DISTINCT matters for pulses, many
  // of which share a date. The tilde sorts after digits, so without "to" the range has no upper
  // end.
  return request.database
    .prepare<unknown[], string>(
      `SELECT DISTINCT ${day} FROM ${table} WHERE user = ? AND changed >= ? AND ${day} BETWEEN ? AND ?
      ORDER BY ${day} ${readOrder(request)}`,
    )
    .pluck()
    .all(request.path.user, since, readDay(request, 'from') ?? '', readDay(request, 'to') ?? '~')
}

function takeSimpleDay(request: CloudRequest): void {
  const { user } = request.path
  const { database, now } = request
  const { activity_data = '', serial_no = null } = readFields<{ activity_data: string; serial_no: string }>(request, {
    activity_data: isText,
    serial_no: isText,
  })
  // Decoding happens inside the callback, so that readUpload can answer a failure with the given
  // code.
  const day = readUpload(
    () => readSimpleDay(Buffer.from(activity_data, 'base64')),
    'devicedata_simplified_activity_parse_error',
  )
  addSimpleDay(database, { user, serialNumber: serial_no, now: serverTime(now) }, day)
}
