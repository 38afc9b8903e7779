/*
 * Walks a period through changes of mode and steps of the arrows, and compares the first and last
 * day it ends on. Each walk starts from a faked today, so the expected days are fixed. The cases
 * cover months of unequal length, the leap day, and both ends of the time that can be shown.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { isoDay } from '@/base/dates'
import { BodyConditionDispModeType, ShownPeriod } from './ShownPeriod'

const { DISP_MODE_1MONTH: MONTH, DISP_MODE_3MONTH: QUARTER, DISP_MODE_1YEAR: YEAR } = BodyConditionDispModeType
type Step = BodyConditionDispModeType | 'back' | 'forward' | 'today'

const steps = {
  back: (period: ShownPeriod) => period.goBack(),
  forward: (period: ShownPeriod) => period.goForward(),
  today: (period: ShownPeriod) => period.goToToday(),
}
/**
 * The clock has to be set first, because the constructor already goes to today. An hour in the
 * evening shows that the time of day doesn't matter.
 */
const openOn = (day: string): ShownPeriod => {
  vi.useFakeTimers({ now: new Date(`${day}T18:42:00`) })
  return new ShownPeriod()
}
const go = (period: ShownPeriod, ...way: Step[]): string => {
  for (const step of way) {
    // The mode of one month is 0, so the type has to decide here, not whether the step is truthy.
    if (typeof step === 'number') period.showAs(step)
    else steps[step](period)
  }
  return `${isoDay(period.start)} ${isoDay(period.end)}`
}
afterEach(() => vi.useRealTimers())

// Three months back from 15 March: the current block begins on 1 January, so the new one ends on
// 31 December and starts on 1 October.
test.each<[day: string, way: Step[], period: string]>([
  ['2024-03-15', [], '2024-02-16 2024-03-15'],
  ['2024-03-31', [], '2024-03-01 2024-03-31'],
  ['2024-03-15', ['forward'], '2024-03-01 2024-03-31'],
  ['2024-03-15', ['back'], '2024-02-01 2024-02-29'],
  ['2024-03-15', ['back', 'today'], '2024-02-16 2024-03-15'],
  ['2024-03-15', ['back', QUARTER], '2023-12-01 2024-02-29'],
  ['2024-03-15', ['back', YEAR], '2023-03-01 2024-02-29'],
  ['2024-03-15', [QUARTER], '2023-12-16 2024-03-15'],
  ['2023-05-31', [QUARTER], '2023-03-01 2023-05-31'],
  ['2024-03-15', [QUARTER, 'back'], '2023-10-01 2023-12-31'],
  ['2024-03-15', [QUARTER, 'back', 'forward'], '2024-01-01 2024-03-31'],
  // A month that is still to come isn't shown.
  ['2024-03-15', [QUARTER, 'forward', MONTH], '2024-02-16 2024-03-15'],
  ['2024-02-29', [YEAR], '2023-03-01 2024-02-29'],
  ['2024-02-29', [YEAR, 'forward', 'forward'], '2024-01-01 2024-12-31'],
  ['2024-02-29', [YEAR, 'back'], '2023-01-01 2023-12-31'],
  ['2012-02-10', ['back', 'back', QUARTER, 'back'], '2012-01-01 2012-03-31'],
])('on %s the way %j leads to %s', (day, way, period) => expect(go(openOn(day), ...way)).toBe(period))

test('the arrows lead as far as there are days', () => {
  const period = openOn('2024-03-15')
  const arrows = () => [period.canGoBack(), period.canGoForward()]
  expect(arrows()).toEqual([true, true])
  go(period, 'forward')
  expect(arrows()).toEqual([true, false])
  // From March 2024 it takes 146 steps to January 2012; the others must change nothing.
  go(period, ...Array<Step>(200).fill('back'))
  expect([...arrows(), isoDay(period.start)]).toEqual([false, true, '2012-01-01'])
})
