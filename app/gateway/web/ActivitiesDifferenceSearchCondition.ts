/*
 * Asks for changed activities by the inherited days and order, adding nothing.
 */
import { BaseDifferenceSearchCondition } from './BaseDifferenceSearchCondition'

export class ActivitiesDifferenceSearchCondition extends BaseDifferenceSearchCondition {}
