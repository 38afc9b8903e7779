import { rootScope } from '@/base/Scope'
import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import type { DeviceFirmwareDownloadInformationData } from '@/domain/entity/device/DeviceFirmwareDownloadInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { type Promised, promised } from '@/gateway/ask'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    firmwareUpdateService: FirmwareUpdateServiceImplement
  }
}

/** The firmware of a user's watch and the newest that there is; null for what isn't known. */
interface FirmWareVersion {
  readonly userId: string
  pairingVersion: number | null
  readonly recentlyVersion: number | null
}

/** For which offer the user was asked last. */
interface CheckedUpdate {
  readonly deviceName: string | null
  readonly version: number
}

const CHECKED_UPDATE_VERSION = 'checked_update_version'

/** Versions are decimal numbers: 1.10 is below 1.9. */
const toVersion = (text: string | null | undefined): number | null => Number(text) || null

/** Knows whether there is newer firmware for the user's watch. Whatever fails, nothing is offered. */
export class FirmwareUpdateServiceImplement {
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'webManagerService',
    'ApplicationSettingCallService',
    'browserStorageService',
  ] as const

  /** For the badges; as `getFirmwareUpdateFlagChecked` has found it last. */
  updateNoticeFlag = false
  private foundVersion: FirmWareVersion | null = null
  private didShowFirmwareUpdateDialog = false
  private readonly watch: Promised<DeviceManagerImplement>
  private readonly database: Promised<DatastoreComponentServiceImplement>
  private readonly web: Promised<WebManagerServiceImplement>

  constructor(
    private readonly deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    webManager: WebManagerServiceImplement,
    private readonly settings: { getUserId(): string },
    private readonly storage: BrowserStorageServiceImplement,
  ) {
    this.watch = promised(deviceManager)
    this.database = promised(datastore)
    this.web = promised(webManager)
  }

  /** Asks the download site. */
  async getFirmwareDownloadInformation(): Promise<void> {
    const userId = this.settings.getUserId()
    try {
      const device = await this.getPairedWatch()
      const offer = await this.web.getFirmwareDownloadInfo(device, this.deviceManager.isAvailableUpdateFirmware())
      this.holdVersions(userId, device, offer)
      await this.keepOffer(userId, offer)
    } catch (error) {
      this.foundVersion = { userId, pairingVersion: null, recentlyVersion: null }
      console.warn('Nobody knows whether there is newer firmware', error)
    }
    rootScope.broadcast('is-update-firmware')
  }

  getFirmwareUpdateFlagChecked(): void {
    const { pairingVersion, recentlyVersion } = this.firmVersion ?? {}
    this.updateNoticeFlag = Boolean(pairingVersion && recentlyVersion && pairingVersion < recentlyVersion)
  }

  /** Whether to ask the user now. They are asked once for each version, and once while the app runs, if `isThere` then. */
  async isShowFirmWareUpdateDialog(isThere: () => boolean): Promise<boolean> {
    const current = this.firmVersion?.pairingVersion
    if (!current) return false
    try {
      const offered = toVersion((await this.getDownloadInfo(FirmwareDownloadInfoKind.DASHBORAD))?.version)
      const deviceName = (await this.getPairedWatch()).getDeviceName()
      if (!offered || offered <= current || this.didShowFirmwareUpdateDialog) return false
      const checked = this.storage.getItem<CheckedUpdate>(CHECKED_UPDATE_VERSION)
      if (checked?.deviceName === deviceName && checked.version === offered) return false
      if (!isThere()) return false
      this.didShowFirmwareUpdateDialog = true
      this.storage.setItem(CHECKED_UPDATE_VERSION, { deviceName, version: offered } satisfies CheckedUpdate)
      return true
    } catch {
      return false
    }
  }

  /** Whether the user's watch can't be updated by the phone. */
  needsComputer(): boolean {
    return !this.deviceManager.isAvailableUpdateFirmware()
  }

  /** The background page has found newer firmware. Answers whether the watch had it already and didn't keep it. */
  async updateFirmwareInfo(): Promise<boolean> {
    const userId = this.settings.getUserId()
    try {
      const device = await this.getPairedWatch()
      const offer = await this.getDownloadInfo(FirmwareDownloadInfoKind.DASHBORAD)
      this.holdVersions(userId, device, offer)
      rootScope.broadcast('is-update-firmware')
      return await this.wasWritten(offer)
    } catch (error) {
      console.warn('The new firmware is not announced', error)
      return false
    }
  }

  /** Whether the watch was given it before and didn't keep it. It isn't installed again without being asked. */
  async wasWritten(offer: DeviceFirmwareDownloadInformationData | null): Promise<boolean> {
    const announced = await this.getDownloadInfo(FirmwareDownloadInfoKind.BG_SYNC)
    return Boolean(offer?.version) && announced?.written === offer?.version
  }

  /** The watch has told its version; null when it came back without a word of it. */
  updatePairingInfo(pairingVersion: string | null): void {
    if (this.firmVersion && pairingVersion !== null) this.firmVersion.pairingVersion = toVersion(pairingVersion)
    rootScope.broadcast('is-update-firmware', pairingVersion)
  }

  /** The user has parted with the watch. What was offered for it is nothing for the next one. */
  releasePairingInfo(): void {
    if (!this.firmVersion) return
    this.foundVersion = null
    rootScope.broadcast('is-update-firmware')
  }

  /** What was found for somebody who has signed out is nothing for the next one. */
  private get firmVersion(): FirmWareVersion | null {
    return this.foundVersion?.userId === this.settings.getUserId() ? this.foundVersion : null
  }

  private holdVersions(
    userId: string,
    device: DeviceInformationData,
    offer: DeviceFirmwareDownloadInformationData | null,
  ): void {
    this.foundVersion = {
      userId,
      pairingVersion: toVersion(device.firmwareInfo?.version),
      recentlyVersion: toVersion(offer?.version),
    }
  }

  private keepOffer(userId: string, offer: DeviceFirmwareDownloadInformationData): Promise<unknown> {
    return this.database
      .setFirmDownloadInfo(userId, FirmwareDownloadInfoKind.DASHBORAD, offer)
      .catch((error) => console.warn('The offered firmware was not noted', error))
  }

  private async getPairedWatch(): Promise<DeviceInformationData> {
    const device = await this.watch.getPairingInformation()
    if (!device?.firmwareInfo) throw new Error('There is no paired watch')
    return device
  }

  private getDownloadInfo(kind: FirmwareDownloadInfoKind): Promise<DeviceFirmwareDownloadInformationData | null> {
    return this.database.getFirmDownloadInfo(this.settings.getUserId(), kind)
  }
}
