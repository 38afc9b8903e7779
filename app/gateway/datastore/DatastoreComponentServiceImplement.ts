/*
 * Joins the operations of the families into one service and opens the phone's database for them.
 * The spread runs from first to last, so if two families exported the same name just the later one
 * would remain; exported names have to differ across the families. `initialize` has to succeed
 * before the other operations are called.
 */
import { joined } from '@/base/joined'
import * as account from './account'
import { nothing } from './answers'
import * as appState from './appState'
import * as bodyAndGoals from './bodyAndGoals'
import * as dailyActivity from './dailyActivity'
import * as medalsAndPlans from './medalsAndPlans'
import * as multiSports from './multiSports'
import { operation, type Operation } from './operation'
import * as pulses from './pulses'
import * as settings from './settings'
import * as sleepsAndMeals from './sleepsAndMeals'
import * as transactions from './transactions'
import * as wellnessActivity from './wellnessActivity'
import * as workouts from './workouts'
import * as workoutSearch from './workoutSearch'

/**
 * For the types alone: it makes the key known to the registry and creates no service.
 */
declare module '@/base/registry' {
  interface Services {
    datastoreComponentService: DatastoreComponentServiceImplement
  }
}

/** Each family has a file of its own. */
const operations = {
  ...transactions,
  ...account,
  ...settings,
  ...appState,
  ...bodyAndGoals,
  ...medalsAndPlans,
  ...dailyActivity,
  ...wellnessActivity,
  ...pulses,
  ...sleepsAndMeals,
  ...workouts,
  ...multiSports,
  ...workoutSearch,
}

const openDatabase = operation('openDatabase', () => [], nothing)

/** The phone's local database. */
export class DatastoreComponentServiceImplement extends joined(class {}, () => operations) {
  private initialized = false

  /** Comes before anything else, once for each page. */
  readonly initialize: Operation<[]> = (success, failure) => {
    // Already open: answers null at once and does not call the database again.
    if (this.initialized) return success?.(null)
    const opened = () => {
      // Set after success and not before, so a failed opening can be tried again.
      this.initialized = true
      success?.(null)
    }
    openDatabase(opened, failure)
  }
}
