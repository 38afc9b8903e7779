import '@sandbox/CallOutsideBrowser'
import { afterAll, vi } from 'vitest'
import { changeLanguage } from '@/base/translation'
import { patience } from './patience'

const { waitFor, waitUntil } = vi
const usual = { timeout: patience.event, interval: 10 }
vi.waitFor = (act, options = usual) => waitFor(act, options)
vi.waitUntil = (act, options = usual) => waitUntil(act, options)

// The next file may be read in the same world, and by somebody who expects English.
afterAll(() => changeLanguage('en'))
