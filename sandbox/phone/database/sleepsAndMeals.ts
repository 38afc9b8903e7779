/*
 * Stores sleeps and meals, and answers them singly, in lists or summed up by day. Shared makers
 * register, update and remove both; the daily queries group rows by the date part of a clock time
 * and nest the records in their day. Registering answers the phone's id, which updates and
 * deletions need, whereas `getSleepInfoWithId` and `getMealInfoWithId` look for the web's.
 */
import { clock, hasTimes, once, recordActions, recordTable, registerIn, remove, status } from './recordTable'
import { hasStatus, isWithin, page, readObjects, readRecords, readValue, type Actions } from './statements'

/**
 * Meals have no `once`: two that start together both stay, unless they share the web's id.
 */
export const schema = `
  ${recordTable('sleep', `started ${clock('startDatetime')}, ended ${clock('endDatetime')}, status ${status}, ${once}`)}
  CREATE INDEX sleep_end ON sleep (user, ended);
  CREATE INDEX sleep_status ON sleep (user, status, started);
  ${recordTable('meal', `started ${clock('startDatetime')}`)}
  CREATE INDEX meal_start ON meal (user, started);
`

const sleep = recordActions('sleep', 'sleepId')
const meal = recordActions('meal', 'mealId')

/** The sum of a member over a day's records; one that it lacks adds nothing. */
const sum = (member: string): string => `'${member}', sum(ifnull(body ->> '${member}', 0))`

/** Sleeps belong to the day of waking up. */
const sleepDays = `
  SELECT json_object(
    'endDate', substr(ended, 1, 10),
    ${['durationL1', 'durationL2', 'durationL3', 'durationL4', 'awakeDuration'].map(sum).join()},
    'minPulse', min(body ->> 'minPulse'),
    'sleepItems', json_group_array(json(${sleep.text}) ORDER BY started, id)
  )
  FROM sleep WHERE user = :user AND ${isWithin('ended')} GROUP BY substr(ended, 1, 10) ORDER BY ended`

/**
 * A meal counts for the day it starts on. Three on one day, with a `calorieIn` of 500, of 300 and
 * none, give 800 and three items; a day without meals has no entry.
 */
const mealDays = `
  SELECT json_object(
    'date', substr(started, 1, 10),
    ${sum('calorieIn')},
    'mealItems', json_group_array(json(${meal.text}) ORDER BY started, id)
  )
  FROM meal WHERE user = :user AND ${isWithin('started')} GROUP BY substr(started, 1, 10) ORDER BY started`

/**
 * A user's meals go through `remove` and not a bare deletion, so that one the web knows gets its
 * old id when it is registered again.
 */
export const sleepsAndMeals: Actions = {
  registerSleepInfo: registerIn('sleep'),
  updateSleepInfo: sleep.update,
  deleteSleepInfo: sleep.remove,
  getSleepInfoWithId: sleep.readWithResourceId,
  getSleepInfoWithPrimaryColumns: readValue(
    'user start end',
    `SELECT ${sleep.text} FROM sleep WHERE user = :user AND ${hasTimes}`,
  ),
  getSleepDailyInfoList: readObjects('user from to', sleepDays),
  getSleepInfoListByStartDate: readRecords(
    'user from to limit offset',
    `SELECT ${sleep.text} FROM sleep WHERE user = :user AND ${isWithin('started')} ORDER BY started, id ${page}`,
  ),
  getSleepInfoList: readRecords(
    'user statuses limit offset',
    `SELECT ${sleep.text} FROM sleep WHERE user = :user AND ${hasStatus} ORDER BY +started, id ${page}`,
  ),

  registerMealInfo: registerIn('meal'),
  updateMealInfo: meal.update,
  deleteMealInfo: meal.remove,
  getMealInfoWithId: meal.readWithResourceId,
  getMealDailyInfoList: readRecords('user from to', mealDays),
  deleteMealInfoWithUserId: remove('user from to', 'meal', `user = :user AND ${isWithin('started')}`),
}
