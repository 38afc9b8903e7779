/*
 * Gathers the requests about activity, sleep, meals and body values into one object bound to a
 * manager and the web component. Most of them pass their arguments on through the manager, some
 * with a fixed unit or a closing null added. Storing a night, a meal, a fat or a weight goes
 * through `storeEntry` instead, with a shelf of web calls and a search that recognises the entry
 * among those of its day. Nights and meals count as known when they carry an id, fats and weights
 * when the phone has a value for the same date.
 */
import type { DateTime } from '@/base/dates'
import { RequestSize } from '@/base/requestSizes'
import type { BodyConditionFatData } from '@/domain/entity/body/BodyConditionFatData'
import type { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { ask, type Operation as DatastoreOperation } from '@/gateway/ask'
import type { ActivitiesDifferenceSearchCondition } from '@/gateway/web/ActivitiesDifferenceSearchCondition'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { SleepSearchCondition } from '@/gateway/web/SleepSearchCondition'
import { SleepSearchTarget } from '@/gateway/web/SleepSearchTarget'
import { clockText } from '@/gateway/web/values'
import type { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import { operation, type Operation } from './operation'
import { storeEntry, type Shelf } from './storeEntry'
import type { WebManagerAccess } from './WebManagerAccess'

type Since = DateTime | null
type Period = ActivitiesDifferenceSearchCondition | null
type Instant = DateTime | null | undefined

/**
 * Compares moments, not objects or time zones: 23:10 at +09:00 equals 14:10 at UTC. Two missing
 * times are equal, also null and undefined, while a missing one never equals a present one.
 */
const isSame = (one: Instant, other: Instant): boolean => one?.toMillis() === other?.toMillis()

/**
 * One day is both start and end of the range. The ascending order matters to callers that pick the
 * last match, and whatever lies beyond `limit` isn't seen by them.
 */
const onDay = (date: string | null | undefined, limit: number): SearchCondition => ({
  from: date,
  to: date,
  limit,
  offset: 0,
  order: SearchOrderDefine.ASC,
})
/** The day by the date's own clock. */
const onDayOf = (date: Instant): SearchCondition => onDay(clockText(date, 'YYYY-MM-DD'), RequestSize.RECORDS)

/** There is one for each day. The phone's database tells whether the web should have it. */
const storeDailyValue = <Entry extends { id?: string | null; date?: string | null }>(
  manager: WebManagerAccess,
  findLatest: DatastoreOperation<[userId: string, date: string], Entry | null>,
  shelf: Shelf<Entry>,
): Operation<[userId: string, value: Entry], Entry> =>
  operation(async (userId: string, value: Entry) => {
    const user = await manager.authorize(userId)
    // May answer with null or with a value of another day, so the date has to be compared before
    // the record is used.
    const latest = await ask(findLatest, userId, value.date!)
    // With a value for 2024-05-02 and a latest one of 2024-05-01 this is false, and registering is
    // tried first.
    const isKnown = latest?.date === value.date
    // An id that the caller has set wins. Otherwise the phone's id is filled in, since the update
    // goes out without a search and needs it to name the record.
    if (isKnown) value.id ??= latest?.id
    return storeEntry(user, value, isKnown, shelf, {
      condition: onDay(value.date, 1),
      // With one value a day, the first listed is the one in the way. An empty list gives
      // undefined; the entry's id then stays as it was and the update is still tried.
      choose: ([first]) => first,
    })
  })

/** Days, nights, meals, the body, and the goals for them. */
export const wellnessRequests = (manager: WebManagerAccess, web: WebComponentServiceImplement) => ({
  getPulses: manager.plain(Name.GET_PULSES, web.getPulses),
  getActivities: operation((userId: string, condition: SearchCondition | null) =>
    manager.askForUser(Name.GET_ACTIVITIES, web.getActivities, userId, condition, 'hour'),
  ),
  getActivitiesDifference: operation((userId: string, since: Since, period: Period) =>
    manager.askForUser(Name.GET_ACTIVITIES_DIFFERENCE, web.getActivitiesDifference, userId, period, 'hour', since),
  ),
  getSimpleActivitiesDifference: operation((userId: string, since: Since, period: Period) =>
    manager.askForUser(
      Name.POST_CALC_SIMPLE_ACTIVITIES_DIFFERENCE,
      web.getSimpleActivitiesDifference,
      userId,
      since,
      period,
      'hour',
    ),
  ),
  getWellnessActivitiesDifference: operation((userId: string, since: Since, period: Period) =>
    manager.askForUser(
      Name.POST_CALC_WELLNESS_ACTIVITIES_DIFFERENCE,
      web.getWellnessActivitiesDifference,
      userId,
      since,
      period,
      'day',
    ),
  ),

  getActivityGoals: manager.plain(Name.GET_ACTIVITY_GOALS, web.getActivityGoalsEh),
  /** What can't be a period becomes half a year from today, in the caller's record too. */
  setActivityGoal: manager.plain(Name.POST_ACTIVITY_GOALS, web.setActivityGoalEh),
  calcActivityGoal: manager.plain(Name.POST_CULCULATE_GOAL, web.calcActivityGoal),
  getWellnessBasicInfo: manager.plain(Name.GET_WELLNESS_BASIC_INFO, web.getWellnessBasicInfo),
  setWellnessBasicInfo: manager.plain(Name.PUT_WELLNESS_BASIC_INFO, web.setWllnessBasicInfo),
  getSupervising: manager.plain(Name.GET_SUPERVISING, web.getSupervising),

  getSleeps: manager.plain(Name.GET_SLEEPS, web.getSleeps),
  getSleepsDifference: manager.plain(Name.POST_CALC_SLEEPS_DIFFERENCE, web.getSleepsDifference),
  deleteSleep: manager.plain(Name.DELETE_SLEEPS, web.deleteSleep),
  /** New, or known by its id. The record gets the id under which the web has it. */
  setSleep: operation(async (userId: string, sleep: SleepInformationData) => {
    // `name` also selects the component names and the code of the duplicate error in `storeEntry`,
    // so it has to belong to the same kind as the calls beside it.
    const shelf: Shelf<SleepInformationData> = {
      name: 'SLEEPS',
      register: web.registerSleep,
      update: web.updateSleep,
      list: web.getSleeps,
      missing: WebErrorCode.PUT_SLEEPS_SLEEP_NOT_FOUND,
    }
    // The day searched is that of the start, so the target must be the start date as well. A night
    // from 23:10 on 1 May to 06:40 on 2 May is looked for on 1 May.
    const condition = Object.assign(new SleepSearchCondition(), onDayOf(sleep.startDatetime), {
      sleepTarget: SleepSearchTarget.START_DATE,
    })
    // Both ends must match, because nights with the same start but another end are separate
    // entries. Durations aren't compared, as they may be just what has changed.
    const isThis = ({ startDatetime, endDatetime }: SleepInformationData) =>
      isSame(startDatetime, sleep.startDatetime) && isSame(endDatetime, sleep.endDatetime)
    // A null, undefined or empty id makes the night new, so it is registered first. The search is
    // handed over in any case but used only if the web reports a duplicate.
    return storeEntry(await manager.authorize(userId), sleep, Boolean(sleep.id), shelf, {
      condition,
      // Should several match, the last one listed is taken; with none, no id is filled in.
      choose: (listed) => listed.findLast(isThis),
    })
  }),

  getMeals: manager.plain(Name.GET_MEALS, web.getMeals),
  getCalorieMatrix: manager.plain(Name.GET_MEALS_CALORIE_MATRIX, web.getCalorieMatrix),
  deleteMeal: manager.plain(Name.DELETE_MEALS, web.deleteMeal),
  /** The same for a meal. */
  setMeal: operation(async (userId: string, meal: MealInformationData) => {
    // `missing` must be the code with which this kind's update reports an unknown record. With
    // another code, a meal deleted elsewhere would end in an error instead of being registered
    // anew.
    const shelf: Shelf<MealInformationData> = {
      name: 'MEALS',
      register: web.registerMeal,
      update: web.updateMeal,
      list: web.getMeals,
      missing: WebErrorCode.PUT_MEALS_MEAL_NOT_FOUND,
    }
    // A lunch and a drink at 12:00 are two entries, so the type counts along with the start.
    // Calories and amount are left out: a lunch changed from 700 to 800 must still be found.
    const isThis = ({ startDatetime, type }: MealInformationData) =>
      isSame(startDatetime, meal.startDatetime) && type === meal.type
    // Authorizing is awaited before `storeEntry` starts, and both of its attempts use the same
    // authorized user.
    return storeEntry(await manager.authorize(userId), meal, Boolean(meal.id), shelf, {
      condition: onDayOf(meal.startDatetime),
      choose: (listed) => listed.findLast(isThis),
    })
  }),

  getVo2Maxies: manager.plain(Name.GET_VO2MAXIES, web.getVo2Maxies),
  getBodyFats: manager.plain(Name.GET_BODY_FATS, web.getBodyFats),
  deleteBodyFat: operation((userId: string, id: string) =>
    manager.askForUser(Name.DELETE_BODY_FATS, web.deleteBodyFat, userId, id, null),
  ),
  setBodyFat: storeDailyValue<BodyConditionFatData>(manager, manager.datastoreComponent.getBodyConditionFat, {
    name: 'BODY_FATS',
    register: web.registerBodyFat,
    update: web.updateBodyFat,
    list: web.getBodyFats,
    missing: WebErrorCode.PUT_BODY_FATS_FAT_NOT_FOUND,
  }),

  getBodyWeights: manager.plain(Name.GET_BODY_WEIGHTS, web.getBodyWeights),
  deleteBodyWight: operation((userId: string, id: string) =>
    manager.askForUser(Name.DELETE_BODY_WEIGHTS, web.deleteBodyWeight, userId, id, null),
  ),
  setBodyWeight: storeDailyValue<BodyConditionWeightData>(manager, manager.datastoreComponent.getBodyConditionWeight, {
    name: 'BODY_WEIGHTS',
    register: web.registerBodyWeight,
    update: web.updateBodyWeight,
    list: web.getBodyWeights,
    missing: WebErrorCode.PUT_BODY_WEIGHTS_WEIGHT_NOT_FOUND,
  }),
})
