import { ErrorDialogPattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { isWebMaintenance } from '@/domain/entity/error/webMaintenance'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'

const patterns = new Map<WebErrorCode, DialogPattern>([
  [WebErrorCode.GET_AGPS_NOT_FOUND, ErrorDialogPattern.EDLG_AGPS_READ],
  [WebErrorCode.TIME_OUT_ERROR, ErrorDialogPattern.EDLG_WEB_OFFLINE],
  [WebErrorCode.GATEWAY_TIMEOUT, ErrorDialogPattern.EDLG_WEB_OFFLINE],
  [WebErrorCode.COMMON_INTERNAL_SERVER_ERROR, ErrorDialogPattern.EDLG_WEB_RESPONSE],
  [WebErrorCode.COMMON_PF_ACCESS_TOKEN_VERIFICATION_FAILED, ErrorDialogPattern.EDLG_WEB_SESSION],
  [WebErrorCode.POST_ACTIVITY_SESSION_ERROR, ErrorDialogPattern.EDLG_WEB_SESSION],
  [WebErrorCode.POST_ACTIVITY_DATA_LIMMIT_OVER, ErrorDialogPattern.EDLG_EXCEED_LIMIT],
  [WebErrorCode.POST_WORKOUT_DATA_LIMIT_OVER, ErrorDialogPattern.EDLG_EXCEED_LIMIT],
])
/** What the codes for too many workouts have in common, whatever the sport. */
const TOO_MANY = 0x6003

/** What to say when the web has nothing for the watch, or doesn't take what comes from it. */
export function dialogOfWebError({ errorCode, webComponentServicePacemiraError }: WebManagerError): DialogPattern {
  if (errorCode >> 8 === TOO_MANY) return ErrorDialogPattern.EDLG_EXCEED_LIMIT
  const isClosed = isWebMaintenance(errorCode) || webComponentServicePacemiraError?.httpStatusCode === 503
  return patterns.get(errorCode) ?? ErrorDialogPattern[isClosed ? 'EDLG_WEB_MAINTENANCE' : 'EDLG_WEB_OTHER_ERROR']
}
