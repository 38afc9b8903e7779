import { DateTime, isoDay } from '@/base/dates'
import { findNewerGoal, takeGoal, takeTarget } from '@/domain/data/watch/matchGoal'
import { StoppableStep } from '@/domain/data/watch/StoppableStep'
import type { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'

declare module '@/base/registry' {
  interface Services {
    syncActivityGoalSubUseCaseService: SyncActivityGoalSubUseCaseServiceImplement
  }
}

/** Lets watch and web aim at the same for each day, at what was set last. The phone keeps what the web then has. */
export class SyncActivityGoalSubUseCaseServiceImplement extends StoppableStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService', 'webManagerService'] as const
  private readonly web = promised(this.webManager)

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    private readonly webManager: WebManagerServiceImplement,
  ) {
    super(deviceManager, datastore)
  }

  async getActivityGoalData(userId: string): Promise<void> {
    let goal = await this.getActivityGoals(userId)
    const target = await this.stoppable(this.watch.getTarget())
    const newer = findNewerGoal(target, goal)
    if (newer === target) {
      takeTarget(goal, target)
      await this.web.setActivityGoal(userId, goal)
      goal = await this.getActivityGoals(userId)
    } else if (newer === goal) await this.setTarget(target, goal)
    // Goals are kept by their day, and one that the web doesn't have yet has none.
    if (goal.date) await this.database.setActivityGoalInfo(userId, goal)
  }

  private async getActivityGoals(userId: string): Promise<ActivityGoalInformationData> {
    const latest = { to: isoDay(DateTime.now()), limit: 1, order: SearchOrderDefine.DESC }
    const [goal] = await this.web.getActivityGoals(userId, latest)
    return goal ?? new ActivityGoalInformationData()
  }

  /** No steps at all can be a goal too, which it isn't while a watch is being paired. */
  private setTarget(target: DeviceTargetData, goal: ActivityGoalInformationData): Promise<void> {
    takeGoal(target, goal)
    target.targetStep = goal.goalSteps ?? target.targetStep
    return this.watch.setTarget(target)
  }
}
