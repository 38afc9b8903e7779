/*
 * Builds the web component from one frame and fourteen groups of operations. operationsOf hands
 * the same frame to each group, so they share its server addresses, credentials, time-out and
 * abort signal. Their results are spread into one object, where a later group silently replaces an
 * operation of the same name from an earlier one; names must therefore be unique across the
 * groups.
 */
import { joined } from '@/base/joined'
import { accountOperations } from './operations/accountOperations'
import { activityOperations } from './operations/activityOperations'
import { allWorkoutsOperations } from './operations/allWorkoutsOperations'
import { bodyOperations } from './operations/bodyOperations'
import { cooperationOperations } from './operations/cooperationOperations'
import { deviceDataOperations } from './operations/deviceDataOperations'
import { goalOperations } from './operations/goalOperations'
import { mealOperations } from './operations/mealOperations'
import { medalAndPlanOperations } from './operations/medalAndPlanOperations'
import { multiSportsOperations } from './operations/multiSportsOperations'
import { settingsOperations } from './operations/settingsOperations'
import { sleepOperations } from './operations/sleepOperations'
import { workoutGoalOperations } from './operations/workoutGoalOperations'
import { workoutOperations } from './operations/workoutOperations'
import { WebComponentFrame } from './WebComponentFrame'

/**
 * This tells the type checker only. The class itself is registered in the gateway's module under
 * the same name, so a rename has to change both.
 */
declare module '@/base/registry' {
  interface Services {
    webComponentService: WebComponentServiceImplement
  }
}

/** Each family has a file of its own. */
const operationsOf = (web: WebComponentFrame) => ({
  ...workoutOperations(web),
  ...multiSportsOperations(web),
  ...allWorkoutsOperations(web),
  ...workoutGoalOperations(web),
  ...medalAndPlanOperations(web),
  ...accountOperations(web),
  ...settingsOperations(web),
  ...activityOperations(web),
  ...sleepOperations(web),
  ...mealOperations(web),
  ...goalOperations(web),
  ...bodyOperations(web),
  ...cooperationOperations(web),
  ...deviceDataOperations(web),
})

/** The app's way to its servers. */
export class WebComponentServiceImplement extends joined(WebComponentFrame, operationsOf) {}
