import { dialogsWith } from '@/domain/entity/error/dialogOf'
import { ErrorDialogPattern as Dialog } from '@/domain/entity/error/ErrorDialogPattern'
import { WebErrorCode as Web } from '@/domain/entity/error/WebErrorCode'

/** What to say when the web doesn't tell who the user of a watch is. */
export const dialogOfInitializeError = dialogsWith(
  [Dialog.EDLG_WEB_AUTH, Web.COMMON_AUTH_PLATFORM_INTERNAL_SERVER_ERROR],
  [
    Dialog.EDLG_WEB_RESPONSE,
    Web.COMMON_SERVICE_UNAVAILABLE,
    Web.COMMON_WELLNESS_SERVICE_UNAVAILABLE,
    Web.COMMON_AUTH_PLATFORM_SERVICE_UNAVAILABLE,
    Web.COMMON_SECURE_STORAGE_SERVICE_UNAVAILABLE,
  ],
)
