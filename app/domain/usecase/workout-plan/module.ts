/*
 * Registers the two workout plan services with the registry and names the calendar module as one
 * they need.
 */
import { defineModule } from '@/base/registry'
import calendar from '@/domain/usecase/shared/calendar/module'
import { WorkoutPlanEditUseCaseServiceImplement } from './WorkoutPlanEditUseCaseServiceImplement'
import { WorkoutPlanListUseCaseServiceImplement } from './WorkoutPlanListUseCaseServiceImplement'

/**
 * The key of the list service begins with a capital, just as its entry in Services does.
 */
export default defineModule('app.domain.usecase.workout-plan', {
  needs: [calendar],
  services: {
    workoutPlanEditUseCaseService: WorkoutPlanEditUseCaseServiceImplement,
    WorkoutPlanListUseCaseService: WorkoutPlanListUseCaseServiceImplement,
  },
})
