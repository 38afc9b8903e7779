/*
 * Calls openBrowser twice for each address, with the portal on http and then on https, and
 * compares whether a window came back.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { openBrowser } from './browser'
import { ServerSettings } from './ServerSettings'

/**
 * A shallow copy will do, because the test replaces Portal instead of changing it.
 */
const usual = { ...ServerSettings }
afterEach(() => {
  Object.assign(ServerSettings, usual)
  vi.unstubAllGlobals()
})

test.each([
  ['https://example.com/authorize?client=1', true, true],
  ['resource/static-contents/en/pairing.html', true, true],
  ['http://example.com/', true, false],
  ['javascript:nativeShell.exec()', false, false],
  [' java\tscript:nativeShell.exec()', false, false],
  ['data:text/html,<script>nativeShell.exec()</script>', false, false],
  ['https://', false, false],
])('%s opens with local servers: %s, and in a release: %s', (address, ...expected) => {
  vi.stubGlobal('window', { open: () => 'window' })
  const opens = ['http://localhost', 'https://portal.example'].map((DOMAIN) => {
    Object.assign(ServerSettings, { Portal: { ...usual.Portal, DOMAIN } })
    return openBrowser(address, '_system') !== null
  })
  expect(opens).toEqual(expected)
})
