import { defineModule } from '@/base/registry'
import { WorkoutDetailSharedServiceImplement } from './WorkoutDetailSharedServiceImplement'

export default defineModule('app.domain.usecase.workout-detail', {
  services: { WorkoutDetailSharedService: WorkoutDetailSharedServiceImplement },
})
