// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { DateUtil } from '@/domain/entity/graph/forScreens'
import { drawFillGraph } from './drawFillGraph'
import type { CurveSettings } from './GraphSettings'

const host = document.createElement('div')
// jsdom lays nothing out and would report 0. 340 by 140 less the margins leaves a field of 300 by
// 100, so a value up to 100 takes one pixel per unit.
vi.spyOn(host, 'clientWidth', 'get').mockReturnValue(340)
vi.spyOn(host, 'clientHeight', 'get').mockReturnValue(140)
// The tests share one host, and a graph is added to what is already there.
beforeEach(() => host.replaceChildren())

const evening = DateUtil.parse('2024-06-08T23:00:00')!
/**
 * The range ends a minute before the full hour, so five hours span 299 minutes and get five hourly
 * ticks, not six.
 */
const settingsFor = (hours: number, more: Partial<CurveSettings> = {}): CurveSettings => ({
  from: evening,
  to: evening.add(hours * 60 - 1, 'minute'),
  step: 60,
  most: 100,
  margin: { left: 30, right: 10, top: 20, bottom: 20 },
  writeDate: (time) => time.format('H:mm'),
  writeValue: String,
  ...more,
})
const labels = (selector: string) => [...host.querySelectorAll(`${selector} text`)].map((one) => one.textContent)
const stops = () => [...host.querySelectorAll('stop')]

test('a night changes its colour with the depth of sleep, and names its two ends', () => {
  const types = ['other', 'deep', 'deep', 'light', 'light']
  // The first hour has no value but still has a type, which starts a stripe of its own.
  const points = types.map((type, hour) => ({ date: evening.add(hour, 'hour'), value: hour ? 60 : null, type }))
  const dates = [evening.add(18, 'minute'), evening.add(4, 'hour')]
  const edges = { dates, write: (time: (typeof dates)[number]) => time.format('H:mm') }
  // A dot as label leaves a bare tick, so the regular axis has no text and just the two ends are
  // named.
  drawFillGraph(host, points, settingsFor(5, { edges, writeDate: () => '·' }))
  expect(labels('.edges')).toEqual(['23:18', '3:00'])
  expect(labels('.x-axis:not(.edges)')).toEqual([])
  const tones = stops().map((stop) => /--([-\w]+)/.exec(stop.style.cssText)![1])
  // Five points form three runs of equal type, and each stripe has a stop at both its edges.
  expect(tones).toEqual(['soft', 'soft', 'm-sleep', 'm-sleep', 'm-sleep-2', 'm-sleep-2'])
  // The line starts at the second point: 30 + 300 * 60 / 299 is 90.2, and the value 60 lies 40
  // pixels below the top margin of 20.
  expect(host.querySelector('.line')?.getAttribute('d')).toMatch(/^M90\.2 60L/)
})

test('a pulse changes its colour at the limits', () => {
  const points = [0, 1].map((hour) => ({ date: evening.add(hour, 'hour'), value: 90, type: 'none' }))
  drawFillGraph(host, points, settingsFor(2, { limits: { lower: 50, upper: 75 } }))
  const heights = stops().map((stop) => Math.round(Number(stop.getAttribute('offset')) * 140))
  // The limit 75 lies at pixel 20 + 25 = 45, and 50 at 70. Offsets are shares of the whole height
  // of 140, not of the field.
  expect(heights).toEqual([0, 45, 45, 70, 70, 140])
  expect(host.querySelectorAll('.limit')).toHaveLength(2)
})
