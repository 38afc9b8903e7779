/*
 * Asks the watch whether its GATT server is open and, if it isn't, shows a message and waits until
 * the user has closed it.
 */
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { asPromise } from '@/gateway/ask'

declare module '@/base/registry' {
  interface Services {
    gattServerCheckerService: GattServerCheckerServiceImplement
  }
}

/** Whether the watch can show the phone's notices. */
export class GattServerCheckerServiceImplement {
  static readonly inject = ['deviceManager', 'modalDialogService'] as const

  constructor(
    private readonly watch: DeviceManagerImplement,
    private readonly dialogs: ModalDialogServiceImplement,
  ) {}

  /** Ends when the user knows if it can't. */
  async checkNotifyAvailable(): Promise<'finish'> {
    const isOpen = await asPromise<boolean>((heard) => this.watch.isGattServerOpen(heard))
    if (!isOpen) {
      // The dialog's closing callback is what resolves the promise, so the caller goes on only
      // after that.
      await new Promise<void>((resolve) => this.dialogs.messageDialogOpen('', 'EMSG_NOT_OPEN_GATTSERVER', resolve))
    }
    // The same answer comes in both cases, so callers can't tell from it whether the server is
    // open.
    return 'finish'
  }
}
