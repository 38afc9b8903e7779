/*
 * Stores a user's daily goals, reads them back, and has a recommendation calculated from a
 * person's data. The Eh operations use a form with a period, an end and separate parts for body
 * and activity; the plain ones use a flatter form without these. Setting a goal in the Eh form
 * first completes the caller's record, then builds the request from it, and finally copies the
 * period from the same record into the result. Lists in that form keep one goal a day through
 * latestOfDays, while the plain list gives the entries as they came.
 */
import { DateTime, isoDay } from '@/base/dates'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { WellnessBasicInformationData } from '@/domain/entity/wellness/WellnessBasicInformationData'
import type { CalcActivityGoalInformationData } from '@/gateway/web/CalcActivityGoalInformationData'
import { CalcActivityGoalResultData } from '@/gateway/web/CalcActivityGoalResultData'
import {
  ActivitygoalsApi,
  CalculategoalApi,
  SupervisingApi,
  WellnessbasicinfoApi,
} from '@/gateway/web/client/orvantaApi'
import { latestOfDays, type GoalList } from '@/gateway/web/GoalList'
import { date, readMembers, writeMembers, type Entry, type EntryList } from '@/gateway/web/members'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { pageOf } from '@/gateway/web/values'
import type { User, WebComponentFrame } from '@/gateway/web/WebComponentFrame'

/**
 * Serves reading and writing alike. The etag is added only where answers are read, so it isn't
 * sent with the record.
 */
const basicNames = { height: 'height', physicalActivityLevel: 'physical_activity_level' }
const readBasicInfo = (answer: Entry) =>
  readMembers(new WellnessBasicInformationData(), answer, { ...basicNames, etag: 'etag' })

/**
 * These tables build on each other and are used in both directions. A name added here reaches both
 * forms of goals; one added to activityNames or bodyNames reaches only the Eh form.
 */
const firstNames = { goalCalorieIn: 'goal_calorie_in', goalCalorieOut: 'goal_calorie_out', goalSteps: 'goal_steps' }
const activityNames = { ...firstNames, goalActivityTime: 'goal_activity_time' }
const bodyNames = { goalWeight: 'goal_weight', goalFat: 'goal_fat' }

/** The form in which the service first kept goals: no weight, no time, no end. */
const readFirstGoal = (entry: Entry): ActivityGoalInformationData =>
  readMembers(
    Object.assign(new ActivityGoalInformationData(), {
      endDate: null,
      goalWeight: null,
      goalFat: null,
      goalActivityTime: null,
      goalDurationDay: null,
      goalDurationMonth: null,
    }),
    entry,
    { date: 'goal_date', ...firstNames, updateDatetime: date('update_datetime') },
  )

/**
 * Lifts the two inner parts to the level of the entry, so that one table can read them all: a
 * goal_weight of 61 in body_goal and goal_steps of 9000 in activity_goal end up side by side.
 * Spreading null or undefined adds nothing, so either part may be absent. The part spread last
 * wins where names coincide.
 */
function readGoal(entry: Entry): ActivityGoalInformationData {
  const parts = { ...entry, ...(entry.body_goal as Entry | null), ...(entry.activity_goal as Entry | null) }
  const goal = readMembers(new ActivityGoalInformationData(), parts, {
    date: 'goal_start_date',
    endDate: 'goal_end_date',
    ...bodyNames,
    ...activityNames,
    updateDatetime: date('update_datetime'),
  })
  // The period isn't read from answers, only the end. Null says so plainly, and setActivityGoalEh
  // puts the caller's values in its place.
  return Object.assign(goal, { goalDurationDay: null, goalDurationMonth: null })
}

/**
 * Several goals of one day shrink to one, so the number that came is kept in received: three
 * entries, two of them for the same day, give a length of 2 and a received of 3. Being defined
 * this way, received is read-only and doesn't show among the keys. An answer without items counts
 * as an empty list.
 */
const readGoals = ({ items = [] }: Partial<EntryList>, condition: SearchCondition | null): GoalList =>
  Object.defineProperty(latestOfDays(items.map(readGoal), condition?.order), 'received', { value: items.length })

const usualDays = 180
/**
 * The limit itself is still valid: 365 stays as it is, 366 becomes 180.
 */
const mostDays = 365

/** What can't be a period becomes half a year from today. The caller's record learns of it. */
function complete(goal: ActivityGoalInformationData): void {
  const today = isoDay(DateTime.now())
  // A comparison with null or undefined is false here, so a missing duration is no period, just
  // like 0 or a negative one.
  const isPeriod = goal.goalDurationDay! >= 1 && goal.goalDurationDay! <= mostDays
  // A wrong period costs the date too: 1 March with 366 days becomes today with 180.
  if (!isPeriod) Object.assign(goal, { date: today, goalDurationDay: usualDays })
  // Matters only for a valid period without a date: 30 days stay 30 days and begin today.
  goal.date ??= today
}

/** Daily goals, and what they are worked out from. */
export const goalOperations = (web: WebComponentFrame) => ({
  getWellnessBasicInfo: web.operation(
    (user: User) => web.wellness(WellnessbasicinfoApi).getWellnessBasicInfo(...user),
    readBasicInfo,
  ),

  setWllnessBasicInfo: web.operation(
    (user: User, info: WellnessBasicInformationData) =>
      web.wellness(WellnessbasicinfoApi).putWellnessBasicInfo(...user, writeMembers(info, basicNames)),
    readBasicInfo,
  ),

  getActivityGoals: web.operation(
    (user: User, condition: SearchCondition | null) =>
      web.orvanta(ActivitygoalsApi).usersUserIdActivityGoalsGet(...user, ...pageOf(condition)),
    ({ items = [] }: Partial<EntryList>) => items.map(readFirstGoal),
  ),

  setActivityGoal: web.operation(
    (user: User, goal: ActivityGoalInformationData) =>
      web
        .orvanta(ActivitygoalsApi)
        .usersUserIdActivityGoalsPost(...user, writeMembers(goal, { date: 'goal_date', ...firstNames })),
    (answer: Entry, { updateDatetime }) => Object.assign(readFirstGoal(answer), { updateDatetime }),
  ),

  getActivityGoalsEh: web.operation(
    (user: User, condition: SearchCondition | null) =>
      web.orvanta(ActivitygoalsApi).usersUserIdActivityGoalsEhGet(...user, ...pageOf(condition)),
    readGoals,
  ),

  setActivityGoalEh: web.operation(
    (user: User, goal: ActivityGoalInformationData) => {
      // Has to come before the request is built, since both the date and the days below are taken
      // from the completed record. The reader of the answer relies on it as well.
      complete(goal)
      // Only the start and the number of days are sent; the end is read from the answer.
      return web.orvanta(ActivitygoalsApi).usersUserIdActivityGoalsEhPost(...user, {
        goal_date: goal.date,
        goal_days: goal.goalDurationDay,
        body_goal: writeMembers(goal, bodyNames),
        activity_goal: writeMembers(goal, activityNames),
      })
    },
    (answer: Entry, { goalDurationDay, goalDurationMonth }) => {
      // The durations in the parameters are those of the completed record, so a goal sent without
      // a period is given back with 180 days. They have to be assigned after readGoal, which sets
      // both to null.
      const goal = readGoal(answer)
      // toLocal changes the zone in which the time is expressed, not the moment. Without a time
      // the member stays empty.
      return Object.assign(goal, { goalDurationDay, goalDurationMonth, updateDatetime: goal.updateDatetime?.toLocal() })
    },
  ),

  calcActivityGoal: web.operation(
    (user: User, { days, baseWeight, goalWeight, ...person }: CalcActivityGoalInformationData) =>
      web.wellness(CalculategoalApi).usersUserIdCalculateGoalPost(...user, {
        days,
        base_weight: baseWeight,
        goal_weight: goalWeight,
        basic_user_data: {
          date_of_birth: person.dateOfBirth,
          time_zone: person.timeZone,
          physical_activity_level: person.physicalActivityLevel,
          height: person.height,
          sex: person.sex,
        },
      }),
    ({ goal_data, ...answer }: Entry & { goal_data: Entry & { goal_calorie_in: Entry } }) =>
      readMembers(
        new CalcActivityGoalResultData(),
        { ...answer, ...goal_data, ...goal_data.goal_calorie_in },
        {
          code: 'code',
          status: 'status',
          goalTotalCalorieOut: 'goal_total_calorie_out',
          goalExercizeCalorieOut: 'goal_exercise_calorie_out',
          goalCalorieInLow: 'goal_calorie_in_low',
          goalCalorieInMid: 'goal_calorie_in_mid',
          goalCalorieInHigh: 'goal_calorie_in_high',
          zoneDuration: 'zone_duration',
        },
      ),
  ),

  /** How far the user's guidance by a health insurer is: 10 to 50, or null without any. */
  getSupervising: web.operation(
    (user: User) => web.wellness(SupervisingApi).getSupervising(...user, null, null, null, null, 'desc'),
    ({ items }: EntryList) => (items.length ? (items[0].program_state_code as number) : null),
  ),
})
