import { after, delay } from '@/base/timers'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import { BackgroundSyncInitializeEventType as PageEvent } from '@/domain/entity/backgroundSync/BackgroundDefine'
import { BackgroundSyncError } from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { layersOf } from '@/domain/entity/error/failureOf'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { refusal } from './failures'
import { sendMessage } from './resultChannel'

/** Brings the page up, and tells before each run whose data it is and whether the watch lets it be taken. */
export class WatchAccess {
  /** What the shell was last told of the page's start. It only rises. */
  private currentInitializeEventType: PageEvent | -1 = -1
  /** The attempt to connect the watch. */
  private promiseFinishInitialize: Promise<unknown> = Promise.resolve()
  /** Whose watch it is that the device manager holds. */
  private watchUserId?: string | null
  private readonly watch = promised(this.deviceManager)
  private readonly database = promised(this.datastore)

  constructor(
    private readonly deviceManager: DeviceManagerImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly health: Pick<HealthPlatformUseCaseImplement, 'initCooperation'>,
  ) {}

  initializeSync(): void {
    const reached = this.currentInitializeEventType
    this.tell(PageEvent.PASE1_SUCCESS)
    if (reached === -1) void this.initialize()
    else if (reached >= PageEvent.COMPLETE) after(1000, () => void this.connectAgain())
  }

  /** Until the first attempt to connect the watch has ended. */
  get isStarting(): boolean {
    return this.currentInitializeEventType < PageEvent.COMPLETE_RESOLVED
  }

  /** Follows what the other page has changed since: the user, or the watch. */
  async initializeDeviceIfNeeded(): Promise<void> {
    if (this.currentInitializeEventType < PageEvent.COMPLETE) throw refusal(BackgroundSyncError.SYNC_START_IGNORED)
    if (this.deviceManager.isSupportedPermanentConnection()) {
      return this.watch.restartPermanentConnectionIfNeeded()
    }
    await this.initializeDevice()
    this.promiseFinishInitialize = Promise.resolve()
  }

  /** Fails like the attempt, but only for who has waited for it. */
  async waitForConnection(): Promise<void> {
    await this.promiseFinishInitialize
  }

  async getUserID(): Promise<string> {
    const login = await this.database.getLoginInfo()
    if (!login?.userId) throw refusal(BackgroundSyncError.SYNC_START_IGNORED)
    return login.userId
  }

  /** A watch that nobody uses yet becomes this user's; that of somebody else is left alone. */
  async checkUserID(userId: string): Promise<void> {
    const setting = await this.watch.getUserIdSetting()
    if (setting.userID === undefined) {
      await this.watch.setUserIdSetting(Object.assign(setting, { userID: userId }))
    } else if (String(setting.userID) !== String(userId)) {
      const error = new DeviceComponentServiceError(DeviceComponentErrorCode.COMMAND_USER_ID_ERROR)
      throw new SyncUsecaseError(null, error, null, null)
    }
  }

  async isPermissionUpload(): Promise<boolean> {
    return Boolean((await this.watch.getDeviceStatus()).isPermissionUpload)
  }

  private async initialize(): Promise<void> {
    try {
      await this.database.initialize()
      await this.initHealthComponent()
      await this.initializeDevice()
    } catch (reason) {
      return sendMessage('backgroundSyncError', layersOf(reason))
    }
    this.startPermanentConnection()
    this.tell(PageEvent.COMPLETE)
  }

  private async connectAgain(): Promise<void> {
    if (await this.isPairedDevice()) this.startPermanentConnection()
    this.tell(PageEvent.COMPLETE)
  }

  /** The phone may never answer. */
  private async initHealthComponent(): Promise<void> {
    await Promise.race([this.health.initCooperation().catch(() => {}), delay(10_000)])
  }

  private async initializeDevice(): Promise<void> {
    this.watchUserId = (await this.database.getLoginInfo())?.userId
    this.deviceManager.destory()
    await this.watch.initialize()
  }

  /** Whoever has signed in since has a watch of their own, or none. */
  private async isPairedDevice(): Promise<boolean> {
    try {
      const login = await this.database.getLoginInfo()
      if (login?.userId !== this.watchUserId) await this.initializeDevice()
      return Boolean(await this.watch.getPairingInformation())
    } catch {
      return false
    }
  }

  /** When it fails because the watch is away, the phone connects it as soon as it comes back. */
  private startPermanentConnection(): void {
    const attempt = this.watch.startPermanentConnection()
    this.promiseFinishInitialize = attempt
    const end = () => this.tell(PageEvent.COMPLETE_RESOLVED)
    attempt.then(end, () => {
      if (this.promiseFinishInitialize === attempt) this.promiseFinishInitialize = Promise.resolve()
      end()
    })
  }

  private tell(event: PageEvent): void {
    this.currentInitializeEventType = Math.max(this.currentInitializeEventType, event)
    sendMessage('initializeSync', event)
  }
}
