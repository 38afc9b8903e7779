import { defineModule } from '@/base/registry'
import { WorkoutListStateServiceImplement } from './WorkoutListStateServiceImplement'

/** For screens that open the list for a sport. The list itself comes with its own screen. */
export const workoutListState = defineModule('app.domain.entity.usecase.workout-list.state', {
  services: { workoutListStateService: WorkoutListStateServiceImplement },
})
