/*
 * Puts together distance and goal for spans of days, in the order in which the spans were given.
 * Weeks and a month take the same path: both reads run side by side, and their results are joined
 * by index. A read that fails empties only its own half, so distances still show without goals,
 * and goals without distances.
 */
import { localDate } from '@/base/dates'
import type { WorkoutGoalDataServiceImplement } from '@/domain/data/goals/WorkoutGoalDataServiceImplement'
import type { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { DurationData } from '@/gateway/datastore/DurationData'

declare module '@/base/registry' {
  interface Services {
    workoutCalendarTermsDataUseCaseService: WorkoutCalendarTermsDataUseCaseServiceImplement
  }
}

/** Metres. */
export interface TermFigures {
  /** Null where it can't be read. */
  readonly distance: number | null
  /** 0 for none. */
  readonly goal: number
}

/**
 * Week and month goals are fields of one record, so this choice is all that tells the two apart.
 */
type GoalOf = 'goalDistanceWeek' | 'goalDistanceMonth'

/** How far somebody went in a week or a month, in one sport or in all, and how far they meant to. */
export class WorkoutCalendarTermsDataUseCaseServiceImplement {
  static readonly inject = [
    'datastoreComponentService',
    'ApplicationSettingCallService',
    'workoutGoalDataService',
  ] as const

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly goals: WorkoutGoalDataServiceImplement,
  ) {}

  getWeeklyDistanceData(weeks: readonly DurationData[], event: WorkoutEvent): Promise<TermFigures[]> {
    return this.getTerms(weeks, event, 'goalDistanceWeek')
  }

  async getMonthlyDistanceData(month: DurationData, event: WorkoutEvent): Promise<TermFigures> {
    // One term in gives one entry out, since getTerms maps over the terms.
    const [figures] = await this.getTerms([month], event, 'goalDistanceMonth')
    return figures
  }

  /** Either all goals or none: one that is missing by mistake looks as if nobody had set it. */
  private async getTerms(terms: readonly DurationData[], event: WorkoutEvent, of: GoalOf): Promise<TermFigures[]> {
    // Each catch sits on its own promise, because Promise.all rejects with the first failure and
    // would lose the other half as well.
    const [distances, goals] = await Promise.all([
      this.getDistances(terms, event).catch(() => []),
      this.getGoals(terms, event, of).catch(() => []),
    ])
    // An index into an emptied list gives undefined: the distance then becomes null, for
    // unreadable, and the goal 0, as if none were set. A distance of 0 that was read stays 0,
    // since ?? replaces only null and undefined.
    return terms.map((_, index) => ({ distance: distances[index] ?? null, goal: goals[index] ?? 0 }))
  }

  private getDistances(terms: readonly DurationData[], event: WorkoutEvent): Promise<number[]> {
    const userId = this.settings.getUserId()
    const { getAllWorkoutDistanceTotalList, getMultiSportsDistanceTotalList, getWorkoutDistanceTotalList } =
      this.datastore
    // UN_DEFINE means all sports together. It and MULTI_SPORTS have lists of their own and must be
    // caught before the last line, which asks for one single sport.
    if (event === WorkoutEvent.UN_DEFINE) return ask(getAllWorkoutDistanceTotalList, userId, terms)
    if (event === WorkoutEvent.MULTI_SPORTS) return ask(getMultiSportsDistanceTotalList, userId, terms)
    return ask(getWorkoutDistanceTotalList, userId, event, terms)
  }

  /** What was in force on the last day. Only single sports have goals. */
  private async getGoals(terms: readonly DurationData[], event: WorkoutEvent, of: GoalOf): Promise<number[]> {
    if (event === WorkoutEvent.UN_DEFINE || event === WorkoutEvent.MULTI_SPORTS) return []
    // Promise.all keeps the order of the terms, whichever answer comes first. A goal dated
    // 2024-06-10 counts for the week that ends on the 16th, but not for the one that ends on the
    // 9th.
    const found = await Promise.all(terms.map(({ to }) => this.goals.getGoal(event, localDate(to)!)))
    // No record, or one without the chosen field, counts as 0.
    return found.map((goal: WorkoutGoalInformationData | null) => goal?.[of] ?? 0)
  }
}
