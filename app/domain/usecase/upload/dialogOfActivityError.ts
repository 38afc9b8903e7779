import { ErrorDialogPattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { dialogOfWebError } from '@/domain/usecase/shared/connection/dialogOfWebError'

/** Servers that wait for each other in vain are no matter of the phone's network here. */
export const dialogOfActivityError = (code: number, error: WebManagerError): DialogPattern =>
  code === WebErrorCode.GATEWAY_TIMEOUT ? ErrorDialogPattern.EDLG_WEB_OTHER_ERROR : dialogOfWebError(code, error)
