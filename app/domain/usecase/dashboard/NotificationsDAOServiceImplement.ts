/*
 * Fetches the web's notices in the user's language, gives each an id made from its text, and keeps
 * in browser storage what was done with one of them. The storage has a single slot under one key,
 * so storing replaces whatever was there. The record carries its user's id, and reading checks it
 * against the current one.
 */
import { LocaleUtility } from '@/base/LocaleUtility'
import { StringUtility } from '@/base/StringUtility'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { WebDataAccess } from '@/domain/data/workouts/WebDataAccess'
import type { NotificationInformationData } from '@/domain/entity/account/NotificationInformationData'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    notificatonsDAOService: NotificationsDAOServiceImplement
  }
}

/** What the user has done with a notice. */
export interface UnreadNoticeData {
  readonly dataID: number
  readonly isRead: boolean
  /** Older versions knew no notice that was put away. */
  readonly needsDisplay?: boolean
}

/** Only the last notice of one user is remembered. */
interface UnreadNoticeStorageData {
  readonly userID: string
  readonly unreadNoticeData: UnreadNoticeData
}

/** The notices of the web, and what became of the last one. */
export class NotificationsDAOServiceImplement extends WebDataAccess {
  static readonly inject = [
    'ApplicationSettingCallService',
    'webManagerService',
    'datastoreComponentService',
    'browserStorageService',
  ] as const
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [WebErrorCode.GET_NOTIFICATIONS_VALIDATION_ERROR],
    [WebErrorCode.GET_NOTIFICATIONS_SERVICE_USER_NOT_FOUND],
  )

  constructor(
    private readonly language: ApplicationSettingCallServiceImplement,
    webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
    private readonly storage: BrowserStorageServiceImplement,
  ) {
    // The settings service goes to the base class and is also kept here, since `getList` needs the
    // language.
    super(language, webManager, datastore)
  }

  /** One without a text says nothing and can't be told from another. */
  async getList(): Promise<NotificationInformationData[]> {
    const language = LocaleUtility.languageCodeToWEBAPILanguageCode(this.language.getLanguage())
    const { getNotifications } = this.webManager
    // Notices with an empty or missing `value` drop out below; the others are changed in place and
    // not copied. The id comes from the text alone, so a notice whose wording changes can count as
    // another one.
    const notices = await this.web('getListFromWebManager', getNotifications, this.userId, language, true)
    return notices.flatMap((notice) =>
      notice.value ? [Object.assign(notice, { notificationId: StringUtility.hashCode(notice.value) })] : [],
    )
  }

  getUnreadNotice(): UnreadNoticeData | null {
    const stored = this.storage.getItem<UnreadNoticeStorageData>(BrowserStorageKeys.UnreadNotice)
    // With nothing stored the left side is undefined, which equals no user's id, so the answer is
    // null. Another user's record also gives null, but stays in the slot.
    return stored?.userID === this.userId ? stored.unreadNoticeData : null
  }

  storeUnreadNotice(unreadNoticeData: UnreadNoticeData): void {
    // The key is the same for all users, so the id has to go in with the notice.
    const stored: UnreadNoticeStorageData = { userID: this.userId, unreadNoticeData }
    this.storage.setItem(BrowserStorageKeys.UnreadNotice, stored)
  }

  /**
   * Empties the slot without checking whose record it holds.
   */
  removeNotice(): void {
    this.storage.removeItem(BrowserStorageKeys.UnreadNotice)
  }
}
