import { rootScope } from '@/base/Scope'
import { DeviceComponentServiceError } from '@/domain/entity/error/DeviceComponentServiceError'
import { dialogOf, dialogOfWatch } from '@/domain/entity/error/dialogOf'
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { failureOf } from '@/domain/entity/error/failureOf'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { ModalDialogServiceImplement } from './ModalDialogServiceImplement'

type Word = DialogPattern | ((code: number | undefined) => DialogPattern)

/** What is said of each layer, where that isn't the usual. */
interface Words {
  readonly watch?: Word
  readonly web?: (code: number, error: WebManagerError) => DialogPattern
  readonly otherwise?: Word
}

/**
 * Says what went wrong, whatever was caught. Ends when the user has read it, or at once where there is nothing to tell: after
 * a cancel.
 */
export async function tellOfFailure(
  dialogs: Pick<ModalDialogServiceImplement, 'errorDialogOpen'>,
  reason: unknown,
  screen: DisplayCode,
  { watch = dialogOfWatch, web = dialogOf, otherwise = dialogOf }: Words = {},
): Promise<void> {
  const failure = failureOf(reason)
  if (!failure || failure.isCancel) return
  const { code, subCode, error } = failure
  const ofLayer = () => {
    if (error instanceof WebManagerError) return web(error.errorCode, error)
    const word = error instanceof DeviceComponentServiceError ? watch : otherwise
    return typeof word === 'function' ? word(code) : word
  }
  const dialog = failure.dialog ?? ofLayer()
  if (dialog === ErrorDialogPattern.EDLG_WEB_CHANGED_ELSEWHERE) rootScope.broadcast('changedElsewhere')
  await new Promise<void>((resolve) => dialogs.errorDialogOpen(dialog, resolve, code, screen, subCode))
}
