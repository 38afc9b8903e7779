/*
 * Decides whether the user is asked to rate the app, and asks. A request passes a chain of
 * conditions, from language and country over the web's permission and the number of workouts to
 * earlier answers and recent synchronisations; the first that fails ends it silently. If all hold,
 * the iPhone's own prompt or the app's dialog follows after a short delay. What the user does with
 * the dialog goes to the datastore, where the next request finds it. The calendar has a way of its
 * own, with a flag that is set first and used up by one request.
 */
import { DateTime, isoDay } from '@/base/dates'
import { LocaleUtility } from '@/base/LocaleUtility'
import { isPhone } from '@/base/shell'
import { after } from '@/base/timers'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { CountryCode, LanguageCode } from '@/domain/entity/constant/settings'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { ApplicationUtilityServiceImplement } from '@/gateway/appControl/ApplicationUtilityServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    reviewPrompterUseCaseService: ReviewPrompterUseCaseServiceImplement
  }
}

/** Who is asked, by language and country. */
const targets: ReadonlySet<string> = new Set([
  `${LanguageCode.JA} ${CountryCode.JP}`,
  `${LanguageCode.ZH_TW} ${CountryCode.TW}`,
])
const LEAST_WORKOUTS = 20
const LEAST_WORKOUTS_OF_LAST_MONTH = 4
const RECENT_SYNCS = 20
/** Whole hours after which the dialog may come again. */
const REST = 720
const LAST_DAYS_OF_MONTH = 7

/** Asks people who train regularly, and whose watch gives no trouble, to rate the app. Any failure means: not now. */
export class ReviewPrompterUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'webManagerService',
    'datastoreComponentService',
    'applicationUtilityService',
    'modalDialogService',
  ] as const
  /**
   * Lives in memory alone, from leaving the calendar until the next request from there.
   */
  private canReviewFromCalendar = false

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId' | 'getLanguage' | 'getCountry'>,
    private readonly web: Pick<WebManagerServiceImplement, 'getAdvertisements'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly phone: Pick<ApplicationUtilityServiceImplement, 'requestReview' | 'openAppStore'>,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'promptReviewDialogOpen'>,
  ) {}

  async requestReview(): Promise<void> {
    try {
      if (!(await this.isReviewer()) || !(await this.isRecentlySyncAllSuccess())) return
      // Only planned here, so callers don't wait for the dialog.
      after(500, () => this.openReviewDialog())
    } catch (error) {
      console.log('Nobody is asked for a review', error)
    }
  }

  /** Whoever leaves the calendar in the last week of a month has just looked back on it. */
  setCanReviewFromCalendar(): void {
    const now = DateTime.local()
    // In a month of 31 days this holds from the 25th on, as 25 > 31 - 7.
    if (now.day > now.daysInMonth - LAST_DAYS_OF_MONTH) this.canReviewFromCalendar = true
  }

  /** For the screens to which the calendar leads. */
  requestReviewFromCalendar(): void {
    if (!this.canReviewFromCalendar) return
    // Cleared before the conditions are checked, so a request that they turn down uses it up as
    // well.
    this.canReviewFromCalendar = false
    // Needs no catch, as requestReview deals with failures itself.
    void this.requestReview()
  }

  private async isReviewer(): Promise<boolean> {
    if (!targets.has(`${this.settings.getLanguage()} ${this.settings.getCountry()}`)) return false
    if (!(await this.getIsAuthorizedReviewByWeb())) return false
    const lastMonth = DateTime.local().minus({ months: 1 })
    // On 25 March 2024 these are 2024-02-01 and 2024-02-29, both as days without a time.
    const [from, to] = [lastMonth.startOf('month'), lastMonth.endOf('month')].map(isoDay)
    if ((await this.countWorkouts({})) < LEAST_WORKOUTS) return false
    if ((await this.countWorkouts({ from, to })) < LEAST_WORKOUTS_OF_LAST_MONTH) return false
    // An iPhone decides by itself how often it asks; there both answer that nothing stands in the way.
    if (!(await ask(this.datastore.getCanReviewPrompt))) return false
    const displayed = await ask(this.datastore.getReviewDialogDisplayedDateTime)
    // Someone who was never shown the dialog passes. Otherwise the hours are cut to whole ones:
    // 720 hours and 59 minutes count as 720 and are too few, 721 are enough.
    return !displayed || Math.trunc(DateTime.local().diff(displayed).as('hours')) > REST
  }

  private async getIsAuthorizedReviewByWeb(): Promise<boolean> {
    const system = isPhone('iOS') ? 'iOS' : 'Android'
    const advertisements = await ask(
      this.web.getAdvertisements,
      this.settings.getUserId(),
      LocaleUtility.languageCodeToWEBAPILanguageCode(this.settings.getLanguage()),
      this.settings.getCountry(),
      null,
      null,
      system,
      nativeShell.osVersion ?? null,
      `Orvanta_${system}_Review`,
      null,
      null,
    )
    // An empty list means no, and so does a permission for the other system.
    return advertisements.some(({ content }) => content === `Enabled_Review_${system}`)
  }

  private countWorkouts(search: { readonly from?: string; readonly to?: string }): Promise<number> {
    return ask(this.datastore.getWorkoutInfoCount, this.settings.getUserId(), search)
  }

  private async isRecentlySyncAllSuccess(): Promise<boolean> {
    // The failures must be asked for too; with successes alone the check below could not fail.
    const codes = [SyncResultCode.SUCCESS, SyncResultCode.ERROR, SyncResultCode.UNSYNCHRONIZED]
    const results = await ask(this.datastore.getSyncResultInfoList, this.settings.getUserId(), codes, RECENT_SYNCS, 0)
    // Also true for an empty list, so someone who has not synchronised yet is not held back.
    return results.every(({ syncResultCode }) => syncResultCode === SyncResultCode.SUCCESS)
  }

  private openReviewDialog(): void {
    if (isPhone('iOS')) return this.phone.requestReview()
    // Either answer ends the asking for good. The time stored on opening therefore matters only
    // where the dialog went without an answer.
    const neverAgain = (): void => this.datastore.setCanReviewPrompt(false)
    this.dialogs.promptReviewDialogOpen(
      neverAgain,
      () => {
        neverAgain()
        this.phone.openAppStore()
      },
      () => this.datastore.setReviewDialogDisplayedDateTime(DateTime.local()),
    )
  }
}
