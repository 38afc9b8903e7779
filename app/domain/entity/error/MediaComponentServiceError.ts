import { ErrorDialogPattern as Dialog, type DialogPattern } from './ErrorDialogPattern'
import { KnownError, type Failure } from './KnownError'

export enum MediaError {
  USER_CANCEL = 0x920001,
  PERMISSION_DENIAL = 0x920002,
  READ_SYSTEM_ERROR = 0x920003,
  WRITE_SYSTEM_ERROR = 0x920004,
  PHOTO_READ_DISC_FULL = 0x920005,
  PHOTO_WRITE_DISC_FULL = 0x920006,
  /** The file is no picture that the phone can read. */
  PHOTO_READ_ILLEGAL_FILE = 0x920007,
  SYSTEM_ERROR = 0x9200ff,
}

/** Whoever cancels or refuses knows why there is no photo. */
const dialogs: Partial<Record<MediaError, DialogPattern>> = {
  [MediaError.READ_SYSTEM_ERROR]: Dialog.EDLG_PHOTO_READ_ERROR,
  [MediaError.WRITE_SYSTEM_ERROR]: Dialog.EDLG_PHOTO_WRITE_ERROR,
  [MediaError.PHOTO_READ_DISC_FULL]: Dialog.EDLG_PHOTO_READ_DISC_FULL,
  [MediaError.PHOTO_WRITE_DISC_FULL]: Dialog.EDLG_PHOTO_WRITE_DISC_FULL,
  [MediaError.PHOTO_READ_ILLEGAL_FILE]: Dialog.EDLG_PHOTO_READ_ILLEGAL_FILE,
}

/** Why a photo didn't come from the phone's library, or go into it or to somebody else. */
export class MediaComponentServiceError extends KnownError {
  constructor(readonly errorCode: MediaError) {
    super()
  }

  /** The code says nothing that the dialog doesn't. */
  toFailure(): Failure {
    const dialog = dialogs[this.errorCode]
    return { dialog, isCancel: !dialog, error: this }
  }
}
