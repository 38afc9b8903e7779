/*
 * Registers the list's use case and the memory of its deletions as services; `workoutListState` is
 * needed because it provides the state that the use case has injected.
 */
import { defineModule } from '@/base/registry'
import exportData from '@/domain/usecase/export-data/module'
import map from '@/domain/usecase/map/module'
import { workoutListState } from './stateModule'
import { WorkoutListDeleteDataServiceImplement } from './WorkoutListDeleteDataServiceImplement'
import { WorkoutListUseCaseServiceImplement } from './WorkoutListUseCaseServiceImplement'

export default defineModule('app.domain.entity.usecase.workout-list', {
  needs: [exportData, map, workoutListState],
  services: {
    workoutListUseCaseService: WorkoutListUseCaseServiceImplement,
    workoutListDeleteDataService: WorkoutListDeleteDataServiceImplement,
  },
})
