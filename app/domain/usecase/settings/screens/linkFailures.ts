import { dialogsWith, FAILED_BEHIND_WEB, UNKNOWN_USER } from '@/domain/entity/error/dialogOf'
import { ErrorDialogPattern as Dialog } from '@/domain/entity/error/ErrorDialogPattern'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { WebErrorCode as Web } from '@/domain/entity/error/WebErrorCode'

const ofLinks = [Dialog.EDLG_WEB_OTHER_ERROR, ...FAILED_BEHIND_WEB] as const

/** Where an account is linked to another service. */
export const dialogOfServices = dialogsWith(
  ofLinks,
  [
    Dialog.EDLG_WEB_RESPONSE,
    Web.DELETE_EXTERNAL_COOPERATIONS_PRECONDITION_FAILED,
    Web.PUT_EXTERNAL_COOPERATIONS_PRECONDITION_FAILED,
    Web.COMMON_STRAVA_INTERNAL_SERVER_ERROR,
    Web.COMMON_RUN_KEEPER_INTERNAL_SERVER_ERROR,
    Web.COMMON_MAP_MY_FITNESS_INTERNAL_SERVER_ERROR,
  ],
  [Dialog.EDLG_WEB_AUTH, Web.PUT_EXTERNAL_COOPERATIONS_AUTHENTICATION_ERROR],
  [
    Dialog.EDLG_WEB_USER_NOT_EXIST,
    Web.GET_EXTERNAL_COOPERATIONS_SERVICE_USER_NOT_FOUND,
    Web.DELETE_EXTERNAL_COOPERATIONS_SERVICE_USER_NOT_FOUND,
    Web.PUT_EXTERNAL_COOPERATIONS_SERVICE_USER_NOT_FOUND,
  ],
  [Dialog.EDLG_WEB_OTHER_ERROR, ...UNKNOWN_USER],
)

/** Where it is linked to the phone's health store. */
export const dialogOfHealthStore = dialogsWith(ofLinks, [
  ['EMSG_WEB_OTHER_ERROR', 'GMSG_RETRY_LATER'],
  HealthError.DATA_ACCESS_ERROR,
  HealthError.GOOGLE_PLAY_SERVICES_ERROR,
  HealthError.NETWORK_ERROR,
  HealthError.TIMEOUT_ERROR,
  HealthError.UNKNOWN_ERROR,
])
