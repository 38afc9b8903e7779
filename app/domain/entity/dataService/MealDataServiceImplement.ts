import { formatDate } from '@/base/dates'
import type { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { askWeb } from '@/domain/manager/web/askWeb'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { ask } from '@/gateway/datastore/operation'
import { DataServiceConstants } from './DataServiceConstants'

declare module '@/base/registry' {
  interface Services {
    mealDataService: MealDataServiceImplement
  }
}

/** Of a meal that isn't in the phone's database yet. */
const MEALID_UNDEFINED = -1

const dayOf = (meal: MealInformationData): string =>
  formatDate(meal.startDatetime!, DataServiceConstants.DataStore.DateFormat)

/** Meals of the given user. Failures are the errors of the layer that failed. */
export class MealDataServiceImplement {
  static readonly inject = ['webManagerService', 'datastoreComponentService'] as const

  constructor(
    private readonly webManager: WebManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
  ) {}

  /** Answers the meal as the web keeps it. */
  setMealToWeb(userId: string, meal: MealInformationData): Promise<MealInformationData> {
    return askWeb(this.webManager.setMeal, userId, meal)
  }

  async getMealsFromDB(userId: string, from: string, to: string): Promise<MealInformationData[]> {
    const days = await ask(this.datastore.getMealDailyInfoList, userId, from, to)
    return days.flatMap(({ mealItems }) => mealItems ?? [])
  }

  /** Gives meals that the web has the ids under which the phone's database has them; the newest first. */
  async doPreprocessingSetMealToDB(userId: string, meals: MealInformationData[]): Promise<MealInformationData[]> {
    this.sortDESCMealByDateTime(meals)
    const stored = await this.getMealsFromDB(userId, dayOf(meals.at(-1)!), dayOf(meals[0]))
    this.sortDESCMealByDateTime(stored)
    for (const meal of meals) {
      const at = stored.findIndex(({ id }) => id === meal.id)
      meal.mealId = at < 0 ? MEALID_UNDEFINED : stored.splice(at, 1)[0].mealId
    }
    return meals
  }

  async setMealToDB(userId: string, meal: MealInformationData): Promise<null> {
    if (meal.mealId === MEALID_UNDEFINED) await ask(this.datastore.registerMealInfo, userId, meal)
    else await ask(this.datastore.updateMealInfo, meal)
    return null
  }

  sortDESCMealByDateTime(meals: MealInformationData[]): void {
    meals.sort((one, other) => Number(other.startDatetime) - Number(one.startDatetime))
  }
}
