/*
 * Checks the trends screen with a real controller in the sandboxed app: which answer wins, when
 * the chosen workout graph is kept, and how missing or unreadable data appears. The screens get
 * their data from one use case, so a spy on its getTrends() can hold answers back or add a
 * failure.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime, isoDay } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { BodyConditionDispModeType } from '@/domain/usecase/body-condition/ShownPeriod'
import { withApp } from '@sandbox/withApp'
import { BodyConditionController } from './BodyConditionController'
import { trendOf } from './graph/drawTrendBars'

const { its, datastore, main, web, of, press, shown } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const open = () => run(() => of.registry.make(BodyConditionController))
const data = () => of.registry.get('bodyConditionDataUseCaseService')

beforeEach(() => {
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  of.registry.get('viewHistoryUseCaseService').push('/body-condition')
})

test('of several periods that are asked for at once the last one is shown', async () => {
  const screen = open()
  await vi.waitUntil(() => screen.trends)
  // Each answer is kept here as a function, which leaves it to the test when and in which order
  // they arrive.
  const answers: (() => void)[] = []
  vi.spyOn(data(), 'getTrends').mockImplementation(
    ({ mode }) => new Promise((resolve) => answers.push(() => resolve({ mode } as never))),
  )
  run(() => screen.showAs(BodyConditionDispModeType.DISP_MODE_3MONTH))
  run(() => screen.showAs(BodyConditionDispModeType.DISP_MODE_1YEAR))
  // Answered in reverse, the year comes first and the three months last. The late answer belongs
  // to the older request and must not replace the year.
  for (const answer of answers.toReversed()) answer()
  await vi.waitFor(() => expect(screen.trends).toEqual({ mode: BodyConditionDispModeType.DISP_MODE_1YEAR }))
})

test('another length begins with the distance of workouts, a neighbour goes on with what was chosen', async () => {
  const screen = open()
  await vi.waitUntil(() => screen.trends)
  screen.summaryGraph = 'time'
  run(() => screen.move('goBack'))
  // One month is already the length on show, so this changes nothing and 'time' stays. The year
  // below is a real change and resets the graph.
  run(() => screen.showAs(BodyConditionDispModeType.DISP_MODE_1MONTH))
  expect(screen.summaryGraph).toBe('time')
  run(() => screen.showAs(BodyConditionDispModeType.DISP_MODE_1YEAR))
  expect(screen.summaryGraph).toBe('distance')
})

test('days show up also where the watch gives each one only once it is over', async () => {
  const steps = async () => {
    const screen = open()
    const { activity, barSlots } = await vi.waitUntil(() => screen.trends)
    // The last bar but one is yesterday, the latest day that is over.
    return activity && trendOf('step', activity, barSlots).series[0].values.at(-2)
  }
  // Null, not 0: a day without data has no bar value at all.
  expect(await steps()).toBeNull()
  const date = isoDay(DateTime.local().minus({ days: 1 }))
  await main(datastore.setSimpleActivityInfo, web.user, { date, steps: 900, serialNumber: 'a', hourItems: [] })
  // steps() opens a new screen each time, so this one reads what has just been stored.
  expect(await steps()).toBe(900)
})

test('what can’t be read is told once, and the screen stays', async () => {
  const failure = new DatastoreComponentServiceError()
  failure.errorCode = DatastoreError.DB_DISC_FULL_ERROR
  const read = data().getTrends.bind(data())
  // The real result is kept and the failure merely added, as when a part of the data can't be
  // read. The original was bound above so that the spy doesn't call itself.
  vi.spyOn(data(), 'getTrends').mockImplementation(async (period) => ({ ...(await read(period)), failure }))
  const screen = open()
  const dialog = await vi.waitUntil(() => shown()[0])
  expect(dialog.code).toBe('90-0080-0002')
  await press('OK')
  // After one OK no second dialog is waiting, and the trends are there although empty, so the
  // screen has something to show.
  expect([shown().length, screen.trends?.weight.values]).toEqual([0, []])
})
