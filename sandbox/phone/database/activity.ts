/*
 * Stores what watches tell of a day's activity and answers questions about single days and ranges
 * of days. Simple and wellness activity have a table each, holding the record as JSON with the
 * searchable values derived from it. The daily lists first choose the days on which anything is
 * known, sleeps and meals included, then add each day's values, and last turn the rows into the
 * app's objects.
 */
import { pick } from './pick'
import {
  change,
  hasStatus,
  isWithin,
  page,
  prepare,
  readObjects,
  readRecords,
  readValue,
  type Action,
  type Actions,
} from './statements'

/**
 * The derived columns follow the body, so a write sets the body alone. In a UNIQUE key SQLite
 * takes nulls as different from each other; with the ifnull a record without a serial replaces its
 * predecessor instead of standing beside it. The update time becomes seconds, so that times with
 * different offsets compare rightly: 06:00+09:00 is earlier than 23:00+00:00 of the day before.
 */
export const schema = `
  CREATE TABLE simple_activity (
    id INTEGER PRIMARY KEY,
    user TEXT NOT NULL,
    body TEXT NOT NULL,
    day TEXT AS (body ->> 'date') STORED,
    zone REAL AS (ifnull(body ->> 'timeZoneOffset', 0)) STORED,
    summer REAL AS (ifnull(body ->> 'dayLightSavingsTime', 0)) STORED,
    serial TEXT AS (ifnull(body ->> 'serialNumber', '')) STORED,
    updated INTEGER AS (ifnull(unixepoch(body ->> 'updateDate'), 0)) STORED,
    UNIQUE (user, day, zone, summer, serial)
  );
  CREATE TABLE wellness_activity (
    id INTEGER PRIMARY KEY,
    user TEXT NOT NULL,
    body TEXT NOT NULL,
    day TEXT AS (body ->> 'date') STORED,
    status INTEGER AS (ifnull(body ->> 'updateStatus', 0)) STORED,
    UNIQUE (user, day)
  );
`

/**
 * The id is the row's own and is added on reading. The writes below update a row on conflict
 * instead of replacing it, so a record that is stored again keeps its activityId.
 */
const record = `json_set(body, '$.activityId', id)`

/** Several watches may tell of one day: the latest word counts. */
const simpleOf = (day: string): string =>
  `SELECT ${record} FROM simple_activity WHERE user = :user AND day = ${day} ORDER BY updated DESC, id DESC LIMIT 1`

/** A day that is yet to be computed has a record with nothing but its date, and counts as if it had none. */
const hasValues = 'status <> 1'

/** Those of which more is known than a watch that takes the pulse tells; somebody may have entered a night or a meal. */
const otherDays = (from = ':from'): string => `
    SELECT day FROM simple_activity WHERE user = :user AND ${isWithin('day', from)}
    UNION SELECT substr(ended, 1, 10) FROM sleep WHERE user = :user AND ${isWithin('ended', from)}
    UNION SELECT substr(started, 1, 10) FROM meal WHERE user = :user AND ${isWithin('started', from)}`

/** The days of which anything is known, newest first. */
const days = (columns: string): string => `
  WITH chosen AS (
    ${otherDays()}
    UNION SELECT day FROM wellness_activity WHERE user = :user AND ${hasValues} AND ${isWithin('day')}
    ORDER BY day DESC LIMIT iif(:limit > 0, :limit, -1)
  )
  SELECT
    chosen.day AS date,
    EXISTS (SELECT 1 FROM wellness_activity WHERE user = :user AND day = chosen.day AND ${hasValues}) AS isWellness,
    EXISTS (SELECT 1 FROM simple_activity WHERE user = :user AND day = chosen.day) AS isSimple
    ${columns}
  FROM chosen ORDER BY chosen.day DESC`

/**
 * SQLite has no booleans: EXISTS gives 1 or 0, and baseOf calculates with that.
 */
interface Day {
  readonly date: string
  /**
   * 0 also for a day whose wellness record has yet to be computed.
   */
  readonly isWellness: number
  readonly isSimple: number
}

/**
 * The kind is 1 for wellness, 1 - 1 = 0 for simple activity alone, and 0 - 1 = -1 for a day known
 * by a sleep or a meal only. The flag is independent of the kind: a day with both activities has
 * kind 1 and the flag set.
 */
const baseOf = ({ date, isWellness, isSimple }: Day) => ({
  date,
  activityKind: isWellness ? 1 : isSimple - 1,
  isSimpleActivityFlag: Boolean(isSimple),
})

/** Wellness wins over simple activity. Sleeps belong to the day of waking up. */
const dayValues = `,
    ifnull(
      (SELECT ${record} FROM wellness_activity WHERE user = :user AND day = chosen.day AND ${hasValues}),
      (${simpleOf('chosen.day')})
    ) AS body,
    (SELECT sum(ifnull(body ->> 'durationL4', 0)) FROM sleep
      WHERE user = :user AND ${isWithin('ended', 'chosen.day', 'chosen.day')}) AS deepSleepDuration,
    (SELECT sum(ifnull(body ->> 'durationL1', 0) + ifnull(body ->> 'awakeDuration', 0)) FROM sleep
      WHERE user = :user AND ${isWithin('ended', 'chosen.day', 'chosen.day')}) AS shallowSleepDuration,
    (SELECT sum(ifnull(body ->> 'calorieIn', 0)) FROM meal
      WHERE user = :user AND ${isWithin('started', 'chosen.day', 'chosen.day')}) AS calorieIn`

interface DayWithValues extends Day {
  /** Null for a day without activity. */
  readonly body: string | null
  /**
   * The sum over no rows is null, while a sleep without this duration adds 0. Null thus means no
   * sleep that day, and 0 a sleep without deep sleep on record.
   */
  readonly deepSleepDuration: number | null
  /**
   * Light sleep and time awake together, as 60 + 5 = 65.
   */
  readonly shallowSleepDuration: number | null
  readonly calorieIn: number | null
}

/**
 * The keys that the summary takes over from the activity record.
 */
const measured = [
  'activityId',
  'totalCalorieOut',
  'exerciseCalorieOut',
  'restCalorieOut',
  'steps',
  'estimateDistance',
  'belowZoneDuration',
  'fatBurnZoneDuration',
  'aerobicZoneDuration',
  'anaerobicZoneDuration',
  'maximumZoneDuration',
  'mentalHighStressDuration',
  'mentalLowStressDuration',
]

/**
 * The flags compare with null because a sum of 0 still stands for a recorded sleep or meal. A day
 * without activity has no body and is read as an empty record.
 */
const summaryOf = ({ body, deepSleepDuration, shallowSleepDuration, calorieIn, ...day }: DayWithValues) => ({
  ...baseOf(day),
  ...pick(JSON.parse(body ?? '{}') as Record<string, unknown>, measured),
  isSleepFlag: deepSleepDuration !== null,
  deepSleepDuration,
  shallowSleepDuration,
  isMealFlag: calorieIn !== null,
  calorieIn,
})

/**
 * The columns go straight behind the last one of the query, so they are either empty or begin with
 * a comma.
 */
const readDays = <Row extends Day>(columns: string, convert: (day: Row) => object): Action => ({
  // A limit of zero, below zero or null means all days. The limit applies while the days are
  // chosen, newest first, so values are worked out just for those that remain.
  read(database, user, from, to, limit) {
    const rows = prepare(database, days(columns), { user, from, to, limit }).all() as Row[]
    return JSON.stringify(rows.map(convert))
  },
})

/**
 * The names in the first string are those of the call's arguments, in their order. getStepsList
 * gives one entry for each record, not for each day, and sorts the one that counts to the end of
 * its day: updates at 14:00, 21:00 and 23:00 with 300, 100 and 200 steps come in that order, and
 * wellness after them.
 */
export const activity: Actions = {
  setSimpleActivityInfo: change(
    'user record',
    `INSERT INTO simple_activity (user, body) VALUES (:user, :record) ON CONFLICT DO UPDATE SET body = excluded.body`,
  ),
  getSimpleActivityInfo: readValue('user day', simpleOf(':day')),
  getSimpleActivityInfoList: readRecords(
    'user from to',
    `SELECT ${record} FROM simple_activity WHERE user = :user AND ${isWithin('day')} ORDER BY day, updated`,
  ),
  getSimpleActivityInfoWithPrimaryColumns: readValue(
    'user day zone summer serial',
    `SELECT ${record} FROM simple_activity WHERE user = :user AND day = :day
    AND zone = ifnull(:zone, 0) AND summer = ifnull(:summer, 0) AND serial = ifnull(:serial, '')`,
  ),
  getStepsList: readObjects(
    'user from to',
    // Of two that tell of one day the later counts.
    `SELECT json_object('date', day, 'steps', body ->> 'steps') FROM (
      SELECT user, day, body, 0 AS isWellness, updated FROM simple_activity
      UNION ALL SELECT user, day, body, 1, 0 FROM wellness_activity WHERE ${hasValues}
    ) WHERE user = :user AND ${isWithin('day')} ORDER BY day, isWellness, updated`,
  ),
  getNonWellnessActivityRecCount: readValue('user from to', `SELECT count(*) FROM (${otherDays()})`),
  getNonWellnessActivityDateWithOffset: readValue(
    'user to offset',
    `${otherDays('NULL')} ORDER BY day DESC LIMIT 1 OFFSET :offset`,
  ),

  setWellnessActivityInfo: change(
    'user record',
    `INSERT INTO wellness_activity (user, body) VALUES (:user, json_set(:record, '$.lastUpdateDatetime', phone_clock()))
    ON CONFLICT DO UPDATE SET body = excluded.body`,
  ),
  getWellnessActivityInfo: readValue(
    'user day',
    `SELECT ${record} FROM wellness_activity WHERE user = :user AND day = :day`,
  ),
  deleteWellnessActivityInfo: change('user day', 'DELETE FROM wellness_activity WHERE user = :user AND day = :day'),
  getWellnessActivityInfoList: readRecords(
    'user statuses from to limit offset',
    `SELECT ${record} FROM wellness_activity WHERE user = :user AND ${hasStatus} AND ${isWithin('day')}
    ORDER BY day DESC ${page}`,
  ),
  getWellnessActivityInfoCount: readValue('user', 'SELECT count(*) FROM wellness_activity WHERE user = :user'),
  existWellnessActivity: {
    // One row is enough, and a record that has yet to be computed counts here too.
    read: (database, user) =>
      prepare(database, 'SELECT 1 FROM wellness_activity WHERE user = :user', { user }).get() !== undefined,
  },

  getActivityDailyBaseInfoList: readDays('', baseOf),
  getActivityDailySummaryInfoList: readDays(dayValues, summaryOf),
}
