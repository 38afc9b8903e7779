import { defineModule } from '@/base/registry'
import { WorkoutPlanGraphUseCaseServiceImplement } from './WorkoutPlanGraphUseCaseServiceImplement'

/** It comes with the first plan that is shown. */
export default defineModule('app.ui.shared.plan-graph', {
  services: { workoutPlanGraphUseCaseService: WorkoutPlanGraphUseCaseServiceImplement },
})
