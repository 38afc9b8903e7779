/*
 * Declares a module whose single service copies workouts to another service.
 */
import { defineModule } from '@/base/registry'
import { WorkoutDataCopyOtherUseCaseServiceImplement } from './WorkoutDataCopyOtherUseCaseServiceImplement'

export default defineModule('app.domain.usecase.export-data', {
  services: { workoutDataCopyOtherUseCaseService: WorkoutDataCopyOtherUseCaseServiceImplement },
})
