/*
 * Stores step counts as one row for each user and date, with the hours as JSON, and turns such a
 * row into the answer for a client. Adding reads the stored day first and merges hour by hour;
 * describing works out the totals afresh from the hours, so no sums are stored.
 */
import type { Database } from 'better-sqlite3'
import { DateTime } from '@/base/dates'
import type { SimpleDay } from '@sandbox/watch/codec/records'
import { spanOf } from '@sandbox/watch/life/span'

export interface StoredDay {
  readonly date: string
  /** 24 of them, as JSON. */
  readonly hours: string
  readonly serial_number: string | null
  /**
   * When the day first came; merging carries it over, while `changed` moves with each write.
   */
  readonly added: string
  readonly changed: string
}

/** Days of steps, as watches without pulse count them. */
export const simpleDaySchema = `
  CREATE TABLE simple_day (
    user TEXT NOT NULL, date TEXT NOT NULL, hours TEXT NOT NULL, serial_number TEXT,
    added TEXT NOT NULL, changed TEXT NOT NULL, PRIMARY KEY (user, date)
  ) WITHOUT ROWID;
`

/** A day that comes again, grown or from a second watch, never counts twice: each hour keeps its greater values. */
export function addSimpleDay(
  database: Database,
  { user, serialNumber, now }: { user: string; serialNumber: string | null; now: string },
  { date, hours }: SimpleDay,
): void {
  const known = database
    .prepare<unknown[], StoredDay>('SELECT * FROM simple_day WHERE user = ? AND date = ?')
    .get(user, date)
  const before = known && (JSON.parse(known.hours) as SimpleDay['hours'])
  // Steps and calories are compared apart: 300 steps and 12 calories stored, 250 and 14 given,
  // make 300 and 14. A stored day needs at least as many hours as the new one.
  const merged = hours.map(({ step, calorie }, hour) => ({
    step: Math.max(step, before?.[hour].step ?? 0),
    calorie: Math.max(calorie, before?.[hour].calorie ?? 0),
  }))
  // The whole row is written anew, so `added` has to be taken from the known one. The serial
  // number becomes that of the latest upload.
  database
    .prepare('INSERT OR REPLACE INTO simple_day VALUES (?, ?, ?, ?, ?, ?)')
    .run(user, date, JSON.stringify(merged), serialNumber, known?.added ?? now, now)
}

const metresPerStep = 0.72

/**
 * Distance is rounded at each call, so the hours needn't add up to the day: two hours of 1 step
 * give 1 metre each, the day's 2 steps give 1.
 */
function totalsOf(hours: SimpleDay['hours']) {
  const steps = hours.reduce((sum, { step }) => sum + step, 0)
  return {
    total_calorie_out: hours.reduce((sum, { calorie }) => sum + calorie, 0),
    steps,
    estimate_distance: Math.round(steps * metresPerStep),
  }
}

/** `zone` is the user's: the watch notes the day alone. */
export function describeSimpleDay({ date, hours, serial_number, changed }: StoredDay, zone: string) {
  const { timeZoneOffset, dayLightSavingsTime } = spanOf(DateTime.fromISO(date, { zone }), 0, 0, 0)
  const measured = JSON.parse(hours) as SimpleDay['hours']
  return {
    date,
    ...totalsOf(measured),
    time_zone_offset: timeZoneOffset,
    daylight_savings_time: dayLightSavingsTime,
    update_datetime: changed,
    serial_number,
    hour_items: measured.map((item, hour) => Object.assign(totalsOf([item]), { hour })),
  }
}
