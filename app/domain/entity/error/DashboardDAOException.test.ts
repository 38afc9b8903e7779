/*
 * Checks how errors of the database and the web become a `DashboardDAOException`, with its place,
 * code in decimals, reason and text. The classifiers are called as plain functions, with and
 * without a callback for codes that have no reason in the tables. Expected values are partly bare
 * numbers, so renumbering the enums fails here. The last test covers the constructor's defaults.
 */
import { expect, test } from 'vitest'
import { Exception } from './DAOError'
import { DashboardDAOException, DAOErrorAt, WebAccessReason } from './DashboardDAOException'
import { DatastoreError } from './DatastoreComponentServiceError'
import { WebErrorCode } from './WebErrorCode'
import type { WebManagerError } from './WebManagerError'

const { classifyDatastoreReadError, classifyDatastoreWriteError, classifyWebManagerError } = DashboardDAOException
const webError = (errorCode: WebErrorCode) => ({ errorCode }) as WebManagerError

test('a failure of the database says where and why', () => {
  const full = { errorCode: DatastoreError.DB_DISC_FULL_ERROR }
  const failure = { errorCode: '9437186', reason: 2, developerInformation: '[DB_ACCESS, DISC_FULL]' }
  expect(classifyDatastoreReadError(full)).toEqual({ at: 2, ...failure })
  expect(classifyDatastoreWriteError(full)).toEqual({ at: 3, ...failure })
  const unknown = { at: 2, errorCode: '0', reason: null, developerInformation: '[DB_ACCESS, UNDEFINED]' }
  expect(classifyDatastoreReadError({ errorCode: 0 })).toEqual(unknown)
  // `toBe` asks for the very same object: what the callback returns is handed on, neither copied
  // nor wrapped.
  const own = new Exception()
  expect(classifyDatastoreWriteError({ errorCode: 5 }, () => own)).toBe(own)
})

test('a failure of the web has a reason of its own or one of its operation', () => {
  const other = { at: 4, errorCode: String(WebErrorCode.OTHER_ERROR), reason: 19 }
  expect(classifyWebManagerError(webError(WebErrorCode.OTHER_ERROR), () => expect.fail('It is known'))).toEqual({
    ...other,
    developerInformation: '[WEB_ACCESS, OTHER]',
  })
  expect(classifyWebManagerError(webError(WebErrorCode.POST_AUTH_TOKEN_PASS_SERVER_ERROR))).toMatchObject({
    reason: WebAccessReason.PF_INTERNAL_SERVER_ERROR,
    developerInformation: '[WEB_ACCESS, PF_INTERNAL_SERVER_ERROR]',
  })
  // Its name begins with COMMON_, but no `WebAccessReason` is called PF_VALIDATION_ERROR, so the
  // table has no entry and the operation's callback decides.
  const invalid = webError(WebErrorCode.COMMON_PF_VALIDATION_ERROR)
  expect(classifyWebManagerError(invalid)).toMatchObject({
    reason: null,
    developerInformation: '[WEB_ACCESS, UNDEFINED]',
  })
  const ofOperation = (error: WebManagerError) => DashboardDAOException.ofWebReason(error, WebAccessReason.INVALID_DATA)
  expect(classifyWebManagerError(invalid, ofOperation)).toMatchObject({
    reason: 24,
    developerInformation: '[WEB_ACCESS, INVALID_DATA]',
  })
})

test('what is not given is empty', () => {
  const empty = { at: DAOErrorAt.UNDEFINED, errorCode: null, reason: null, developerInformation: '' }
  expect(new DashboardDAOException(null)).toEqual(empty)
  // Zero is a code like others and becomes '0'; only null and undefined leave `errorCode` null.
  expect(new DashboardDAOException(null, 0)).toEqual({ ...empty, errorCode: '0' })
})
