import type { Slice } from '@sandbox/cloud/resource'
import { activities } from './activities'
import { activityGoals } from './activityGoals'
import { basicInfo } from './basicInfo'
import { bodyFats, bodyWeights } from './bodyValues'
import { goalCalculation } from './goalCalculation'
import { meals } from './meals'
import { pulses } from './pulses'
import { sleeps } from './sleeps'
import { supervision } from './supervision'
import { vo2Max } from './vo2Max'

/** How somebody lives, sleeps, eats and weighs, and what they aim for. */
export const wellness: readonly Slice[] = [
  pulses,
  activities,
  sleeps,
  meals,
  bodyWeights,
  bodyFats,
  vo2Max,
  basicInfo,
  activityGoals,
  goalCalculation,
  supervision,
]
