/*
 * Stores sleeps and meals, and reads them one by one or summed up by day. Both kinds are
 * registered, updated and deleted as single records and can be found by their resource id.
 * `getSleepInfoListByStartDate` takes just a user and two days and fills the last two arguments
 * itself with -1 and null, so its callers cannot narrow it further.
 */
import { listOf } from '@/domain/entity/readRecord'
import { MealDailyInformationData } from '@/domain/entity/wellness/MealDailyInformationData'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { SleepDailyInformationData } from '@/domain/entity/wellness/SleepDailyInformationData'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { rowsOf } from './answers'
import { deleteDays, getDays } from './dayOperations'
import { operation } from './operation'
import { PulseDatastore } from './PulseDatastore'
import { deleteById, getByResourceId, getWithStatus, getWithTimes, register, update } from './recordOperations'

/** A sleep belongs to the day on which it ends, a meal to its own. */
export class SleepAndMealDatastore extends PulseDatastore {
  readonly registerSleepInfo = register<SleepInformationData>('registerSleepInfo')
  readonly updateSleepInfo = update<SleepInformationData>('updateSleepInfo')
  readonly deleteSleepInfo = deleteById('deleteSleepInfo')
  readonly getSleepInfoWithId = getByResourceId('getSleepInfoWithId', SleepInformationData.fromJSON)
  readonly getSleepInfoWithPrimaryColumns = getWithTimes(
    'getSleepInfoWithPrimaryColumns',
    SleepInformationData.fromJSON,
  )
  /**
   * Picks by status, while the next list picks by the day of going to bed. A sleep from 23:00 on 1
   * August to 07:00 on 2 August belongs to 2 August, yet that list finds it under 1 August.
   */
  readonly getSleepInfoList = getWithStatus('getSleepInfoList', listOf(SleepInformationData.fromJSON))
  /** By the day of going to bed. */
  readonly getSleepInfoListByStartDate = operation(
    'getSleepInfoListByStartDate',
    (userId: string, from: string, to: string) => [userId, from, to, -1, null],
    listOf(SleepInformationData.fromJSON),
  )
  /** Only days with a sleep. */
  readonly getSleepDailyInfoList = getDays('getSleepDailyInfoList', rowsOf(SleepDailyInformationData.fromJSON))

  readonly registerMealInfo = register<MealInformationData>('registerMealInfo')
  readonly updateMealInfo = update<MealInformationData>('updateMealInfo')
  readonly deleteMealInfo = deleteById('deleteMealInfo')
  /**
   * Meals can also be removed by days; for sleeps this class has just the delete by id.
   */
  readonly deleteMealInfoWithUserId = deleteDays('deleteMealInfoWithUserId')
  readonly getMealInfoWithId = getByResourceId('getMealInfoWithId', MealInformationData.fromJSON)
  /** Only days with a meal. */
  readonly getMealDailyInfoList = getDays('getMealDailyInfoList', listOf(MealDailyInformationData.fromJSON))
}
