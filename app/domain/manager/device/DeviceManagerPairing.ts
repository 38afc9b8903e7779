import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import { DeviceModel } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import type { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceProductInformationData } from '@/domain/entity/device/DeviceProductInformationData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { asPromise, promised } from '@/gateway/ask'
import { asUnit } from '@/gateway/datastore/asUnit'
import { unitOf } from '@/gateway/datastore/turns'
import { AbsDeviceComponentServiceImplement } from '@/gateway/device/AbsDeviceComponentServiceImplement'
import { isBelow } from '@/gateway/device/answers'
import { deviceFailure, type Callbacks } from './DeviceManagerFrame'
import { DeviceManagerLink } from './DeviceManagerLink'
import { createDeviceComponentService } from './watchModels'

/** What the app reads of every stored watch. */
const productFlags = {
  isProductName: true,
  isModelType: true,
  isDestination: true,
  isLanguage: true,
  isDataPackage: true,
}
const hardwareFlags = { isLotNumber: true, isSerialNumber: true }

/**
 * The watch that belongs to the user, and the way to it. Each page has a manager of its own; they share only the
 * database and the phone's link.
 */
export class DeviceManagerPairing extends DeviceManagerLink {
  private initialized = false
  /** A watch that was connected and isn't the user's yet. */
  private deviceInformationData: DeviceInformationData | null = null
  /** What the user picked, while nothing is paired. */
  private pairingSelectModel: string | null = null
  protected updateFWCallback?: (firmwareVersion: string | null) => void

  /** Finds out who is signed in and which watch is theirs. */
  initialize(...callbacks: Callbacks): void {
    this.finish(this.findWatch(), callbacks)
  }

  /** The next `initialize` finds out anew. The firmware notice stays, since it is the page's. */
  destory(): void {
    this.forgetWatch()
    this.initialized = false
    this.userID = null
    this.pairingSelectModel = null
  }

  getPairingSelectModel(): string | null {
    return this.pairingSelectModel
  }

  setPairingSelectModel(model: string | null): void {
    this.pairingSelectModel = model
  }

  /** For statistics: the paired watch, or what the user wants to pair. */
  getDeviceName(callback: (name: string | null) => void): void {
    const picked = this.pairingSelectModel && `PAIR_${this.pairingSelectModel}`
    const named = (pairing: DeviceInformationData | null) => callback(pairing ? pairing.getDeviceName() : picked)
    this.getPairingInformation(named, () => callback(null))
  }

  /** Null when the user has no watch. */
  getPairingInformation(...callbacks: Callbacks<DeviceInformationData | null>): void {
    this.finish(this.findPairing(), callbacks)
  }

  /**
   * Connects a watch and finds out what it is. One that is connected already stays, whichever is asked for. A new watch
   * becomes the user's only with `savePairing`.
   */
  connect(pairingId: string, modelName: string | null, ...callbacks: Callbacks<DeviceInformationData>): void {
    this.finish(this.findConnection(pairingId, modelName), callbacks)
  }

  connectAfterProcess(pairingId: string, modelName: string, ...callbacks: Callbacks): void {
    this.askLink((link, ...heard) => link.connectAfterProcess(pairingId, modelName, ...heard), callbacks)
  }

  savePairing(...callbacks: Callbacks): void {
    this.finish(this.saveWatch(), callbacks)
  }

  /** A new watch that didn't become the user's is as if it had never been connected. */
  forgetUnsavedWatch(): void {
    if (this.deviceInformationData) this.forgetWatch()
  }

  /** The user parts with the watch. One without permanent connection has to be disconnected before. */
  releasePairing(...callbacks: Callbacks): void {
    this.finish(this.releaseWatch(), callbacks)
  }

  removePairingDeviceData(...callbacks: Callbacks): void {
    this.finish(this.removeWatch(), callbacks)
  }

  private async findWatch(): Promise<void> {
    if (this.initialized) return
    await this.findUser()
    const pairing = await this.askOfUser(this.datastoreComponentService.getPairingDeviceInfo)
    this.forgetWatch()
    if (pairing) {
      this.useModelOf(pairing)
      this.pairingId = pairing.pairingId
      this.serialNumber = pairing.hardwareInfo?.serialNumber ?? null
    }
    // Whoever signs in later has a watch of their own.
    this.initialized = this.userID !== null
  }

  protected async findUser(): Promise<void> {
    const login = await this.askDatabase(this.datastoreComponentService.getLoginInfo)
    this.userID = login?.userId ?? null
  }

  protected async findPairing(): Promise<DeviceInformationData | null> {
    const pairing = await this.askOfUser(this.datastoreComponentService.getPairingDeviceInfo)
    if (pairing?.productInfo) Object.assign(pairing.productInfo, productFlags)
    if (pairing?.firmwareInfo) pairing.firmwareInfo.isVersion = true
    if (pairing?.hardwareInfo) Object.assign(pairing.hardwareInfo, hardwareFlags)
    return pairing
  }

  protected async findHeldPairing(): Promise<DeviceInformationData | null> {
    return (await this.findPairing()) ?? this.deviceInformationData
  }

  protected async findConnection(pairingId: string, modelName: string | null): Promise<DeviceInformationData> {
    // Only a model that the app doesn't know has no name.
    if (!modelName) throw deviceFailure(DeviceComponentErrorCode.PERIPHERAL_NOT_COMPATIBLE)
    const isConnected = await asPromise<boolean>((...heard) => this.isConnected(...heard))
    const connected = isConnected ? await this.findHeldPairing() : null
    if (connected) this.useModelOf(connected)
    const watch = connected ?? (await this.makeConnection(pairingId, modelName))
    this.pairingSelectModel = null
    return watch
  }

  private async makeConnection(pairingId: string, modelName: string): Promise<DeviceInformationData> {
    await asPromise((...heard) =>
      this.askLink((link, ...answer) => link.connect(modelName, pairingId, ...answer), heard),
    )
    this.pairingId = pairingId
    await asPromise((...heard) => this.connectAfterProcess(pairingId, modelName, ...heard))
    const watch = await this.identifyWatch()
    const { getPairingDeviceInfo, setPairingDeviceInfo } = this.datastoreComponentService
    const stored = await this.askOfUser(getPairingDeviceInfo)
    if (stored) await this.askOfUser(setPairingDeviceInfo, watch)
    this.useModelOf(watch)
    this.deviceInformationData = stored ? null : watch
    if (stored && isBelow(stored.firmwareInfo?.version, this.firmwareVersion)) {
      this.updateFWCallback?.(this.firmwareVersion)
    }
    return watch
  }

  private async identifyWatch(): Promise<DeviceInformationData> {
    const product = await asPromise<DeviceProductInformationData>((...heard) =>
      this.getDeviceProductInformationData(...heard),
    )
    const firmware = await asPromise<DeviceFirmwareInformationData>((...heard) =>
      this.getDeviceFirmwareInformationData(...heard),
    ).catch((error) => {
      this.updateFWCallback?.(null)
      throw error
    })
    const hardware = await asPromise<DeviceHardwareInformationData>((...heard) =>
      this.getDeviceHardInformationData(...heard),
    )
    // The RK series has no grades. Only now is it clear that the watch is one of them.
    if (hardware.getModel() !== DeviceModel.UNKNOWN) product.isGrade = false
    this.serialNumber = hardware.serialNumber ?? null
    return new DeviceInformationData(this.pairingId, product, firmware, hardware)
  }

  private async saveWatch(): Promise<void> {
    if (!this.deviceInformationData) return
    await this.askOfUser(this.datastoreComponentService.setPairingDeviceInfo, this.deviceInformationData)
    this.deviceInformationData = null
  }

  private async releaseWatch(): Promise<void> {
    const isConnected = await asPromise<boolean>((...heard) => this.isConnected(...heard))
    if (this.isSupportedPermanentConnection()) await asPromise((...heard) => this.disconnect(...heard))
    else if (isConnected) throw deviceFailure(DeviceComponentErrorCode.RELEASE_PAIRING_IS_CONNECT)
    await this.removeWatch()
  }

  private async removeWatch(): Promise<void> {
    const userId = this.userID!
    await asUnit(promised(unitOf(this.datastoreComponentService)), async (own) => {
      await own.deletePairingDeviceInfo(userId)
      await own.deleteWorkoutCache(userId)
      // Firmware for this model is none for the next watch.
      await own.deleteFirmDownloadInfo(userId, FirmwareDownloadInfoKind.DASHBORAD)
      await own.deleteFirmDownloadInfo(userId, FirmwareDownloadInfoKind.BG_SYNC)
    })
    this.removePeripheral()
    this.forgetWatch()
  }

  private useModelOf(watch: DeviceInformationData): void {
    this.deviceComponentService = createDeviceComponentService(watch.hardwareInfo)
    this.firmwareVersion = watch.firmwareInfo?.version ?? null
  }

  protected forgetWatch(): void {
    this.deviceComponentService = new AbsDeviceComponentServiceImplement()
    this.pairingId = null
    this.serialNumber = null
    this.firmwareVersion = null
    this.deviceInformationData = null
  }
}
