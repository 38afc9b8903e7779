import { expect, test } from 'vitest'
import { dialogOfInitializeError } from '@/domain/usecase/initial-setting/pairing/dialogOfInitializeError'
import { dialogOfHealthStore, dialogOfServices } from '@/domain/usecase/settings/screens/linkFailures'
import { dialogOfWebError } from '@/domain/usecase/shared/connection/dialogOfWebError'
import { dialogOf } from './dialogOf'
import { ErrorDialogPattern } from './ErrorDialogPattern'
import { SettingSharedServiceError } from './SettingSharedServiceError'
import { WebComponentName } from './WebComponentName'
import { WebComponentServiceError } from './WebComponentServiceError'
import { WebManagerError } from './WebManagerError'

/** Wherever the web is asked, with what differs there. */
const words = [
  dialogOf,
  dialogOfInitializeError,
  dialogOfServices,
  dialogOfHealthStore,
  dialogOfWebError,
  (_: number, error: WebManagerError) => SettingSharedServiceError.classifyWebManagerError(null, error).dialog,
]

test.each<[operation: keyof typeof WebComponentName, status: number, reason: string | null, dialog: string]>([
  ['GET_AGPS', 502, null, 'EDLG_WEB_RESPONSE'],
  ['POST_AUTH_TOKEN_REFRESH', 503, null, 'EDLG_WEB_RESPONSE'],
  ['GET_RUN_WORKOUT', 504, null, 'EDLG_WEB_RESPONSE'],
  ['GET_RUN_WORKOUT', 504, 'Gateway Timeout', 'EDLG_WEB_RESPONSE'],
  // The log-in page of a hotel.
  ['GET_RUN_WORKOUT', 200, null, 'EDLG_WEB_RESPONSE'],
  ['PUT_WORKOUT_PLAN', 404, 'workout_plan_not_found', 'EDLG_WEB_CHANGED_ELSEWHERE'],
  ['GET_ACCOUNT', 401, 'access_token_verification_failed', 'EDLG_WEB_SESSION'],
  ['POST_AUTH_TOKEN_REFRESH', 400, 'invalid_grant', 'EDLG_WEB_SESSION'],
])(
  '%s with %i %s is told everywhere as what it is, and costs nobody their data',
  (operation, status, reason, dialog) => {
    const answer = Object.assign(new WebComponentServiceError(), { httpStatusCode: status, reason })
    const error = new WebManagerError(WebComponentName[operation], answer)
    const expected = ErrorDialogPattern[dialog as keyof typeof ErrorDialogPattern]
    expect(words.map((wordOf) => wordOf(error.errorCode, error))).toEqual(words.map(() => expected))
  },
)
