import { DateTime, isoDay } from '@/base/dates'
import type { EditBodyFatUseCaseServiceImplement } from '@/domain/data/body/EditBodyFatUseCaseServiceImplement'
import type { EditWeightUseCaseServiceImplement } from '@/domain/data/body/EditWeightUseCaseServiceImplement'
import type { ActivityEditDataServiceImplement } from '@/domain/data/goals/ActivityEditDataServiceImplement'
import { SexId } from '@/domain/entity/constant/settings'
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { SupportActivitySetting } from '@/domain/entity/goal/SupportActivitySetting'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUseCaseServiceImplement'
import { ask, writeSetting } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { CalcActivityGoalResultData } from '@/gateway/web/CalcActivityGoalResultData'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'

declare module '@/base/registry' {
  interface Services {
    activityEditUseCaseService: ActivityEditUseCaseServiceImplement
  }
}

/** What the server works the day out from. Weights are in kilograms. */
interface WantedWeight {
  readonly baseWeight: number
  readonly goalWeight: number
  readonly days: number
}

/** The daily goal: from the web and back, and then onto the phone. */
export class ActivityEditUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'webManagerService',
    'datastoreComponentService',
    'backgroundSyncUseCaseService',
    'editWeightUseCaseService',
    'editBodyFatUseCaseService',
    'activityEditDataService',
  ] as const

  constructor(
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly web: WebManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly sync: BackgroundSyncUseCaseServiceImplement,
    private readonly weights: EditWeightUseCaseServiceImplement,
    private readonly fats: EditBodyFatUseCaseServiceImplement,
    private readonly notices: ActivityEditDataServiceImplement,
  ) {}

  /** The goal that holds today, as the web has it. One whose months are over goes on, but only the phone still names it. */
  async getActivityGoalInfo(): Promise<ActivityGoalInformationData | null> {
    const today = isoDay(DateTime.local())
    const condition = { from: today, to: today, limit: 1, offset: 0, order: SearchOrderDefine.DESC }
    const [goal] = await ask(this.web.getActivityGoals, this.userId, condition)
    return goal ?? ask(this.datastore.getActivityGoalInfo, this.userId, today)
  }

  /** Only what was measured today. */
  async getWeightAndBodyFat(): Promise<{ readonly weight?: number | null; readonly fat?: number | null }> {
    const { userId } = this
    const today = DateTime.local()
    const [weight, fat] = await Promise.all([
      this.weights.getBodyWeight(userId, today),
      this.fats.getBodyFat(userId, today),
    ])
    return { weight: weight?.bodyWeight, fat: fat?.bodyFat }
  }

  async calcGoal(wanted: WantedWeight): Promise<CalcActivityGoalResultData> {
    const { physicalActivityLevel, height } = await ask(this.web.getWellnessBasicInfo, this.userId)
    const { dateOfBirth, sex } = this.settings.getUserInformationData()
    return ask(this.web.calcActivityGoal, this.userId, {
      ...wanted,
      dateOfBirth,
      timeZone: this.settings.getTimeZone(),
      physicalActivityLevel,
      height,
      sex: sex === SexId.MALE ? 1 : 2,
    })
  }

  /** Both notices are wanted until somebody says otherwise. */
  async getActivitySupportModel(): Promise<SupportActivitySetting> {
    const stored = await this.notices.getSupportActivitySetting(this.userId).catch(() => null)
    return stored ?? { canNotifyAchievement: true, canNotifyProgress: true }
  }
  /** Never fails: the goal matters more. */
  async setActivitySupportModel(setting: SupportActivitySetting): Promise<void> {
    await this.notices.setSupportActivitySetting(this.userId, setting).catch(() => null)
  }

  /**
   * One after the other; what is written when a step fails stays. Weight and fat are null where they weren't changed. The
   * watch hears of the goal in its own time.
   */
  async done(bodyWeight: number | null, bodyFat: number | null, goalData: ActivityGoalInformationData): Promise<void> {
    const { userId } = this
    const goal = await ask(this.web.setActivityGoal, userId, goalData)
    await writeSetting(this.datastore.setActivityGoalInfo, userId, goal)
    const { date } = goal
    const writes: Promise<unknown>[] = []
    if (bodyWeight !== null) writes.push(this.weights.setBodyWeight(userId, { date, id: null, bodyWeight, etag: null }))
    if (bodyFat !== null) writes.push(this.fats.setBodyFat(userId, { date, id: null, bodyFat, etag: null }))
    await Promise.all(writes)
    this.sync.startSynchronize(
      false,
      () => {},
      () => {},
    )
  }

  private get userId(): string {
    return this.settings.getUserId()
  }
}
