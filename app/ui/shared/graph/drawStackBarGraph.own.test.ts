// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { DateType, DateUtil } from '@/domain/entity/graph/forScreens'
import { drawStackBarGraph, type BarRecord } from './drawStackBarGraph'
import { GraphsUtil, ValueType } from './GraphsUtil'

const host = document.createElement('div')
vi.spyOn(host, 'clientWidth', 'get').mockReturnValue(360)
vi.spyOn(host, 'clientHeight', 'get').mockReturnValue(200)
beforeEach(() => host.replaceChildren())

const date = (text: string) => DateUtil.parse(`${text}T00:00:00`)!
const texts = (selector: string) => [...host.querySelectorAll(`${selector} .tick text`)].map((one) => one.textContent)
const settings = {
  valueType: ValueType.DATE,
  margin: { left: 50, right: 10, top: 20, bottom: 20 },
  ticks: 0,
  yFormat: String,
  barWidth: 10,
}

test('eaten calories hang down, and nobody reads of less than nothing', () => {
  const response: BarRecord[] = [{ date: date('2024-06-08'), rest: 1500, active: 500, intake: 2200 }]
  const options = GraphsUtil.getOptions({
    ...settings,
    range: { x: { min: date('2024-06-08'), max: date('2024-06-08').endOf('day') }, y: { min: 0, max: 3000 } },
    dateType: DateType.DAY,
    tickValues: { y: [0, 2000] },
    xFormat: (day) => day.format('D'),
    unit: 'kcal',
    colors: [{ name: 'rest' }, { name: 'active' }, { name: 'intake', direction: 'lower' }],
    goals: [{ goal: 2600 }, { goal: 0, direction: 'lower' }],
  })
  drawStackBarGraph(host, true, response, options)
  expect([texts('.upperYAxis'), texts('.lowerYAxis')]).toEqual([['0', '2000'], ['2000']])
  const feet = [...host.querySelectorAll('.stack-graph path')].map(
    (bar) => /^M\S+ (\S+?)V/.exec(bar.getAttribute('d')!)![1],
  )
  expect(feet).toEqual(['100', '58.5', '100'])
  expect(host.querySelectorAll('.goal-flag')).toHaveLength(1)
  expect(host.querySelector('.unit')?.textContent).toBe('kcal')
})

test('a year of twelve months leaves room for the thirteenth, and the mark stands at the present one', () => {
  const months = Array.from({ length: 12 }, (_, index) => date('2024-01-01').add(index, 'month'))
  const end = months[11].endOf('month').subtract(7, 'day').add(1, 'month')
  const options = GraphsUtil.getOptions({
    ...settings,
    range: { x: { min: months[0].subtract(15, 'day'), max: end }, y: { min: 0, max: 360 } },
    dateType: DateType.MONTH,
    xFormat: (month) => month.format('M'),
    boundary: { date: date('2024-03-20'), width: 8 },
    colors: [{ name: 'deep' }],
  })
  drawStackBarGraph(
    host,
    false,
    months.map((month) => ({ date: month, deep: 300 })),
    options,
  )
  const places = [...host.querySelectorAll('.x-axis .tick')].map(
    (one) => /\((\d+)/.exec(one.getAttribute('transform')!)![1],
  )
  expect([places[0], places[11]]).toEqual(['61', '315'])
  expect(host.querySelector('.rect-today-bar')?.getAttribute('x')).toMatch(/^103\.69/)
})
