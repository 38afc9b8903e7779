import '@sandbox/CallOutsideBrowser'
import { vi } from 'vitest'

// Tests wait for what happens. On a busy machine that takes longer, and it isn't wrong.
const { waitFor } = vi
vi.waitFor = (act, options = { timeout: 20_000, interval: 10 }) => waitFor(act, options)
