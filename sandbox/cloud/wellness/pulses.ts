/*
 * Takes a watch's pulse upload and keeps each measurement as one flat row. A POST has its binary
 * part cut out of the form, decoded, flattened by addPulse and stored; the GET finds those rows
 * again by their times. The member maps drive the columns, the row and the Pulse type together, so
 * the three can't drift apart.
 */
import type { Database } from 'better-sqlite3'
import { serverTime } from '@sandbox/cloud/asked'
import { clockSpan } from '@sandbox/cloud/entries/clockSpan'
import { findDays } from '@sandbox/cloud/entries/findDays'
import { readUpload } from '@sandbox/cloud/entries/readUpload'
import { renamed } from '@sandbox/cloud/entries/renamed'
import { addRow, identity, shown, type Row } from '@sandbox/cloud/entries/rows'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { readPulses } from '@sandbox/watch/codec/pulses'
import type { MeasurementLog, MeasurementSummary } from '@sandbox/watch/codec/records'

/**
 * Column on the left, member of the decoded summary on the right. A new entry also changes the
 * table and Pulse; `satisfies` checks the right side while the literal keys stay known to the
 * type.
 */
const summaryMembers = {
  measure_mode: 'measurementMode',
  measure_duration: 'measurementTime',
  upper_zone_limit: 'fatBurnZoneUpper',
  lower_zone_limit: 'fatBurnZoneLower',
  base: 'basePulse',
  total: 'totalPulseCount',
  exercise_calorie_out: 'exerciseCalorieOut',
  below_zone_duration: 'easyZoneDuration',
  fat_burn_zone_duration: 'fatBurnZoneDuration',
  aerobic_zone_duration: 'aerobicZoneDuration',
  anaerobic_zone_duration: 'anaerobicZoneDuration',
  maximum_zone_duration: 'maximumZoneDuration',
  step: 'step',
  distance: 'distance',
  physical_high_stress_duration: 'physicalHighStressDuration',
  physical_low_stress_duration: 'physicalLowStressDuration',
  mental_high_stress_duration: 'mentalHighStressDuration',
  mental_low_stress_duration: 'mentalLowStressDuration',
  measure_cycle: 'measurementIntervalPulse',
  trend_measure_cycle: 'measurementIntervalAction',
} as const satisfies Record<string, keyof MeasurementSummary>

const logMembers = {
  pulse: 'pulse',
  activity_estimate: 'actionAnalysis',
  activity_trend: 'trend',
  pitch: 'pitch',
} as const satisfies Record<string, keyof MeasurementLog>

const times = ['start_date', 'start_time', 'end_date', 'end_time'] as const

/** One measurement: durations in seconds, lists as text. */
export type Pulse = Readonly<
  Record<'user' | (typeof times)[number] | keyof typeof logMembers, string> &
    Record<'total_calorie_out' | keyof typeof summaryMembers, number>
>

const columns = [...times, 'total_calorie_out', ...Object.keys(summaryMembers), ...Object.keys(logMembers)]
/**
 * The columns from the list have no declared type, so SQLite keeps numbers as numbers and text as
 * text. The UNIQUE over user and all four times is what makes a repeated measurement collide with
 * its first copy.
 */
const schema = `
  CREATE TABLE pulse (${identity}, changed TEXT NOT NULL, ${columns.join()}, UNIQUE (user, ${times.join()}));
  CREATE INDEX pulse_by_change ON pulse (user, changed);
`

/** A measurement that comes again takes the place of the first one. */
export function addPulse(
  database: Database,
  user: string,
  { summary, log }: { summary: MeasurementSummary; log: MeasurementLog },
  changed: string,
): void {
  // Calories are rounded to one decimal: 61.04 + 20.33 = 81.37 becomes 81.4. A list [61, 62]
  // becomes '61,62' and an empty one ''.
  const row = {
    user,
    changed,
    ...clockSpan(summary),
    total_calorie_out: Math.round((summary.restCalorieOut + summary.exerciseCalorieOut) * 10) / 10,
    ...renamed(summary, summaryMembers),
    ...Object.fromEntries(Object.entries(logMembers).map(([name, member]) => [name, log[member].join()])),
  }
  addRow(database, 'pulse', row, 'OR REPLACE')
}

function takePulses(request: CloudRequest): void {
  const { database, path, now } = request
  // Cutting and decoding both run inside the callback, so readUpload surrounds whatever either of
  // them throws.
  const measured = readUpload(() => readPulses(readBinary(request)), 'parse_error')
  addPulse(database, path.user, measured, serverTime(now))
}

/** The part named "binary" of a form with several parts. */
function readBinary({ headers, body }: CloudRequest): Buffer {
  const boundary = /boundary=(.+)/.exec(headers['content-type'] ?? '')?.[1]
  // The search begins at the part's name, so blank lines of earlier parts don't count. The + 4
  // steps over the two line breaks: found at 120, the content starts at 124.
  const start = body.indexOf('\r\n\r\n', body.indexOf('name="binary"')) + 4
  // The line break before the boundary belongs to the delimiter and would otherwise end up in the
  // data. The result shares its memory with the body.
  return body.subarray(start, body.indexOf(`\r\n--${boundary}`, start))
}

export const pulses: Slice = {
  schema,
  resources: {
    'GET /1/wellness/users/{user}/pulses/': (request) => ({
      items: findDays<Row>(request, { table: 'pulse', sort: times }).map(shown),
    }),
    'POST /1/wellness/users/{user}/devicedata/pulses/': takePulses,
  },
}
