/*
 * Adds to the shared day screen the way to the meals.
 */
import { DietaryRecordController } from './DietaryRecordController'

export class WeightAndBodyFatInputController extends DietaryRecordController {
  readonly onMealTabClick = () => this.switchTo('/meal-input')
}
