import type { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DataClassBinaryData, DataClassHeader } from '@/domain/entity/deviceSetting/DataClassBinaryData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { PairingInitializeSubUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingInitializeSubUseCaseServiceImplement'
import type { PairingInitializeUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingInitializeUseCaseServiceImplement'
import { WatchConnection } from '@/domain/usecase/shared/connection/WatchConnection'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'

declare module '@/base/registry' {
  interface Services {
    WristDeviceCommunicationService: WristDeviceCommunicationServiceImplement
  }
}

type Progress = (percent: number) => void

/** Takes settings from the paired watch and brings them there, one class after the other. */
export class WristDeviceCommunicationServiceImplement extends WatchConnection {
  static readonly inject = [
    'deviceManager',
    'modalDialogService',
    'pairingInitializeUseCaseService',
    'pairingInitializeSubUseCaseService',
  ] as const

  /** Whether the user didn't want to wait for the watch. */
  isCancelled = false

  constructor(
    deviceManager: DeviceManagerImplement,
    dialogs: ModalDialogServiceImplement,
    private readonly initialization: PairingInitializeUseCaseServiceImplement,
    private readonly steps: PairingInitializeSubUseCaseServiceImplement,
  ) {
    super(deviceManager, dialogs, DisplayCode.DEVICE_SETTING)
  }

  /** Nobody has to wait for a watch that is connected. */
  override async connectWatch(displayCode = DisplayCode.DEVICE_SETTING): Promise<DeviceInformationData | null> {
    this.displayCode = displayCode
    this.isCancelled = false
    const isConnected = await this.watch.isConnected().catch(() => false)
    return isConnected ? this.watch.getPairingInformation() : super.connectWatch()
  }

  override bluetoothConnectCancel(): Promise<void> {
    this.isCancelled = true
    return super.bluetoothConnectCancel()
  }

  getFirmware(): Promise<DeviceFirmwareInformationData> {
    return this.watch.getDeviceFirmwareInformationData()
  }

  /** The watch leaves its welcome screens. One that doesn't is only asked for everything again. */
  async completeInitialize(): Promise<void> {
    await this.steps.setCompleteInitialize().catch(() => {})
  }

  /** Watches that are connected for each task anew hear what has changed about their user. They can do without. */
  async syncProfileSettings(): Promise<void> {
    if (this.deviceManager.isSupportedPermanentConnection()) return
    await this.initialization.initializeConnectedDeviceOld().catch(() => {})
  }

  async getDataList(
    classes: readonly DataClassHeader[],
    cancelled?: AbortSignal,
    progress?: Progress,
  ): Promise<DataClassBinaryData[]> {
    const read: DataClassBinaryData[] = []
    for (const { classId, index } of classes) {
      cancelled?.throwIfAborted()
      const body = new Uint8Array(await this.watch.getBinaryData(classId, index))
      read.push({ classId, index, body })
      progress?.((read.length / classes.length) * 100)
    }
    return read
  }

  /** Can't be cancelled: the watch would have half of what belongs together. */
  async setDataList(binaries: readonly DataClassBinaryData[], progress?: Progress): Promise<void> {
    for (const [place, { classId, index, body }] of binaries.entries()) {
      await this.watch.setBinaryData(body.buffer, classId, index)
      progress?.(((place + 1) / binaries.length) * 100)
    }
  }

  cancel(): void {
    this.initialization.cancelInitialize()
    this.deviceManager.cancel()
  }
}
