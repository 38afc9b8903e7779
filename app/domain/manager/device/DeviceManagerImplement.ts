import { joined } from '@/base/joined'
import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import { DeviceModel } from '@/domain/entity/device/DeviceDataDefine'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { asPromise, promised, type Promised } from '@/gateway/ask'
import { asUnit } from '@/gateway/datastore/asUnit'
import { unitOf } from '@/gateway/datastore/turns'
import { isBelow } from '@/gateway/device/answers'
import { abilities } from './abilities'
import { deviceFailure, DeviceManagerFrame, type Callbacks } from './DeviceManagerFrame'
import { linkRequests } from './linkRequests'
import { recordRequests } from './recordRequests'
import { transferRequests } from './transferRequests'
import { createDeviceComponentService } from './watchModels'

declare module '@/base/registry' {
  interface Services {
    deviceManager: DeviceManagerImplement
  }
}

const requestsOf = (manager: DeviceManagerFrame) => ({
  ...abilities(manager),
  ...linkRequests(manager),
  ...recordRequests(manager),
  ...transferRequests(manager),
})

/**
 * The only way to the watch, and which one belongs to the user. Each page has a manager of its own; they share only the
 * database and the phone's link.
 */
export class DeviceManagerImplement extends joined(DeviceManagerFrame, requestsOf) {
  static readonly inject = ['datastoreComponentService'] as const

  /** Its own requests, for steps that follow each other. */
  private readonly promised: Promised<DeviceManagerImplement> = promised(this)
  private initialized = false
  /** What the user picked, while nothing is paired. */
  private pairingSelectModel: string | null = null
  private updateFWCallback?: (firmwareVersion: string | null) => void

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

  /** When it fails because the watch is away, the phone connects it as soon as it comes back. */
  startPermanentConnection(...callbacks: Callbacks): void {
    this.finish(this.keepConnection(), callbacks)
  }

  /** Follows what the other page has changed since: the user, the watch or its firmware. */
  restartPermanentConnectionIfNeeded(...callbacks: Callbacks): void {
    this.finish(this.followPairing(), callbacks)
  }

  /** Hears of newer firmware on the watch, and of null when the watch came back and didn't say what it runs. */
  setFWUpdateNotifyCallback(updateFWCallback: (firmwareVersion: string | null) => void): void {
    this.updateFWCallback = updateFWCallback
    this.deviceComponentService.setReconnectNotifyCallback((version) => {
      this.noteFirmware(version ?? null).catch((error) => console.error('The new firmware was not noted', error))
    })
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

  private async findConnection(pairingId: string, modelName: string | null): Promise<DeviceInformationData> {
    // Only a model that the app doesn't know has no name.
    if (!modelName) throw deviceFailure(DeviceComponentErrorCode.PERIPHERAL_NOT_COMPATIBLE)
    const isConnected = await this.promised.isConnected()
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
    await this.promised.connectAfterProcess(pairingId, modelName)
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
    const product = await this.promised.getDeviceProductInformationData()
    const firmware = await this.promised.getDeviceFirmwareInformationData().catch((error) => {
      this.updateFWCallback?.(null)
      throw error
    })
    const hardware = await this.promised.getDeviceHardInformationData()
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
    const isConnected = await this.promised.isConnected()
    if (this.isSupportedPermanentConnection()) await this.promised.disconnect()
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

  private async keepConnection(): Promise<void> {
    const watch = await this.findHeldPairing()
    if (!watch) throw deviceFailure(DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED)
    this.firmwareVersion = watch.firmwareInfo?.version ?? null
    if (!createDeviceComponentService(watch.hardwareInfo).isSupportedPermanentConnection()) {
      throw deviceFailure(DeviceComponentErrorCode.COMMAND_INVALID_OPERATION)
    }
    try {
      await this.findConnection(watch.pairingId!, watch.getDeviceName())
    } finally {
      await asPromise<void>((heard) => this.startReconnectIfDisconnected(heard))
    }
  }

  private async followPairing(): Promise<void> {
    await this.findUser()
    const pairing = await this.findPairing()
    if (!pairing) {
      this.forgetWatch()
      throw deviceFailure(DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED)
    }
    this.firmwareVersion = pairing.firmwareInfo?.version ?? null
    if (pairing.pairingId === this.pairingId) return
    await this.promised.disconnect()
    await this.keepConnection()
  }

  private async noteFirmware(version: string | null): Promise<void> {
    if (!version) return this.updateFWCallback?.(null)
    this.firmwareVersion = version
    const { getPairingDeviceInfo, setPairingDeviceInfo } = this.datastoreComponentService
    const pairing = await this.askOfUser(getPairingDeviceInfo)
    if (!pairing?.firmwareInfo || !isBelow(pairing.firmwareInfo.version, version)) return
    pairing.firmwareInfo.version = version
    await this.askOfUser(setPairingDeviceInfo, pairing)
    this.updateFWCallback?.(version)
  }
}
