/*
 * Drives the dialogs for date ranges, distances and birth dates without a view. input builds a
 * dialog and catches the function that the controller gives to its buttons, so that a test can
 * read the result whenever a button could. The date test runs with the real calendar service and
 * answers the modal that it opens.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { DateTime, formatDate } from '@/base/dates'
import { openModals, type Modal } from '@/base/modals'
import { PFDateTimeFormat } from '@/domain/entity/constant/settings'
import {
  CalendarModalUseCaseServiceImplement,
  type CalendarModal,
} from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import type { InputDialog } from '@/domain/usecase/shared/dialog/inputDialogs'
import { InputBirthDateDialogController } from './InputBirthDateDialogController'
import { InputDateRangeDialogController } from './InputDateRangeDialogController'
import { InputDistanceRangeDialogController } from './InputDistanceRangeDialogController'

// openModals outlives a single test, so calendars left open would still be there for the next.
afterEach(() => openModals.forEach((modal) => modal.close()))

/** A dialog's data, and what its buttons would hand over now. */
function input<Data, Result>(data: Data): { dialog: InputDialog<Data, Result>; result: () => Result } {
  // Set when a controller's constructor calls buttons; result works only after that.
  let result!: () => Result
  const buttons = (read: () => Result) => {
    result = read
    return []
  }
  return { dialog: { data, buttons }, result: () => result() }
}

type Choice = ['customStartDate' | 'customEndDate', string]
// Start and end, the choices in turn, then both ends as shown. The first row chooses nothing, so
// its early start stays; in the second the same start is moved to the minimum by choosing the
// other end.
test.each<[string, string, Choice[], string, string]>([
  ['2010-05-01', '', [], '2010-05-01', ''],
  ['2010-05-01', '', [['customEndDate', '2017-05-03']], '2012-01-01', '2017-05-03'],
  ['2017-05-03', '2017-05-09', [['customEndDate', '2017-05-01']], '2017-05-01', '2017-05-01'],
  ['2017-05-03', '2017-05-09', [['customStartDate', '2017-05-10']], '2017-05-10', '2017-05-10'],
  ['2017-05-03', '', [['customEndDate', '2050-01-01']], '2017-05-03', '2042-12-31'],
])('from %j to %j, then %j: from %j to %j', (from, to, choices, newFrom, newTo) => {
  // An empty text stands for an open end.
  const date = (text: string) => (text ? DateTime.fromISO(text) : undefined)
  const { dialog, result } = input({ customStartDate: date(from), customEndDate: date(to) })
  const settings = { getDateTimeFormat: () => PFDateTimeFormat.YMD_HYPHEN }
  const vm = new InputDateRangeDialogController(settings, new CalendarModalUseCaseServiceImplement(), dialog)
  for (const [end, day] of choices) {
    // The modal opened last is the calendar for this end, and calling onDateSelected does what a
    // tap on a day would.
    vm.choose(end)
    ;(openModals.at(-1) as Modal<CalendarModal>).values.onDateSelected(date(day)!)
  }
  expect([vm.text('customStartDate'), vm.text('customEndDate')]).toEqual([newFrom, newTo])
  vm.clear('customEndDate')
  const range = result() as Record<string, DateTime | undefined>
  expect(formatDate(range.customStartDate!, 'YYYY-MM-DD')).toBe(newFrom)
  expect(range.customEndDate).toBeUndefined()
})

test('a distance stays in its range while it is typed; no bound is no mistake, no number is one', () => {
  const validate = vi.fn((value: number | undefined) => (value === undefined ? 'No number' : null))
  // Complains only of a missing number, and records what it was asked about.
  const strategy = { unitString: () => 'km', valueRange: () => ({ min: 0, max: 999.999 }), validate }
  const { dialog, result } = input({ strategy, minDistance: 5 })
  const vm = new InputDistanceRangeDialogController(dialog)
  vm.fields.minDistance.typed = '1500'
  vm.typed('minDistance')
  // maxDistance was not given and reads as null, which means no bound.
  expect(result()).toEqual({ minDistance: 999.999, maxDistance: null, problem: null })
  vm.clear('minDistance')
  vm.fields.maxDistance.typed = 'far'
  expect(result()).toEqual({ minDistance: null, maxDistance: undefined, problem: 'No number' })
  // Two reads of two fields, yet two calls: the empty field was skipped each time.
  expect(validate.mock.calls).toEqual([
    [999.999, '999.999'],
    [undefined, 'far'],
  ])
})

test('a year that no wheel shows is kept until another is chosen', () => {
  const { dialog, result } = input({ year: 1850, month: 1, date: 31 })
  const vm = new InputBirthDateDialogController(dialog)
  // 1850 lies before the oldest year listed, so the empty entry shows. Month 1 is at index 2,
  // behind the empty entry and month 0.
  expect([vm.choices.year[vm.indexOf('year')].label, vm.indexOf('month')]).toEqual(['-', 2])
  expect(result()).toEqual({ year: 1850, month: 1, date: 31 })
  // Years run backwards, so the last entry is the oldest.
  vm.choose('year', vm.choices.year.length - 1)
  expect(result()).toEqual({ year: 1900, month: 1, date: 31 })
})
