// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { DateType, DateUtil } from '@/domain/entity/graph/forScreens'
import { drawStackBarGraph } from './drawStackBarGraph'

const host = document.createElement('div')
// jsdom lays nothing out, so the element would be 0 wide and high. Within the margins, 300 by 160
// pixels remain for the bars.
vi.spyOn(host, 'clientWidth', 'get').mockReturnValue(360)
vi.spyOn(host, 'clientHeight', 'get').mockReturnValue(200)
beforeEach(() => host.replaceChildren())

const date = (text: string) => DateUtil.parse(`${text}T00:00:00`)!
const texts = (selector: string) =>
  [...host.querySelectorAll(`${selector} text:not(.unit)`)].map((one) => one.textContent)
const settings = {
  dateType: DateType.DAY,
  margin: { left: 50, right: 10, top: 20, bottom: 20 },
  writeDate: (day: ReturnType<typeof date>) => day.format('D'),
  writeValue: String,
  barWidth: 10,
} as const

test('eaten calories hang down, and nobody reads of less than nothing', () => {
  drawStackBarGraph(host, true, [{ date: date('2024-06-08'), rest: 1500, active: 500, intake: 2200 }], {
    ...settings,
    most: 3000,
    values: [0, 2000],
    unit: 'kcal',
    series: [{ name: 'rest' }, { name: 'active' }, { name: 'intake', hangs: true }],
    goals: [{ goal: 2600 }, { goal: 0, hangs: true }],
  })
  // 0 is written above alone; the 2000 below stands for -2000, without its sign.
  expect([texts('.upperYAxis'), texts('.lowerYAxis')]).toEqual([['0', '2000'], ['2000']])
  const feet = [...host.querySelectorAll('.stack-graph path')].map(
    (bar) => /^M\S+ (\S+?)V/.exec(bar.getAttribute('d')!)![1],
  )
  // From -3000 to 3000 over 160 pixels, zero lies at 100 and 1500 at 60. The second part starts
  // 1.5 further up, at 58.5, and the hanging one at zero again.
  expect(feet).toEqual(['100', '58.5', '100'])
  // A goal of 0 gets no flag.
  expect(host.querySelectorAll('.goal-flag')).toHaveLength(1)
  expect(host.querySelector('.unit')?.textContent).toBe('kcal')
})

test('the mark stands at the present day', () => {
  const nights = ['2024-06-07', '2024-06-08', '2024-06-09'].map((day) => ({ date: date(day), deep: 300 }))
  const now = { date: date('2024-06-08').add(9, 'hour'), width: 8 }
  drawStackBarGraph(host, false, nights, { ...settings, most: 360, now, series: [{ name: 'deep' }] })
  expect(texts('.x-axis')).toEqual(['7', '8', '9'])
  // Three places of 100 pixels begin at 50, so the second has its middle at 200, and a mark 8 wide
  // begins at 196.
  expect(host.querySelector('.rect-today-bar')?.getAttribute('x')).toBe('196')
})
