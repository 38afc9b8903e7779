// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { DateType, DateUtil } from '@/domain/entity/graph/forScreens'
import { drawFillGraph } from './drawFillGraph'
import { GraphsUtil, ValueType, type GraphSettings } from './GraphsUtil'

const host = document.createElement('div')
vi.spyOn(host, 'clientWidth', 'get').mockReturnValue(340)
vi.spyOn(host, 'clientHeight', 'get').mockReturnValue(140)
beforeEach(() => host.replaceChildren())

const evening = DateUtil.parse('2024-06-08T23:00:00')!
const optionsFor = (hours: number, ticks: number, more: Partial<GraphSettings>) =>
  GraphsUtil.getOptions({
    range: { x: { min: evening, max: evening.add(hours * 60 - 1, 'minute') }, y: { min: 0, max: 100 } },
    valueType: ValueType.DATE,
    dateType: DateType.HOUR,
    margin: { left: 30, right: 10, top: 20, bottom: 20 },
    ticks,
    xFormat: (time) => time.format('H:mm'),
    yFormat: String,
    ...more,
  })
const labels = (selector: string) => [...host.querySelectorAll(`${selector} text`)].map((one) => one.textContent)
const stops = () => [...host.querySelectorAll('stop')]

test.each([
  [8, 8, 60],
  [4, 8, 30],
  [2, 8, 15],
  [1, 12, 5],
])('%d hours in %d parts have a tick every %d minutes', (hours, ticks, step) => {
  drawFillGraph(host, [], optionsFor(hours, ticks, {}))
  expect(labels('.x-axis').slice(0, 2)).toEqual(['23:00', evening.add(step, 'minute').format('H:mm')])
  expect(labels('.x-axis')).toHaveLength((hours * 60) / step)
})

test('a night changes its colour with the depth of sleep, and names its two ends', () => {
  const types = ['other', 'deep', 'deep', 'light', 'light']
  const points = types.map((type, hour) => ({ date: evening.add(hour, 'hour'), value: hour ? 60 : null, type }))
  const x = [evening.add(18, 'minute'), evening.add(4, 'hour')]
  drawFillGraph(
    host,
    points,
    optionsFor(5, 5, { tickValues: { x }, xFormat: [() => '·', (time) => time.format('H:mm')] }),
  )
  expect(labels('.edges')).toEqual(['23:18', '3:00'])
  expect(labels('.x-axis:not(.edges)')).toEqual(['', '', '', '', ''])
  const tones = stops().map((stop) => /--([-\w]+)/.exec(stop.style.cssText)![1])
  expect(tones).toEqual(['soft', 'soft', 'm-sleep', 'm-sleep', 'm-sleep-2', 'm-sleep-2'])
  expect(host.querySelector('.line')?.getAttribute('d')).toMatch(/^M90\.2 60L/)
})

test('a pulse changes its colour at the limits', () => {
  const points = [0, 1].map((hour) => ({ date: evening.add(hour, 'hour'), value: 90, type: 'none' }))
  drawFillGraph(host, points, optionsFor(2, 2, { summary: { lower: 50, upper: 75 } }))
  const heights = stops().map((stop) => Math.round(Number(stop.getAttribute('offset')) * 140))
  expect(heights).toEqual([0, 45, 45, 70, 70, 140])
  expect(host.querySelectorAll('.limit')).toHaveLength(2)
})
