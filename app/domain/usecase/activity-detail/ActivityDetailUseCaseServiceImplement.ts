/*
 * Chooses the day with which the daily activity opens, leads on to the inputs, the calendar and an
 * explanation, and keeps whether the exercise goal is shown. The day outlives a trip to an input
 * screen through the route's state: `showInputView` puts a `DisplayHistory` there, and
 * `initTermReferenceDate` finds it on the return. Trouble with the display setting is only logged,
 * so it never reaches the caller.
 */
import { openBrowser } from '@/base/browser'
import { DateTime, isoDay, localDate } from '@/base/dates'
import { ServerSettings } from '@/base/ServerSettings'
import { translate } from '@/base/translation'
import type { ActivityDisplaySettingDataServiceImplement } from '@/domain/data/days/ActivityDisplaySettingDataServiceImplement'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ActivitySharedServiceImplement } from '@/domain/usecase/shared/activity/ActivitySharedServiceImplement'
import type { CalendarModalUseCaseServiceImplement } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { ActivityDisplaySettingModel } from './ActivityDisplaySettingModel'
import { DailyActivityColoringLogic } from './DailyActivityColoringLogic'

declare module '@/base/registry' {
  interface Services {
    activityDetailUseCaseService: ActivityDetailUseCaseServiceImplement
  }
}

/** The day to which somebody returns from a screen that this one has opened. */
class DisplayHistory {
  /**
   * Settled when the screen is left, not on the return. Whoever leaves today's view at 23:59 and
   * returns at 00:01 gets the new day, while somebody who was looking at an earlier day gets that
   * same day again.
   */
  private readonly isToday = isoDay(this.reference) === isoDay(DateTime.local())

  constructor(private readonly reference: DateTime) {}

  /** Today may be another day by then. */
  get termReferenceDate(): DateTime {
    return this.isToday ? DateTime.local() : this.reference
  }
}

/** The way into the daily activity and out of it, and what it remembers. */
export class ActivityDetailUseCaseServiceImplement {
  static readonly inject = [
    'viewHistoryUseCaseService',
    'modalDialogService',
    'calendarModalUseCaseService',
    'datastoreComponentService',
    'activitySharedService',
    'activityDisplaySettingDataService',
    'ApplicationSettingCallService',
  ] as const

  constructor(
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly calendar: CalendarModalUseCaseServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly activity: ActivitySharedServiceImplement,
    private readonly displaySetting: ActivityDisplaySettingDataServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
  ) {}

  /** The day with which a visit begins: on a return from an input that on which it was left. */
  initTermReferenceDate(selectedDate?: string): DateTime {
    const kept = this.history.currentRouteStateObject()
    // The state may be missing or belong to something else, so its class is checked. A kept day
    // wins over `selectedDate`.
    if (kept instanceof DisplayHistory) return kept.termReferenceDate
    // An undefined or empty date, or one that `localDate` makes nothing of, ends in today.
    return (selectedDate && localDate(selectedDate)) || DateTime.local()
  }

  back(): void {
    // The colours of the calendar go with the visit; the next opening brings its own coloring.
    this.history.pop()
    this.calendar.clearColoringData()
  }

  /** Answers whether the screen is left: sleep that the web doesn't know yet can't be edited. */
  async showInputView(view: 'sleep' | 'meal', reference: DateTime): Promise<boolean> {
    // Taken before the wait below, so that the state and the later push concern the same visit.
    // The day is remembered even if the input is then refused.
    const visit = this.history.visit()
    visit.setCurrentRouteStateObject(new DisplayHistory(reference))
    // Meals skip this question and open at once.
    if (view === 'sleep' && (await this.activity.hasNotUploaded('sleep'))) {
      // The answer doesn't wait until the dialog is closed.
      this.dialogs.errorDialogOpen(ErrorDialogPattern.EDLG_DATA_CONTAINS_LOCAL_ONLY, () => {})
      return false
    }
    // Each path ends so that `baseTime` can follow directly, with "?" or, after another parameter,
    // "&". Sleep of 9 June 2024 gives `/sleep-input?baseTime=2024-06-09`.
    const path = view === 'sleep' ? '/sleep-input?' : '/meal-input?isNavigationMode=true&'
    visit.push(`${path}baseTime=${isoDay(reference)}`, 'pushFromBottomAnimation')
    return true
  }

  /** Explains why the steps of another source are hidden. */
  showHowHiddenSimpleActivity(): void {
    // The latter part of the address is looked up as a translation, so it can differ by language.
    openBrowser(ServerSettings.Portal.DOMAIN + translate('URL_DAILY_ACTIVITY-000'), '_blank', 'location=yes')
  }

  openCalendarModal(choose: (day: DateTime) => void, showDay: DateTime): void {
    // Made anew for each opening, with the user of that moment.
    const coloring = new DailyActivityColoringLogic(6, this.datastore, this.settings.getUserId())
    this.calendar.openCalendarModal(choose, () => {}, showDay, coloring)
  }

  async getActivityDisplaySettingModel(): Promise<ActivityDisplaySettingModel> {
    // After a failure the handler yields undefined, which the fallback below turns into false: the
    // goal is then not shown.
    const isShown = await this.displaySetting
      .getDisplayActivityExerciseGoal(this.settings.getUserId())
      .catch((error: unknown) => console.info('Whether the exercise goal is shown is unknown', error))
    return new ActivityDisplaySettingModel(isShown ?? false)
  }

  /** Whoever leaves isn't held up by it. */
  async setActivityDisplaySettingModel(model: ActivityDisplaySettingModel): Promise<void> {
    // The promise resolves even if storing fails, so a caller can't learn from it whether the
    // choice was kept.
    await this.displaySetting
      .setDisplayActivityExerciseGoal(this.settings.getUserId(), model.getDisplayExerciseGoal())
      .catch((error: unknown) => console.info('Whether the exercise goal is shown isn’t kept', error))
  }
}
