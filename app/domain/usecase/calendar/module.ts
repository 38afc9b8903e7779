/*
 * Registers the three calendar services under the keys by which code asks for them, as the tests
 * do with get. Each key has to equal the one that the service's own file adds to the Services
 * interface, or the typed name and the registered one part ways.
 */
import { defineModule } from '@/base/registry'
import map from '@/domain/usecase/map/module'
import reviewPrompt from '@/domain/usecase/review-prompt/module'
import picker from '@/domain/usecase/shared/picker/module'
import { WorkoutCalendarDispModeUseCaseServiceImplement } from './WorkoutCalendarDispModeUseCaseServiceImplement'
import { WorkoutCalendarTermsDataUseCaseServiceImplement } from './WorkoutCalendarTermsDataUseCaseServiceImplement'
import { WorkoutCalendarUseCaseServiceImplement } from './WorkoutCalendarUseCaseServiceImplement'

export default defineModule('app.domain.usecase.calendar', {
  needs: [map, picker, reviewPrompt],
  services: {
    workoutCalendarUseCaseService: WorkoutCalendarUseCaseServiceImplement,
    workoutCalendarTermsDataUseCaseService: WorkoutCalendarTermsDataUseCaseServiceImplement,
    workoutCalendarDispModeUseCaseService: WorkoutCalendarDispModeUseCaseServiceImplement,
  },
})
