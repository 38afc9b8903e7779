/*
 * Checks that the same failure gets the same words wherever it is reported. The first table builds
 * a `WebManagerError` from a status and a reason and asks every function in `words` for its
 * dialog. The others follow a full database and an ended log-in through the wrappers that errors
 * pick up on their way, down to the dialog that is opened or chosen.
 */
import { expect, test } from 'vitest'
import { dialogOfInitializeError } from '@/domain/usecase/initial-setting/pairing/dialogOfInitializeError'
import { dialogOfServices } from '@/domain/usecase/settings/screens/linkFailures'
import { dialogOfWebError } from '@/domain/usecase/shared/connection/dialogOfWebError'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { DashboardDAOException } from './DashboardDAOException'
import { DatastoreComponentServiceError, DatastoreError } from './DatastoreComponentServiceError'
import { dialogOf } from './dialogOf'
import { DisplayCode } from './DisplayCode'
import { ErrorDialogPattern, type DialogPattern } from './ErrorDialogPattern'
import { failureOf } from './failureOf'
import { SettingSharedServiceError } from './SettingSharedServiceError'
import { WebComponentName } from './WebComponentName'
import { WebComponentServiceError } from './WebComponentServiceError'
import { WebErrorCode } from './WebErrorCode'
import { WebManagerError } from './WebManagerError'

/** Wherever the web is asked, with what differs there. */
const words = [
  dialogOf,
  dialogOfInitializeError,
  dialogOfServices,
  dialogOfWebError,
  (_: number, error: WebManagerError) => SettingSharedServiceError.classifyWebManagerError(null, error).dialog,
]

// Rows without a reason rest on the status alone: 200, 502 and 503 become `UNAVAILABLE_ERROR`, 504
// becomes `GATEWAY_TIMEOUT`. Codes for things gone or changed are found by their first four
// hexadecimal digits: 0x600412, say, is shifted by 8 bits to 0x6004.
test.each<[operation: keyof typeof WebComponentName, status: number, reason: string | null, dialog: string]>([
  ['GET_AGPS', 502, null, 'EDLG_WEB_RESPONSE'],
  ['POST_AUTH_TOKEN_REFRESH', 503, null, 'EDLG_WEB_RESPONSE'],
  ['GET_RUN_WORKOUT', 504, null, 'EDLG_WEB_RESPONSE'],
  ['GET_RUN_WORKOUT', 504, 'Gateway Timeout', 'EDLG_WEB_RESPONSE'],
  // The log-in page of a hotel.
  ['GET_RUN_WORKOUT', 200, null, 'EDLG_WEB_RESPONSE'],
  ['PUT_WORKOUT_PLAN', 404, 'workout_plan_not_found', 'EDLG_WEB_CHANGED_ELSEWHERE'],
  ['DELETE_RUN_WORKOUT', 412, 'precondition_failed', 'EDLG_WEB_CHANGED_ELSEWHERE'],
  ['GET_ACTIVITIES', 404, 'service_user_not_found', 'EDLG_WEB_USER_NOT_EXIST'],
  ['GET_ACCOUNT', 401, 'access_token_verification_failed', 'EDLG_WEB_SESSION'],
  ['POST_AUTH_TOKEN_REFRESH', 400, 'invalid_grant', 'EDLG_WEB_SESSION'],
])(
  '%s with %i %s is told everywhere as what it is, and costs nobody their data',
  (operation, status, reason, dialog) => {
    const answer = Object.assign(new WebComponentServiceError(), { httpStatusCode: status, reason })
    const error = new WebManagerError(WebComponentName[operation], answer)
    const expected = ErrorDialogPattern[dialog as keyof typeof ErrorDialogPattern]
    // Comparing whole lists makes the position of a difference tell which function in `words`
    // departs from the rest.
    expect(words.map((wordOf) => wordOf(error.errorCode, error))).toEqual(words.map(() => expected))
  },
)

const full = DatastoreError.DB_DISC_FULL_ERROR
// The first reason is an error of the database layer itself, the second a wrapper that was given
// no more than the code.
test.each<[how: string, reason: unknown]>([
  ['by the database', Object.assign(new DatastoreComponentServiceError(), { errorCode: full })],
  ['while data were being combined', DashboardDAOException.classifyDatastoreReadError({ errorCode: full })],
])('a full phone is told as that wherever it is reported %s', async (_, reason) => {
  const said: DialogPattern[] = []
  // Notes the dialog and calls `closed` at once, as if the user had dismissed it, so that nobody
  // waits for a tap.
  const dialogs = { errorDialogOpen: (dialog: DialogPattern, closed: () => void) => (said.push(dialog), closed()) }
  await tellOfFailure(dialogs, reason, DisplayCode.LAUNCH)
  // The special words for the web must make no difference to a failure of the database.
  await tellOfFailure(dialogs, reason, DisplayCode.WORKOUT_UPLOAD, { web: dialogOfWebError })
  // Only the second element of each pattern is compared, since the dialogs themselves may differ
  // by screen. The length of two also proves that each call opened exactly one.
  expect(said.map(([, guidance]) => guidance)).toEqual(Array(2).fill('EMSG_MEMORY_ALLOCATION'))
  expect(dialogOfInitializeError(full)).toBe(ErrorDialogPattern.EDLG_DB_READ_DISC_FULL)
})

test('a log-in that has ended while data were being combined is told as that, not as data that can’t be read', () => {
  // A bare code without the class is enough here, so the dialog can't depend on any other detail
  // of the web error.
  const error = { errorCode: WebErrorCode.POST_AUTH_TOKEN_REFRESH_INVALID_GRANT } as WebManagerError
  expect(failureOf(DashboardDAOException.classifyWebManagerError(error))?.dialog).toBe(
    ErrorDialogPattern.EDLG_WEB_SESSION,
  )
})
