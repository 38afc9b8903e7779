/*
 * Checks how `failureOf` reduces whatever a promise was rejected with to one failure, and how
 * `hasCode` and `layersOf` build on the same recognition. The errors below stand for single
 * layers; the table wraps them in the ways the app does, and the last test covers no reason at all
 * and a reason of unknown kind.
 */
import { expect, test, vi } from 'vitest'
import { DashboardDAOException } from './DashboardDAOException'
import { DatastoreComponentServiceError, DatastoreError } from './DatastoreComponentServiceError'
import { DeviceComponentErrorCode, DeviceComponentServiceError } from './DeviceComponentServiceError'
import { ErrorDialogPattern } from './ErrorDialogPattern'
import { failureOf, hasCode, layersOf } from './failureOf'
import { HealthComponentServiceError, HealthError } from './HealthComponentServiceError'
import { HealthPlatformServiceError } from './HealthPlatformServiceError'
import { SettingSharedServiceError } from './SettingSharedServiceError'
import { SyncUsecaseError } from './SyncUsecaseError'
import { WebErrorCode } from './WebErrorCode'
import { WebManagerError } from './WebManagerError'

const full = Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_DISC_FULL_ERROR })
const away = new DeviceComponentServiceError(DeviceComponentErrorCode.PERIPHERAL_NOT_FOUND)
const cancel = new DeviceComponentServiceError(DeviceComponentErrorCode.CANCEL)
const refused = Object.assign(new HealthComponentServiceError(), { errorCode: HealthError.AUTH_CANCEL })
const web = new WebManagerError()

// `toMatchObject` compares just the fields that a row names. In "several layers" the full database
// comes first in the list, yet the watch's code wins, because `recognise` asks for the device
// error before the others.
test.each([
  ['the error of a layer', full, { code: full.errorCode, error: full, isCancel: false }],
  ['several layers', SyncUsecaseError.of([full, away]), { code: away.errorCode, error: away }],
  ['the health store’s link', new HealthPlatformServiceError(null, web), { code: WebErrorCode.OTHER_ERROR }],
  ['a cancel', SyncUsecaseError.of([cancel]), { isCancel: true }],
  ['a refused permission', new HealthPlatformServiceError(null, null, refused), { isCancel: true }],
  [
    'an error with its sentence',
    SettingSharedServiceError.dbWriteError(full),
    { code: full.errorCode, dialog: ErrorDialogPattern.EDLG_DB_WRITE_DISC_FULL },
  ],
  ['an error with a reason', DashboardDAOException.classifyDatastoreReadError(full), { code: full.errorCode }],
])('%s is known', (_, reason, failure) => {
  expect(failureOf(reason)).toMatchObject(failure)
  // `hasCode` must agree with `failureOf` on the code, even for a cancel.
  expect(hasCode(reason, failureOf(reason)!.code!)).toBe(true)
})

test('without a reason there is nothing to do; anything unknown is logged and blamed on no layer', () => {
  // Keeps the expected message out of the test's output and counts the calls.
  const log = vi.spyOn(console, 'error').mockReturnValue()
  expect([failureOf(null), failureOf(undefined), layersOf(null)]).toEqual([null, null, null])
  expect(log).not.toHaveBeenCalled()
  const fault = new TypeError()
  // The failure for an unknown fault has a dialog but no `error`, so all four layers stay empty.
  expect(layersOf(fault)).toEqual(new SyncUsecaseError(null, null, null, null))
  expect(log).toHaveBeenCalledExactlyOnceWith(expect.any(String), fault)
  // A missing code counts as NaN, not 0; otherwise asking for code 0 would match any unknown
  // fault.
  expect(hasCode(fault, 0)).toBe(false)
})
