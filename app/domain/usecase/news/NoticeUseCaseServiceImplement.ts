import { DateTime } from '@/base/dates'
import { LocaleUtility } from '@/base/LocaleUtility'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    noticeUseCaseService: NoticeUseCaseServiceImplement
  }
}

/** Whether the house has published news that the user hasn't opened. Where that can't be told, there is none. */
export class NoticeUseCaseServiceImplement {
  static readonly inject = ['datastoreComponentService', 'ApplicationSettingCallService', 'webManagerService'] as const

  noticeFlag = false

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId' | 'getLanguage' | 'getCountry'>,
    private readonly web: Pick<WebManagerServiceImplement, 'verifyPortalNotificationModified'>,
  ) {}

  /** Reads what is stored, and answers at once what was known before. */
  getNoticeFlagChecked(): boolean {
    const known = this.noticeFlag
    this.datastore.getPortalNotificationChecked(
      this.settings.getUserId(),
      (isChecked) => (this.noticeFlag = !isChecked),
      () => (this.noticeFlag = false),
    )
    return known
  }

  /** False once the user has opened the news. */
  setNoticeFlagChecked(flag: boolean): void {
    const userId = this.settings.getUserId()
    this.datastore.setPortalNotificationChecked(
      userId,
      !flag,
      () => (this.noticeFlag = flag),
      () => (this.noticeFlag = false),
    )
    if (!flag) this.countNewsFromNow(userId).catch((error) => console.error('Later news may stay unnoticed', error))
  }

  /** Asks the web for news. Without an answer everything stays. */
  updateNoticeFlag(): void {
    this.web.verifyPortalNotificationModified(
      this.settings.getUserId(),
      LocaleUtility.languageCodeToWEBAPILanguageCode(this.settings.getLanguage()),
      this.settings.getCountry(),
      (isModified) => (this.noticeFlag = isModified),
      () => {},
    )
  }

  /** News only counts as new beside a time; a phone answers none, or the beginning of its time, before the first. */
  private async countNewsFromNow(userId: string): Promise<void> {
    const known = await ask(this.datastore.getLastPortalCheckDatetime, userId)
    if (!known?.toMillis()) await ask(this.datastore.setLastPortalCheckDatetime, userId, DateTime.local())
  }
}
