import { defineModule } from '@/base/registry'
import { WorkoutPlanEditUseCaseServiceImplement } from './WorkoutPlanEditUseCaseServiceImplement'

export default defineModule('app.domain.usecase.workout-plan', {
  services: { workoutPlanEditUseCaseService: WorkoutPlanEditUseCaseServiceImplement },
})
