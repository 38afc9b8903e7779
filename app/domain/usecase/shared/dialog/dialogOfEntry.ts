import { dialogsWith } from '@/domain/entity/error/dialogOf'
import { ErrorDialogPattern as Dialog } from '@/domain/entity/error/ErrorDialogPattern'

const PRECONDITION_FAILED = 0x6040

/** What to say when the web doesn't take what somebody has entered by hand. */
export const dialogOfEntry = dialogsWith([Dialog.EDLG_WEB_RESPONSE, PRECONDITION_FAILED])
