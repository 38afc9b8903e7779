/*
 * Asks for changed workouts by the inherited range, adding nothing.
 */
import { BaseDifferenceSearchCondition } from './BaseDifferenceSearchCondition'

export class WorkoutDifferenceSeachCondition extends BaseDifferenceSearchCondition {}
