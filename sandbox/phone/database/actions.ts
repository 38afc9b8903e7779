/*
 * Joins the tables and the actions of the separate areas into one script and one lookup by action
 * name. Wiping a user stands here because it reaches across all areas.
 */
import { activity, schema as activityTables } from './activity'
import { dayValues, schema as dayTables } from './dayValues'
import { deviceValues, schema as deviceTables } from './deviceValues'
import { medalsAndPlans, schema as medalTables } from './medalsAndPlans'
import { pulses, schema as pulseTables } from './pulses'
import { schema as formerIds } from './recordTable'
import { sleepsAndMeals, schema as sleepTables } from './sleepsAndMeals'
import { prepare, type Actions } from './statements'
import { userValues, schema as userTables } from './userValues'
import { workouts, schema as workoutTables } from './workouts'
import { workoutSelection } from './workoutSelection'
import { workoutTotals } from './workoutTotals'

/**
 * Nothing is put between the parts, so each must end its last statement with a semicolon.
 */
export const schema = [
  deviceTables,
  userTables,
  dayTables,
  formerIds,
  activityTables,
  pulseTables,
  sleepTables,
  workoutTables,
  medalTables,
].join('')

/**
 * Finds tables by their user column, so a new table with one is wiped without being listed.
 */
const tablesWithUser = `
  SELECT one.name FROM sqlite_schema AS one JOIN pragma_table_info(one.name) AS its
  WHERE one.type = 'table' AND its.name = 'user'`

export const actions: Actions = {
  ...deviceValues,
  ...userValues,
  ...dayValues,
  ...activity,
  ...pulses,
  ...sleepsAndMeals,
  ...workouts,
  ...workoutSelection,
  ...workoutTotals,
  ...medalsAndPlans,
  deleteUserAllInfo: {
    leavesNoTrace: true,
    // The caller wraps this in a transaction, so a failure leaves no user half deleted. A null
    // user equals no row.
    write(database, user) {
      const tables = database.prepare(tablesWithUser).pluck().all() as string[]
      for (const table of tables) prepare(database, `DELETE FROM ${table} WHERE user = :user`, { user }).run()
    },
  },
}
