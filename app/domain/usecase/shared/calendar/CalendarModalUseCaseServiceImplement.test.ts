/*
 * Plays the calendar's page by calling the values of the topmost modal, and checks which months
 * are asked for and what the caller is told. StepColors notes each range asked for, and its answer
 * can be replaced by a test. Each test starts with an open calendar and no known days.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime, formatDate } from '@/base/dates'
import { openModals, type Modal } from '@/base/modals'
import { CalendarModalUseCaseServiceImplement, type CalendarModal } from './CalendarModalUseCaseServiceImplement'
import { ColoringLogic, type DateValues } from './ColoringLogic'

class StepColors extends ColoringLogic<number> {
  readonly asked: string[] = []
  answer: () => Promise<DateValues<number>> = () => Promise.resolve({ '2017-05-03': 9000 })

  getDateValueDict(from: DateTime, to: DateTime) {
    this.asked.push(`${formatDate(from, 'YYYY-MM-DD')} ${formatDate(to, 'YYYY-MM-DD')}`)
    return this.answer()
  }

  getEventDateColor(steps: number | null) {
    return steps && steps > 5000 ? 'green' : null
  }
}

let calendar: CalendarModalUseCaseServiceImplement
let logic: StepColors
const shown = () => (openModals.at(-1) as Modal<CalendarModal>).values
const show = async (...months: [number, number][]) => {
  for (const [year, month] of months) {
    shown().onMonthShown(DateTime.local(year, month, 1))
    // Colours are stored after the answer's promise has settled. Giving way here lets that happen
    // before the next month is shown, which must find the days known.
    await Promise.resolve()
    await Promise.resolve()
  }
}

beforeEach(() => {
  calendar = new CalendarModalUseCaseServiceImplement()
  logic = new StepColors(6)
  calendar.openCalendarModal(
    () => {},
    () => {},
    null,
    logic,
  )
})
afterEach(() => openModals.forEach((modal) => modal.close()))

test('colours are asked for some months at once, and never twice', async () => {
  await show([2017, 5], [2016, 11], [2017, 3])
  // May reaches back six months to December, November then takes June to November, and March is
  // already known, so there are two requests for three months.
  expect(logic.asked).toEqual(['2016-12-01 2017-05-31', '2016-06-01 2016-11-30'])
  await show([2017, 7])
  // July would reach back to February but stops at June, since May is known.
  expect(logic.asked.at(-1)).toBe('2017-06-01 2017-07-31')
  expect([shown().colorOf('2017-05-03'), shown().colorOf('2017-05-04')]).toEqual(['green', undefined])
  calendar.clearColoringData()
  expect(shown().colorOf('2017-05-03')).toBeUndefined()
  await show([2017, 5])
  // Three requests came before the clearing, and May is the fourth because nothing counts as known
  // any more.
  expect(logic.asked).toHaveLength(4)
})

test('what could not be read is asked for again', async () => {
  logic.answer = () => Promise.reject(new Error('busy'))
  await show([2017, 5], [2017, 5])
  expect(logic.asked).toHaveLength(2)
})

test('a choice is handed over, then the end is told; turning it down only tells the end', () => {
  const told: string[] = []
  const open = () =>
    calendar.openCalendarModal(
      (date) => told.push(formatDate(date, 'YYYY-MM-DD HH:mm')),
      () => told.push('closed'),
    )
  open()
  // Taken once, so the second choice goes to the calendar that the first has already closed, and
  // it is ignored.
  const { onDateSelected } = shown()
  onDateSelected(DateTime.local(2017, 5, 3))
  onDateSelected(DateTime.local(2017, 5, 4))
  open()
  openModals.at(-1)!.dismiss()
  expect(told).toEqual(['2017-05-03 00:00', 'closed', 'closed'])
})
