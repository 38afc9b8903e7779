import { defineModule } from '@/base/registry'
import exportData from '@/domain/usecase/export-data/module'
import map from '@/domain/usecase/map/module'
import { WorkoutListDeleteDataServiceImplement } from './WorkoutListDeleteDataServiceImplement'
import { WorkoutListStateServiceImplement } from './WorkoutListStateServiceImplement'
import { WorkoutListUseCaseServiceImplement } from './WorkoutListUseCaseServiceImplement'

export default defineModule('app.domain.entity.usecase.workout-list', {
  needs: [exportData, map],
  services: {
    workoutListUseCaseService: WorkoutListUseCaseServiceImplement,
    workoutListStateService: WorkoutListStateServiceImplement,
    workoutListDeleteDataService: WorkoutListDeleteDataServiceImplement,
  },
})
