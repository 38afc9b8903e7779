/*
 * Binds the phone's actions for sleeps and meals to typed operations, built by shared factories
 * from an action's name and, for reads, a reader for the answer. Registering answers a local id,
 * which deleting takes; a search for one record goes by its web id or, for sleeps, by its times.
 * The daily lists group records by day and bring their sums along.
 */
import { listOf } from '@/domain/entity/readRecord'
import { MealDailyInformationData } from '@/domain/entity/wellness/MealDailyInformationData'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { SleepDailyInformationData } from '@/domain/entity/wellness/SleepDailyInformationData'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { rowsOf } from './answers'
import { deleteDays, getDays } from './dayOperations'
import { operation } from './operation'
import { deleteById, getByResourceId, getWithStatus, getWithTimes, register, update } from './recordOperations'

/** A sleep belongs to the day on which it ends, a meal to its own. */

export const registerSleepInfo = register<SleepInformationData>('registerSleepInfo')
export const updateSleepInfo = update<SleepInformationData>('updateSleepInfo')
/**
 * Takes the local id that registering answered, not the id on the web.
 */
export const deleteSleepInfo = deleteById('deleteSleepInfo')
/**
 * Looks for the web id and answers null if no sleep has it.
 */
export const getSleepInfoWithId = getByResourceId('getSleepInfoWithId', SleepInformationData.fromJSON)
/**
 * User, start and end identify a sleep: registering the same three again replaces the record and
 * keeps its local id.
 */
export const getSleepInfoWithPrimaryColumns = getWithTimes(
  'getSleepInfoWithPrimaryColumns',
  SleepInformationData.fromJSON,
)
/**
 * Null in place of the statuses leaves none out.
 */
export const getSleepInfoList = getWithStatus('getSleepInfoList', listOf(SleepInformationData.fromJSON))
/** By the day of going to bed. */
export const getSleepInfoListByStartDate = operation(
  'getSleepInfoListByStartDate',
  (userId: string, from: string, to: string) => [userId, from, to, -1, null],
  listOf(SleepInformationData.fromJSON),
)
/** Only days with a sleep. */
export const getSleepDailyInfoList = getDays('getSleepDailyInfoList', rowsOf(SleepDailyInformationData.fromJSON))

export const registerMealInfo = register<MealInformationData>('registerMealInfo')
export const updateMealInfo = update<MealInformationData>('updateMealInfo')
export const deleteMealInfo = deleteById('deleteMealInfo')
/**
 * Takes a user and a range of days; null for both ends removes the user's meals of whatever day.
 */
export const deleteMealInfoWithUserId = deleteDays('deleteMealInfoWithUserId')
export const getMealInfoWithId = getByResourceId('getMealInfoWithId', MealInformationData.fromJSON)
/** Only days with a meal. */
export const getMealDailyInfoList = getDays('getMealDailyInfoList', listOf(MealDailyInformationData.fromJSON))
