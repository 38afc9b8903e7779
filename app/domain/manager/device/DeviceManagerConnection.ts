import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { asPromise } from '@/gateway/ask'
import { isBelow } from '@/gateway/device/answers'
import { deviceFailure, type Callbacks } from './DeviceManagerFrame'
import { DeviceManagerPairing } from './DeviceManagerPairing'
import { createDeviceComponentService } from './watchModels'

/** For watches that stay connected while the phone is near. */
export class DeviceManagerConnection extends DeviceManagerPairing {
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
    await asPromise((...heard) => this.disconnect(...heard))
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
