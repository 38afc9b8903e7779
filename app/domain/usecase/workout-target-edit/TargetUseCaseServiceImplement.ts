import { DateTime, isoDay } from '@/base/dates'
import type { WorkoutGoalDataServiceImplement } from '@/domain/data/goals/WorkoutGoalDataServiceImplement'
import type { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'

declare module '@/base/registry' {
  interface Services {
    targetUseCaseService: TargetUseCaseServiceImplement
  }
}

/** Metres; 0 is no goal. */
export type DistanceGoal = Pick<WorkoutGoalInformationData, 'goalDistanceWeek' | 'goalDistanceMonth'>

/** How far to go in a sport, in a week and in a month. */
export class TargetUseCaseServiceImplement {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'workoutGoalDataService'] as const

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly web: WebManagerServiceImplement,
    private readonly goals: WorkoutGoalDataServiceImplement,
  ) {}

  async getGoal(event: WorkoutEvent): Promise<DistanceGoal> {
    return (await this.goals.getRecentGoal(event)) ?? { goalDistanceWeek: 0, goalDistanceMonth: 0 }
  }

  /** It holds from today on; earlier days keep what they had. */
  async setGoal(goal: DistanceGoal, event: WorkoutEvent): Promise<void> {
    const wanted = { ...goal, date: isoDay(DateTime.local()), event }
    await this.goals.pushGoal(await ask(this.web.setWorkoutGoal, this.settings.getUserId(), event, wanted))
  }
}
