import { DateTime, isoDay } from '@/base/dates'
import { openModals } from '@/base/modals'
import { onShellEvent } from '@/base/shell'

/**
 * Acts when somebody comes back to the app on another day, with the day that was today before: a screen that still shows
 * it goes on to the new one. Whoever left a dialog open finishes that first. Answers how to stop.
 */
export function onNewDay(act: (former: string) => void): () => void {
  let today = isoDay(DateTime.local())
  return onShellEvent('resume', () => {
    const former = today
    if (former === isoDay(DateTime.local()) || openModals.length) return
    today = isoDay(DateTime.local())
    act(former)
  })
}
