// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { DateTime, isoDay } from '@/base/dates'
import { clockNow } from '@/domain/entity/graph/forScreens'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { ActivityDetailGraphUseCaseServiceImplement } from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import { drawPulse } from './drawPulse'

/**
 * drawPulse asks the service only for these three, and String is enough to write whatever they are
 * given.
 */
const graphs = { setDateFormat: String, setYAxisFormat: String, createAxisUnit: String }

test.each([
  ['today', 0, 1],
  ['yesterday', 1, 0],
])('without sleep, the time that it is stands only in today’s graph: %s', (_, days, marks) => {
  const host = document.createElement('div')
  // jsdom lays nothing out, so width and height would both be 0 without these two.
  vi.spyOn(host, 'clientWidth', 'get').mockReturnValue(340)
  vi.spyOn(host, 'clientHeight', 'get').mockReturnValue(140)
  const domain = clockNow().startOf('day')
  const range = domain.endOf('day')
  // Two points without a value, from the first to the last moment of the day. The list isn't
  // empty, so drawPulse doesn't give up early, and its highest value stays 0.
  const data = [domain, range].map((date) => ({ date, value: null, type: 'other' }))
  const day = {
    startDate: isoDay(DateTime.local().minus({ days })),
    fillGraphData: { data, domain, range, label: [domain, range] },
  } as unknown as ActivityDetailData
  drawPulse(host, graphs as unknown as ActivityDetailGraphUseCaseServiceImplement, 'sleep', day, false)
  expect(host.querySelectorAll('.rect-today-bar')).toHaveLength(marks)
})
