/*
 * Keeps single values under fixed names, with no user in the key, and beside them a list of
 * errors. `store`, `read` and `forget` meet in one row through the name they are given. A value
 * crosses the table as JSON text, so that a boolean or an object comes back as such. Errors pile
 * up in a table of their own, in the order they came, until all are cleared at once.
 */
import { change, prepare, readRecords, type Action, type Actions } from './statements'

/** Values of the phone itself, whoever is signed in, kept as the app gave them. */
export const schema = `
  CREATE TABLE device_value (name TEXT PRIMARY KEY, value) WITHOUT ROWID;
  CREATE TABLE ble_error (body TEXT NOT NULL);
`

const store = (name: string): Action => ({
  neverFails: true,
  write(database, given: unknown) {
    // Undefined has no JSON text, so it is kept as null.
    const value = JSON.stringify(given ?? null)
    prepare(database, 'REPLACE INTO device_value VALUES (:name, :value)', { name, value }).run()
  },
})

/**
 * `unless` answers only where there is no row. A stored null is a row: `isTermsAgreed` gives false
 * before anything is set, but null once null was set.
 */
const read = (name: string, unless: unknown = null): Action => ({
  neverFails: true,
  read(database) {
    const value = prepare(database, 'SELECT value FROM device_value WHERE name = :name', { name }).pluck().get()
    return value === undefined ? unless : (JSON.parse(value as string) as unknown)
  },
})

/**
 * Afterwards `read` answers its `unless` again.
 */
const forget = (name: string): Action => ({
  neverFails: true,
  write: (database) => void prepare(database, 'DELETE FROM device_value WHERE name = :name', { name }).run(),
})

export const deviceValues: Actions = {
  setTermsAgreed: store('termsAgreed'),
  isTermsAgreed: read('termsAgreed', false),
  setInitializeCompleted: store('initializeCompleted'),
  isInitializeCompleted: read('initializeCompleted'),
  setLoginInfo: store('loginInfo'),
  getLoginInfo: read('loginInfo'),
  clearLoginInfo: forget('loginInfo'),
  setLastLoginUserId: store('lastLoginUserId'),
  getLastLoginUserId: read('lastLoginUserId'),
  setFirmUpdateStartDatetime: store('firmUpdateStart'),
  getFirmUpdateStartDatetime: read('firmUpdateStart'),
  clearFirmUpdateStartDatetime: forget('firmUpdateStart'),
  setCanReviewPrompt: store('canReviewPrompt'),
  // Nobody ever allows the prompt; it is only ever declined.
  getCanReviewPrompt: read('canReviewPrompt', true),
  setReviewDialogDisplayedDateTime: store('reviewDialogDisplayed'),
  getReviewDialogDisplayedDateTime: read('reviewDialogDisplayed'),

  setBLEInternalErrorInfo: change('error', 'INSERT INTO ble_error VALUES (:error)'),
  getBLEInternalErrorInfo: readRecords('', 'SELECT body FROM ble_error ORDER BY rowid'),
  clearBLEInternalErrorInfo: change('', 'DELETE FROM ble_error'),
}
