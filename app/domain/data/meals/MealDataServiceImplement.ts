import { isoDay } from '@/base/dates'
import type { Services } from '@/base/registry'
import { RequestSize } from '@/base/requestSizes'
import { allPages } from '@/domain/data/allPages'
import { RefreshingDataService } from '@/domain/data/RefreshingDataService'
import type { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { MealDataWebErrorHandler } from './MealDataWebErrorHandler'

declare module '@/base/registry' {
  interface Services {
    mealDataService: MealDataServiceImplement
  }
}

/** Of a meal that isn't in the phone's database yet. */
const MEALID_UNDEFINED = -1

/**
 * Meals, for two kinds of callers. The web's take the place of the phone's for who is signed in. Whoever names a user has
 * meals brought to the web and from there to the phone, and hears of failures as the layer below tells them.
 */
export class MealDataServiceImplement extends RefreshingDataService {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'datastoreComponentService'] as const
  static override readonly classifyWebAPISpecificError = MealDataWebErrorHandler.convertDashboardException

  constructor(
    settings: Pick<Services['ApplicationSettingCallService'], 'getUserId'>,
    private readonly webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
  ) {
    super(settings, datastore)
  }

  readonly fetchList = this.fetching(this.webManager.getMeals)
  /** The phone's own. */
  readonly getList = this.looking(this.datastore.getMealDailyInfoList)
  get clear() {
    return this.clearing(this.datastore.deleteMealInfoWithUserId, 'clearFromDataStore')
  }
  /** Each becomes a new meal of the phone's, whatever id it has. */
  get storeList() {
    return this.storing(this.datastore.registerMealInfo)
  }
  readonly getSyncRecord = this.reading(this.datastore.getMealDifferenceAcquireInfo)
  readonly updateSyncRecord = this.updating(this.datastore.setMealDifferenceAcquireInfo)

  /** The newest first. Days are "YYYY-MM-DD"; null leaves a side open. */
  getMealsFromWeb(userId: string, from: string | null, to: string | null): Promise<MealInformationData[]> {
    return allPages({ from, to, limit: RequestSize.RECORDS, order: SearchOrderDefine.DESC }, (condition) =>
      ask(this.webManager.getMeals, userId, condition),
    )
  }

  /** Answers the meal as the web keeps it. */
  setMealToWeb(userId: string, meal: MealInformationData): Promise<MealInformationData> {
    return ask(this.webManager.setMeal, userId, meal)
  }

  /** Those of the same days as the given ones, which are sorted, and of the days beside them. */
  async getMealsAround(userId: string, meals: readonly MealInformationData[]): Promise<MealInformationData[]> {
    const from = isoDay(meals.at(-1)!.startDatetime!.minus({ days: 1 }))
    const to = isoDay(meals[0].startDatetime!.plus({ days: 1 }))
    const days = await ask(this.datastore.getMealDailyInfoList, userId, from, to)
    return days.flatMap(({ mealItems }) => mealItems ?? [])
  }

  /** Gives meals that the web has the ids under which the phone's database has them; the newest first. */
  async doPreprocessingSetMealToDB(userId: string, meals: MealInformationData[]): Promise<MealInformationData[]> {
    this.sortDESCMealByDateTime(meals)
    const stored = await this.getMealsAround(userId, meals)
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
