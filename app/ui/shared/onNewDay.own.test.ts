/*
 * Tests that screens showing today move on to the new day when the app resumes after midnight,
 * while a day chosen on purpose stays. The clock is set forward by a day and a `resume` event is
 * sent to the document, or a screen is made anew. Each test starts with the dashboard and the
 * activity screen in the history.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DateTime, isoDay } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { openModal } from '@/base/modals'
import { ActivityDetailController } from '@/ui/activity-detail/ActivityDetailController'
import { MealInputController } from '@/ui/dietary-record/MealInputController'
import { SleepInputController } from '@/ui/sleep-input/SleepInputController'
import { withApp } from '@sandbox/withApp'

const { its, of } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const history = () => of.registry.get('viewHistoryUseCaseService')
const now = DateTime.local()
/**
 * Reckoned from one moment at load, so all tests compare with the same three days.
 */
const [tomorrow, today, yesterday] = [1, 0, -1].map((days) => isoDay(now.plus({ days })))
const resume = () => run(() => void document.dispatchEvent(new Event('resume')))
const sleepThrough = () => {
  vi.setSystemTime(now.plus({ days: 1 }).toMillis())
  resume()
}

beforeEach(() => {
  // A bare event target is enough to send and hear `resume`, and the mocked `replace` keeps the
  // page from being left.
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  history().push('/dashboard')
  history().push('/activity-detail')
})
// Gives back the real clock, or the next test would begin a day late.
afterEach(() => void vi.useRealTimers())

/** Opens a screen with a day, and tells which it shows. */
const screens = {
  // Each opener returns a function instead of a date, so the screen can be asked again after the
  // day has changed.
  meals(baseTime: string) {
    const screen = run(() => of.registry.make(MealInputController, { baseTime }))
    return () => screen.baseTime
  },
  sleep(baseTime: string) {
    const screen = run(() => of.registry.make(SleepInputController, { baseTime }))
    return () => screen.date
  },
  activity(selectedDate: string) {
    const screen = run(() => of.registry.make(ActivityDetailController, { selectedDate }))
    return () => screen.term.reference
  },
}

test.each(Object.entries(screens))('whoever comes back to %s on another day finds that one', (_, open) => {
  // Both screens are open at once and hear the same event. The first resume falls on the same day
  // and must change nothing.
  const shown = [today, yesterday].map(open)
  resume()
  expect(shown.map((day) => isoDay(day()))).toEqual([today, yesterday])
  sleepThrough()
  // Another day was chosen on purpose.
  expect(shown.map((day) => isoDay(day()))).toEqual([tomorrow, yesterday])
})

// With the dialog open, a resume leaves the day alone. Closing is followed by another resume, and
// only after that is the new day expected.
test('whoever was in the middle of something finishes it first', () => {
  const day = screens.meals(today)
  const dialog = openModal('dietary-record/meal-input-dialog', {})
  sleepThrough()
  expect(isoDay(day())).toBe(today)
  dialog.close()
  resume()
  expect(isoDay(day())).toBe(tomorrow)
})

// No `resume` is sent here: the day changes while the input is open, and the controller made after
// going back has to show the new one.
test('the activity follows the day, too, while an input lies over it', async () => {
  const screen = run(() => of.registry.make(ActivityDetailController, {}))
  await run(() => screen.edit('meal'))
  vi.setSystemTime(now.plus({ days: 1 }).toMillis())
  history().pop()
  const again = run(() => of.registry.make(ActivityDetailController, {}))
  expect(isoDay(again.term.reference)).toBe(tomorrow)
})
