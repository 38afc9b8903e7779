/*
 * Fetches news from the web and tells the user of it in dialogs, as two separate steps. load asks
 * the web only when needsNews is raised, and leaves what it finds with the services that tell
 * shows it from. tell then goes through the dialogs in a fixed order and asks before each whether
 * the screen is still there. Each step has its own queue, so repeated calls of one don't run into
 * each other.
 */
import { Patience } from '@/base/requestSizes'
import { delay } from '@/base/timers'
import { Turns } from '@/base/Turns'
import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import type { NoticeUseCaseServiceImplement } from '@/domain/usecase/news/NoticeUseCaseServiceImplement'
import type { ReviewPrompterUseCaseServiceImplement } from '@/domain/usecase/review-prompt/ReviewPrompterUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfBroken } from '@/domain/usecase/shared/dialog/tellOfBroken'
import type { FirmwareUpdateServiceImplement } from '@/domain/usecase/shared/firmware/FirmwareUpdateServiceImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { DashboardActivityAchievementUseCaseServiceImplement } from './DashboardActivityAchievementUseCaseServiceImplement'
import type { DashboardNoticeUseCaseServiceImplement } from './DashboardNoticeUseCaseServiceImplement'
import type { DashboardPersonalRecordUseCaseServiceImplement } from './DashboardPersonalRecordUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    dashboardNewsUseCaseService: DashboardNewsUseCaseServiceImplement
  }
}

/** The screen on which it is told. */
interface Listener {
  /** Nobody is told who has gone on. */
  readonly isThere: () => boolean
  /** The phone has new medals. */
  readonly whenMedalsKept: () => void
}

/** What comes over the dashboard: a demanded update, what couldn't be uploaded, reached goals, new medals, new firmware. */
export class DashboardNewsUseCaseServiceImplement {
  /**
   * These stand in the order of the constructor's parameters, so a new one has to be added at the
   * same place in both.
   */
  static readonly inject = [
    'dashboardNoticeUseCaseService',
    'dashboardActivityAchievementUseCaseService',
    'dashboardPersonalRecordUseCaseService',
    'reviewPrompterUseCaseService',
    'firmwareUpdateService',
    'noticeUseCaseService',
    'appNotificationService',
    'dataSyncUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'datastoreComponentService',
    'ApplicationSettingCallService',
  ] as const
  /**
   * Two queues and not one: a dialog that stays open doesn't hold up the loading, and a slow web
   * doesn't hold up the dialogs.
   */
  private readonly loadings = new Turns()
  private readonly tellings = new Turns()

  constructor(
    private readonly notices: Pick<DashboardNoticeUseCaseServiceImplement, 'loadNotice' | 'showAbortMessage'>,
    private readonly goals: Pick<
      DashboardActivityAchievementUseCaseServiceImplement,
      'requestOpenTodayActivityAchievementCards'
    >,
    private readonly medals: Pick<
      DashboardPersonalRecordUseCaseServiceImplement,
      'loadAchievementDataList' | 'showMedalNotice'
    >,
    private readonly review: Pick<ReviewPrompterUseCaseServiceImplement, 'requestReview'>,
    private readonly firmware: Pick<
      FirmwareUpdateServiceImplement,
      'getFirmwareDownloadInformation' | 'isShowFirmWareUpdateDialog' | 'needsComputer'
    >,
    private readonly portal: Pick<NoticeUseCaseServiceImplement, 'updateNoticeFlag'>,
    private readonly notifications: Pick<AppNotificationServiceImplement, 'requestAuthorization'>,
    private readonly dataSync: Pick<DataSyncUseCaseServiceImplement, 'needsNews'>,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'dialogOpen' | 'errorDialogOpen'>,
    private readonly history: Pick<ViewHistoryUseCaseServiceImplement, 'push'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly settings: { getUserId(): string },
  ) {}

  /** Nobody waits long for the web. `whenLate` hears that it has answered after all. */
  async load(whenLate: () => void): Promise<void> {
    // Decides whether the caller is called back. If the web answers first, this is still false and
    // whenLate stays silent; if the patience ends first, load returns and the answer calls
    // whenLate later.
    let isLate = false
    // Whoever comes back while the web is asked waits for the same answer.
    const loaded = this.loadings.take(() => this.loadDashboardData()).then(() => isLate && whenLate())
    const late = delay(Patience.START).then(() => (isLate = true))
    await Promise.race([loaded, late])
  }

  /** One thing after the other, and each alone, however often this is called. Goals are told when the screen comes. */
  tell(listener: Listener, isEntry: boolean): Promise<void> {
    return this.tellings.take(() => this.tellInTurn(listener, isEntry))
  }

  /** Only after something has changed. A failure isn't worth a word, and the next time makes up for it. */
  private async loadDashboardData(): Promise<void> {
    if (!this.dataSync.needsNews) return
    // What comes meanwhile may be too late for this time.
    this.dataSync.needsNews = false
    // The flag was lowered before the first wait on purpose: a change that raises it while the web
    // is asked isn't wiped out at the end, and the next load asks again.
    this.portal.updateNoticeFlag()
    try {
      await this.notices.loadNotice()
      await this.medals.loadAchievementDataList()
      // Started once the notice and the medals are there, and not waited for, so the screen gets
      // those two without it.
      void this.firmware.getFirmwareDownloadInformation()
    } catch (error) {
      // Raised again, so that the next load repeats both requests, even if only the medals failed.
      this.dataSync.needsNews = true
      console.warn('The web has told no news', error)
    }
  }

  /**
   * Each step may wait for the user, who can leave meanwhile, so isThere is asked anew every time
   * and not kept in a variable.
   */
  private async tellInTurn({ isThere, whenMedalsKept }: Listener, isEntry: boolean): Promise<void> {
    if (isThere()) await this.notices.showAbortMessage()
    await tellOfBroken(this.dialogs, this.datastore, this.settings.getUserId(), DisplayCode.DASHBOARD, isThere)
    // Stays false when the screen was there already, and then medals may come at once. Without the
    // check of isEntry, each later call would bring back goals that the user left unseen.
    const hasGoals = isEntry && isThere() && (await this.goals.requestOpenTodayActivityAchievementCards(isThere))
    // Goals and medals don't follow each other in one turn. After goal cards the medals aren't
    // asked for, and wait for another call.
    const hasMedals = !hasGoals && isThere() && (await this.medals.showMedalNotice(isThere, whenMedalsKept))
    // A review is asked for only after medals, and the turn goes on without waiting for the
    // answer.
    if (hasMedals) void this.review.requestReview()
    if (isThere()) await this.offerFirmware(isThere)
  }

  private async offerFirmware(isThere: () => boolean): Promise<void> {
    const isNew = await this.firmware.isShowFirmWareUpdateDialog(isThere)
    // The question before took time, so whoever has left gets neither the offer nor the request
    // for notifications.
    if (!isThere()) return
    // The phone's own question about notifications comes only where there is no firmware to offer,
    // so that the two don't meet.
    if (!isNew) return this.notifications.requestAuthorization()
    const isWanted = await new Promise<boolean>((resolve) => {
      // Makes the two buttons' callbacks from their answers: cancel resolves with false, confirm
      // with true. Until one is called this turn stays open, and later calls of tell wait behind
      // it.
      const [cancel, confirm] = [false, true].map((answer) => () => resolve(answer))
      const question = this.firmware.needsComputer() ? 'GMSG_FIRM_UPDATE_COMPUTER' : 'GMSG_FIRM_UPDATE'
      this.dialogs.dialogOpen('MSG_FIRM_UPDATE', question, cancel, 'BTN_CANCEL', confirm, 'BTN_OK')
    })
    if (isWanted) this.history.push('/firmware-information')
  }
}
