import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isoDay } from '@/base/dates'
import { UnitSystem, WeekdayId } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { DispMode } from '@/domain/usecase/calendar/DispMode'
import type { TermFigures } from '@/domain/usecase/calendar/WorkoutCalendarTermsDataUseCaseServiceImplement'
import type { CustomResult } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import { WorkoutCalendarController } from './WorkoutCalendarController'

type Given = ConstructorParameters<typeof WorkoutCalendarController>

/** The answers of the database, each to be given when a test wants it. */
let asked: { event: WorkoutEvent; month: string; answer: (figures: TermFigures) => void }[]
/**
 * What the picker will answer, month before year, because the title in the language of the tests
 * doesn't begin with the year.
 */
let chosen: readonly number[]
/**
 * A day may hold a promise that a test ends later. Days not named here have no workouts.
 */
let rows: Record<string, Promise<unknown[]>>
const days = {
  lastShowDay: null as string | null,
  setUserId: () => {},
  cancelWebCommunication: () => {},
  getWorkouts: () => [],
  getWorkoutIDListWithTerm: async () => {},
  getWorkoutInfoListSelectDate: async (day: string) => rows[day] ?? [],
  getActivityData: async () => null,
  getGPSDataFromWeb: async () => {},
}

function open(lastShowDay: string | null = null): WorkoutCalendarController {
  days.lastShowDay = lastShowDay
  const given = [
    days,
    {
      getMonthlyDistanceData: ({ from }: { from: string }, event: WorkoutEvent) =>
        new Promise((answer) => asked.push({ event, month: from.slice(0, 7), answer })),
      getWeeklyDistanceData: async () => [],
    },
    { getCalendarDispMode: async () => DispMode.DIST, getDispSettingOptions: async () => [], setCalendarDispMode() {} },
    { getUserId: () => 'runner', getWeekdayId: () => WeekdayId.MONDAY, getUnitSystem: () => UnitSystem.METRIC },
    {
      custom: (_: unknown, done: (result: CustomResult) => void) => done(chosen.map((value) => ({ value, index: 0 }))),
    },
    {},
    {},
    {},
    {},
  ] as unknown[]
  // The nine services come in the order of the constructor, followed by the six weeks in sight.
  return new WorkoutCalendarController(...([...given, 6] as Given))
}
const shown = (screen: WorkoutCalendarController) => isoDay(screen.showMonth)

beforeEach(() => {
  vi.stubGlobal('document', new EventTarget())
  // The clock must be set before a screen is made, which reads today at once and puts off its
  // further weeks by a timer.
  vi.useFakeTimers({ now: new Date('2024-06-21T12:00:00+09:00') })
  asked = []
  rows = {}
})
afterEach(() => void vi.useRealTimers())

test.each([
  [null, '2024-06-01'],
  ['2012-02-09', '2012-02-01'],
  ['2011-08-01', '2012-01-01'],
  ['2024-08-01', '2024-06-01'],
])('who was last at %s sees the month of %s', (last, month) => {
  const screen = open(last)
  expect(shown(screen)).toBe(month)
  // Only the month is moved into the range of the calendar. The chosen day stays what it was, even
  // before 2012 or after today.
  expect(screen.lastShowDay).toBe(last ?? '2024-06-21')
})

test('figures that come late for another sport or month are shown by none', async () => {
  const screen = open()
  // The mode is read first and the figures after it, so the first question is asked only once the
  // timers and promises have run.
  await vi.runAllTimersAsync()
  screen.changeShowItem(DispMode.RUN)
  screen.changeShowItem(DispMode.DIST)
  screen.move(-1)
  const figures = { distance: 5000, goal: 0 }
  expect(asked.map(({ event, month }) => [event, month])).toEqual([
    [WorkoutEvent.UN_DEFINE, '2024-06'],
    [WorkoutEvent.RUN, '2024-06'],
    [WorkoutEvent.UN_DEFINE, '2024-06'],
    [WorkoutEvent.UN_DEFINE, '2024-05'],
  ])
  // May answers first and the three older questions after it. Were the last answer simply taken,
  // the figures would end as 1 and 1.
  asked[3].answer(figures)
  for (const { answer } of asked.slice(0, 3)) answer({ distance: 1, goal: 1 })
  await vi.runAllTimersAsync()
  expect(screen.monthFigures).toEqual(figures)
})

test('the months end today, also once today is another day, and begin in 2012', () => {
  const screen = open()
  expect([screen.canMove(1), screen.canMove(-1)]).toEqual([false, true])
  // One minute into July in Japan; the test counts on a local zone where the new month has begun.
  vi.setSystemTime(new Date('2024-07-01T00:01:00+09:00'))
  screen.todayButton()
  expect([shown(screen), screen.today]).toEqual(['2024-07-01', '2024-07-01'])
  chosen = [12, 2024]
  screen.changeMonthByPicker()
  // December 2024 is still to come, so the choice ends at the month of today.
  expect(shown(screen)).toBe('2024-07-01')
  chosen = [1, 2012]
  screen.changeMonthByPicker()
  expect([shown(screen), screen.canMove(-1)]).toEqual(['2012-01-01', false])
  // Turning to another month doesn't choose a day, so the one from the button stays.
  expect(screen.lastShowDay).toBe('2024-07-01')
})

test('whoever comes back to the app on another day sees that day marked', () => {
  const screen = open()
  vi.setSystemTime(new Date('2024-07-01T07:00:00+09:00'))
  document.dispatchEvent(new Event('resume'))
  // June is still on show, but now there is a month after it.
  expect([screen.today, screen.canMove(1)]).toEqual(['2024-07-01', true])
})

test('the workouts of a day that is no longer chosen don’t appear', async () => {
  const screen = open()
  let answer: (workouts: unknown[]) => void = () => {}
  rows = { '2024-06-03': new Promise((end) => (answer = end)), '2024-06-04': Promise.resolve(['ride']) }
  // Both days are asked for before either has answered. The second answers first, and the first
  // must then change nothing.
  void screen.selectCell('2024-06-03')
  void screen.selectCell('2024-06-04')
  await vi.runAllTimersAsync()
  answer(['run'])
  await vi.runAllTimersAsync()
  expect(screen.showWorkouts).toEqual(['ride'])
})
