import { defineModule } from '@/base/registry'
import { EditWorkoutUseCaseServiceImplement } from './EditWorkoutUseCaseServiceImplement'
import { WorkoutEditUseCaseServiceImplement } from './WorkoutEditUseCaseServiceImplement'

export default defineModule('app.domain.usecase.workout-edit', {
  services: {
    editWorkoutUseCaseService: EditWorkoutUseCaseServiceImplement,
    workoutEditUseCaseService: WorkoutEditUseCaseServiceImplement,
  },
})
