import type { Slice } from '@sandbox/cloud/resource'
import { allWorkouts } from './allWorkouts'
import { workoutGoals } from './goals'
import { medals } from './medals'
import { plans } from './plans'
import { transfers } from './transfers'
import { uploads } from './uploads'
import { workouts } from './workouts'

/** Workouts, and what comes of them. */
export const training: readonly Slice[] = [workouts, allWorkouts, uploads, workoutGoals, plans, medals, transfers]
