/*
 * Drives the settings menu's use case with hand-made collaborators and checks which address each
 * entry opens and in which target. The menu function builds a fresh use case, whose pairing lookup
 * answers as the test decides. The stubbed window's open is shared by the tests and emptied before
 * each.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openModals } from '@/base/modals'
import { ServerSettings } from '@/base/ServerSettings'
import { changeLanguage } from '@/base/translation'
import { CountryCode, LanguageCode } from '@/domain/entity/constant/settings'
import { SettingsUseCaseServiceImplement } from '@/domain/usecase/dashboard/SettingsUseCaseServiceImplement'
import type { MessageDialog } from '@/domain/usecase/shared/dialog/MessageDialogs'
import { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'

const open = vi.fn<(address: string, target: string) => void>()
const { DOMAIN, NEWS } = ServerSettings.Portal

beforeEach(async () => {
  open.mockClear()
  vi.stubGlobal('window', { open })
  await changeLanguage('en')
})

type Answer = (found: (watch: object | null) => void, failed: () => void) => void
function menu(answer: Answer = () => {}) {
  const notices = { noticeFlag: true, setNoticeFlagChecked: vi.fn() }
  const settings = { getLanguage: () => LanguageCode.JA, getCountry: () => CountryCode.JP }
  const useCase = new SettingsUseCaseServiceImplement(
    settings,
    notices,
    { getPairingInformation: answer },
    new ModalDialogServiceImplement(),
  )
  return { useCase, notices }
}

test.each<[string, Answer, string]>([
  ['a paired watch', (found) => found({ getDeviceName: () => 'RK-700' }), '&model=rk700'],
  ['no watch', (found) => found(null), ''],
  ['a database that fails', (_, failed) => failed(), ''],
])('help with %s', async (_, answer, parameter) => {
  // The name "RK-700" becomes "rk700" in the address, while a null watch and a failed lookup both
  // leave the parameter out. The locale is "en", from the language in use, although the settings
  // say Japanese.
  await menu(answer).useCase.openDeviceBasedHelp()
  expect(open).toHaveBeenCalledWith(`${DOMAIN}/help/?ui_locales=en${parameter}`, '_external_browser', '')
})

test('who opens the news has seen it', () => {
  const { useCase, notices } = menu()
  useCase.openNotice()
  expect(notices.setNoticeFlagChecked).toHaveBeenCalledWith(false)
  expect(open).toHaveBeenCalledWith(NEWS, '_system', '')
})

test('the question page of another company opens only for those who agree', () => {
  const completed = vi.fn()
  const { useCase } = menu()
  const dialog = () => openModals.at(-1)!.values as MessageDialog
  useCase.openQuestion(completed)
  // Turning it down tells the end once and opens nothing.
  dialog().buttons[1].act()
  expect([completed.mock.calls.length, open.mock.calls]).toEqual([1, []])
  useCase.openQuestion(completed)
  // The link opens the page about the questions and leaves the dialog usable, so its first button
  // can still agree. Only that button adds the second call of completed.
  dialog().link!.act()
  dialog().buttons[0].act()
  const questions = `${DOMAIN}/questions/`
  expect(open.mock.calls.map(([address]) => address.split('?')[0])).toEqual([`${questions}about/`, questions])
  expect(completed).toHaveBeenCalledTimes(2)
})
