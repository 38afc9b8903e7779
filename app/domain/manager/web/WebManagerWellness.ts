/*
 * Offers the wellness requests: reading goes through `plain` or `askForUser`, and writing through
 * `storeEntry`. A write hands over a shelf, which bundles the web calls for one kind of entry with
 * the error code for a missing one, and a way to find the entry in the web's list. Sleeps and
 * meals count as known by their own id, while body values are looked up in the phone's database.
 * Writes authorize first and pass the resulting token and user id on to `storeEntry`.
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
import { operation, type Operation } from './operation'
import { storeEntry, type Shelf } from './storeEntry'
import { WebManagerNews } from './WebManagerNews'

type Since = DateTime | null
type Period = ActivitiesDifferenceSearchCondition | null
type Instant = DateTime | null | undefined

/**
 * Compares moments, not objects: two `DateTime`s for the same instant are different objects and
 * may have different zones. Two missing dates count as the same.
 */
const isSame = (one: Instant, other: Instant): boolean => one?.toMillis() === other?.toMillis()

/**
 * Both ends are the same day, and only one page is asked for, so entries beyond `limit` aren't
 * seen. The ascending order matters to callers that pick the last match.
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

/** Days, nights, meals, the body, and the goals for them. */
export class WebManagerWellness extends WebManagerNews {
  readonly getPulses = this.plain(Name.GET_PULSES, this.webComponentService.getPulses)
  /**
   * The step is fixed to hours here; callers can't choose it.
   */
  readonly getActivities = operation((userId: string, condition: SearchCondition | null) =>
    this.askForUser(Name.GET_ACTIVITIES, this.webComponentService.getActivities, userId, condition, 'hour'),
  )
  /**
   * Callers give `since` before the period in the three difference requests, but this web call
   * takes the period first and `since` last. The other two keep the callers' order.
   */
  readonly getActivitiesDifference = operation((userId: string, since: Since, period: Period) =>
    this.askForUser(
      Name.GET_ACTIVITIES_DIFFERENCE,
      this.webComponentService.getActivitiesDifference,
      userId,
      period,
      'hour',
      since,
    ),
  )
  readonly getSimpleActivitiesDifference = operation((userId: string, since: Since, period: Period) =>
    this.askForUser(
      Name.POST_CALC_SIMPLE_ACTIVITIES_DIFFERENCE,
      this.webComponentService.getSimpleActivitiesDifference,
      userId,
      since,
      period,
      'hour',
    ),
  )
  /**
   * Counted by the day, unlike the two above.
   */
  readonly getWellnessActivitiesDifference = operation((userId: string, since: Since, period: Period) =>
    this.askForUser(
      Name.POST_CALC_WELLNESS_ACTIVITIES_DIFFERENCE,
      this.webComponentService.getWellnessActivitiesDifference,
      userId,
      since,
      period,
      'day',
    ),
  )

  readonly getActivityGoals = this.plain(Name.GET_ACTIVITY_GOALS, this.webComponentService.getActivityGoalsEh)
  /** What can't be a period becomes half a year from today, in the caller's record too. */
  readonly setActivityGoal = this.plain(Name.POST_ACTIVITY_GOALS, this.webComponentService.setActivityGoalEh)
  readonly calcActivityGoal = this.plain(Name.POST_CULCULATE_GOAL, this.webComponentService.calcActivityGoal)
  readonly getWellnessBasicInfo = this.plain(
    Name.GET_WELLNESS_BASIC_INFO,
    this.webComponentService.getWellnessBasicInfo,
  )
  readonly setWellnessBasicInfo = this.plain(Name.PUT_WELLNESS_BASIC_INFO, this.webComponentService.setWllnessBasicInfo)
  readonly getSupervising = this.plain(Name.GET_SUPERVISING, this.webComponentService.getSupervising)

  readonly getSleeps = this.plain(Name.GET_SLEEPS, this.webComponentService.getSleeps)
  readonly getSleepsDifference = this.plain(
    Name.POST_CALC_SLEEPS_DIFFERENCE,
    this.webComponentService.getSleepsDifference,
  )
  readonly deleteSleep = this.plain(Name.DELETE_SLEEPS, this.webComponentService.deleteSleep)
  /** New, or known by its id. The record gets the id under which the web has it. */
  readonly setSleep = operation(async (userId: string, sleep: SleepInformationData) => {
    const shelf: Shelf<SleepInformationData> = {
      name: 'SLEEPS',
      register: this.webComponentService.registerSleep,
      update: this.webComponentService.updateSleep,
      list: this.webComponentService.getSleeps,
      missing: WebErrorCode.PUT_SLEEPS_SLEEP_NOT_FOUND,
    }
    // The search is aimed at the start: a night from 23:30 on the 4th to 07:00 on the 5th is
    // looked for on the 4th, by the clock of its own start date.
    const condition = Object.assign(new SleepSearchCondition(), onDayOf(sleep.startDatetime), {
      sleepTarget: SleepSearchTarget.START_DATE,
    })
    // Compares times because a new record has no id to go by. Both ends must agree: 23:30 to 07:00
    // isn't the same night as 23:30 to 06:30.
    const isThis = ({ startDatetime, endDatetime }: SleepInformationData) =>
      isSame(startDatetime, sleep.startDatetime) && isSame(endDatetime, sleep.endDatetime)
    // A missing or empty id makes the sleep a new one.
    return storeEntry(await this.authorize(userId), sleep, Boolean(sleep.id), shelf, {
      condition,
      // Of several equal ones the last listed is taken; with none the answer is undefined.
      choose: (listed) => listed.findLast(isThis),
    })
  })

  readonly getMeals = this.plain(Name.GET_MEALS, this.webComponentService.getMeals)
  readonly getCalorieMatrix = this.plain(Name.GET_MEALS_CALORIE_MATRIX, this.webComponentService.getCalorieMatrix)
  readonly deleteMeal = this.plain(Name.DELETE_MEALS, this.webComponentService.deleteMeal)
  /** The same for a meal. */
  readonly setMeal = operation(async (userId: string, meal: MealInformationData) => {
    const shelf: Shelf<MealInformationData> = {
      name: 'MEALS',
      register: this.webComponentService.registerMeal,
      update: this.webComponentService.updateMeal,
      list: this.webComponentService.getMeals,
      missing: WebErrorCode.PUT_MEALS_MEAL_NOT_FOUND,
    }
    // The type counts as well as the time, so two meals of different types that start together
    // stay apart.
    const isThis = ({ startDatetime, type }: MealInformationData) =>
      isSame(startDatetime, meal.startDatetime) && type === meal.type
    return storeEntry(await this.authorize(userId), meal, Boolean(meal.id), shelf, {
      condition: onDayOf(meal.startDatetime),
      choose: (listed) => listed.findLast(isThis),
    })
  })

  readonly getVo2Maxies = this.plain(Name.GET_VO2MAXIES, this.webComponentService.getVo2Maxies)
  readonly getBodyFats = this.plain(Name.GET_BODY_FATS, this.webComponentService.getBodyFats)
  /**
   * The web call takes one more argument after the id, which callers of this operation don't get
   * to set; it goes out as null.
   */
  readonly deleteBodyFat = operation((userId: string, id: string) =>
    this.askForUser(Name.DELETE_BODY_FATS, this.webComponentService.deleteBodyFat, userId, id, null),
  )
  /**
   * Made while the fields are set up. `storeDailyValue` is a method of the prototype, so it can be
   * used here although it stands further down.
   */
  readonly setBodyFat = this.storeDailyValue<BodyConditionFatData>(this.datastoreComponent.getBodyConditionFat, {
    name: 'BODY_FATS',
    register: this.webComponentService.registerBodyFat,
    update: this.webComponentService.updateBodyFat,
    list: this.webComponentService.getBodyFats,
    missing: WebErrorCode.PUT_BODY_FATS_FAT_NOT_FOUND,
  })

  readonly getBodyWeights = this.plain(Name.GET_BODY_WEIGHTS, this.webComponentService.getBodyWeights)
  readonly deleteBodyWight = operation((userId: string, id: string) =>
    this.askForUser(Name.DELETE_BODY_WEIGHTS, this.webComponentService.deleteBodyWeight, userId, id, null),
  )
  /**
   * The same path as for body fat, with the weight's own lookup in the database and its own web
   * calls.
   */
  readonly setBodyWeight = this.storeDailyValue<BodyConditionWeightData>(
    this.datastoreComponent.getBodyConditionWeight,
    {
      name: 'BODY_WEIGHTS',
      register: this.webComponentService.registerBodyWeight,
      update: this.webComponentService.updateBodyWeight,
      list: this.webComponentService.getBodyWeights,
      missing: WebErrorCode.PUT_BODY_WEIGHTS_WEIGHT_NOT_FOUND,
    },
  )

  /** There is one for each day. The phone's database tells whether the web should have it. */
  private storeDailyValue<Entry extends { id?: string | null; date?: string | null }>(
    findLatest: DatastoreOperation<[userId: string, date: string], Entry | null>,
    shelf: Shelf<Entry>,
  ): Operation<[userId: string, value: Entry], Entry> {
    // The value must carry its date, which is the key for both the database and the web's list.
    return operation(async (userId: string, value: Entry) => {
      const user = await this.authorize(userId)
      const latest = await ask(findLatest, userId, value.date!)
      // The entry found may be of another day, so its date is compared. For a value of the 4th, a
      // latest entry of the 2nd means that it is new, and so does no entry at all.
      const isKnown = latest?.date === value.date
      // Fills in the id on the caller's own record, but keeps one that is already there. The
      // stored entry may lack an id too; the value still counts as known then, because the date
      // decides and not the id.
      if (isKnown) value.id ??= latest?.id
      return storeEntry(user, value, isKnown, shelf, {
        condition: onDay(value.date, 1),
        // The list was asked for one entry at most, so the first is the day's value; an empty list
        // gives undefined.
        choose: ([first]) => first,
      })
    })
  }
}
