import { defineModule } from '@/base/registry'
import workoutEdit from '@/domain/usecase/workout-edit/module'
import workoutList from '@/domain/usecase/workout-list/module'
import { WorkoutListLocationUseCaseServiceImplement } from './WorkoutListLocationUseCaseServiceImplement'

/** For the list itself. The dashboard needs the rest, and shall stand before anybody edits. */
export default defineModule('app.domain.usecase.workout-list.screen', {
  needs: [workoutEdit, workoutList],
  services: { workoutListLocationUseCaseService: WorkoutListLocationUseCaseServiceImplement },
})
