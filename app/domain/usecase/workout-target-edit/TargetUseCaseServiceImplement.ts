import { DateTime, isoDay } from '@/base/dates'
import type { WorkoutGoalDataServiceImplement } from '@/domain/data/goals/WorkoutGoalDataServiceImplement'
import { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    targetUseCaseService: TargetUseCaseServiceImplement
  }
}

/** Metres; 0 is no goal. */
export type DistanceGoal = Pick<WorkoutGoalInformationData, 'goalDistanceWeek' | 'goalDistanceMonth'>

/** How far to go in a sport, in a week and in a month. */
export class TargetUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'webManagerService',
    'datastoreComponentService',
    'workoutGoalDataService',
  ] as const

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly web: WebManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly goals: WorkoutGoalDataServiceImplement,
  ) {}

  async getGoal(event: WorkoutEvent): Promise<DistanceGoal> {
    return (await this.goals.getRecentGoal(event)) ?? { goalDistanceWeek: 0, goalDistanceMonth: 0 }
  }

  /**
   * It holds from today on; earlier days keep what they had. The web has one goal for a day: what isn't changed here stays
   * as somebody may have set it elsewhere.
   */
  async setGoal(change: Partial<DistanceGoal>, event: WorkoutEvent): Promise<void> {
    const userId = this.settings.getUserId()
    const date = isoDay(DateTime.local())
    const [current] = await ask(this.web.getWorkoutGoals, userId, event, { from: date, to: date, limit: 1 })
    const goal = Object.assign(current ?? new WorkoutGoalInformationData(), change, { date })
    const stored = await ask(this.web.setWorkoutGoal, userId, event, goal)
    await ask(this.datastore.setWorkoutGoalInfo, userId, stored)
  }
}
