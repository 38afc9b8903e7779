import { DateTime, isoDay } from '@/base/dates'
import { DataService } from '@/domain/data/DataService'
import { ActivityGoalAchievementInfo } from '@/domain/entity/goal/ActivityGoalAchievementInfo'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { ActivityCategory } from './ActivityGoalAhievementLogic'

/** In the order of the categories. */
const flags = ['stepConfirmed', 'exerciseConfirmed', 'calorieConfirmed'] as const

/** Which of today's goals a user has seen that they reached, and whether the phone has already told them of one. */
export class ActivityAchievementModel extends DataService {
  private readonly today = DateTime.local()

  constructor(datastoreComponentService: DatastoreComponentServiceImplement, userId: string) {
    super({ getUserId: () => userId }, datastoreComponentService)
  }

  /** Every day begins with none seen. */
  async getTodayNotAchievedCategories(): Promise<ActivityCategory[]> {
    const { getActivityGoalAchievementInfo } = this.datastore
    const info = await this.read('ActivityAchievementModel', getActivityGoalAchievementInfo, this.userId)
    const isOfToday = info?.confirmedDate?.toLocal().hasSame(this.today, 'day')
    if (!isOfToday) await this.resetAchievement()
    return flags.flatMap((flag, category: ActivityCategory) => (isOfToday && info?.[flag] ? [] : [category]))
  }

  async resetAchievement(): Promise<void> {
    const none = { stepConfirmed: false, exerciseConfirmed: false, calorieConfirmed: false }
    const { setActivityGoalAchievementInfo } = this.datastore
    await this.write('ActivityAchievementModel', setActivityGoalAchievementInfo, this.confirm(none), this.userId)
  }

  /** The others stay as they are: the phone's database keeps what a record leaves out. */
  setCheckedCategory(category: ActivityCategory): void {
    this.datastore.setActivityGoalAchievementInfo(this.confirm({ [flags[category]]: true }), this.userId)
  }

  /** When it can't be read nobody is told twice. */
  async didNotifyTodayAchievement(): Promise<boolean> {
    try {
      return (await ask(this.datastore.getDateNotifiedActivityAchievement, this.userId)) === this.dayText
    } catch {
      return true
    }
  }
  setNotifiedTodayAchievement(): void {
    this.datastore.setDateNotifiedActivityAchievement(this.dayText, this.userId)
  }

  private get dayText(): string {
    return isoDay(this.today)
  }

  private confirm(confirmed: ActivityGoalAchievementInfo): ActivityGoalAchievementInfo {
    return Object.assign(new ActivityGoalAchievementInfo(), { confirmedDate: this.today }, confirmed)
  }
}
