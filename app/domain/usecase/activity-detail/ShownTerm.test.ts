/*
 * Checks how a day, week or month is titled, how far it can be moved and where a jump ends,
 * against a clock that stands still. Each case gets its term from open, which sets the clock
 * before it builds the term, since the term compares itself with the present day. The expected
 * days show both limits: the oldest day on one side and today on the other.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { isoDay, localDate } from '@/base/dates'
import { changeLanguage, translate } from '@/base/translation'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { ShownTerm, TermMove } from './ShownTerm'
import { ActivityDetailDispModeType } from './terms'

const { DISP_MODE_DAY: DAY, DISP_MODE_WEEK: WEEK, DISP_MODE_MONTH: MONTH } = ActivityDetailDispModeType
const { SUNDAY, MONDAY } = WeekdayId
afterEach(() => void vi.useRealTimers())

/**
 * Only Date is faked, so timers and promises still run. The clock has to be set before showAs,
 * which already limits the term to today and moves a week to its first day.
 */
function open(mode: ActivityDetailDispModeType, day: string, weekdayId = MONDAY, today = '2024-03-20'): ShownTerm {
  vi.useFakeTimers({ now: localDate(today)!.set({ hour: 9 }).toJSDate(), toFake: ['Date'] })
  const shown = new ShownTerm(localDate(day)!, weekdayId)
  shown.showAs(mode as ShownTerm['mode'])
  return shown
}

// A week takes its year from its first day: the one around 2012-01-01 begins on 12 / 26 and is
// titled 2011.
test.each([
  [DAY, '2024-03-09', MONDAY, '3 / 9', '2024'],
  [WEEK, '2024-03-09', SUNDAY, '3 / 3 - 3 / 9', '2024'],
  [WEEK, '2024-03-10', MONDAY, '3 / 4 - 3 / 10', '2024'],
  [WEEK, '2012-01-01', MONDAY, '12 / 26 - 1 / 1', '2011'],
  [MONTH, '2024-03-09', MONDAY, '3', '2024'],
])('mode %i shows %s with weeks from %i as %s', (mode, day, weekdayId, term, year) => {
  expect(open(mode, day, weekdayId).title).toEqual({ term, year })
})

test.each([
  ['en', '3 / 9 2024'],
  ['fr-CA', '3 / 9 2024'],
  ['ja', '2024 3 / 9'],
  ['zh-TW', '2024 3 / 9'],
] as const)('who reads %s is told of the latest entries from %s', async (language, day) => {
  await changeLanguage(language)
  expect(translate('STR_DAILY_ACTIVITY-LATEST', open(DAY, '2024-03-09').title)).toContain(day)
})

// Null stands for a direction that is closed. With today at 2024-03-20, a month after 2024-02-25
// would be 2024-03-25, so the term stops at today, while 2024-02-19 still reaches 2024-03-19.
test.each([
  [DAY, '2024-03-19', SUNDAY, '2024-03-18', '2024-03-20'],
  [DAY, '2024-03-20', SUNDAY, '2024-03-19', null],
  [DAY, '2012-01-01', SUNDAY, null, '2012-01-02'],
  [WEEK, '2024-03-20', MONDAY, '2024-03-11', null],
  [WEEK, '2012-01-08', SUNDAY, '2012-01-01', '2012-01-15'],
  [WEEK, '2012-01-07', SUNDAY, null, '2012-01-08'],
  // The oldest week begins before the oldest day.
  [WEEK, '2012-01-02', MONDAY, '2012-01-01', '2012-01-09'],
  [WEEK, '2012-01-01', MONDAY, null, '2012-01-02'],
  // A month later may be a day to come.
  [MONTH, '2024-02-25', MONDAY, '2024-01-25', '2024-03-20'],
  [MONTH, '2024-02-19', MONDAY, '2024-01-19', '2024-03-19'],
  [MONTH, '2024-01-31', MONDAY, '2023-12-31', '2024-02-29'],
  [MONTH, '2024-03-01', MONDAY, '2024-02-01', null],
  [MONTH, '2012-01-15', MONDAY, null, '2012-02-15'],
])('mode %i, from %s with weeks from %i back to %s and on to %s', (mode, day, weekdayId, before, after) => {
  const moves = [TermMove.PREVIOUS, TermMove.NEXT]
  const reached = moves.map((move) => {
    // Both directions start from a fresh term, or the second would go on from where the first one
    // ended.
    const shown = open(mode, day, weekdayId)
    const canMove = shown.canMove(move)
    const from = isoDay(shown.reference)
    shown.move(move)
    // An arrow that leads nowhere moves nothing.
    expect(isoDay(shown.reference) === from).toBe(!canMove)
    return canMove ? isoDay(shown.reference) : null
  })
  expect(reached).toEqual([before, after])
})

// A month before 2024-03-31 is 2024-02-29, so that day counts as late and leads to today; adding a
// month alone would end at 2024-03-29.
test('on the last day of a longer month the next one is today', () => {
  const shown = open(MONTH, '2024-02-29', MONDAY, '2024-03-31')
  shown.move(TermMove.NEXT)
  expect(isoDay(shown.reference)).toBe('2024-03-31')
})

// Days outside the limits are first brought to the nearest one: 2024-04-01 becomes 2024-03-20,
// whose week begins on 2024-03-18.
test.each([
  ['2024-04-01', '2024-03-18'],
  ['2011-05-01', '2011-12-26'],
  ['2024-03-06', '2024-03-04'],
])('a jump to %s shows the week from %s', (day, first) => {
  const shown = open(WEEK, '2024-03-09')
  shown.jumpTo(localDate(day)!)
  expect(shown.days.from).toBe(first)
})
