/*
 * Turns a list of dashboard cards into what stands on them, in the same order. Each card is read
 * by its id: the day's activity, the training plan, the latest medal, the latest workout of all,
 * or one sport with its total and its latest workout. Values that weren't measured become null
 * rather than zero, so that a card can tell the two apart. Workouts and sessions of several sports
 * are read separately and brought into the same form. Nothing is kept between calls.
 */
import { DateTime, isoDay } from '@/base/dates'
import type { ActivityDataServiceImplement } from '@/domain/data/days/ActivityDataServiceImplement'
import type { ActivityGoalDataServiceImplement } from '@/domain/data/goals/ActivityGoalDataServiceImplement'
import type { WorkoutGoalDataServiceImplement } from '@/domain/data/goals/WorkoutGoalDataServiceImplement'
import type { PersonalRecordsDAOServiceImplement } from '@/domain/data/workouts/PersonalRecordsDAOServiceImplement'
import type { WorkoutDAOServiceImplement } from '@/domain/data/workouts/WorkoutDAOServiceImplement'
import type { WorkoutPlanDAOServiceImplement } from '@/domain/data/workouts/WorkoutPlanDAOServiceImplement'
import { DASHBOARD_PLAN_OFFSET } from '@/domain/entity/constant/medalsAndPlans'
import { UnitSystem, WeekdayId, withoutMind } from '@/domain/entity/constant/settings'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import { PoolSizeUnit, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { measuresActivity, type Abilities } from '@/domain/manager/device/abilities'
import { rowOfSession, rowOfWorkout } from '@/domain/usecase/calendar/CalendarWorkoutData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import {
  onePlanTypeConversion,
  type WorkoutPlanListItem,
} from '@/domain/usecase/workout-plan/WorkoutPlanListUseCaseServiceImplement'
import type { CardData, DayContents, Pool, ShownWorkout, SportContents } from './CardData'
import { DashboardCardID, type DashboardCard } from './dashboardCards'

declare module '@/base/registry' {
  interface Services {
    dashboardCardDataUseCaseService: DashboardCardDataUseCaseServiceImplement
  }
}

type Value = number | null | undefined
/** Null where one of them wasn't measured. */
const allOf = (...values: Value[]): number[] | null =>
  values.every((value) => value !== null && value !== undefined) ? values : null
/**
 * No goal, zero and negative numbers all become null; 8000 stays 8000. Later steps can therefore
 * take any aim that isn't null for a real one.
 */
const aimOf = (goal: Value): number | null => (goal && goal > 0 ? goal : null)
const heartRateOf = ({ avePulse, minHR, maxHR }: { avePulse?: Value; minHR?: Value; maxHR?: Value }) => ({
  average: avePulse,
  min: minHR,
  max: maxHR,
})

/** Reads what the cards show from the phone's database. */
export class DashboardCardDataUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'workoutDAOService',
    'workoutPlanDAOService',
    'personalRecordsDAOService',
    'activityDataService',
    'activityGoalDataService',
    'workoutGoalDataService',
    'deviceManager',
  ] as const

  constructor(
    private readonly settings: Pick<
      ApplicationSettingCallServiceImplement,
      'getCountry' | 'getWeekdayId' | 'getUnitSystem'
    >,
    private readonly workouts: WorkoutDAOServiceImplement,
    private readonly plans: Pick<WorkoutPlanDAOServiceImplement, 'getWorkoutPlans' | 'getWorkoutPlanDetail'>,
    private readonly medals: Pick<PersonalRecordsDAOServiceImplement, 'getPersonalRecords'>,
    private readonly activity: Pick<ActivityDataServiceImplement, 'getSummary' | 'hasDays' | 'getRecordDate'>,
    private readonly activityGoals: Pick<ActivityGoalDataServiceImplement, 'getRecentGoal'>,
    private readonly workoutGoals: Pick<WorkoutGoalDataServiceImplement, 'getRecentGoal'>,
    private readonly deviceManager: Abilities,
  ) {}

  /**
   * The cards are read at the same time, and one that fails makes the whole call fail.
   */
  getDataSet(cards: readonly DashboardCard[]): Promise<CardData[]> {
    return Promise.all(
      cards.map(async (card) => {
        const contents = await this.read(card)
        // The key is made of the id and the contents, so it stays the same as long as the card
        // would show the same, and changes with any value on it that JSON can write.
        return { card, key: JSON.stringify([card.id, contents]), ...contents }
      }),
    )
  }

  private async read(card: DashboardCard): Promise<Omit<CardData, 'card'>> {
    if (card.id === DashboardCardID.DAILY_ACTIVITY) {
      const day = await this.readToday()
      // The null is handed on along with the greeting, so the card can tell an empty day from one
      // that hasn't been read.
      return day ? { day } : { day, greeting: await this.greet() }
    }
    if (card.id === DashboardCardID.WORKOUT_PLAN) return { plan: await this.readPlan() }
    if (card.id === DashboardCardID.MEDAL) {
      const [medal] = await this.medals.getPersonalRecords(1, 0)
      return { medal: medal ?? null }
    }
    if (card.id === DashboardCardID.ALL_WORKOUT) return { sport: { total: null, latest: await this.findLatest() } }
    // Whatever card isn't handled above must have an event, as it is taken for granted here.
    return { sport: await this.readSport(card.event!) }
  }

  private async readToday(): Promise<DayContents | null> {
    const [day, goal, heard] = await Promise.all([
      this.activity.getSummary(DateTime.local()),
      this.activityGoals.getRecentGoal(),
      this.activity.getRecordDate(),
    ])
    if (!day) return null
    const { belowZoneDuration: light, fatBurnZoneDuration: medium } = day
    // The three upper zones are shown as one number, and only if all of them were measured: 5, 10
    // and 20 give 35, while one null among them leaves the whole exercise null.
    const hard = allOf(day.maximumZoneDuration, day.anaerobicZoneDuration, day.aerobicZoneDuration)
    const isCounted = day.activityKind === ActivityKind.SIMPLE
    // A simple record is judged by its total alone; the others need both the calories at rest and
    // those of exercise, which stay two numbers.
    const calories = isCounted ? allOf(day.totalCalorieOut) : allOf(day.restCalorieOut, day.exerciseCalorieOut)
    const hasMind = !withoutMind.has(this.settings.getCountry())
    const contents = {
      steps: allOf(day.steps),
      exercise: hard && allOf(light, medium, hard[0] + hard[1] + hard[2]),
      calories,
      sleep: allOf(day.shallowSleepDuration, day.deepSleepDuration),
      mind: hasMind ? allOf(day.mentalHighStressDuration, day.mentalLowStressDuration) : null,
    }
    // An array is truthy even if it holds zeros, so a day with 0 steps is still a day. Only where
    // all five are null does the card greet instead.
    if (!Object.values(contents).some(Boolean)) return null
    return {
      ...contents,
      // The database keeps it as the phone's clock stood, without an offset.
      updatedAt: heard && heard.setZone('local', { keepLocalTime: true }),
      stepGoal: aimOf(goal?.goalSteps),
      calorieGoal: aimOf(goal?.goalCalorieOut),
    }
  }

  private async greet(): Promise<string[]> {
    // The workouts are asked only if there are no days. Either is enough for the user not to be
    // greeted as a newcomer.
    if ((await this.activity.hasDays(DateTime.local())) || (await this.findLatest())) return ['STR_DASHBOARD-104']
    // A watch that only records workouts never fills the day.
    return ['STR_DASHBOARD-102', ...(measuresActivity(this.deviceManager) ? ['STR_DASHBOARD-102-2'] : [])]
  }

  /** A goal for the week counts before one for the month. */
  private async readSport(event: WorkoutEvent): Promise<SportContents> {
    // A session of several sports has no goal and no sum, just the latest one.
    if (event === WorkoutEvent.MULTI_SPORTS) return { total: null, latest: await this.findLatestSession() }
    const goal = await this.workoutGoals.getRecentGoal(event)
    const [week, month] = [aimOf(goal?.goalDistanceWeek), aimOf(goal?.goalDistanceMonth)]
    // The time must fit the aim chosen below. With a goal for the month alone the sum begins on
    // the first of the month; with one for the week, with both or with none it begins with the
    // week.
    const from = !week && month ? DateTime.local().startOf('month') : this.startOfWeek()
    const [all, [latest]] = await Promise.all([
      this.workouts.getWorkouts(event, from),
      this.workouts.getWorkouts(event, null, null, 1),
    ])
    const aim = week ?? month
    // A workout without a distance adds 0 but still counts as a workout, so the total appears with
    // a distance of 0 even where there is no goal.
    const distance = all.reduce((sum, workout) => sum + (rowOfWorkout(workout).distance ?? 0), 0)
    return {
      total: aim || all.length ? { distance, goal: aim } : null,
      latest: latest ? await this.describe(latest) : null,
    }
  }

  private startOfWeek(): DateTime {
    const today = DateTime.local().startOf('day')
    const isFromMonday = this.settings.getWeekdayId() === WeekdayId.MONDAY
    // Luxon counts Monday as 1 and Sunday as 7. On a Wednesday, 3, a week from Monday began 2 days
    // ago and one from Sunday 3 days ago. On a Sunday it is 6 days and, through the remainder, 0.
    return today.minus({ days: isFromMonday ? today.weekday - 1 : today.weekday % 7 })
  }

  /** Of all sports, and of sessions. A session begins with its first leg. */
  private async findLatest(): Promise<ShownWorkout | null> {
    const [[workout], session] = await Promise.all([
      this.workouts.getWorkouts(null, null, null, 1),
      this.findLatestSession(),
    ])
    // At the same start the session wins, since the workout may be its own first leg. Without any
    // workout the session is the answer, or null if there is none either.
    return workout && (!session || workout.startDateTime! > session.startTime) ? this.describe(workout) : session
  }

  private async findLatestSession(): Promise<ShownWorkout | null> {
    const [session] = await this.workouts.getWorkouts(WorkoutEvent.MULTI_SPORTS, null, null, 1)
    if (!session) return null
    return { ...rowOfSession(session), calorie: session.calorie, heartRate: heartRateOf(session) }
  }

  private async describe(workout: Parameters<typeof rowOfWorkout>[0]): Promise<ShownWorkout> {
    // Only a swim in a pool needs the two further reads; for other workouts the pool stays
    // undefined.
    const isInPool = workout.event === WorkoutEvent.POOL_SWIM
    return {
      ...rowOfWorkout(workout),
      heartRate: heartRateOf(workout),
      pool: isInPool ? await this.readPool(workout.workoutId!) : undefined,
    }
  }

  private async readPool(id: number): Promise<Pool> {
    const [workout, detail] = await Promise.all([
      this.workouts.getWorkoutDataByResourceID(WorkoutEvent.POOL_SWIM, id),
      this.workouts.getWorkoutDetailDataByResourceID(WorkoutEvent.POOL_SWIM, id),
    ])
    // Stands in where the workout doesn't say in which unit its pool was measured.
    const usual = this.settings.getUnitSystem() === UnitSystem.METRIC ? PoolSizeUnit.METRE : PoolSizeUnit.POUND
    // Rests are recorded among the laps and aren't turns: 20 laps with 4 rests give 16. A missing
    // number counts as 0, but without any detail there is no number of turns.
    return {
      size: workout?.poolSize,
      unit: workout?.poolSizeUnit ?? usual,
      turns: detail && (detail.lapCount ?? 0) - (detail.restNumber ?? 0),
    }
  }

  /** The one that is most likely under way. */
  private async readPlan(): Promise<WorkoutPlanListItem | null> {
    const today = DateTime.local()
    const [plan] = await this.plans.getWorkoutPlans(today, 1, DASHBOARD_PLAN_OFFSET)
    // Without a plan, or without its detail, the card gets null. The same moment serves the search
    // and the conversion, so both speak of one day even around midnight.
    const detail = plan && (await this.plans.getWorkoutPlanDetail(plan))
    return detail ? onePlanTypeConversion(detail, isoDay(today)) : null
  }
}
