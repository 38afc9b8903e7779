/*
 * Adds to the shared day screen the way to the weight, keeping the day.
 */
import { TabDestination } from '@/domain/usecase/shared/navigation/tabs'
import { DietaryRecordController } from './DietaryRecordController'

export class MealInputController extends DietaryRecordController {
  readonly onWeightTabClick = () => this.switchTo(TabDestination.DIETARY_RECORD)
}
