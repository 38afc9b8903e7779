/*
 * Names the actions of the phone's database for workout totals, medals, plans, the date of the
 * last known changes and the search history, and gives each an operation with typed input and a
 * reader for its answer. Two results are put together here instead of being read as they come: the
 * summary of a term and the progress of a single plan. Both ask `getWorkoutAggregateInfoOfDB` for
 * totals and add them up in the app. Medals go through `toStoredText` and `fromStoredText`, so a
 * missing number is null for callers though the database holds a number in its place.
 */
import { JSONConverter } from '@/base/JSONConverter'
import {
  PersonalRecordDisplayOrder,
  PersonalRecordKindPriority,
  type PersonalRecordEvent,
  type PersonalRecordKind,
  type PersonalRecordOrderType,
  type WorkoutPlanOrderType,
} from '@/domain/entity/constant/medalsAndPlans'
import type { WeekdayId } from '@/domain/entity/constant/settings'
import { listOf, plain } from '@/domain/entity/readRecord'
import { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import { ResultDistanceDetailInformationData } from '@/domain/entity/workout/ResultDistanceDetailInformationData'
import { WorkoutAggregateInfoOfDB } from '@/domain/entity/workout/WorkoutAggregateInfoOfDB'
import type { WorkoutAggregateInformationData } from '@/domain/entity/workout/WorkoutAggregateInformationData'
import { WorkoutAggregateUnit, WorkoutEvent, type WorkoutAggregateTerm } from '@/domain/entity/workout/workoutDefine'
import { WorkoutPlanInformationData } from '@/domain/entity/workout/WorkoutPlanInformationData'
import { ask } from '@/gateway/ask'
import { asIs, nothing } from './answers'
import { fromStoredText, toStoredText } from './numberedRecords'
import { composed, operation } from './operation'
import { deleteByResourceId, getByResourceId } from './recordOperations'
import { deleteOfUser, getDateOfUser, getOfUser, setDateOfUser, setOfUser, setPlainOfUser } from './userOperations'
import { createSummaryTerm, fillBuckets, metresOf } from './workoutSummary'

/** What workouts add up to: summaries, medals and plans. */

/** Each sport's totals by day or month, the newest first; `WorkoutEvent.UN_DEFINE` for all sports. */
export const getWorkoutAggregateInfoOfDB = operation(
  'getWorkoutAggregateInfoList',
  (userId: string, unit: WorkoutAggregateUnit, from: string, to: string, event: WorkoutEvent) => [
    userId,
    unit,
    from,
    to,
    event,
  ],
  listOf(plain(WorkoutAggregateInfoOfDB)),
)
/** The term that ends with the given day, in days, weeks or months; the newest first, also those without workouts. */
export const getWorkoutSummaryInfoList = composed(
  async (
    userId: string,
    endDate: string,
    term: WorkoutAggregateTerm,
    weekdayId: WeekdayId,
  ): Promise<WorkoutAggregateInformationData[]> => {
    // The range to ask for and the buckets to fill come from one call, so the rows that come back
    // fit the buckets. `fillBuckets` works on the buckets in place, which is why they are returned
    // and not its result. If the question fails, `ask` rejects and the whole operation fails with
    // that error.
    const { unit, from, to, buckets } = createSummaryTerm(endDate, term, weekdayId)
    fillBuckets(buckets, await ask(getWorkoutAggregateInfoOfDB, userId, unit, from, to, WorkoutEvent.UN_DEFINE))
    return buckets
  },
)

/** Gives the medal its ranks. */
export const setPersonalRecordInfo = operation(
  'setPersonalRecordInfo',
  (userId: string, medal: PersonalRecordInformationData) => {
    // The ranks are looked up by kind and written on the caller's own medal, where they stay after
    // the call. This has to come before `toStoredText`, which takes the text as the medal is then.
    // A medal without a kind is stored with whatever ranks it already has.
    if (medal.kind) {
      medal.kindPriority = PersonalRecordKindPriority[medal.kind]
      medal.displayOrder = PersonalRecordDisplayOrder[medal.kind]
    }
    return [userId, toStoredText(PersonalRecordInformationData, medal)]
  },
  nothing,
)
/**
 * All seven arguments have to be given, with null where there is no filter: listeners are found by
 * their position after the parameters of `send`, so a shorter call would send a listener as an
 * argument.
 */
export const getPersonalRecordInfoList = operation(
  'getPersonalRecordInfoList',
  (
    userId: string,
    kinds: readonly PersonalRecordKind[] | null,
    events: readonly PersonalRecordEvent[] | null,
    unreadOnly: boolean | null,
    orderType: PersonalRecordOrderType | null,
    limit: number,
    offset: number | null,
  ) => [userId, kinds, events, unreadOnly, orderType, limit, offset],
  listOf(fromStoredText(PersonalRecordInformationData, PersonalRecordInformationData.fromJSON)),
)
export const deletePersonalRecordInfo = deleteByResourceId('deletePersonalRecordInfo')
export const deletePersonalRecordInfoWithUserId = deleteOfUser('deletePersonalRecordInfoWithUserId')

export const setWorkoutPlanInfo = setOfUser<WorkoutPlanInformationData>('setWorkoutPlanInfo')
/** With a day only the plans that aren't over then, or else the last one. None has its result. */
export const getWorkoutPlanInfoList = operation(
  'getWorkoutPlanInfoList',
  (
    userId: string,
    targetDate: string | null,
    orderType: WorkoutPlanOrderType | null,
    limit: number,
    offset: number | null,
  ) => [userId, targetDate, orderType, limit, offset],
  (json: string) =>
    JSONConverter.toListObject(json, WorkoutPlanInformationData.fromJSON).map((plan) =>
      Object.assign(plan, { resultDistance: null, resultDetails: null }),
    ),
)
/** With its result: how far the user has come until now. */
export const getWorkoutPlanInfoWithId = getByResourceId('getWorkoutPlanInfoWithId', async (json: string | null) => {
  // An id without a plan gives null, and then no further question is asked.
  const plan = WorkoutPlanInformationData.fromJSON(json)
  // Success is heard only after the two questions of `addResult` are answered too; if either
  // fails, the caller hears that failure and gets no plan.
  if (plan) await addResult(plan)
  return plan
})
/**
 * `addResult` needs this because totals are asked by user, while a plan is looked up by its own id
 * alone.
 */
export const getWorkoutPlanUserIdWithId = getByResourceId('getWorkoutPlanUserIdWithId', asIs<string>)
export const deleteWorkoutPlanInfo = deleteByResourceId('deleteWorkoutPlanInfo')
export const deleteWorkoutPlanInfoWithUserId = deleteOfUser('deleteWorkoutPlanInfoWithUserId')

/** Until when the web's changes of workouts are known here. */
export const setWorkoutDifferenceAcquireInfo = setDateOfUser('setWorkoutDifferenceAcquireInfo')
export const getWorkoutDifferenceAcquireInfo = getDateOfUser('getWorkoutDifferenceAcquireInfo')

export const setWorkoutSearchHistoryList = setPlainOfUser<readonly unknown[]>('setWorkoutSearchHistoryList')
/**
 * The entries are handed on as `unknown`, so whoever reads them has to check their shape; the list
 * itself may be null.
 */
export const getWorkoutSearchHistoryList = getOfUser('getWorkoutSearchHistoryList', asIs<unknown[] | null>)
export const deleteWorkoutSearchHistoryWithUserId = deleteOfUser('deleteWorkoutSearchHistoryWithUserId')

/**
 * Changes the plan it is given and returns nothing. The plan must have its id, both dates and its
 * event, since the `!` marks check nothing at run time.
 */
async function addResult(plan: WorkoutPlanInformationData): Promise<void> {
  const { id, startDate, endDate, event } = plan
  const userId = await ask(getWorkoutPlanUserIdWithId, id!)
  const unit = WorkoutAggregateUnit.DAY
  // One row for a day with totals, for the plan's own sport and between its two dates.
  const days = await ask(getWorkoutAggregateInfoOfDB, userId, unit, startDate!, endDate!, event!)
  let distance = 0
  // The rows come newest first, but a running total has to start at the oldest day, and
  // `toReversed` leaves the answer itself alone. With 3000 m on the newest day and 5000 m on the
  // one before, the details read 5000 and then 8000.
  plan.resultDetails = days.toReversed().map((day) => {
    distance += metresOf(day)
    return Object.assign(new ResultDistanceDetailInformationData(), { date: day.date, distance })
  })
  // The same sum as in the last detail, 8000 in that example. Without any rows it is 0 with an
  // empty list, whereas plans from `getWorkoutPlanInfoList` have null in both.
  plan.resultDistance = distance
}
