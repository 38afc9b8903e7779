import { change, isAmong, page, readRecords, readValue, type Actions } from './statements'

export const schema = `
  CREATE TABLE personal_record (
    user TEXT,
    id TEXT,
    body TEXT NOT NULL,
    achieved INTEGER AS (unixepoch(body ->> 'achievedDatetime')) STORED,
    PRIMARY KEY (user, id)
  ) WITHOUT ROWID;
  CREATE TABLE workout_plan (
    user TEXT,
    id TEXT,
    body TEXT NOT NULL,
    start_day TEXT AS (body ->> 'startDate') STORED,
    end_day TEXT AS (body ->> 'endDate') STORED,
    updated INTEGER AS (unixepoch(body ->> 'updateDatetime')) STORED,
    PRIMARY KEY (user, id)
  ) WITHOUT ROWID;
`

const store = (table: string) =>
  change('user record', `REPLACE INTO ${table} (user, id, body) VALUES (:user, :record ->> 'id', :record)`)

/** By the day it was won (1 oldest, 2 newest first), or (3) as the medals hang on their wall. Sports rank by number. */
const medalOrder = `
  CASE :order WHEN 1 THEN achieved WHEN 2 THEN -achieved END,
  body ->> 'event',
  iif(:order = 3, body ->> 'displayOrder', body ->> 'kindPriority')`

/** Of those that ended last, the one that began first, and of those the one last changed. */
const lastPlan = `
  SELECT id FROM workout_plan WHERE user = :user ORDER BY end_day DESC, start_day, updated DESC LIMIT 1`

export const medalsAndPlans: Actions = {
  setPersonalRecordInfo: store('personal_record'),
  deletePersonalRecordInfo: change('id', 'DELETE FROM personal_record WHERE id = :id'),
  deletePersonalRecordInfoWithUserId: change('user', 'DELETE FROM personal_record WHERE user = :user'),
  getPersonalRecordInfoList: readRecords(
    'user kinds events unreadOnly order limit offset',
    `SELECT body FROM personal_record
    WHERE user = :user AND ${isAmong(`body ->> 'kind'`, ':kinds')} AND ${isAmong(`body ->> 'event'`, ':events')}
    AND NOT (ifnull(:unreadOnly, 0) AND ifnull(body ->> 'read', 0))
    ORDER BY ${medalOrder} ${page}`,
  ),

  setWorkoutPlanInfo: store('workout_plan'),
  getWorkoutPlanInfoWithId: readValue('id', 'SELECT body FROM workout_plan WHERE id = :id'),
  getWorkoutPlanUserIdWithId: readValue('id', 'SELECT user FROM workout_plan WHERE id = :id'),
  deleteWorkoutPlanInfo: change('id', 'DELETE FROM workout_plan WHERE id = :id'),
  deleteWorkoutPlanInfoWithUserId: change('user', 'DELETE FROM workout_plan WHERE user = :user'),
  // Somebody whose plans are all over still sees the last one.
  getWorkoutPlanInfoList: readRecords(
    'user day order limit offset',
    `SELECT body FROM workout_plan
    WHERE user = :user AND (:day IS NULL OR end_day >= :day OR id = (${lastPlan}))
    ORDER BY unixepoch(end_day) * iif(:order = 2, -1, 1), start_day, updated DESC ${page}`,
  ),
}
