import { translateMarkup } from '@/base/translation'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'

/** One copy has to end before the next one can begin. */
export function openCopyRunningDialog(
  dialogs: Pick<ModalDialogServiceImplement, 'customContentDialogOpen'>,
  act: () => void,
): void {
  const lines = ['notification', 'confirm'].map((line) => translateMarkup(`managementMenu.copyAppDialog.${line}`))
  const [title, more] = lines
  dialogs.customContentDialogOpen(`<h2>${title}</h2><p>${more}</p>`, 'workout-copying', act)
}
