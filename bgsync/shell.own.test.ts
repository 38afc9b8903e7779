/*
 * Tests the border between the background page and its shell: which messages the page obeys, and
 * how its own get out. The window is a bare `EventTarget` and the Android interface a mock. Both
 * must be in place before the registry creates the service, which listens and reports `ready` as
 * it is created.
 */
import { expect, test, vi } from 'vitest'
import { Registry } from '@/base/registry'
import { background } from './module'
import { sendMessage } from './resultChannel'

test('the first word of the background page is that it is ready', () => {
  const resultCallback = vi.fn()
  vi.stubGlobal('window', new EventTarget())
  globalThis.android = { resultCallback }
  new Registry(background).get('syncUsecaseService')
  expect(resultCallback.mock.calls).toEqual([['ready']])
})

test('the page obeys its shell alone', () => {
  const resultCallback = vi.fn()
  const page = new EventTarget()
  vi.stubGlobal('window', page)
  globalThis.android = { resultCallback }
  new Registry(background).get('syncUsecaseService')
  // The event has no source, so the origin alone decides; the empty one counts as the shell.
  const tell = (data: unknown, origin = '') => page.dispatchEvent(new MessageEvent('message', { data, origin }))
  const question = { category: 'activitySync', action: 'getActivitySyncProgress' }
  // None of these may be answered: a foreign origin, an action under the wrong category, a bare
  // string and null. The valid question afterwards shows that the page was listening all the
  // while.
  tell(question, 'https://somewhere.example')
  tell({ ...question, category: 'backgroundSync' })
  tell('getActivitySyncProgress')
  tell(null)
  expect(resultCallback.mock.calls).toEqual([['ready']])
  tell(question)
  expect(resultCallback).toHaveBeenLastCalledWith('activitySyncProgress', '-1')
})

test('without the Android interface messages go out as requests, and a shell that fails stops nobody', () => {
  globalThis.android = undefined
  const open = vi.fn()
  const send = vi.fn(() => {
    throw new Error('no shell')
  })
  vi.stubGlobal(
    'XMLHttpRequest',
    class {
      open = open
      send = send
    },
  )
  // Unescaped, the `&` would end the `data` parameter and the `#` the whole query.
  sendMessage('firmwareUpdateExists', { text: 'a&b=c#' })
  // Is reached only because the exception from the first `send` was caught. Without a payload the
  // text "undefined" is sent as data.
  sendMessage('ready')
  expect(open.mock.calls.map(([, address]) => address)).toEqual([
    'file:///sendmessage?type=firmwareUpdateExists&data=%7B%22text%22%3A%22a%26b%3Dc%23%22%7D',
    'file:///sendmessage?type=ready&data=undefined',
  ])
  expect(send).toHaveBeenCalledTimes(2)
})
