import { DateTime, relativeText } from '@/base/dates'
import { rootScope } from '@/base/Scope'
import { Turns } from '@/base/Turns'
import type { DataSyncStatusInformation } from '@/domain/data/webSync/DataSyncStatusInformation'
import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import { SyncPhaseCode } from '@/domain/entity/backgroundSync/SyncPhaseCode'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { isStorageFull, needsLogin } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorIdUtil } from '@/domain/entity/error/ErrorIdUtil'
import { failureOf } from '@/domain/entity/error/failureOf'
import { isIgnorableSyncResult } from '@/domain/entity/error/isIgnorableSyncResult'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import { BackgroundSyncErrorParam } from '@/domain/usecase/analytics/BackgroundSyncErrorParam'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { clockText, dayText } from '@/domain/usecase/settings/dateTexts'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from './BackgroundSyncUseCaseServiceImplement'

/**
 * Hears of new data: null while the watch is being read, true when something has changed that the screen may show, false
 * when the web had nothing new or nothing came of it.
 */
export type PostSyncAction = (hasChanged: boolean | null) => void

type End = Pick<SyncResultInformationData, 'syncResultCode' | 'syncEndDatetime' | 'errorCode'>

/** Worth showing as the last synchronisation. */
const shownResults = [SyncResultCode.SUCCESS, SyncResultCode.ERROR, SyncResultCode.UNSYNCHRONIZED]

/** What the screens see of the synchronisations, and what they start. Without a watch that stays connected it is the web's. */
export class SyncDisplay {
  /** The part of the bar that is filled, from 0 to 1; none while there is no bar. */
  progress: number | null = null
  /** What the watch is busy with. */
  syncStatusKey: string | null = null
  /** When the last synchronisation was, in words, and how it went. None before the first. */
  getLastUpdate: { date: string; result: SyncResultCode } | null = null
  /** The element that can be pulled down for a synchronisation. */
  pulledElement: string | null = null
  /** The watch is being read. */
  protected isBackgroundSync = false
  private postSyncAction: PostSyncAction | null = null
  private onRequireUpdateAction = () => {}
  /** The last one that broke off. The history doesn't keep what happens every day, but nobody may take it for a success. */
  private broken: { readonly user: string; readonly end: End } | null = null
  /** One after the other, since they all count their progress in the same place. */
  private readonly webTurns = new Turns()
  private webSyncs = 0
  /** The last one that was asked for and isn't done yet, and for whom. */
  private webSync: { readonly user: string; readonly end: Promise<unknown> } | null = null

  constructor(
    protected readonly backgroundSync: BackgroundSyncUseCaseServiceImplement,
    protected readonly deviceManager: DeviceManagerImplement,
    protected readonly datastore: DatastoreComponentServiceImplement,
    protected readonly settings: ApplicationSettingCallServiceImplement,
    protected readonly analytics: Analytics,
    protected readonly webData: DataSyncUseCaseServiceImplement,
  ) {}

  /** New data may still come, from the watch or from the web. */
  get isSynchronising(): boolean {
    return this.progress !== null || this.webSyncs > 0
  }

  /** For a screen that appears, and for the user who asks for it. */
  start(): void {
    if (!this.deviceManager.isSupportedPermanentConnection()) return this.startWithoutDevice()
    this.backgroundSync.isWatchAsked = true
    if (this.isBackgroundSync) return
    const failed = (...errors: unknown[]) => console.error('error while background sync starting', ...errors)
    this.backgroundSync.startSynchronize(false, () => {}, failed)
  }

  /** For home. The watch is asked once after each log-in. */
  startOnce(): void {
    if (this.backgroundSync.isWatchAsked) this.startWithoutDevice()
    else this.start()
  }

  startWithoutDevice(): void {
    if (!this.deviceManager.isSupportedPermanentConnection() && this.webData.getNeedDataSync()) void this.startWebSync()
  }

  /** The web has got something that the phone lacks. */
  fetchNews(): void {
    this.webData.setNeedDataSync()
    void this.startWebSync()
  }

  /**
   * Joins one that waits or goes on, and begins another if that came too early for what is due. Answers with what went wrong,
   * if anything did.
   */
  async startWebSync(): Promise<unknown> {
    const user = this.settings.getUserId()
    if (this.webSync && this.webSync.user === user) {
      const failure = await this.webSync.end
      const isDue = !failure && this.webData.getNeedDataSync() && this.settings.getUserId() === user
      return isDue ? this.startWebSync() : failure
    }
    const end = this.inTurn(() => this.syncWeb(user)).finally(() => {
      if (this.webSync?.end === end) this.webSync = null
    })
    this.webSync = { user, end }
    return end
  }

  /** Whether workouts were added or changed. Like the next one it never fails. */
  workoutWebSync(): Promise<boolean> {
    return this.inTurn(async () => {
      const { added, updated } = await this.webData.syncWorkoutData()
      return added + updated > 0
    }).catch(() => {
      this.failure()
      return false
    })
  }

  activityWebSync(): Promise<void> {
    return this.inTurn(async () => {
      await this.webData.syncPacemiraActivityData()
      await this.webData.syncWellnessActivityData()
      await this.webData.syncBodyConditionData()
      await this.webData.syncActivityGoals()
      await this.webData.syncSleepData()
    }).catch(() => this.failure())
  }

  /** Shows the last synchronisation, and lets the element be pulled down for the next. */
  modelDecision(elementSelector: string, onRequireUpdateAction: () => void, forcesDisplay: boolean): void {
    if (!forcesDisplay && !this.deviceManager.isSupportedPermanentConnection()) return
    this.setLastUpdate()
    this.pulledElement = elementSelector
    this.onRequireUpdateAction = onRequireUpdateAction
  }

  /** The element was pulled down and let go. */
  pullToRefresh(): void {
    this.postSyncAction = (hasChanged) => hasChanged && this.onRequireUpdateAction()
    this.webData.setNeedDataSync()
    this.start()
    rootScope.broadcast('pull-to-refresh')
  }

  setPostSyncAction(action: PostSyncAction | null): void {
    this.postSyncAction = action
  }

  setLastUpdate(): void {
    this.getNewestResult().then(
      (newest) => this.showLastUpdate(newest),
      // What is shown stays.
      () => {},
    )
    rootScope.broadcast('dashboard-sync-event')
  }

  /** With a watch that stays connected the background page keeps the history. */
  writeWebDownstreamSyncResult(result: SyncResultInformationData): void {
    const { syncResultCode, errorPhaseCode, errorCode } = result
    if (syncResultCode === SyncResultCode.ERROR) {
      this.analytics.sendException(new BackgroundSyncErrorParam(errorPhaseCode!, errorCode!))
    }
    if (this.deviceManager.isSupportedPermanentConnection() || this.isIgnorableSyncResult(result)) return
    this.datastore.setSyncResultInfo(this.settings.getUserId(), result, () => this.showLastUpdate(result))
  }

  isIgnorableSyncResult(result: SyncResultInformationData | null | undefined): boolean {
    return isIgnorableSyncResult(result, nativeShell.platform === 'Android')
  }

  failure(): void {
    this.endProgress()
    rootScope.broadcast('dashboard-sync-event')
  }

  endProgress(): void {
    this.isBackgroundSync = false
    this.progress = null
    this.syncStatusKey = null
  }

  dateTimeString(date: DateTime): string {
    return `${dayText(date, this.settings)} ${clockText(date, this.settings)}`
  }

  protected async getNewestResult(): Promise<SyncResultInformationData | undefined> {
    const [newest] = await ask(this.datastore.getSyncResultInfoList, this.settings.getUserId(), shownResults, 1, 0)
    return newest
  }

  /** What goes wrong on the screen then has nothing to do with the synchronisation. */
  protected tellScreen(hasChanged: boolean | null): void {
    try {
      this.postSyncAction?.(hasChanged)
    } catch (error) {
      console.error('The screen failed after a synchronisation', error)
    }
  }

  protected noteBreak(user: string): void {
    this.broken = { user, end: { syncResultCode: SyncResultCode.ERROR, syncEndDatetime: DateTime.now() } }
  }

  private showLastUpdate(kept?: End): void {
    const { broken } = this
    // Nobody may be signed in any more.
    const end = kept ?? (broken && broken.user === this.settings.getUserId() ? broken.end : null)
    if (!end) return void (this.getLastUpdate = null)
    // What the watch had may be on the phone, but nothing leaves it any more.
    const code = ErrorIdUtil.read(end.errorCode)
    const result = needsLogin(code) || isStorageFull(code) ? SyncResultCode.ERROR : end.syncResultCode
    this.getLastUpdate = { date: relativeText(end.syncEndDatetime!), result }
  }

  private inTurn<Result>(sync: () => Promise<Result>): Promise<Result> {
    this.webSyncs++
    return this.webTurns.take(sync).finally(() => this.webSyncs--)
  }

  private async syncWeb(user: string): Promise<unknown> {
    if (this.settings.getUserId() !== user) return null
    let failure: unknown = null
    const result = new SyncResultInformationData()
    result.syncStartDatetime = DateTime.now()
    this.syncStatusKey = null
    // The watch may have filled a part of the bar.
    const begun = this.progress ?? 0
    const hear = ({ progress: { done, total } }: DataSyncStatusInformation) => {
      const part = total && Math.min(done, total) / total
      this.progress = begun + part * (1 - begun)
    }
    // What is uploaded meanwhile may come too late for this one.
    this.webData.clearNeedDataSync()
    try {
      const hasChanged = await this.webData.syncData().then(null, null, hear)
      this.webData.updateInitialSyncStatus()
      this.tellScreen(hasChanged)
    } catch (error) {
      failure = error
      this.webData.setNeedDataSync()
      this.noteBreak(user)
      const code = failureOf(error)?.code ?? 0
      result.syncResultCode = SyncResultCode.ERROR
      result.errorPhaseCode = SyncPhaseCode.DOWNLOAD_WORKOUT
      result.errorCode = ErrorIdUtil.create(code, DisplayCode.DASHBOARD)
    }
    this.endProgress()
    // Whoever has signed in meanwhile has a history of their own.
    if (this.settings.getUserId() !== user) return null
    result.syncEndDatetime = DateTime.now()
    this.writeWebDownstreamSyncResult(result)
    this.setLastUpdate()
    return failure
  }
}
