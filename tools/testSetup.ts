import '@sandbox/CallOutsideBrowser'
import { afterAll, vi } from 'vitest'
import { changeLanguage, currentLanguage } from '@/base/translation'
import { patience } from './patience'

const { waitFor, waitUntil } = vi
const usual = { timeout: patience.event, interval: 10 }
vi.waitFor = (act, options = usual) => waitFor(act, options)
vi.waitUntil = (act, options = usual) => waitUntil(act, options)

// The next file may be read in the same world, and by somebody who expects English.
afterAll(async () => {
  // To load its texts asks for a drawing, which would come after the page has gone.
  if (currentLanguage() !== 'en') await changeLanguage('en')
})
