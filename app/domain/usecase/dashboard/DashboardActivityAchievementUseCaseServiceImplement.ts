/*
 * Finds the goals that the user has reached today and hasn't confirmed yet, and lays cards for
 * them over the screen. Everything is read first and turned into texts with a callback each, and
 * the dialog then works with those alone. A request stays pending while its cards are open, until
 * the last one is confirmed or closeCards takes them away. Both ways meet in takeAway, which each
 * opening replaces.
 */
import { DateTime } from '@/base/dates'
import type { ActivityDataServiceImplement } from '@/domain/data/days/ActivityDataServiceImplement'
import type { ActivityAchievementModelFactory } from '@/domain/data/goals/ActivityAchievementModelFactory'
import type { ActivityEditDataServiceImplement } from '@/domain/data/goals/ActivityEditDataServiceImplement'
import { ActivityCategory, ActivityGoalAhievementLogic } from '@/domain/data/goals/ActivityGoalAhievementLogic'
import type { ActivityGoalDataServiceImplement } from '@/domain/data/goals/ActivityGoalDataServiceImplement'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import { NotificationSubject } from '@/domain/manager/notification/NotificationSubject'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'

declare module '@/base/registry' {
  interface Services {
    dashboardActivityAchievementUseCaseService: DashboardActivityAchievementUseCaseServiceImplement
  }
}

/** A goal of today that the user has reached, as text. */
interface Achievement {
  readonly category: ActivityCategory
  readonly goal: string
  /** The user has seen it, on whatever day: it counts for the one that was praised. */
  readonly confirm: () => void
}

const pictures: Readonly<Record<ActivityCategory, string>> = {
  [ActivityCategory.Step]: 'resource/img/drawing/goal-steps.svg',
  [ActivityCategory.Exercise]: 'resource/img/drawing/goal-exercise.svg',
  [ActivityCategory.Calorie]: 'resource/img/drawing/goal-calories.svg',
}

/** Congratulates on the goals of the day. */
export class DashboardActivityAchievementUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'activityDataService',
    'activityGoalDataService',
    'activityEditDataService',
    'activityAchievementModelFactory',
    'appNotificationService',
    'modalDialogService',
  ] as const
  /**
   * Does nothing until cards have been opened, so closeCards may be called before that.
   */
  private takeAway = () => {}

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId' | 'getLanguage'>,
    private readonly activity: Pick<ActivityDataServiceImplement, 'getSummary'>,
    private readonly goals: Pick<ActivityGoalDataServiceImplement, 'getRecentGoal'>,
    private readonly notices: Pick<ActivityEditDataServiceImplement, 'canNotifyAchievement'>,
    private readonly models: Pick<ActivityAchievementModelFactory, 'create'>,
    private readonly notifications: Pick<AppNotificationServiceImplement, 'deleteNotification'>,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'openActivityAhievementsCards'>,
  ) {}

  /**
   * Answers whether there was one, once the user has seen them all. What can't be read has not been reached. Who is no
   * longer there by the time that it is read finds them the next time.
   */
  async requestOpenTodayActivityAchievementCards(isThere: () => boolean): Promise<boolean> {
    const reached = await this.findReached().catch((error: unknown) => {
      console.warn('Nobody knows whether a goal is reached', error)
      return []
    })
    // Asked after the reading, as the user may have left meanwhile. Nothing has been confirmed by
    // then, so the goals stay unseen.
    if (!reached.length || !isThere()) return false
    await new Promise<void>((resolve) => {
      const close = this.dialogs.openActivityAhievementsCards(
        reached.map(({ category }) => pictures[category]),
        reached.map(({ goal }) => goal),
        (index) => {
          // Each card is confirmed by itself, before the question whether it was the last. Of two
          // cards, index 0 is confirmed and the dialog goes on; index 1 is confirmed, removes the
          // notification and ends the request. Whoever leaves in between finds the second again.
          reached[index].confirm()
          if (index < reached.length - 1) return
          this.notifications.deleteNotification(NotificationSubject.ActivityGoalAhievement)
          resolve()
        },
      )
      // Taking the cards away must also resolve, or the caller would wait for ever and hold up
      // whatever it wants to tell next. Nothing is confirmed here, and the notification stays.
      this.takeAway = () => {
        close()
        resolve()
      }
    })
    // Also true where closeCards has ended it: cards were shown, even if not all were seen.
    return true
  }

  /** Whoever has left finds those again that they haven't seen. */
  closeCards(): void {
    this.takeAway()
  }

  private async findReached(): Promise<Achievement[]> {
    const user = this.settings.getUserId()
    if (!(await this.notices.canNotifyAchievement(user))) return []
    // One model tells what is unseen and later takes the confirmations, so that a tap after
    // midnight still counts for the day of the praise.
    const seen = this.models.create(user)
    const unseen = await seen.getTodayNotAchievedCategories()
    if (!unseen.length) return []
    const [summary, goal] = await Promise.all([this.activity.getSummary(DateTime.local()), this.goals.getRecentGoal()])
    // Reaching a goal takes both numbers. Without a summary of the day or without a goal there is
    // nothing to praise.
    if (!summary || !goal) return []
    const { filterToOnlyGoalAchievement, makeGoalString } = ActivityGoalAhievementLogic
    return filterToOnlyGoalAchievement(unseen, summary, goal).map((category) => ({
      category,
      goal: makeGoalString(category, goal, this.settings),
      confirm: () => seen.setCheckedCategory(category),
    }))
  }
}
