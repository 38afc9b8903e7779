import { dialogsWith } from '@/domain/entity/error/dialogOf'
import { ErrorDialogPattern as Dialog } from '@/domain/entity/error/ErrorDialogPattern'
import { WebErrorCode as Web } from '@/domain/entity/error/WebErrorCode'

/** Where an account is linked to another service. */
export const dialogOfServices = dialogsWith(
  [
    Dialog.EDLG_WEB_RESPONSE,
    Web.DELETE_EXTERNAL_COOPERATIONS_PRECONDITION_FAILED,
    Web.PUT_EXTERNAL_COOPERATIONS_PRECONDITION_FAILED,
    Web.COMMON_STRAVA_INTERNAL_SERVER_ERROR,
    Web.COMMON_RUN_KEEPER_INTERNAL_SERVER_ERROR,
    Web.COMMON_MAP_MY_FITNESS_INTERNAL_SERVER_ERROR,
  ],
  [Dialog.EDLG_WEB_AUTH, Web.PUT_EXTERNAL_COOPERATIONS_AUTHENTICATION_ERROR],
)
