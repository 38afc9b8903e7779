import { Deferred } from '@/base/Deferred'
import { delay } from '@/base/timers'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { WatchTransmission } from './WatchTransmission'

type Watch = DeviceInformationData

/** Shorter than this a dialog would only flicker. */
const DIALOG_TIME = 500
/** Until a screen has come in that connects the watch by itself. */
export const ENTRY_TIME = 500

/**
 * Connects the user's watch for a screen that talks to it. Whenever there is no watch in the end, the user knows why or
 * has wanted it so, and the screen has nothing to do but to leave.
 */
export class WatchConnection extends WatchTransmission {
  constructor(
    deviceManager: DeviceManagerImplement,
    dialogs: ModalDialogServiceImplement,
    /** Stands in the codes of its errors. */
    protected displayCode: DisplayCode,
  ) {
    super(deviceManager, dialogs)
  }

  /** The connected watch, or null. */
  async connectWatch(): Promise<Watch | null> {
    const pairing = await this.findPairing()
    return pairing && this.bluetoothConnect(pairing)
  }

  /** The user's watch as the phone knows it, once Bluetooth is on; or null. */
  async findPairing(): Promise<Watch | null> {
    return (await this.bluetoothSettingCheck()) ? this.getPairingInfo().catch(() => null) : null
  }

  /** Ends when the watch is let go, if it is one that doesn't stay connected. */
  async bluetoothConnectCancel(): Promise<void> {
    this.isTransmitting = false
    this.dialogs.waitDialogClose()
    if (!this.deviceManager.isSupportedPermanentConnection()) await this.watch.disconnect().catch(() => {})
  }

  private async bluetoothSettingCheck(): Promise<boolean> {
    try {
      return (await this.askForBluetooth()) !== null
    } catch (error) {
      if (this.isTransmitting) await this.showErrorDialog(error, ErrorDialogPattern.EDLG_BLE_ON)
      return false
    }
  }

  private bluetoothConnect(pairing: Watch): Promise<Watch | null> {
    // However the phone answers after a cancel, nobody waits for it any more.
    const end = new Deferred<Watch | null>()
    const [message, subMessage] = this.deviceManager.isSupportedPermanentConnection()
      ? ['', 'MSG_WAIT_CONNECT']
      : ['MSG_WATCH_START_COM', 'MSG_WATCH_START_BLT']
    this.dialogs.waitDialogOpen(message, subMessage, () => {
      this.deviceManager.cancel()
      void this.bluetoothConnectCancel()
      end.resolve(null)
    })
    void this.connect(pairing).then((watch) => end.resolve(watch))
    return end.promise
  }

  private async connect(pairing: Watch): Promise<Watch | null> {
    const connecting = this.watch.connect(pairing.pairingId!, pairing.getDeviceName())
    const [outcome] = await Promise.allSettled([connecting, delay(DIALOG_TIME)])
    if (!this.isTransmitting) {
      // The watch may have come in spite of the cancel.
      await this.bluetoothConnectCancel()
      return null
    }
    this.dialogs.waitDialogClose()
    if (outcome.status === 'fulfilled') return outcome.value
    await this.showErrorDialog(outcome.reason)
    return null
  }

  protected showErrorDialog(reason: unknown, otherwise?: DialogPattern): Promise<void> {
    return tellOfFailure(this.dialogs, reason, this.displayCode, { otherwise })
  }
}
