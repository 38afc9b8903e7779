import { expect, test, vi } from 'vitest'
import { openModals, type Modal } from '@/base/modals'
import { ModalDialogServiceImplement, type MessageDialog } from './ModalDialogServiceImplement'

const dialogs = new ModalDialogServiceImplement()
const shown = () => (openModals as Modal<MessageDialog>[]).map((modal) => modal.values)

test('a button acts once, after its dialog has gone, however often it is tapped', () => {
  const act = vi.fn(() => expect(shown()).toEqual([]))
  dialogs.dialogOpen('', 'Delete?', null, null, act, 'BTN_OK')
  const [button] = shown()[0].buttons
  button.act()
  button.act()
  expect(act).toHaveBeenCalledTimes(1)
})

test('a second button needs its action and its title; a third one then stands on a row of its own', () => {
  const nothing = () => {}
  dialogs.dialogOpen('', 'Delete?', nothing, null, nothing, 'Yes')
  dialogs.dialogOpen('', 'Agree?', nothing, 'No', nothing, 'Yes', nothing, 'Details')
  const buttons = shown().map((dialog) => dialog.buttons.map(({ title, isApart }) => (isApart ? `/${title}` : title)))
  openModals.forEach((modal) => modal.close())
  expect(buttons).toEqual([['Yes'], ['No', 'Yes', '/Details']])
})
