// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { changeLanguage, currentLanguage } from '@/base/translation'
import { TimeStyle, WeekdayId } from '@/domain/entity/constant/settings'
import { DateUtil } from '@/domain/entity/graph/forScreens'
import {
  ActivityDetailGraphUseCaseServiceImplement,
  type BarPoint,
  type GraphMode,
} from './ActivityDetailGraphUseCaseServiceImplement'
import { addImage } from './draw'

/**
 * The language is asked for at each call, so `changeLanguage` within a test reaches services that
 * were built before it.
 */
const settings = {
  getLanguage: () => currentLanguage(),
  getTimeStyle: () => TimeStyle.FULL_TENSE,
  getWeekdayId: () => WeekdayId.MONDAY,
}
const graphs = new ActivityDetailGraphUseCaseServiceImplement(settings)
const onTwelveHours = new ActivityDetailGraphUseCaseServiceImplement({
  ...settings,
  getTimeStyle: () => TimeStyle.TWELVE_TENSE,
})
const labels = (of: typeof graphs, mode: GraphMode, times: readonly string[]): string[] =>
  times.map((time) => of.setDateFormat(DateUtil.parse(time)!, mode))
const pointsAt = (...times: string[]): BarPoint[] => times.map((time) => ({ time, value: 5000 }))
const sides = { left: 50, right: 10 }

// Language and clock are shared by all tests here. The returned promise makes the runner wait
// until both are back.
afterEach(() => changeLanguage('en').then(() => vi.useRealTimers()))

// The top is 1.05 times the larger of value and goal, and at least 5. In a week 3000 steps under a
// goal of 8000 give 8400; in a day the goal doesn't count, which leaves 3150.
test.each<[GraphMode, number, number, number]>([
  ['week', 0, 0, 5],
  ['week', 10_000, 8000, 10_500],
  ['week', 3000, 8000, 8400],
  ['day', 3000, 8000, 3150],
])('in a %s with at most %d steps and a goal of %d the values reach %d', (mode, value, goalSteps, top) => {
  // The huge calorie goal would push the top above 100,000 if a graph of steps took it.
  graphs.setTargetValue('step', { goalSteps, goalCalorie: 99_999 })
  expect(graphs.getTickConfig(mode, [{ time: '', value }])).toBeCloseTo(top)
})

test('below the bars stand hours, weekdays, or the days on which weeks begin', async () => {
  const hours = ['00', '01', '12', '15', '23'].map((hour) => `2024-06-09T${hour}:00:00`)
  expect(labels(graphs, 'day', hours)).toEqual(['0', '', '12', '15', '23'])
  expect(labels(onTwelveHours, 'day', hours)).toEqual(['12 am', '', '12 pm', '3', '11'])
  // A Sunday and a Monday. With weeks that begin on Monday only the second gets its number.
  const days = ['2024-06-09T00:00:00', '2024-06-10T00:00:00']
  expect(labels(graphs, 'month', days)).toEqual(['·', '10'])
  expect(labels(graphs, '1year', days)).toEqual(['', ''])
  await changeLanguage('ja')
  expect(labels(graphs, 'week', days)).toEqual(['日', '月'])
})

test('values are written in groups of thousands, or as hours and minutes', async () => {
  const write = () => [
    graphs.setYAxisFormat(12_500, 'step', 'week', true),
    graphs.setYAxisFormat(999, 'calorie', 'day', true),
    graphs.setYAxisFormat(5400, 'sleep', 'week', true),
    graphs.setYAxisFormat(5400, 'sleep', 'day', true),
    graphs.setYAxisFormat(5400, 'sleep', 'day', false),
  ]
  // 5400 seconds are 1:30 in a week, but a day's values are plain numbers even in a sleep graph.
  // The last is empty because it isn't to be shown.
  expect(write()).toEqual(['12,500', '999', '1:30', '5,400', ''])
  await changeLanguage('fr-CA')
  expect(write()[0]).toBe('12 500')
})

// Of 300 pixels, 50 and 10 are margins; the other 240 make two rooms of 120, beginning at 50 and
// 170. Hours of the day before don't match the present, so there is no mark.
test.each<[GraphMode, readonly string[], number | undefined]>([
  ['day', ['2024-06-09T17:00:00', '2024-06-09T18:00:00'], 170],
  ['day', ['2024-06-08T17:00:00', '2024-06-08T18:00:00'], undefined],
  ['week', ['2024-06-09T00:00:00', '2024-06-10T00:00:00'], 50],
  ['3month', ['2024-05-27T00:00:00', '2024-06-03T00:00:00'], 170],
  ['1year', ['2024-05-01T00:00:00', '2024-06-01T00:00:00'], 170],
])('on a Sunday evening the mark in a %s of %j begins at %s', (mode, times, start) => {
  vi.useFakeTimers({ now: new Date(2024, 5, 9, 18, 42) })
  const x = graphs.getBarScaleX(sides, 300, pointsAt(...times))
  expect(graphs.getTodayBarX(x, mode)).toBe(start)
  const image = addImage(document.body, {})
  graphs.createTodayBar(image, 20, 30, 150, mode, x)
  // The middle of a room is 60 after its start, and the pill is 20 wide, so its left edge is at
  // start + 50.
  expect(image.querySelector('rect')?.getAttribute('x')).toBe(start === undefined ? undefined : String(start + 50))
})

test('a goal is drawn with its pennant, and none without one', () => {
  const image = addImage(document.body, {})
  // All three draws go into the same image, so the counts add up: nothing for 0 and for null, then
  // a line and a flag.
  const draw = (goalSteps: number | null): number => {
    graphs.setTargetValue('step', { goalSteps })
    const y = graphs.getScaleY(30, 150, 'week', pointsAt('2024-06-09T00:00:00'))
    graphs.createGoalLine(image, graphs.getLineScaleX(sides, 300), y)
    graphs.createGoalFlag(image, sides, y)
    return image.childElementCount
  }
  expect([draw(0), draw(null), draw(10_000)]).toEqual([0, 0, 2])
  // A goal of 10,000 makes the top 10,500. The field runs from 120 up to 30, so the line is at 120
  // - 90 × 10,000 / 10,500, about 34.3.
  expect(image.querySelector('.goalLine')?.getAttribute('d')).toMatch(/^M50 34.*H290$/)
})

test('an axis of time has round ticks and none at its end', () => {
  // Takes hours and gives the ticks back in hours, while the method itself counts in seconds.
  const hours = (count: number, id: 'sleep' | 'mind') =>
    graphs.createTimeTickValue([0, count * 3600], id).map((value) => value / 3600)
  expect([hours(12, 'sleep'), hours(4, 'mind'), hours(0, 'sleep')]).toEqual([[0, 2, 4, 6, 8, 10], [0, 2], []])
})
