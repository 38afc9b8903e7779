/*
 * Turns the stored results of synchronisations into rows ready for display and keeps them for the
 * screen. `init` has to run first: it clears the list and the flag, reads, and then sets either
 * the list or, on failure, the flag for as long as the dialog stands. Dates and times are turned
 * into text at that moment, so a changed setting shows only after the next `init`.
 */
import { openBrowser } from '@/base/browser'
import { ServerSettings } from '@/base/ServerSettings'
import { translate } from '@/base/translation'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import type { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { clockText, dayText } from '@/domain/usecase/settings/dateTexts'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { reasonString, statusString } from './syncHistoryTexts'

declare module '@/base/registry' {
  interface Services {
    syncInfoUseCaseService: SyncInfoUseCaseServiceImplement
  }
}

/** One synchronisation. Status and reason are keys; what a success lacks is empty. */
export interface SyncHistoryRow {
  readonly date: string
  readonly time: string
  readonly result: 'sync-success' | 'sync-failure'
  readonly status: string
  readonly reason: string
  readonly error: string
}

const SYNC_INFO_MAX_NUM = 20
/**
 * Results with another code, such as cancelled runs, are filtered out by the query itself, so they
 * take none of the 20 places.
 */
const shownResults = [SyncResultCode.SUCCESS, SyncResultCode.ERROR, SyncResultCode.UNSYNCHRONIZED]

/** How the last synchronisations with the watch went, newest first. */
export class SyncInfoUseCaseServiceImplement {
  /**
   * The names stand in the order of the constructor's parameters; change both together.
   */
  static readonly inject = [
    'datastoreComponentService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
  ] as const

  /**
   * Null means not read or not readable, whereas an empty array means that there is nothing to
   * show.
   */
  private syncList: readonly SyncHistoryRow[] | null = null
  private bShowDlg = false

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
  ) {}

  /** Reads them anew. */
  async init(): Promise<void> {
    // Cleared before the wait, so that rows of an earlier visit don't stand there while reading or
    // after a failure.
    this.syncList = null
    this.bShowDlg = false
    try {
      this.syncList = await this.getSyncInformation()
    } catch (error) {
      this.bShowDlg = true
      const words = { otherwise: dialogOfReading }
      // Not awaited: `init` ends while the dialog is still open, and the flag falls once it is
      // dealt with. The list stays null.
      void tellOfFailure(this.dialogs, error, DisplayCode.SYNC_INFO, words).then(() => (this.bShowDlg = false))
    }
  }

  /**
   * Fails if the database does; `init` is what turns that into a dialog. The order is the one the
   * database answers in, as nothing is sorted here.
   */
  async getSyncInformation(): Promise<SyncHistoryRow[]> {
    const userId = this.settings.getUserId()
    const results = await ask(this.datastore.getSyncResultInfoList, userId, shownResults, SYNC_INFO_MAX_NUM, 0)
    return results.map((result) => this.describe(result))
  }

  /** None until they are read. */
  getSyncData(): readonly SyncHistoryRow[] | null {
    return this.syncList
  }

  isShowDlg(): boolean {
    return this.bShowDlg
  }

  back(): void {
    this.history.pop()
  }

  help(): void {
    // The path comes from the translations, so each language can have its own help page.
    openBrowser(ServerSettings.Portal.DOMAIN + translate('URL_SYNCINFO-000'), '_blank', 'location=yes')
  }

  private describe(record: SyncResultInformationData): SyncHistoryRow {
    const { syncEndDatetime: end, syncResultCode, errorPhaseCode, errorCode } = record
    // A record without an end still gets its row, with both texts empty.
    const at = { date: end ? dayText(end, this.settings) : '', time: end ? clockText(end, this.settings) : '' }
    if (syncResultCode === SyncResultCode.SUCCESS) {
      return { ...at, result: 'sync-success', status: 'STR_SYNCINFO-030', reason: '', error: '' }
    }
    // Every code other than success comes here. The phase decides the status and the error code
    // the reason; the code itself is shown too, or nothing if there is none.
    const [status, reason] = [statusString(errorPhaseCode), reasonString(errorCode)]
    return { ...at, result: 'sync-failure', status, reason, error: errorCode ?? '' }
  }
}
