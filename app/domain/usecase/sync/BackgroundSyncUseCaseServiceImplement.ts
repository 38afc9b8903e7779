import { DateTime } from '@/base/dates'
import { Deferred } from '@/base/Deferred'
import { Patience } from '@/base/requestSizes'
import { onShellEvent } from '@/base/shell'
import { after } from '@/base/timers'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import {
  BackgroundSyncInitializeEventType as PageEvent,
  BackgroundSyncPermissionState as Permission,
  BackgroundSyncEventType,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import type { ProgressReport } from '@/domain/entity/backgroundSync/messages'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import {
  BackgroundSyncComponentServiceError,
  BackgroundSyncError,
} from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import { layersOf } from '@/domain/entity/error/failureOf'
import { SyncUsecaseError, type SyncFailure } from '@/domain/entity/error/SyncUsecaseError'
import type { BackgroundSyncManagerServiceImplement } from '@/domain/manager/backgroundSync/BackgroundSyncManagerServiceImplement'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { ask, asPromise } from '@/gateway/ask'
import type { FirmwareProgress } from '@/gateway/backgroundSync/BackgroundSyncComponentServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    backgroundSyncUseCaseService: BackgroundSyncUseCaseServiceImplement
  }
}

type Success = (result: 0) => void
type EventCallback = (event: BackgroundSyncEventType) => void
type ProgressCallback = (progress: number) => void

/** Who hears of the synchronisations. */
interface SyncCallbacks<Report = number> {
  readonly backgroundSyncProgressCallback?: (report: Report) => void
  readonly backgroundSyncEventTypeCallback?: EventCallback
  readonly agpsProgressCallback?: ProgressCallback
  readonly agpsEventTypeCallback?: EventCallback
  readonly activityProgressCallback?: ProgressCallback
  readonly activityEventTypeCallback?: EventCallback
  readonly fwUpdateProgressCallback?: FirmwareProgress
  readonly errorCallback?: SyncFailure
}

/** A start that waits for the background page. */
interface StartSynchronizeValue {
  readonly onlyFirstTime: boolean
  readonly successCallback: Success
  readonly errorCallback: SyncFailure
}

/** Seconds after a synchronisation in which a return to the app starts none. */
const RESUME_PAUSE = 120
/** Seconds that a watch may need to come back with new firmware. */
const FIRMWARE_RESTART = 180

/** When the background page synchronises, as far as the user's doing decides it. */
export class BackgroundSyncUseCaseServiceImplement {
  static readonly inject = [
    'backgroundSyncManagerService',
    'datastoreComponentService',
    'deviceManager',
    'healthPlatformUseCase',
  ] as const

  /** Until everything is stopped: the watch then comes by itself. */
  isWatchAsked = false
  /** The page can run something. Until then the last start is kept. */
  private hasStartBackgroundSyncCalled = false
  private hasCalledStartSynchronize = false
  private startSynchronizeValue?: StartSynchronizeValue
  /** What a stop has interrupted and the next restart takes up again. */
  private backgroundSyncProgressOnSuspend = -1
  private backgroundSyncforcedFWUPOnSuspend = false
  private listen = () => {}
  private tellStop = () => {}
  private extraCallbacks: SyncCallbacks = {}
  private isResumeHeard = false

  constructor(
    private readonly manager: BackgroundSyncManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly deviceManager: DeviceManagerImplement,
    private readonly healthPlatform: Pick<HealthPlatformUseCaseImplement, 'retryExportHoldingHealthData'>,
  ) {}

  /** The callback may come twice: when the page is there, and when the watch was looked for. */
  initializeSync(successCallback: () => void): void {
    // The launch, which may come again, listens itself.
    this.listen()
    this.manager.initializeSync((event) => {
      if (event === PageEvent.COMPLETE) this.startHeld()
      else if (event === PageEvent.COMPLETE_RESOLVED) successCallback()
      // Also when the page was there before: another screen may have had the watch for itself until now.
      else void this.welcomePage(successCallback)
    })
  }

  /** Everything was stopped, and the user has gone. The next `initializeSync` begins anew. */
  reset(): void {
    this.forgetInterrupted()
    this.manager.reset()
    // The page must first learn who is signed in.
    this.hasStartBackgroundSyncCalled = false
    this.hasCalledStartSynchronize = false
    this.isWatchAsked = false
    this.tellStop()
  }

  startSynchronize(onlyFirstTime: boolean, successCallback: Success, errorCallback: SyncFailure): void {
    if (!this.isReadyFor({ onlyFirstTime, successCallback, errorCallback })) return
    if (onlyFirstTime) return successCallback(0)
    void this.startUnlessRunning(successCallback, errorCallback, () => {
      this.manager.startBackgroundSync()
      this.hasCalledStartSynchronize = false
    })
  }

  startActivitySynchronize(successCallback: Success, errorCallback: SyncFailure): void {
    if (!this.isReadyFor({ onlyFirstTime: false, successCallback, errorCallback })) return
    void this.startUnlessRunning(successCallback, errorCallback, () => this.manager.startActivitySync())
  }

  startFwUpdate(successCallback: Success, errorCallback: SyncFailure): void {
    if (!this.isReadyFor({ onlyFirstTime: false, successCallback, errorCallback })) return
    this.manager.startFWUpdate()
    successCallback(0)
  }

  /**
   * Stops everything and forbids the phone to start anything. The callback only means that the stops are on their way;
   * each kind then tells its end. With `keepCurrentState` the next restart takes up what was interrupted.
   */
  async abortSynchronize(keepCurrentState: boolean, stopFWUpdate: boolean, successCallback: Success): Promise<void> {
    // Somebody waits for the ends, so the stops go out even if this fails.
    const { progress, forcedFWUP } = await this.getBackgroundRun().catch(() => ({ progress: -1, forcedFWUP: false }))
    // Only who parts with the watch stops that too, and the next one isn't to be updated for it.
    if (stopFWUpdate) this.forgetInterrupted()
    // An earlier one may still wait.
    if (keepCurrentState && progress >= 0) {
      this.backgroundSyncProgressOnSuspend = progress
      this.backgroundSyncforcedFWUPOnSuspend = forcedFWUP
    }
    await this.permitBackgroundSync(Permission.SYNC_START_NG)
    this.manager.stopBackgroundSync()
    await this.permitAutoAGPSSync(Permission.SYNC_START_NG)
    this.manager.stopAutoAGPSSync()
    this.manager.stopActivitySync()
    if (stopFWUpdate) this.manager.stopFWUpdate()
    successCallback(0)
  }

  /** The same, and resolves when nothing goes on any more. Nobody else may set extra callbacks meanwhile. */
  async endSynchronize(keepCurrentState: boolean, stopFWUpdate: boolean): Promise<void> {
    const ended = new Deferred()
    const running = new Set(['background', 'agps', 'activity'])
    const waitFor = (kind: string) => (event: BackgroundSyncEventType) => {
      if (event === BackgroundSyncEventType.SYNC_FINISH) running.delete(kind)
      if (!running.size) ended.resolve()
    }
    this.setExtraEventCallback({
      backgroundSyncEventTypeCallback: waitFor('background'),
      agpsEventTypeCallback: waitFor('agps'),
      activityEventTypeCallback: waitFor('activity'),
    })
    const stopWaiting = after(Patience.SYNC_END, () => ended.resolve())
    void this.abortSynchronize(keepCurrentState, stopFWUpdate, () => {})
    await ended.promise
    stopWaiting()
    this.setExtraEventCallback({})
  }

  async restartSynchronizeIfNeeded(successCallback: Success): Promise<void> {
    await this.permitBackgroundSync(Permission.SYNC_START_OK)
    if (this.backgroundSyncProgressOnSuspend >= 0) {
      if (this.backgroundSyncforcedFWUPOnSuspend) this.manager.startFWUpdate()
      else this.manager.startBackgroundSync()
      this.forgetInterrupted()
      this.hasStartBackgroundSyncCalled = true
    }
    await this.permitAutoAGPSSync(Permission.SYNC_START_OK)
    successCallback(0)
  }

  setBackgroundSyncPermissionNGState(successCallback: () => void): void {
    this.manager.setBackgroundSyncPermissionState(Permission.SYNC_START_NG, successCallback)
  }

  /** For as long as the page lives. */
  setEventCallback(callbacks: SyncCallbacks<ProgressReport>): void {
    // The extra ones are looked up at each report, since they change.
    const tell =
      (name: Exclude<keyof SyncCallbacks, 'backgroundSyncProgressCallback'>) =>
      (...report: unknown[]) => {
        for (const { [name]: hear } of [callbacks, this.extraCallbacks]) (hear as Hear | undefined)?.(...report)
      }
    const backgroundProgress = (report: ProgressReport) => {
      callbacks.backgroundSyncProgressCallback?.(report)
      this.extraCallbacks.backgroundSyncProgressCallback?.(report.progress)
    }
    const backgroundEvent = tell('backgroundSyncEventTypeCallback')
    const error = tell('errorCallback')
    this.tellStop = () => backgroundEvent(BackgroundSyncEventType.SYNC_STOP)
    this.listen = () => {
      const { manager } = this
      manager.setBackgroundSyncEventCallback(backgroundProgress, backgroundEvent, error)
      manager.setAutoAGPSSyncEventCallback(tell('agpsProgressCallback'), tell('agpsEventTypeCallback'), error)
      manager.setActivitySyncEventCallback(tell('activityProgressCallback'), tell('activityEventTypeCallback'), error)
      manager.setFWUpdateEventCallback(tell('fwUpdateProgressCallback'), error)
    }
    this.listen()
  }

  /** For a screen that waits for something. Takes the place of all that were set before. */
  setExtraEventCallback(callbacks: SyncCallbacks): void {
    this.extraCallbacks = callbacks
  }

  async startSynchronizeIfNeeded(): Promise<void> {
    try {
      const userId = await this.getUserID()
      if (!userId) return
      const { background, agps, activity } = await this.getProgress()
      if (Math.max(background, agps, activity) >= 0 || (await this.isUpdatingFirmware())) return
      const [last] = await ask(this.datastore.getSyncResultInfoList, userId, [SyncResultCode.SUCCESS], 1, 0)
      if (!this.needsStartBackgroundSync(last?.syncEndDatetime)) return
      this.manager.startBackgroundSync()
      this.hasStartBackgroundSyncCalled = true
    } catch (error) {
      console.error('Nothing was synchronised on the return to the app', error)
    }
  }

  needsStartBackgroundSync(lastEnd: DateTime | null | undefined): boolean {
    // The phone's clock may have been ahead then.
    return !lastEnd || Math.abs(lastEnd.diffNow().as('seconds')) > RESUME_PAUSE
  }

  private forgetInterrupted(): void {
    this.backgroundSyncProgressOnSuspend = -1
    this.backgroundSyncforcedFWUPOnSuspend = false
  }

  private async getUserID(): Promise<string | null | undefined> {
    return (await ask(this.datastore.getLoginInfo))?.userId
  }

  /** The watch starts anew with what it has received. One that didn't come back must not block everything for ever. */
  private async isUpdatingFirmware(): Promise<boolean> {
    const start = await ask(this.datastore.getFirmUpdateStartDatetime)
    return start !== null && Math.abs(start.diffNow().as('seconds')) <= FIRMWARE_RESTART
  }

  /** A watch that is connected for each task anew has nothing to do with the background page. */
  private async welcomePage(successCallback: () => void): Promise<void> {
    const staysConnected = this.deviceManager.isSupportedPermanentConnection()
    const permission = staysConnected ? Permission.SYNC_START_OK : Permission.SYNC_START_NG
    await this.permitBackgroundSync(permission)
    await this.permitAutoAGPSSync(permission)
    this.scheduleSynchronizeOnResume()
    successCallback()
  }

  private scheduleSynchronizeOnResume(): void {
    if (this.isResumeHeard) return
    this.isResumeHeard = true
    onShellEvent('resume', () => {
      const isPermitted = this.manager.getBackgroundSyncPermissionState() === Permission.SYNC_START_OK
      if (isPermitted && this.deviceManager.isSupportedPermanentConnection()) void this.startSynchronizeIfNeeded()
      this.healthPlatform.retryExportHoldingHealthData()
    })
  }

  /** Whatever was kept, it becomes a background synchronisation. */
  private startHeld(): void {
    this.hasStartBackgroundSyncCalled = true
    if (!this.hasCalledStartSynchronize) return
    const { onlyFirstTime, successCallback, errorCallback } = this.startSynchronizeValue!
    this.startSynchronize(onlyFirstTime, successCallback, errorCallback)
  }

  private isReadyFor(start: StartSynchronizeValue): boolean {
    if (!this.deviceManager.isSupportedPermanentConnection()) {
      const error = new BackgroundSyncComponentServiceError(BackgroundSyncError.SYNC_START_IGNORED)
      start.errorCallback(null, null, null, error)
      return false
    }
    if (this.hasStartBackgroundSyncCalled) return true
    this.hasCalledStartSynchronize = true
    this.startSynchronizeValue = start
    return false
  }

  /** A run that updates the firmware may be followed by another one; the phone keeps the start until then. */
  private async startUnlessRunning(success: Success, failure: SyncFailure, start: () => void): Promise<void> {
    const runs = await this.getProgress().catch((reason) => layersOf(reason)!)
    if (runs instanceof SyncUsecaseError) {
      console.error('error while starting synchronization.')
      this.hasCalledStartSynchronize = false
      return failure(runs.datastoreError, runs.deviceError, runs.webError, runs.syncError)
    }
    if (runs.agps >= 0 || runs.activity >= 0) this.hasCalledStartSynchronize = false
    else if (runs.background < 0 || runs.firmware >= 0) {
      start()
      this.hasStartBackgroundSyncCalled = true
    }
    success(0)
  }

  private async getProgress() {
    const { manager } = this
    return {
      background: (await this.getBackgroundRun()).progress,
      firmware: await asPromise<number>((...heard) => manager.getFWUpdateProgress(...heard)),
      agps: await asPromise<number>((...heard) => manager.getAutoAGPSSyncProgress(...heard)),
      activity: await asPromise<number>((...heard) => manager.getActivitySyncProgress(...heard)),
    }
  }

  private getBackgroundRun(): Promise<{ progress: number; forcedFWUP: boolean }> {
    return asPromise((success, failure) =>
      this.manager.getBackgroundSyncProgress((progress, forcedFWUP) => success({ progress, forcedFWUP }), failure),
    )
  }

  private permitBackgroundSync(state: Permission): Promise<void> {
    return asPromise((heard) => this.manager.setBackgroundSyncPermissionState(state, heard))
  }

  private permitAutoAGPSSync(state: Permission): Promise<void> {
    return asPromise((heard) => this.manager.setAutoAGPSSyncPermissionState(state, heard))
  }
}

type Hear = (...report: unknown[]) => void
