import { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutgoalsApi } from '@/gateway/web/client/orvantaApi'
import { readMembers, type Entry, type EntryList } from '@/gateway/web/members'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { pageOf } from '@/gateway/web/values'
import type { User, WebComponentFrame } from '@/gateway/web/WebComponentFrame'

/** As the names of the requests have them. */
const sports = {
  [WorkoutEvent.RUN]: 'Run',
  [WorkoutEvent.WALK]: 'Walk',
  [WorkoutEvent.BIKE]: 'Bike',
  [WorkoutEvent.SKI]: 'Ski',
  [WorkoutEvent.TREKKING]: 'Trekking',
  [WorkoutEvent.TRAILRUN]: 'Trailrun',
  [WorkoutEvent.OTHER1]: 'Other1',
  [WorkoutEvent.OTHER2]: 'Other2',
  [WorkoutEvent.TREADMILL]: 'Treadmill',
  [WorkoutEvent.INDOOR_RUN]: 'IndoorRun',
  [WorkoutEvent.INDOOR_BIKE]: 'IndoorBike',
  [WorkoutEvent.POOL_SWIM]: 'PoolSwim',
  [WorkoutEvent.OPEN_WATER_SWIM]: 'OpenWaterSwim',
} as const

function nameOf(event: WorkoutEvent): (typeof sports)[keyof typeof sports] {
  if (event in sports) return sports[event as keyof typeof sports]
  throw new RangeError(`The sport ${event} has no goals`)
}

/** A goal that was never set is null, one that was given up 0. */
const readGoal = ({ goal_date, distance }: Entry, event: WorkoutEvent): WorkoutGoalInformationData =>
  readMembers(
    Object.assign(new WorkoutGoalInformationData(), { event }),
    { goal_date, ...(distance as Entry | null | undefined) },
    { date: 'goal_date', goalDistanceWeek: 'week', goalDistanceMonth: 'month' },
    null,
  )

/** How far somebody wants to get in a week and in a month, sport by sport. */
export const workoutGoalOperations = (web: WebComponentFrame) => ({
  /** Who never had a goal in the sport gets an answer without a list. */
  getWorkoutGoals: web.operation(
    (user: User, event: WorkoutEvent, condition: SearchCondition | null) =>
      web.orvanta(WorkoutgoalsApi)[`usersUserId${nameOf(event)}GoalsGet`](...user, ...pageOf(condition)),
    ({ items = [] }: Partial<EntryList>, event) => items.map((goal) => readGoal(goal, event)),
  ),

  setWorkoutGoal: web.operation(
    (user: User, event: WorkoutEvent, goal: WorkoutGoalInformationData) =>
      web.orvanta(WorkoutgoalsApi)[`usersUserId${nameOf(event)}GoalsPost`](...user, {
        goal_date: goal.date,
        distance: { week: goal.goalDistanceWeek, month: goal.goalDistanceMonth },
      }),
    readGoal,
  ),
})
