/*
 * Drives the dialog service as its callers do and reads the result from the stack of open modals
 * instead of from a rendered page. Buttons are tapped by calling their act functions, and fake
 * timers stand in for the waiting times, so limits can be checked to the millisecond. One service
 * and one analytics mock serve all the tests. The dialogs share a global stack too, which is why
 * each test has to end with it emptied and the mocks cleared.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openModals, type Modal } from '@/base/modals'
import { translate } from '@/base/translation'
import type { InputDialog } from './inputDialogs'
import type { MessageDialog } from './MessageDialogs'
import { ModalDialogServiceImplement, MessageParam, OptionButton } from './ModalDialogServiceImplement'
import type { DialogButton } from './openDialog'
import type { ProgressDialog } from './ProgressDialog'
import type { Card, ContentWindow } from './windowDialogs'

const analytics = { sendException: vi.fn(), sendScreenView: vi.fn() }
const dialogs = new ModalDialogServiceImplement(analytics)
const nothing = (): void => {}
/**
 * The values of the open modals, from the lowest to the topmost. The type parameter is only a
 * cast, so the caller must know which kind of dialog it has opened.
 */
const shown = <Values = MessageDialog>(): Values[] => (openModals as Modal<Values>[]).map((modal) => modal.values)
const top = <Values = MessageDialog>(): Values => shown<Values>().at(-1)!
/**
 * A slash marks a button that stands apart, so that one list of strings shows both the order and
 * the layout.
 */
const titles = (buttons: readonly DialogButton[]) =>
  buttons.map(({ title, isApart }) => (isApart ? `/${title}` : title))
const tap = (title: string) =>
  top()
    .buttons.find((button) => button.title === title)!
    .act()

// Clearing the mocks matters because the analytics mock outlives a test, and the error test
// compares its whole list of calls.
beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
})
// A dialog left open would be counted in the next test, where the number of open ones is checked.
afterEach(() => {
  openModals.forEach((modal) => modal.close())
  vi.useRealTimers()
})

test('dialogs stand on each other; a button acts once, after its own has gone, however often it is tapped', () => {
  // The check runs inside the action: only the dialog below may be left by then, which proves that
  // closing comes before acting.
  const act = vi.fn(() => expect(shown()).toHaveLength(1))
  dialogs.messageDialogOpen(null, 'Below', null)
  dialogs.dialogOpen('', 'Delete?', null, null, act, 'BTN_OK')
  // The button is kept in a variable because top() would find the dialog below after the first
  // tap.
  const [button] = top().buttons
  button.act()
  button.act()
  expect(act).toHaveBeenCalledTimes(1)
})

test('a second button needs its action and its title; a third one then stands on a row of its own', () => {
  // An action without a title gives no button here, so only 'Yes' remains.
  dialogs.dialogOpen('', 'Delete?', nothing, null, nothing, 'Yes')
  dialogs.dialogOpen('', 'Agree?', nothing, 'No', nothing, 'Yes', nothing, 'Details', ['Really?'])
  expect(shown().map((dialog) => titles(dialog.buttons))).toEqual([['Yes'], ['Yes', 'No', '/Details']])
  expect(top().lines).toEqual(['Agree?', 'Really?'])
})

test('an error names its code, is reported once, and its way out doesn’t run the close action', () => {
  const [close, help] = [vi.fn(), vi.fn()]
  const param = new MessageParam({ name: '<i>T-400</i>' }, null)
  // The code 0x402109 becomes the text 402109 and is shown as 40-0012-2109, with the display id 12
  // padded to four digits in the middle. The filled-in name carries tags to show that parameters
  // are escaped, and the empty guidance adds no second line.
  dialogs.errorDialogOpen(['Lost {{name}}', ''], close, 0x402109, 12, null, new OptionButton('Help', help, true), param)
  expect(top()).toMatchObject({ lines: ['Lost &lt;i&gt;T-400&lt;/i&gt;'], code: '40-0012-2109', link: undefined })
  expect(titles(top().buttons)).toEqual(['Help', translate('BTN_OK')])
  tap('Help')
  expect([close, help].map((act) => act.mock.calls.length)).toEqual([0, 1])
  expect(analytics.sendException.mock.calls).toEqual([[{ errorCode: '402109', displayId: 12 }]])
  // A retry dialog leaves the help page of its pattern aside, so there is no link although 'FILE'
  // is given. Without any code it shows null and still reports an empty error.
  dialogs.errorRetryDialogOpen(['Lost', 'Stay near', 'FILE'], nothing)
  expect(top()).toMatchObject({ lines: ['Lost', 'Stay near'], code: null })
  expect(top().link).toBeUndefined()
  expect(analytics.sendException).toHaveBeenLastCalledWith({})
})

test('one waits at a time; the user can end it after ten seconds, while it still stands', () => {
  // Here the dialog must still be open when its action runs, unlike with a plain question, and the
  // action closes it itself.
  const cancel = vi.fn(() => {
    expect(shown()).toHaveLength(1)
    dialogs.waitDialogClose()
  })
  dialogs.waitDialogOpen('', 'Connecting', cancel)
  dialogs.transmittingDialogOpen('Sending', '')
  expect(shown()).toHaveLength(1)
  vi.advanceTimersByTime(9999)
  // Closes the dialog that waitDialogOpen opened, since both kinds share one place.
  dialogs.transmittingDialogClose()
  dialogs.waitDialogOpen('', 'Connecting again', cancel)
  // The first dialog's timer runs out within this step, 10,000 ms after its opening. The second
  // has stood for only 9,999 ms and must not get a button from it.
  vi.advanceTimersByTime(9999)
  expect(top().buttons).toEqual([])
  vi.advanceTimersByTime(1)
  const [button] = top().buttons
  button.act()
  button.act()
  expect(cancel).toHaveBeenCalledTimes(1)
  expect(shown()).toEqual([])
})

test('progress: preparing, running, being cancelled, complete', () => {
  const [confirm, cancel] = [vi.fn(), vi.fn()]
  const state = () => {
    const progress = top<ProgressDialog>()
    return [progress.line, progress.button?.title, !!progress.button?.isDisabled]
  }
  // The wait message starts the dialog in its preparing state, with a rate of -1 and no button. In
  // the list the total comes first: [5, 2] means item 2 of 5.
  dialogs.progressDialogOpen('Run', null, confirm, 'Done', 'OK', 'Stop', cancel, [5, 2], null, 'Wait')
  expect(top<ProgressDialog>().count).toEqual({ item: 2, of: 5 })
  expect(state()).toEqual(['Wait', undefined, false])
  // Zero is already a known rate, so it ends the preparing state.
  dialogs.setChangeProgressValue(0)
  expect(state()).toEqual(['Run', 'Stop', false])
  // Cancelling calls the action but closes nothing, so the same dialog goes on below.
  top<ProgressDialog>().button!.act()
  expect(cancel).toHaveBeenCalledTimes(1)
  dialogs.setChangeProgressStatusCancel(true)
  expect(state()).toEqual(['Run', undefined, false])
  dialogs.setChangeProgressStatusCancel(false)
  dialogs.setChangeProgressValue(80)
  // A new item sets the rate back from 80 to 0.
  dialogs.setChangeProgressItem(3)
  expect(top<ProgressDialog>()).toMatchObject({ count: { item: 3, of: 5 }, rate: 0 })
  dialogs.setChangeProgressValue(100)
  expect(state()).toEqual(['Done', 'OK', false])
  top<ProgressDialog>().button!.act()
  expect(confirm).toHaveBeenCalledTimes(1)
  expect(shown()).toEqual([])
})

test('progress that closes itself never closes the next one', () => {
  const confirm = vi.fn()
  // The last argument turns on closing by itself. An item of 0 in [5, 0] means that no count is
  // shown.
  const open = () =>
    dialogs.progressDialogOpen('Run', null, confirm, 'Done', 'OK', 'Stop', nothing, [5, 0], null, null, true)
  open()
  // Starts the 500 ms timer of the first dialog, which is then closed by hand before the timer
  // runs out.
  dialogs.setChangeProgressValue(100)
  expect(top<ProgressDialog>()).toMatchObject({ line: 'Run', button: { title: 'Stop', isDisabled: true } })
  expect(top<ProgressDialog>().count).toBeUndefined()
  dialogs.progressDialogClose()
  open()
  // The old timer fires now, while the second dialog is open, and must neither close that one nor
  // call confirm.
  vi.advanceTimersByTime(500)
  expect(shown()).toHaveLength(1)
  // Reporting completion twice starts two timers, yet confirm may run only once.
  dialogs.setChangeProgressValue(100)
  dialogs.setChangeProgressValue(100)
  vi.advanceTimersByTime(500)
  expect(confirm).toHaveBeenCalledTimes(1)
  expect(shown()).toEqual([])
})

test('a window’s contents are still there when OK is tapped, and only one document is shown', () => {
  // One modal is still open inside the action, so a caller can read what was chosen in the window
  // before it goes.
  const read = vi.fn(() => expect(shown()).toHaveLength(1))
  dialogs.modalWindowOpen('year-picker', 'Year', { year: 2017 }, nothing, read)
  top<ContentWindow>().confirm!()
  expect(read).toHaveBeenCalledTimes(1)
  dialogs.modalIframeWindowOpen('help.html', null)
  // Ignored, because a document is open already; the first one stays.
  dialogs.modalIframeWindowOpen('other.html', null)
  expect(shown<ContentWindow>().map(({ content }) => content)).toEqual([{ address: 'help.html' }])
  dialogs.modalIframeWindowClose()
  expect(shown()).toEqual([])
})

test('cards lie with the first on top, and each tells its place as it goes', () => {
  const closed = vi.fn()
  dialogs.openActivityAhievementsCards(['a.png', 'b.png', 'c.png'], ['10,000 steps'], closed)
  // The stack lists the lowest card first, so the cards are opened in reverse to get a.png on top.
  expect(shown<Card>().map(({ img }) => img)).toEqual(['c.png', 'b.png', 'a.png'])
  expect(top<Card>().content).toContain('<p class="goal">10,000 steps</p>')
  // Ends only if each click takes its card off the stack. The places then arrive as 0, 1, 2.
  while (openModals.length) top<Card>().clickAction()
  expect(closed.mock.calls).toEqual([[0], [1], [2]])
})

test('what was entered wrongly is explained, and the form returns with it', () => {
  const strategy = { unitString: () => 'km', valueRange: () => ({ min: 0, max: 9 }), validate: () => null }
  const confirm = vi.fn()
  dialogs.inputDistanceRangeDialogOpen({ strategy, minDistance: 1 }, nothing, 'No', confirm, 'Yes')
  // Stands in for the form: the buttons are built with a function that reads the entered values,
  // and here it returns a fixed result.
  const answer = (result: object) => {
    const [yes] = top<InputDialog<unknown, object>>().buttons(() => result)
    yes.act()
  }
  answer({ minDistance: undefined, maxDistance: 5, problem: 'No number' })
  expect(top().lines).toEqual(['No number'])
  tap(translate('BTN_OK'))
  // The form comes back through a timer of zero length, so the fake clock has to be moved even by
  // nothing.
  vi.advanceTimersByTime(0)
  expect(top<InputDialog<object, unknown>>().data).toEqual({ strategy, minDistance: undefined, maxDistance: 5 })
  answer({ minDistance: null, maxDistance: 5, problem: null })
  // The problem field is taken out before the caller gets the values.
  expect(confirm.mock.calls).toEqual([[{ minDistance: null, maxDistance: 5 }]])
})
