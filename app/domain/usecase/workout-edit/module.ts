/*
 * Registers both services of the workout edit under the names by which others ask for them; the
 * edit gets the other one injected, and calendar and pickers are needed too.
 */
import { defineModule } from '@/base/registry'
import calendar from '@/domain/usecase/shared/calendar/module'
import pickers from '@/domain/usecase/shared/picker/module'
import { EditWorkoutUseCaseServiceImplement } from './EditWorkoutUseCaseServiceImplement'
import { WorkoutEditUseCaseServiceImplement } from './WorkoutEditUseCaseServiceImplement'

export default defineModule('app.domain.usecase.workout-edit', {
  needs: [calendar, pickers],
  services: {
    editWorkoutUseCaseService: EditWorkoutUseCaseServiceImplement,
    workoutEditUseCaseService: WorkoutEditUseCaseServiceImplement,
  },
})
