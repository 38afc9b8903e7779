/*
 * Checks which type and dialog a `SettingSharedServiceError` gets from errors of the database and
 * the web, and what editing screens receive. Tables of cases name enum members by their keys, so a
 * misspelt name fails to compile. Type and dialog are checked as a pair because one doesn't always
 * follow from the other.
 */
import { expect, test } from 'vitest'
import { DatastoreError } from './DatastoreComponentServiceError'
import { ErrorDialogPattern } from './ErrorDialogPattern'
import { ErrorMessage, ErrorMessageType } from './ErrorMessage'
import { SettingErrorType, SettingSharedServiceError } from './SettingSharedServiceError'
import { WebErrorCode } from './WebErrorCode'

const { dbReadError, dbWriteError, classifyWebManagerError } = SettingSharedServiceError
type Kind = [type: keyof typeof SettingErrorType, dialog: keyof typeof ErrorDialogPattern]

// Each row tries one code as a failed read and as a failed write. A full disc has the same type
// both ways but different dialogs; an error without a code is treated like the fatal one.
test.each<[errorCode: number | undefined, read: Kind, write: Kind]>([
  [
    DatastoreError.DB_DISC_FULL_ERROR,
    ['DB_DISC_FULL', 'EDLG_DB_READ_DISC_FULL'],
    ['DB_DISC_FULL', 'EDLG_DB_WRITE_DISC_FULL'],
  ],
  [DatastoreError.DB_FATAL_ERROR, ['DB_READ', 'EDLG_DB_READ'], ['DB_WRITE', 'EDLG_DB_WRITE']],
  [undefined, ['DB_READ', 'EDLG_DB_READ'], ['DB_WRITE', 'EDLG_DB_WRITE']],
])('the database’s failure %s', (errorCode, read, write) => {
  // Without a code this stays undefined, and `toEqual` takes an undefined property as equal to a
  // missing one.
  const failure = ([type, dialog]: Kind) => ({
    type: SettingErrorType[type],
    dialog: ErrorDialogPattern[dialog],
    errorCode: errorCode && String(errorCode),
    developerInformation: '',
  })
  expect(dbReadError({ errorCode })).toEqual(failure(read))
  expect(dbWriteError({ errorCode })).toEqual(failure(write))
  // The web manager only reads, whatever it was asked for.
  expect(classifyWebManagerError({ errorCode }, { errorCode: WebErrorCode.OTHER_ERROR })).toEqual(failure(read))
})

// Both duplicates below have the type WEB_RESOURCE_DUPLICATED, yet the workout's dialog says that
// it exists and the body weight's that something changed elsewhere. Missing users of different
// operations share one type and one dialog.
test.each<[keyof typeof WebErrorCode, ...Kind]>([
  ['TIME_OUT_ERROR', 'WEB_OFFLINE', 'EDLG_WEB_OFFLINE'],
  ['GATEWAY_TIMEOUT', 'WEB_RESPONSE', 'EDLG_WEB_RESPONSE'],
  ['COMMON_PF_SERVICE_UNAVAILABLE', 'WEB_MAINTENANCE', 'EDLG_WEB_MAINTENANCE'],
  ['POST_AUTH_TOKEN_REFRESH_TEMPORARILY_UNAVAILABLE', 'WEB_MAINTENANCE', 'EDLG_WEB_MAINTENANCE'],
  ['POST_WITHDRAW_WELLNESS_SYSTEM_MAINTENANCE', 'WEB_MAINTENANCE', 'EDLG_WEB_MAINTENANCE'],
  ['COMMON_PROXY_ERROR', 'WEB_RESPONSE', 'EDLG_WEB_RESPONSE'],
  ['POST_AUTH_TOKEN_PASS_ACCOUNT_LOCKED', 'WEB_ACCESS_TOKEN_ACCOUNT_LOCKED', 'EDLG_WEB_INVALID_ID_OR_PW'],
  ['POST_AUTH_TOKEN_REFRESH_INVALID_GRANT', 'WEB_AUTH', 'EDLG_WEB_SESSION'],
  ['GET_USERS_USER_NOT_FOUND', 'WEB_USER_NOT_FOUND', 'EDLG_WEB_USER_NOT_EXIST'],
  ['PUT_RUN_WORKOUT_SERVICE_USER_NOT_FOUND', 'WEB_USER_NOT_FOUND', 'EDLG_WEB_USER_NOT_EXIST'],
  ['POST_RUN_WORKOUT_RESOURCE_DUPLICATED', 'WEB_RESOURCE_DUPLICATED', 'EDLG_WEB_SAME_WORKOUT_EXISTS'],
  ['POST_BODY_WEIGHTS_RESOURCE_DUPLICATED', 'WEB_RESOURCE_DUPLICATED', 'EDLG_WEB_CHANGED_ELSEWHERE'],
  ['POST_MULTISPORTS_WORKOUT_COUNT_LIMIT_EXCEEDED', 'WEB_EXCEED_LIMIT', 'EDLG_WEB_EXCEED_LIMIT'],
])('the web’s %s is %s', (name, type, dialog) => {
  const errorCode = WebErrorCode[name]
  // Null for the database lets the web's code decide.
  const error = classifyWebManagerError(null, { errorCode })
  expect([error.type, error.dialog, error.errorCode]).toEqual([
    SettingErrorType[type],
    ErrorDialogPattern[dialog],
    String(errorCode),
  ])
})

test('editing screens get a message', () => {
  const error = dbWriteError({ errorCode: DatastoreError.DB_FATAL_ERROR })
  // 0x900001 is 9437185 in decimals. The message stays empty because the dialog says what is
  // needed.
  expect(error.errorMessageInformation).toEqual({
    dialogID: ErrorDialogPattern.EDLG_DB_WRITE,
    errorCode: '9437185',
    message: '',
    type: ErrorMessageType.DIALOG,
  })
  // A new message has an empty list for its dialog until an error fills it in.
  expect(new ErrorMessage()).toEqual({ dialogID: [], errorCode: '', message: '', type: ErrorMessageType.DIALOG })
})
