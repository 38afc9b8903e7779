/*
 * Connects medals and workout plans to the web's record and plan calls. Every operation sends the
 * user first and then the arguments in the order the generated client takes them; the reader given
 * with it turns the answer into entities. Answers don't hold everything the app keeps, so the
 * readers for changes also take the object that was sent and copy the rest from it. Searches
 * accept null as their condition, which leaves each of its parameters undefined.
 */
import type { DateTime } from '@/base/dates'
import type { WeekdayId } from '@/domain/entity/constant/settings'
import { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import { WorkoutPlanInformationData } from '@/domain/entity/workout/WorkoutPlanInformationData'
import { RecordsApi, WorkoutplansApi } from '@/gateway/web/client/orvantaApi'
import { date, listOf, writeMembers, type Entry, type ServerMembers } from '@/gateway/web/members'
import { reader } from '@/gateway/web/parts'
import type { PersonalRecordSearchCondition } from '@/gateway/web/PersonalRecordSearchCondition'
import { clockText } from '@/gateway/web/values'
import { nothing, type User, type WebComponentFrame } from '@/gateway/web/WebComponentFrame'
import type { WorkoutPlanSearchCondition } from '@/gateway/web/WorkoutPlanSearchCondition'

/**
 * Pairs each member with its name in an entry; date marks the one that has to be parsed. The list
 * reader spreads this map and replaces the two time members, so a name added here reaches both
 * readers.
 */
const medalMembers = {
  id: 'id',
  kind: 'kind',
  event: 'event',
  read: 'read',
  workoutResId: 'workout_id',
  achievedValue: 'achieved_value',
  achievedValueCentisecond: 'achieved_value_centisecond',
  achievedDatetime: date('achieved_datetime'),
  swimAchievedValue: 'swim_achieved_value',
  timeAchievedValue: 'time_achieved_value',
  timeAchievedValueCentisecond: 'time_achieved_value_centisecond',
  distanceAchievedValue: 'distance_achieved_value',
  etag: 'etag',
}
/** The phone's database gives medals their ranks. */
const medalReader = (members: ServerMembers<PersonalRecordInformationData>) => {
  // Built once for each map and then used for every entry. The null ranks are assigned after
  // reading, so a medal from here never has a rank; updatePersonalRecord puts back those of the
  // medal it was given.
  const readMedal = reader(PersonalRecordInformationData, members)
  return (entry: Entry): PersonalRecordInformationData =>
    Object.assign(readMedal(entry), { kindPriority: null, displayOrder: null })
}
/**
 * For the answers to an update and to both calculations, where the time has a field of its own. A
 * run of 12,000 in 3600 seconds reads as achievedValue 12,000 and timeAchievedValue 3600. The list
 * reader would give 12,000 for both, so the two can't be swapped.
 */
const readMedal = medalReader(medalMembers)
/** On a list of medals the time is that of the achievement itself. */
const readListedMedal = medalReader({
  ...medalMembers,
  timeAchievedValue: 'achieved_value',
  timeAchievedValueCentisecond: 'achieved_value_centisecond',
})

/**
 * Serves both directions: registering and updating write exactly these members, and the reader
 * below spreads them. Whatever is added here is therefore also sent to the web.
 */
const planNames = { name: 'name', event: 'event', startDate: 'start_date', endDate: 'end_date', distance: 'distance' }
/**
 * The members outside planNames are read but never written. The id of a plan travels as an
 * argument of its own, and its progress is told by a list that was asked for it with
 * needResultDistance.
 */
const readPlanMembers = reader(WorkoutPlanInformationData, {
  id: 'id',
  ...planNames,
  resultDistance: 'result_distance',
  updateDatetime: date('update_datetime'),
  etag: 'etag',
})
/**
 * Details are null for every plan, listed or changed. After a change readChangedPlan goes one step
 * further and lays the sent resultDistance and updateDatetime over what was read: a plan sent with
 * a distance of 1 comes back with 1, until a list tells the real sum.
 */
const readPlan = (entry: Entry): WorkoutPlanInformationData =>
  Object.assign(readPlanMembers(entry), { resultDetails: null })
/** How far it has come isn't told then. */
const readChangedPlan = (answer: Entry, { resultDistance, updateDatetime }: WorkoutPlanInformationData) =>
  Object.assign(readPlan(answer), { resultDistance, updateDatetime })

/** What workouts have won, and what they are meant to add up to. */
export const medalAndPlanOperations = (web: WebComponentFrame) => ({
  getPersonalRecords: web.operation(
    (user: User, condition: PersonalRecordSearchCondition | null) =>
      web.orvanta(RecordsApi).getRecords(...user, condition?.limit, condition?.offset, condition?.orderType),
    listOf(readListedMedal),
  ),

  /** Only whether the user has seen it can change. */
  updatePersonalRecord: web.operation(
    (user: User, { id, read }: PersonalRecordInformationData) =>
      web.orvanta(RecordsApi).putRecords(...user, id, { read }, null),
    (answer: Entry, { kindPriority, displayOrder }) => Object.assign(readMedal(answer), { kindPriority, displayOrder }),
  ),

  deletePersonalRecord: web.operation(
    (user: User, id: string) => web.orvanta(RecordsApi).deleteRecords(...user, id, null),
    nothing,
  ),

  /** Gives what was won since the last time it was called. */
  calcPersonalRecordsAchievement: web.operation(
    (user: User, weekdayId: WeekdayId, targetDatetime: DateTime | null) =>
      web.orvanta(RecordsApi).calcRecordsAchievement(...user, {
        weekday_id: weekdayId,
        target_datetime: clockText(targetDatetime),
      }),
    listOf(readMedal),
  ),

  /** Gives what a workout has won that was just marked as a race. */
  calcPersonalRecordsType: web.operation(
    (user: User, workoutResId: string) =>
      web.orvanta(RecordsApi).calcRecordsType(...user, { workout_id: workoutResId }),
    listOf(readMedal),
  ),

  getWorkoutPlans: web.operation(
    (user: User, condition: WorkoutPlanSearchCondition | null) =>
      web
        .orvanta(WorkoutplansApi)
        .getWorkoutPlansList(
          ...user,
          condition?.targetDate,
          condition?.ids,
          condition?.limit,
          condition?.offset,
          condition?.needResultDistance,
          false,
          condition?.orderType,
        ),
    listOf(readPlan),
  ),

  registerWorkoutPlan: web.operation(
    (user: User, plan: WorkoutPlanInformationData) =>
      web.orvanta(WorkoutplansApi).postWorkoutPlan(...user, writeMembers(plan, planNames)),
    readChangedPlan,
  ),

  updateWorkoutPlan: web.operation(
    (user: User, plan: WorkoutPlanInformationData) =>
      web.orvanta(WorkoutplansApi).putWorkoutPlans(...user, plan.id, writeMembers(plan, planNames), null),
    readChangedPlan,
  ),

  deleteWorkoutPlan: web.operation(
    (user: User, id: string) => web.orvanta(WorkoutplansApi).deleteWorkoutPlans(...user, id, null),
    nothing,
  ),
})
