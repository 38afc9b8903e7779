// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { BrowserStorageKeys } from './BrowserStorageKeys'
import { BrowserStorageServiceImplement } from './BrowserStorageServiceImplement'

const storage = new BrowserStorageServiceImplement()
const key = BrowserStorageKeys.UnreadNotice

// Each pair is what is stored and what is read. Reading through a new instance leaves out the
// values held in memory, so the result comes from `localStorage`. Undefined turns into null, and
// 09:30 at +09:00 comes back as the text of 00:30 UTC.
test.each([
  [false, false],
  [0, 0],
  ['', ''],
  [null, null],
  [undefined, null],
  [{ at: parseDate('2024-05-01T09:30:00+09:00') }, { at: '2024-05-01T00:30:00.000Z' }],
])('%j is there again after a restart', (value, read) => {
  storage.setItem(key, value)
  expect(new BrowserStorageServiceImplement().getItem(key)).toEqual(read)
})

test('what was removed or never kept is null, and neighbours stay', () => {
  storage.setItem(key, 1)
  storage.setItem('other', 2)
  storage.removeItem(key)
  expect([key, 'other', 'never'].map((one) => storage.getItem(one))).toEqual([null, 2, null])
  // Removing writes the text `null` under the prefixed key instead of deleting the entry.
  expect(localStorage.getItem('com.velmora.orvanta.browser-storage.unread-notice')).toBe('null')
})

test('what finds no room is known until the app ends, and then what stood there before', () => {
  storage.setItem(key, 'before')
  const refused = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  expect(storage.setItem(key, 'now')).toBe(false)
  expect([storage, new BrowserStorageServiceImplement()].map((one) => one.getItem(key))).toEqual(['now', 'before'])
  refused.mockRestore()
  // Once there is room again, a successful write has to drop the value held in memory; otherwise
  // `now` would keep hiding `later`.
  expect([storage.setItem(key, 'later'), storage.getItem(key)]).toEqual([true, 'later'])
})
