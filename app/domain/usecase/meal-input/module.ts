/*
 * Registers the two services of meal input together with the calendar and picker modules they
 * need; the main page's module doesn't list this one, so a screen has to bring it in.
 */
import { defineModule } from '@/base/registry'
import calendar from '@/domain/usecase/shared/calendar/module'
import pickers from '@/domain/usecase/shared/picker/module'
import { MealInputCalorieMatrixUseCaseServiceImplement } from './MealInputCalorieMatrixUseCaseServiceImplement'
import { MealInputUseCaseServiceImplement } from './MealInputUseCaseServiceImplement'

export default defineModule('app.domain.usecase.meal-input', {
  needs: [calendar, pickers],
  services: {
    mealInputUseCaseService: MealInputUseCaseServiceImplement,
    mealInputCalorieMatrixUseCaseService: MealInputCalorieMatrixUseCaseServiceImplement,
  },
})
