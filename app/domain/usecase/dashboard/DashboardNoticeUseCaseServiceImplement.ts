import { openBrowser } from '@/base/browser'
import { ServerSettings } from '@/base/ServerSettings'
import { isPhone } from '@/base/shell'
import { StringUtility } from '@/base/StringUtility'
import { translate } from '@/base/translation'
import type { WorkoutCountDAOServiceImplement } from '@/domain/data/workouts/WorkoutCountDAOServiceImplement'
import type { NotificationInformationData } from '@/domain/entity/account/NotificationInformationData'
import { StaticNotificationID, StoreURL } from '@/domain/entity/constant/screens'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { NotificationsDAOServiceImplement } from './NotificationsDAOServiceImplement'

declare module '@/base/registry' {
  interface Services {
    dashboardNoticeUseCaseService: DashboardNoticeUseCaseServiceImplement
  }
}

export enum DashboardNoticeDisplayMethod {
  /** Until the user has opened it. */
  BANNER = 1,
  /** Above the cards. */
  INLINE = 2,
  /** Without an update of the app nothing goes on. */
  ABORT = 3,
}

interface DashboardNotice {
  readonly id: number
  readonly message: string
  readonly url: string
  method: DashboardNoticeDisplayMethod
}

const { BANNER, INLINE, ABORT } = DashboardNoticeDisplayMethod
/** The part of the web's room for workouts from which on the user is warned. */
const NEARLY_FULL = 0.95
const SHORT_MESSAGE = 50

/** The one notice that the dashboard shows: the first of the web, or that its room for workouts is nearly full. */
export class DashboardNoticeUseCaseServiceImplement {
  static readonly inject = ['notificatonsDAOService', 'workoutCountDAOService', 'modalDialogService'] as const
  private notice: DashboardNotice | null = null

  constructor(
    private readonly notices: Pick<
      NotificationsDAOServiceImplement,
      'getList' | 'getUnreadNotice' | 'storeUnreadNotice' | 'removeNotice'
    >,
    private readonly count: Pick<WorkoutCountDAOServiceImplement, 'getCount'>,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'abortDialogOpen'>,
  ) {}

  /** Where the web doesn't answer, the former one stays. */
  async loadNotice(): Promise<void> {
    const [first] = await this.notices.getList()
    const count = await this.count.getCount()
    const isNearlyFull = count !== null && count.total / count.max >= NEARLY_FULL
    const isWarned = this.notices.getUnreadNotice()?.dataID === StaticNotificationID.ExternalStorageWarning
    if (isWarned && !isNearlyFull) this.notices.removeNotice()
    this.notice = isNearlyFull ? this.place(warning()) : first ? this.place(first) : null
  }

  /** In short, for a line of the screen. */
  getMessage(method: typeof BANNER | typeof INLINE): string | null {
    const { notice } = this
    return notice?.method === method ? StringUtility.cut(notice.message, SHORT_MESSAGE, '…') : null
  }

  openNotice(): void {
    const { notice } = this
    if (!notice?.url) return
    if (notice.method === BANNER) {
      this.notices.storeUnreadNotice({ dataID: notice.id, isRead: true, needsDisplay: true })
      notice.method = INLINE
    }
    openBrowser(notice.url, '_system')
  }

  /** The user doesn't want to see it any more. */
  modifyNoticeState(): void {
    if (!this.notice) return
    this.notices.storeUnreadNotice({ dataID: this.notice.id, isRead: true, needsDisplay: false })
    this.notice = null
  }

  /** Asks for an update wherever one is demanded, and leads to the store. */
  async showAbortMessage(): Promise<void> {
    const { notice } = this
    if (notice?.method !== ABORT) return
    await new Promise<void>((resolve) => this.dialogs.abortDialogOpen(notice.message, resolve))
    openBrowser(notice.url, '_external_browser')
  }

  private place({ notificationId, value, url, forceUpdateFlag }: NotificationInformationData): DashboardNotice | null {
    const [id, message] = [notificationId!, value!]
    if (forceUpdateFlag) return { id, message, url: StoreURL[isPhone('iOS') ? 'iOS' : 'Android'], method: ABORT }
    const known = this.notices.getUnreadNotice()
    if (known?.dataID !== id) this.notices.storeUnreadNotice({ dataID: id, isRead: false, needsDisplay: true })
    else if (known.needsDisplay === false) return null
    return { id, message, url: url ?? '', method: known?.dataID === id && known.isRead ? INLINE : BANNER }
  }
}

const warning = (): NotificationInformationData => ({
  notificationId: StaticNotificationID.ExternalStorageWarning,
  value: translate('STR_DASHBOARD-126'),
  url: ServerSettings.Portal.DOMAIN + translate('URL_DELETE_WORKOUT_GUIDANCE'),
})
