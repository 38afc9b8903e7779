/*
 * Sets up the datastore, the health store and background sync, one after the other, and then lets
 * locate choose the first screen. The datastore is indispensable: when it can't be opened, the
 * launch stops with a message. The health store and the end of a running sync are waited for only
 * as long as Patience.START allows. Since start can run more than once, the sync state is put back
 * each time.
 */
import { Patience } from '@/base/requestSizes'
import { delay } from '@/base/timers'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import {
  BackgroundSyncEventType,
  BackgroundSyncPermissionState as Permission,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackgroundSyncUseCaseServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUseCaseServiceImplement'
import { promised, asPromise } from '@/gateway/ask'
import type { BackgroundSyncComponentServiceImplement } from '@/gateway/backgroundSync/BackgroundSyncComponentServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { InitialLocateUseCaseService } from './InitialLocateUseCaseService'
import { startError } from './startError'

declare module '@/base/registry' {
  interface Services {
    launchUseCaseService: LaunchUseCaseServiceImplements
  }
}

type Hear = (event: BackgroundSyncEventType) => void

/** Brings up what every later screen needs, and leads to the first of them. */
export class LaunchUseCaseServiceImplements {
  /**
   * In the order of the constructor's parameters; change both together.
   */
  static readonly inject = [
    'datastoreComponentService',
    'initialLocateUseCaseService',
    'backgroundSyncComponentService',
    'modalDialogService',
    'googleAnalyticsUseCaseService',
    'healthPlatformUseCase',
    'backgroundSyncUseCaseService',
  ] as const

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly initialLocate: InitialLocateUseCaseService,
    private readonly runner: BackgroundSyncComponentServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly analytics: Analytics,
    private readonly healthPlatform: HealthPlatformUseCaseImplement,
    private readonly backgroundSync: BackgroundSyncUseCaseServiceImplement,
  ) {}

  /**
   * Errors from the set-up and from locate end in a dialog, so the promise resolves after a failed
   * launch too. Whoever awaits it can't tell from it whether a screen was reached, nor whether the
   * dialog has been closed.
   */
  async start(): Promise<void> {
    console.log('LaunchUseCaseServiceImplements#start')
    await delay(1000)
    try {
      await this.initComponent()
      console.log('LaunchUseCaseServiceImplements#start:datastoreComponentService.initialize->complete')
      this.analytics.setDataStoreComponentInitializeCompleted()
      await this.initialLocate.locate()
    } catch (error) {
      void tellOfFailure(this.dialogs, error, DisplayCode.LAUNCH)
    }
  }

  async initComponent(): Promise<void> {
    // Comes first, and its failure keeps the two steps below from running.
    await this.initDatastoreComponent()
    await this.initHealthComponent()
    await this.initBackgroundSync()
  }

  async initDatastoreComponent(): Promise<void> {
    await promised(this.datastore).initialize().catch(startError)
  }

  /** The app works without the phone's health store too, or before the user has allowed it. */
  async initHealthComponent(): Promise<void> {
    // Held data is exported only after the cooperation has come about. A refusal is swallowed and
    // ends the wait at once.
    const ready = this.healthPlatform.initCooperation().then(
      () => this.healthPlatform.retryExportHoldingHealthData(),
      () => {},
    )
    // When the time is up the launch goes on, and the export may still follow later.
    await Promise.race([ready, delay(Patience.START)])
  }

  /** Nothing synchronises until a screen allows it. What goes on may wait for the web, and ends by itself. */
  async initBackgroundSync(): Promise<void> {
    const { runner } = this
    // The listeners are set before the stop calls below, so that a finish reported at once isn't
    // missed.
    const ends = Promise.all([
      finish((hear) => runner.setBackgroundSyncEventCallback(null, hear, null)),
      finish((hear) => runner.setAutoAGPSSyncEventCallback(null, hear, null)),
    ])
    runner.stopBackgroundSync()
    runner.stopAutoAGPSSync()
    // Goes on when both have finished or the time is up, whichever comes first.
    await Promise.race([ends, delay(Patience.START)])
    // Each permission is confirmed before the next step, so both syncs are barred before any
    // screen is chosen.
    await asPromise<void>((heard) => runner.setBackgroundSyncPermissionState(Permission.SYNC_START_NG, heard))
    await asPromise<void>((heard) => runner.setAutoAGPSSyncPermissionState(Permission.SYNC_START_NG, heard))
    // When the launch comes again there are screens that have heard nothing of this.
    this.backgroundSync.reset()
  }
}

/**
 * Passes over every event but SYNC_FINISH. Further finishes do no harm, because a promise settles
 * only once.
 */
const finish = (listen: (hear: Hear) => void): Promise<void> =>
  new Promise((resolve) => listen((event) => event === BackgroundSyncEventType.SYNC_FINISH && resolve()))
