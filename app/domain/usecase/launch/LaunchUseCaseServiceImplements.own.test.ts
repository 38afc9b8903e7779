/*
 * Launches the app on a shell whose every call fails, and checks the message that the user gets.
 */
import { expect, test, vi } from 'vitest'
import { openModals } from '@/base/modals'
import { Registry } from '@/base/registry'
import { changeLanguage } from '@/base/translation'
import { app } from '@/module'

test('a database that can’t be opened is shown with its code, and the launch stays', async () => {
  vi.useFakeTimers()
  await changeLanguage('en')
  globalThis.nativeShell = {
    platform: 'iOS',
    // Fails in a later microtask, as a real shell answers after the call has returned.
    exec: (_, failure) => void Promise.resolve('{"errorCode":9437186}').then(failure),
  }
  const launch = new Registry(app).get('launchUseCaseService').start()
  // Gets past the pause of one second with which start begins.
  await vi.advanceTimersByTimeAsync(1000)
  await launch
  expect(openModals.map((modal) => modal.values)).toMatchObject([
    { lines: ['Orvanta can’t start', expect.stringContaining('full')], code: '90-0000-0002' },
  ])
})
