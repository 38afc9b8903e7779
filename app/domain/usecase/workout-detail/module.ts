import { defineModule } from '@/base/registry'
import map from '@/domain/usecase/map/module'
import workoutList from '@/domain/usecase/workout-list/module'
import { WorkoutDetailDataUseCaseServiceImplement } from './WorkoutDetailDataUseCaseServiceImplement'
import { WorkoutDetailUseCaseServiceImplement } from './WorkoutDetailUseCaseServiceImplement'

export default defineModule('app.domain.usecase.workout-detail', {
  needs: [map, workoutList],
  services: {
    WorkoutDetailUseCaseService: WorkoutDetailUseCaseServiceImplement,
    WorkoutDetailDataUseCaseService: WorkoutDetailDataUseCaseServiceImplement,
  },
})
