/*
 * Keeps what belongs to a user: single values by name, results of synchronisations and reports of
 * broken workouts. Single values pass through `store` and `load`, which wrap them in JSON, so a
 * text that is JSON already comes back as that same text. `plainValues` yields a setter and a
 * getter for each of its names, and `userValues` adds the actions that sort, merge, use a key or
 * take their arguments differently. The access token has SQL of its own and passes through neither
 * `store` nor `load`.
 */
import type { Database } from 'better-sqlite3'
import { change, isAmong, page, prepare, readRecords, readValue, type Action, type Actions } from './statements'

/**
 * The code is drawn from the body so that lists can filter by it, and the growing id gives their
 * order, newest first. `broken_workout` has no key, so the same report given twice counts as two.
 */
export const schema = `
  CREATE TABLE user_value (
    user TEXT, name TEXT, key TEXT, value, PRIMARY KEY (user, name, key)
  ) WITHOUT ROWID;
  CREATE TABLE sync_result (
    id INTEGER PRIMARY KEY,
    user TEXT NOT NULL,
    body TEXT NOT NULL,
    code INTEGER AS (body ->> 'syncResultCode') STORED
  );
  CREATE INDEX sync_result_order ON sync_result (user, id, code);
  CREATE TABLE broken_workout (user TEXT NOT NULL, code TEXT, time TEXT);
`

/** `key` tells several values of one name apart. */
function store(database: Database, name: string, user: unknown, value: unknown, key: unknown = ''): void {
  // Undefined becomes the text null, so the column holds something that `load` can parse.
  const values = { user, name, key, value: JSON.stringify(value ?? null) }
  prepare(database, 'REPLACE INTO user_value VALUES (:user, :name, :key, :value)', values).run()
}

/**
 * No row and a stored null both answer null here, so a caller can't tell them apart.
 */
function load(database: Database, name: string, user: unknown, key: unknown = ''): unknown {
  // The key column is TEXT, so an event given as 12 and one given as "12" find the same row.
  const sql = 'SELECT value FROM user_value WHERE user = :user AND name = :name AND key = :key'
  const value = prepare(database, sql, { user, name, key }).pluck().get()
  return value === undefined ? null : (JSON.parse(value as string) as unknown)
}

/**
 * One row goes at a time: without a key it is the one that `store` writes without a key, and
 * values kept under other keys stay. Where there is no such row, nothing happens.
 */
const forget = (name: string): Action => ({
  write(database, user: unknown, key: unknown = '') {
    const sql = 'DELETE FROM user_value WHERE user = :user AND name = :name AND key = :key'
    prepare(database, sql, { user, name, key }).run()
  },
})

/** What `set…` keeps as the app gave it, and what `get…` answers before there is anything. */
const plainValues: Readonly<Record<string, unknown>> = {
  AccountInfo: null,
  WellnessBasicInfo: null,
  ApplicationConfig: null,
  PairingDeviceInfo: null,
  WorkoutCache: null,
  CardDisplayConfigList: null,
  TrendCardDisplayConfigList: null,
  NotificationInfoList: null,
  SupportActivitySetting: null,
  CalendarDispStatus: null,
  WorkoutSearchHistoryList: null,
  HealthCooperationStatus: false,
  BackgroundFirmUpdateEnabled: false,
  PortalNotificationChecked: false,
  // A notice is new when it is later than this one: without a beginning none ever would be.
  LastPortalCheckDatetime: '1970-01-01T00:00:00.000Z',
  AGPSLastSyncDatetime: null,
  HealthBodyLastSyncDatetime: null,
  HealthMealLastSyncDatetime: null,
  WorkoutDifferenceAcquireInfo: null,
  SimpleActivityDifferenceAcquireInfo: null,
  WellnessActivityDifferenceAcquireInfo: null,
  SleepDifferenceAcquireInfo: null,
  MealDifferenceAcquireInfo: null,
  BodyWeightDifferenceAcquireInfo: null,
  BodyFatDifferenceAcquireInfo: null,
  BodyVo2MaxDifferenceAcquireInfo: null,
}

/**
 * Since `load` gives null in both cases, `unless` also stands in for a stored null:
 * `HealthCooperationStatus` set to null reads as false. A stored false or 0 is kept, as `??`
 * passes over null and undefined alone.
 */
const plainActions: Actions = Object.fromEntries(
  Object.entries(plainValues).flatMap(([name, unless]): [string, Action][] => [
    [`set${name}`, { write: (database, user, value) => store(database, name, user, value) }],
    [`get${name}`, { read: (database, user) => load(database, name, user) ?? unless }],
  ]),
)

/** A list that comes back in the order of one of its numbers, without its empty places. */
const readSorted = (name: string, member: string): Action => ({
  // `load` undoes the JSON that `store` added, and the second parse opens the list that the app
  // gave as text.
  read(database, user) {
    const list = JSON.parse((load(database, name, user) as string | null) ?? '[]') as (Record<string, number> | null)[]
    // Empty places must go before the sorting, which reads a member of each entry and would throw
    // on null. Orders 3, null, 1 come back as 1, 3, again as text.
    return JSON.stringify(list.filter((one) => one !== null).toSorted((one, other) => one[member] - other[member]))
  },
})

/** A day on which somebody was last told something. */
const storeDay = (name: string): Action => ({ write: (database, day, user) => store(database, name, user, day) })
/**
 * The setter takes the day before the user, unlike the plain setters; both must be given the same
 * name.
 */
const readDay = (name: string): Action => ({ read: (database, user) => load(database, name, user) })

/**
 * The plain actions come first, so that the sorted getters below replace the plain ones of the
 * same name. `seal` and `unseal` aren't functions of SQLite's own: the connection must have them
 * before the token's statements are prepared.
 */
export const userValues: Actions = {
  ...plainActions,
  getCardDisplayConfigList: readSorted('CardDisplayConfigList', 'order'),
  getNotificationInfoList: readSorted('NotificationInfoList', 'importance'),
  deletePairingDeviceInfo: forget('PairingDeviceInfo'),
  deleteWorkoutCache: forget('WorkoutCache'),
  deleteWorkoutSearchHistoryWithUserId: forget('WorkoutSearchHistoryList'),

  setDateNotifiedActivityProgress: storeDay('ActivityProgressDay'),
  getDateNotifiedActivityProgress: readDay('ActivityProgressDay'),
  setDateNotifiedActivityAchievement: storeDay('ActivityAchievementDay'),
  getDateNotifiedActivityAchievement: readDay('ActivityAchievementDay'),

  setUserInfo: {
    // The record is parsed only to learn whose it is, and its text is stored whole. One without a
    // `userId` fails, as the key column refuses null.
    write: (database, user: string) => store(database, 'User', (JSON.parse(user) as { userId: string }).userId, user),
  },
  getUserInfo: { read: (database, user) => load(database, 'User', user) },
  setAccessTokenInfo: change(
    'token',
    `REPLACE INTO user_value VALUES (:token ->> 'userId', 'AccessToken', '', seal(:token))`,
  ),
  getAccessTokenInfo: readValue(
    'user',
    `SELECT unseal(value) FROM user_value WHERE user = :user AND name = 'AccessToken'`,
  ),

  setFirmDownloadInfo: { write: (database, user, kind, info) => store(database, 'FirmDownloadInfo', user, info, kind) },
  getFirmDownloadInfo: { read: (database, user, kind) => load(database, 'FirmDownloadInfo', user, kind) },
  deleteFirmDownloadInfo: forget('FirmDownloadInfo'),
  setWorkoutListDisplayConfig: {
    // The columns are joined as they stand, without quotes: '1' and '2' are kept as the text
    // [1,2], and an empty list as [].
    write: (database, user, event, columns: readonly string[]) =>
      store(database, 'WorkoutListDisplayConfig', user, `[${columns.join()}]`, event),
  },
  getWorkoutListDisplayConfig: {
    read: (database, user, event) => load(database, 'WorkoutListDisplayConfig', user, event),
  },

  // One goal is confirmed at a time, and says nothing of the others.
  setActivityGoalAchievementInfo: {
    // The merge goes one level deep and the new members win: {"a":1,"b":2} followed by {"b":3}
    // leaves {"a":1,"b":3}. Leaving a member out doesn't remove it. The read and the store belong
    // to one write, so no other write comes between them.
    write(database, given: string, user) {
      const before = (load(database, 'ActivityGoalAchievementInfo', user) as string | null) ?? '{}'
      const merged = { ...(JSON.parse(before) as object), ...(JSON.parse(given) as object) }
      store(database, 'ActivityGoalAchievementInfo', user, JSON.stringify(merged))
    },
  },
  getActivityGoalAchievementInfo: { read: (database, user) => load(database, 'ActivityGoalAchievementInfo', user) },

  setSyncResultInfo: change('user result', 'INSERT INTO sync_result (user, body) VALUES (:user, :result)'),
  getSyncResultInfoList: readRecords(
    'user codes limit offset',
    `SELECT body FROM sync_result WHERE user = :user AND ${isAmong('code', ':codes')} ORDER BY id DESC ${page}`,
  ),

  setWorkoutDataBrokenErrorInfo: change('user code time', 'INSERT INTO broken_workout VALUES (:user, :code, :time)'),
  getWorkoutDataBrokenErrorInfoCount: {
    ...readValue('user', 'SELECT count(*) FROM broken_workout WHERE user = :user'),
    neverFails: true,
  },
  deleteWorkoutDataBrokenErrorInfo: change('user', 'DELETE FROM broken_workout WHERE user = :user'),
}
