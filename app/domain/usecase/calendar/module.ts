import { defineModule } from '@/base/registry'
import map from '@/domain/usecase/map/module'
import { WorkoutCalendarDispModeUseCaseServiceImplement } from './WorkoutCalendarDispModeUseCaseServiceImplement'
import { WorkoutCalendarTermsDataUseCaseServiceImplement } from './WorkoutCalendarTermsDataUseCaseServiceImplement'
import { WorkoutCalendarUseCaseServiceImplement } from './WorkoutCalendarUseCaseServiceImplement'

export default defineModule('app.domain.usecase.calendar', {
  needs: [map],
  services: {
    workoutCalendarUseCaseService: WorkoutCalendarUseCaseServiceImplement,
    workoutCalendarTermsDataUseCaseService: WorkoutCalendarTermsDataUseCaseServiceImplement,
    workoutCalendarDispModeUseCaseService: WorkoutCalendarDispModeUseCaseServiceImplement,
  },
})
