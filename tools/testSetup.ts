import '@sandbox/CallOutsideBrowser'
import { vi } from 'vitest'
import { patience } from './patience'

const { waitFor, waitUntil } = vi
const usual = { timeout: patience.event, interval: 10 }
vi.waitFor = (act, options = usual) => waitFor(act, options)
vi.waitUntil = (act, options = usual) => waitUntil(act, options)
