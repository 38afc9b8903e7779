/*
 * Reads the signed-in user's goal and daily summary for today from the datastore and turns them
 * into at most one notification per request. Both public requests run inside quietly, which loads
 * the user and language first and catches what fails. The day of the last notice of each kind is
 * stored per user, not in this object. The progress request also checks the achievement's day, so
 * the achievement request has to finish first if it is to take precedence.
 */
import { DateTime, isoDay } from '@/base/dates'
import { changeLanguage, translate } from '@/base/translation'
import type { ActivityEditDataServiceImplement } from '@/domain/data/goals/ActivityEditDataServiceImplement'
import { ActivityCategory, ActivityGoalAhievementLogic } from '@/domain/data/goals/ActivityGoalAhievementLogic'
import type { LanguageCode } from '@/domain/entity/constant/settings'
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import type { NotificationContentImplement } from '@/domain/manager/notification/NotificationContentImplement'
import { NotificationSubject } from '@/domain/manager/notification/NotificationSubject'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    activityAchievementNotificationService: ActivityAchievementNotificationServiceImplement
  }
}

type Goal = ActivityGoalInformationData
type Summary = ActivityDailySummaryInformationData
type Settings = { getLanguage(): LanguageCode }

const { Step, Exercise, Calorie } = ActivityCategory
const { filterToOnlyGoalAchievement, getGoalProgress, makeGoalString, makeProgressString } = ActivityGoalAhievementLogic

const categoryKeys: Readonly<Record<ActivityCategory, string>> = {
  [Step]: 'STR_NOTIFICATION_ACTIVITY_STEPS',
  [Exercise]: 'STR_NOTIFICATION_ACTIVITY_EXERCISE',
  [Calorie]: 'STR_NOTIFICATION_ACTIVITY_CALORIE',
}

/** Before that hour a day is too young to speak of its pace. */
const TARGET_HOUR = 15

/**
 * After a synchronisation the phone may congratulate on a goal, or else say how the steps get on: each once a day. What
 * is missing or can't be read is a reason to say nothing.
 */
export class ActivityAchievementNotificationServiceImplement {
  /**
   * The names stand in the order of the constructor's parameters; change both together.
   */
  static readonly inject = ['datastoreComponentService', 'appNotificationService', 'activityEditDataService'] as const
  /**
   * Reads a parameter property, so those must be assigned before field initialisers run, as
   * TypeScript does unless useDefineForClassFields is on.
   */
  private readonly database = promised(this.datastore)

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly notifications: AppNotificationServiceImplement,
    private readonly switches: ActivityEditDataServiceImplement,
  ) {}

  requestAchievementNotify(): Promise<void> {
    return this.quietly(async (userId, settings, today) => {
      if (!(await this.switches.canNotifyAchievement(userId))) return
      if (await this.didNotifyTodayAchievement(userId)) return
      const [goal, summary] = [await this.getGoal(userId, today), await this.getSummary(userId, today)]
      // Nothing is stored on these early returns, so a later request on the same day tries again.
      if (!goal || !summary) return
      // The first one stands for the whole day.
      const [category] = filterToOnlyGoalAchievement([Step, Exercise, Calorie], summary, goal)
      // Compared with undefined, since a category whose value is 0 would fail a plain truth test.
      if (category === undefined) return
      // Pushing comes before storing the day: a push that throws leaves the day open for another
      // try. The other way round the day would count as notified without a notice.
      this.notifications.pushNotification(this.makeNotifyAchievementContentFrom(category, goal, settings))
      await this.database.setDateNotifiedActivityAchievement(today, userId)
    })
  }

  requestStepProgressNotify(): Promise<void> {
    return this.quietly(async (userId, settings, today) => {
      if (!(await this.canNotifyProgress(userId)) || (await this.didNotifyTodayProgress(userId))) return
      const [goal, summary] = [await this.getGoal(userId, today), await this.getSummary(userId, today)]
      if (!goal || !summary) return
      const message = makeProgressString(Step, getGoalProgress(Step, goal, summary), goal, summary, settings)
      if (!message) return
      const title = translate('STR_NOTIFICATION_005')
      this.notifications.pushNotification(this.makeContent(NotificationSubject.ActivityGoalProgress, title, message))
      await this.database.setDateNotifiedActivityProgress(today, userId)
    })
  }

  /**
   * Resolves even when the work fails, so callers can await it without a catch. The await on act
   * matters: without it a rejection would slip past the try.
   */
  private async quietly(act: (userId: string, settings: Settings, today: string) => Promise<void>): Promise<void> {
    try {
      const { userId, settings } = await this.loadSetting()
      // The day is fixed once, so goal, summary and stored date agree even if midnight passes
      // meanwhile.
      await act(userId, settings, todayText())
    } catch (error) {
      console.info('No notice about the day’s goals', error)
    }
  }

  /** The texts are the user's own, not the phone's. */
  private async loadSetting(): Promise<{ userId: string; settings: Settings }> {
    const userId = (await this.database.getLoginInfo())?.userId
    if (!userId) throw new Error('Nobody is signed in')
    const language = (await this.database.getApplicationConfig(userId))?.language
    if (!language) throw new Error('The user’s language isn’t known')
    // Has to finish before act runs, since the titles and messages are translated there.
    await changeLanguage(language)
    return { userId, settings: { getLanguage: () => language } }
  }

  private async canNotifyProgress(userId: string): Promise<boolean> {
    // The hour is the local one: at 14:59 it is 14 and nothing is said, from 15:00 on the check
    // passes.
    if (!(await this.switches.canNotifyProgress(userId)) || DateTime.local().hour < TARGET_HOUR) return false
    return !(await this.didNotifyTodayAchievement(userId))
  }

  private async didNotifyTodayAchievement(userId: string): Promise<boolean> {
    // A day that was never stored differs from today's text and counts as not notified.
    return (await this.database.getDateNotifiedActivityAchievement(userId)) === todayText()
  }

  private async didNotifyTodayProgress(userId: string): Promise<boolean> {
    return (await this.database.getDateNotifiedActivityProgress(userId)) === todayText()
  }

  private getGoal(userId: string, day: string): Promise<Goal | null> {
    return this.database.getActivityGoalInfo(userId, day)
  }

  private async getSummary(userId: string, day: string): Promise<Summary | undefined> {
    // An empty list gives undefined, which the callers take as a reason to stop.
    return (await this.database.getActivityDailySummaryInfoList(userId, day, day, 1))[0]
  }

  private makeNotifyAchievementContentFrom(
    category: ActivityCategory,
    goal: Goal,
    settings: Settings,
  ): NotificationContentImplement {
    // The category is translated by itself first and then set into the title: for Exercise the
    // text of STR_NOTIFICATION_ACTIVITY_EXERCISE fills `category` in STR_NOTIFICATION_002.
    return this.makeContent(
      NotificationSubject.ActivityGoalAhievement,
      translate('STR_NOTIFICATION_002', { category: translate(categoryKeys[category]) }),
      translate('STR_NOTIFICATION_003', { value: makeGoalString(category, goal, settings) }),
    )
  }

  private makeContent(subject: NotificationSubject, title: string, message: string): NotificationContentImplement {
    return Object.assign(this.notifications.makeNotificationContent(subject), { title, message })
  }
}

/**
 * One function gives the text for storing, comparing and looking up, so equality of strings is
 * enough.
 */
const todayText = (): string => isoDay(DateTime.local())
