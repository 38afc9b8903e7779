/*
 * Gets the calorie table of meals for the current user from the web and converts it for display.
 * When the request is rejected or brings nothing, the caller receives defaultCalorieMatrix in the
 * same shape, with no sign that it is a substitute.
 */
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import { defaultCalorieMatrix, webTableDataToDisplayTableData, type MealsCalorieTable } from './calorieMatrix'

declare module '@/base/registry' {
  interface Services {
    mealInputCalorieMatrixUseCaseService: MealInputCalorieMatrixUseCaseServiceImplement
  }
}

export class MealInputCalorieMatrixUseCaseServiceImplement {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService'] as const

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly web: WebManagerServiceImplement,
  ) {}

  /** Never fails: without the web there are usual values. */
  async getMealsCalorieMatrix(): Promise<MealsCalorieTable> {
    // A rejection becomes null, so a failed request and an empty answer take the same branch
    // below.
    const table = await ask(this.web.getCalorieMatrix, this.settings.getUserId()).catch(() => null)
    return table ? webTableDataToDisplayTableData(table) : defaultCalorieMatrix
  }
}
