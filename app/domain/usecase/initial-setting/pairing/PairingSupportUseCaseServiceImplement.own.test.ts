/*
 * Checks how a failed pairing is explained and where the buttons of its dialog lead. The dialogs
 * and the history are the real services, while reloading, opening a browser and analytics are
 * mocks whose calls are counted. A test picks a phone, reports an error, reads the topmost modal
 * and presses a button. The list of open modals is shared and not emptied between tests, so each
 * test has to close what it opens.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { PageLocation } from '@/base/location'
import { openModals } from '@/base/modals'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import {
  DeviceComponentErrorCode as Code,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import type { MessageDialog } from '@/domain/usecase/shared/dialog/MessageDialogs'
import { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { PairingSupportUseCaseServiceImplement } from './PairingSupportUseCaseServiceImplement'

let history: ViewHistoryUseCaseServiceImplement
let support: PairingSupportUseCaseServiceImplement
const sendEvent = vi.fn<Analytics['sendEvent']>()
const reload = vi.fn()
const open = vi.fn()

/**
 * Can be called again in the middle of a test, as the platform is looked up when an error is
 * reported and not when the service is built.
 */
function usePhone(platform: string, osVersion: string): void {
  globalThis.nativeShell = { platform, osVersion, exec() {} }
}

beforeEach(() => {
  vi.clearAllMocks()
  vi.stubGlobal('window', { open })
  history = new ViewHistoryUseCaseServiceImplement(Object.assign(new PageLocation(), { replace() {}, reload }))
  // The search has to be the current route, since the service reloads nothing else, and the
  // procedure has to lie below it for the guidance button to return to.
  for (const route of ['/pairing-select-Model', '/pairing-procedure', '/pairing-select-device']) history.push(route)
  support = new PairingSupportUseCaseServiceImplement(
    new ModalDialogServiceImplement(),
    history,
    {} as DeviceManagerImplement,
    { getUserId: () => 'runner' },
    { sendEvent } as Partial<Analytics> as Analytics,
  )
})

/**
 * The topmost modal, or undefined when none is open.
 */
const shown = () => openModals.at(-1)?.values as MessageDialog | undefined
/**
 * Throws when no dialog is open or no button has this title, so a missing button fails the test.
 */
const press = (title: string) =>
  shown()!
    .buttons.find((button) => button.title === title)!
    .act()
/**
 * Reports the code as an error of the watch. The default name contains RK, which opens the way to
 * the retry dialog.
 */
const fail = (errorCode: number, name = 'RK 123') =>
  support.notifyError(new SyncUsecaseError(null, new DeviceComponentServiceError(errorCode), null, null), name)

/** Texts are their keys here: of the message, of the guidance, and of what stands beside OK. */
const notConnected = (guidance: string) => ['EMSG_NOT_CONNECT', guidance, 'BTN_SOLUTION']
const lost = notConnected('EMSG_ANNOUNCE_UNPAIR')
const silent = ['EMSG_WATCH_COM']
/**
 * Spread into a row, this fills both the Android and the iOS column.
 */
const failedOnAndroid: [android: string[], ios: string[]] = [notConnected('EMSG_ANDROID_OTHER_ERROR'), silent]
const off = ['EMSG_M_BLE_TURN_ON', 'MSG_PROMPT_PHONE_TURNON_BTCOM']

// A row holds the code's name and what is expected on Android and on iOS: the lines first, then
// the titles of the buttons other than OK. Where the last column is left out, both phones say the
// same.
test.each<[keyof typeof Code, android: string[], ios?: string[]]>([
  ['BLUETOOTH_UNSUPPORTED', ['EMSG_BLUETOOTH_VERSION']],
  ['BLUETOOTH_POWERED_OFF', off],
  ['PERMISSION_DISABLED', off],
  ['PERMISSION_NEVER_ASK_AGAIN', off],
  ['BLUETOOTH_CONNECTION_TIMEOUT', lost],
  ['PERIPHERAL_NOT_FOUND', lost],
  ['CONNECTION_TIMEOUT', lost],
  ['CONNECT_PERIPHERAL_TIMEOUT', lost, notConnected('EMSG_UNPAIR_OTHER_PHONE')],
  ['PERIPHERAL_NOT_CONNECTED', lost, notConnected('EMSG_UNPAIR_RK')],
  ['DID_DISCONNECT_PERIPHERAL', lost],
  ['COMMAND_FLASH_LOCKED', ['STR_PAIRING-100', 'BTN_GUIDANCE']],
  ['COMMAND_IS_BUSY', ['EMSG_WATCH_BUSY_COM', 'GMSG_WATCH_BUSY_COM']],
  ['COMMAND_EXECUTION_FAILURE', ['EMSG_WATCH_WRITE']],
  ['INTERNAL_STATE_ERROR', ...failedOnAndroid],
  ['UNKNOWN_ERROR', ...failedOnAndroid],
  ['REQUEST_FAILURE_SCAN', ...failedOnAndroid],
  ['REQUEST_FAILURE_CONNECT', ...failedOnAndroid],
  ['REQUEST_FAILURE_READ', ...failedOnAndroid],
  ['REQUEST_FAILURE_WRITE', ...failedOnAndroid],
  ['REQUEST_FAILURE_SET_NOTIFICATION', ...failedOnAndroid],
  ['SERVICE_NOT_FOUND', silent],
  ['INVALID_PARAMETER', silent, ['EMSG_MISS_INPUT_PINCODE', 'BTN_RETRY']],
])('%s has its words and its way out', (name, onAndroid, onIOS = onAndroid) => {
  for (const [platform, expected] of [
    ['Android', onAndroid],
    ['iOS', onIOS],
  ] as const) {
    usePhone(platform, '14')
    fail(Code[name])
    const { lines, code, buttons } = shown()!
    // OK is filtered out, so a row without a button title means that no way out but OK is offered.
    expect([...lines, ...buttons.map(({ title }) => title).filter((title) => title !== 'BTN_OK')]).toEqual(expected)
    // The error's last four hexadecimal digits end the code that the user sees.
    expect(code).toBe(`40-0012-${Code[name].toString(16).slice(-4)}`)
    // Closes the dialog whichever button stands last, so that the next phone starts without one.
    // The check after the loop proves it.
    buttons.at(-1)!.act()
  }
  expect(openModals).toEqual([])
})

test('a mistyped number is told apart only since iOS 11, and only the RK series has one', () => {
  // Just below the limit, while the 11 further down is the limit itself. The table above uses 14
  // and so sees the newer words.
  usePhone('iOS', '10.3.1')
  fail(Code.INVALID_PARAMETER)
  expect(shown()!.lines).toEqual(silent)
  press('BTN_OK')
  usePhone('iOS', '11')
  // The words come from the code and the phone, but the name lacks RK, so the dialog is the plain
  // one: it closes with OK and leads to the choice of the model.
  fail(Code.INVALID_PARAMETER, 'T-60 SIM 000303')
  expect(shown()!.lines).toEqual(['EMSG_MISS_INPUT_PINCODE'])
  press('BTN_OK')
  expect(history.currentRouteName()).toBe('/pairing-select-Model')
})

test('every way out leads where the advice can be followed', () => {
  usePhone('iOS', '17.5')
  fail(Code.INVALID_PARAMETER)
  press('BTN_RETRY')
  // Retry reloads because the search is still the current route.
  expect(reload).toHaveBeenCalledTimes(1)
  fail(Code.PERIPHERAL_NOT_FOUND)
  press('BTN_SOLUTION')
  // The address starts with that of the portal, so only the part from the translation is compared.
  expect(open).toHaveBeenCalledWith(expect.stringContaining('URL_UNPAIR_GUIDANCE'), '_external_browser', '')
  // One reload from the retry above and one from this button, which restarts the search while the
  // guidance is open in the browser.
  expect(reload).toHaveBeenCalledTimes(2)
  expect(sendEvent).toHaveBeenCalledWith({
    eventCategory: 'Pairing',
    eventAction: 'CheckedUnpairGuidance',
    eventLabel: 'runner',
  })
  fail(Code.COMMAND_FLASH_LOCKED)
  press('BTN_GUIDANCE')
  // The history has gone back to the procedure, so the search is no longer current. The next step
  // relies on that.
  expect(history.currentRouteName()).toBe('/pairing-procedure')
  fail(Code.PERIPHERAL_NOT_FOUND)
  press('BTN_SOLUTION')
  // Still two: the solution button leaves a screen other than the search as it is.
  expect(reload).toHaveBeenCalledTimes(2)
})

test('the database and the web have their own words', () => {
  usePhone('Android', '14')
  // Builds an error with a database part, a web part or neither, and returns its first line and
  // its code. OK is pressed before returning, so the next call finds no old dialog.
  const show = (database: number | null, web: WebErrorCode | null) => {
    const databaseError = database && Object.assign(new DatastoreComponentServiceError(), { errorCode: database })
    const webError = web && ({ errorCode: web } as WebManagerError)
    support.notifyError(new SyncUsecaseError(databaseError || null, null, webError || null, null), 'RK 123')
    const { lines, code } = shown()!
    press('BTN_OK')
    return [lines[0], code]
  }
  // Of 0x900002 the last four digits, 0002, end the code and the leading 90 opens it. The middle
  // part is the same as for errors of the watch.
  expect(show(0x900002, null)).toEqual(['EMSG_DB_READ', '90-0012-0002'])
  expect(show(null, WebErrorCode.COMMON_SYSTEM_MAINTENANCE)[0]).toBe('EMSG_MAINTENANCE')
  expect(show(null, WebErrorCode.TIME_OUT_ERROR)[0]).toBe('EMSG_WEB_COM')
  expect(show(null, WebErrorCode.OTHER_ERROR)[0]).toBe('EMSG_WEB_OTHER_ERROR')
  // An error without a cause still gets words, but no code.
  expect(show(null, null)).toEqual(['EMSG_WEB_OTHER_ERROR', null])
})

test('a phone that asks for a number is announced on iPhones, and explained on others that take long', async () => {
  usePhone('iOS', '17.5')
  // Neither call may open anything: the window is not for iPhones, and the announcement is not for
  // a watch without RK in its name.
  support.openSupportWindow('RK 123')
  await support.announceIosUserInputPinCode('T-60 SIM 000303')
  expect(openModals).toEqual([])
  // Not awaited yet, because the promise stays open until OK is pressed two lines on.
  const announced = support.announceIosUserInputPinCode('RK 123')
  expect(shown()!.custom!.markup).toContain('STR_PAIRING-SUPPORT-006')
  press('BTN_OK')
  await announced
  usePhone('Android', '14')
  await support.announceIosUserInputPinCode('RK 123')
  support.openSupportWindow('T-60 SIM 000303')
  expect(openModals).toEqual([])
  support.openSupportWindow('RK 123')
  // A second opening must not lay another window over the first, or the single close below would
  // leave one behind.
  support.openSupportWindow('RK 123')
  expect(openModals.length).toBe(1)
  support.closeSupportWindow()
  expect(openModals).toEqual([])
})
