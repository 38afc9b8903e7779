/*
 * Keeps dated values of a user as the JSON text they came in, and builds the statements behind the
 * actions. `store` takes the day out of the record itself, and a second record with the same key
 * replaces the first. Single reads look back from the day asked for, lists run from the newest day
 * backwards. Reads and removals find their rows through `ofKind`, so a kind must be spelt alike in
 * its setter, getter and removal.
 */
import { change, isWithin, readObjects, readRecords, readValue, type Actions } from './statements'

/** What is measured or aimed at from a day on, one record for each user, kind and day. */
export const schema = `
  CREATE TABLE day_value (
    user TEXT, kind TEXT, event INTEGER, day TEXT, body TEXT NOT NULL, PRIMARY KEY (user, kind, event, day)
  ) WITHOUT ROWID;
`

/** Workout goals alone are told apart by their sport. */
const ofKind = (kind: string, event = '0'): string => `user = :user AND kind = '${kind}' AND event = ${event}`

/**
 * The key columns of a table without rowid refuse null, so a record that lacks the day's member
 * fails and nothing is kept. The same goes for a workout goal without its event.
 */
const store = (kind: string, { day = 'date', event = '0' } = {}) =>
  change('user record', `REPLACE INTO day_value VALUES (:user, '${kind}', ${event}, :record ->> '${day}', :record)`)

/** The one that holds on a day may be of an earlier one. */
const readLatest = (names: string, kind: string, event?: string) =>
  readValue(names, `SELECT body FROM day_value WHERE ${ofKind(kind, event)} AND day <= :day ORDER BY day DESC LIMIT 1`)

const newestFirst = (kind: string): string =>
  `SELECT body FROM day_value WHERE ${ofKind(kind)} AND ${isWithin('day')} ORDER BY day DESC`

/**
 * Only that exact day goes: with weights of 1 and 5 May, removing 5 May makes a read for 7 May
 * answer the one of 1 May.
 */
const removeDay = (kind: string) => change('user day', `DELETE FROM day_value WHERE ${ofKind(kind)} AND day = :day`)
/**
 * With both ends open, everything of the kind goes for that user.
 */
const removeDays = (kind: string) =>
  change('user from to', `DELETE FROM day_value WHERE ${ofKind(kind)} AND ${isWithin('day')}`)

/**
 * A profile limit that is null, 0 or negative becomes -1, which SQLite takes as no limit.
 */
export const dayValues: Actions = {
  setBodyConditionWeight: store('weight'),
  getBodyConditionWeight: readLatest('user day', 'weight'),
  getBodyConditionWeightList: readRecords('user from to', newestFirst('weight')),
  deleteBodyConditionWeight: removeDay('weight'),
  deleteBodyConditionWeightWithUserId: removeDays('weight'),

  setBodyConditionFat: store('fat'),
  getBodyConditionFat: readLatest('user day', 'fat'),
  getBodyConditionFatList: readRecords('user from to', newestFirst('fat')),
  deleteBodyConditionFat: removeDay('fat'),
  deleteBodyConditionFatWithUserId: removeDays('fat'),

  setBodyConditionVo2Max: store('vo2Max'),
  getBodyConditionVo2Max: readLatest('user day', 'vo2Max'),
  getBodyConditionVo2MaxList: readRecords('user from to', newestFirst('vo2Max')),
  deleteBodyConditionVo2MaxWithUserId: removeDays('vo2Max'),

  setActivityGoalInfo: store('activityGoal'),
  getActivityGoalInfo: readLatest('user day', 'activityGoal'),
  getActivityGoalInfoList: readRecords('user from to', newestFirst('activityGoal')),
  setWorkoutGoalInfo: store('workoutGoal', { event: `:record ->> 'event'` }),
  getWorkoutGoalInfo: readLatest('user event day', 'workoutGoal', ':event'),

  setRealTimeProfileData: store('profile', { day: 'createDate' }),
  getRealTimeProfileDataList: readObjects(
    'user from to limit',
    `${newestFirst('profile')} LIMIT iif(:limit > 0, :limit, -1)`,
  ),
}
