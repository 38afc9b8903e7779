import { defineModule } from '@/base/registry'
import exportData from '@/domain/usecase/export-data/module'
import map from '@/domain/usecase/map/module'
import workoutEdit from '@/domain/usecase/workout-edit/module'
import { WorkoutListDeleteDataServiceImplement } from './WorkoutListDeleteDataServiceImplement'
import { WorkoutListLocationUseCaseServiceImplement } from './WorkoutListLocationUseCaseServiceImplement'
import { WorkoutListStateServiceImplement } from './WorkoutListStateServiceImplement'
import { WorkoutListUseCaseServiceImplement } from './WorkoutListUseCaseServiceImplement'

export default defineModule('app.domain.entity.usecase.workout-list', {
  needs: [exportData, map, workoutEdit],
  services: {
    workoutListUseCaseService: WorkoutListUseCaseServiceImplement,
    workoutListLocationUseCaseService: WorkoutListLocationUseCaseServiceImplement,
    workoutListStateService: WorkoutListStateServiceImplement,
    workoutListDeleteDataService: WorkoutListDeleteDataServiceImplement,
  },
})
