import { beforeEach, expect, test, vi } from 'vitest'
import { pageLocation } from '@/base/location'
import { PersonalRecordKind } from '@/domain/entity/constant/medalsAndPlans'
import { withApp } from '@sandbox/withApp'
import { AchievementController } from './AchievementController'

const { its, call, web, of, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const history = () => of.registry.get('viewHistoryUseCaseService')
const path = '/1/halcyx/~/run/workouts/'

beforeEach(() => {
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  history().push('/dashboard')
})

async function open(): Promise<AchievementController> {
  history().push('/achievement')
  const screen = run(() => of.registry.make(AchievementController))
  await vi.waitUntil(() => screen.medalList)
  return screen
}
const judge = () => call(web.manager.calcPersonalRecordsAchievement, web.user, 2, null)
const synchronise = () => run(() => of.registry.get('dataSyncUseCaseService').syncData())

test('a medal stands among those still to win, leads to its workout, and outlives it until it is deleted', async () => {
  expect((await open()).medalList).toEqual([])
  await judge()
  const run12 = { start_datetime: '2024-05-06T10:00:00', measure_time: 3600, distance: 12_000 }
  const { id } = await web.ask<{ id: string }>(`POST ${path}`, run12)
  expect(await judge()).toHaveLength(4)
  await synchronise()

  const screen = await open()
  const [{ eventLabel, slots }, ...others] = screen.medalList!
  expect([eventLabel, others]).toEqual(['STR_WORKOUT_EVENT_RUN', []])
  expect(slots.map(({ kind, medal }) => [kind, Boolean(medal)])).toEqual([
    [PersonalRecordKind.RUN_WORKOUT_MAX_DISTANCE, true],
    [PersonalRecordKind.RUN_WORKOUT_MAX_MEASURE_TIME, true],
    [PersonalRecordKind.RUN_WORKOUT_HARF_FASTEST_TIME, false],
    [PersonalRecordKind.RUN_WORKOUT_FULL_FASTEST_TIME, false],
    [PersonalRecordKind.RUN_WEEKLY_MAX_DISTANCE, true],
    [PersonalRecordKind.RUN_MONTHLY_MAX_DISTANCE, true],
  ])
  const medal = slots[0].medal!
  await run(() => screen.medalClick(medal))
  expect(history().currentRouteName()).toBe('/workout-detail')

  await web.ask(`DELETE ${path}${id}/`)
  await synchronise()
  const again = await open()
  await run(() => again.medalClick(medal))
  expect(await press('OK')).toContain('The workout of this medal can’t be found')
  expect(history().currentRouteName()).toBe('/achievement')

  again.deleteMode.start()
  again.deleteMode.tick(medal.id!)
  run(again.deleteMode.ask)
  await press('OK')
  await vi.waitUntil(() => !again.deleteMode.isDeleting)
  expect(again.medalList![0].slots[0].medal).toBeUndefined()
  expect(await call(web.manager.getPersonalRecords, web.user, null)).toHaveLength(3)
})
