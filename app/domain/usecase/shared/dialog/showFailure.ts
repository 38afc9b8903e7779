import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import type { ModalDialogServiceImplement } from './ModalDialogServiceImplement'
import type { Action } from './openDialog'

/** Tells the user what went wrong on a screen. Some failures come without words of their own. */
export function showFailure(
  dialogs: Pick<ModalDialogServiceImplement, 'errorDialogOpen'>,
  error: unknown,
  screen: DisplayCode,
  closeAction: Action,
): void {
  const { dialog, errorCode } = (error ?? {}) as Partial<SettingSharedServiceError>
  if (error && !dialog) console.error('A failure that nobody has foreseen', error)
  dialogs.errorDialogOpen(dialog ?? ErrorDialogPattern.EDLG_WEB_OTHER_ERROR, closeAction, errorCode, screen)
}
