/*
 * Plays a congratulation across midnight against the phone's datastore from the sandbox: real
 * achievement models, stubs for the other services. The cards open at 22:00, are tapped at 07:00
 * the next day, and two more requests follow.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { ActivityAchievementModelFactory } from '@/domain/data/goals/ActivityAchievementModelFactory'
import { LanguageCode } from '@/domain/entity/constant/settings'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { DashboardActivityAchievementUseCaseServiceImplement } from './DashboardActivityAchievementUseCaseServiceImplement'

const { its, datastore } = withDatastore()
afterEach(() => void vi.useRealTimers())

test('yesterday’s congratulation, tapped away in the morning, leaves today’s to come, and that comes once', async () => {
  const evening = DateTime.local(2024, 3, 10, 22)
  // Only Date is faked, so real timers go on running while the test waits for the cards.
  vi.useFakeTimers({ toFake: ['Date'], now: evening.toMillis() })
  let tap = (_index: number) => {}
  // Keeps the callback of the latest opening, so that tap(0) reaches the cards that are open now.
  const open = vi.fn((_pictures: unknown, _goals: unknown, close: typeof tap) => {
    tap = close
    return () => {}
  })
  const service = new DashboardActivityAchievementUseCaseServiceImplement(
    { getUserId: () => 'runner', getLanguage: () => LanguageCode.EN },
    { getSummary: async () => ({ steps: 9000 }) },
    { getRecentGoal: async () => ({ goalSteps: 8000 }) },
    { canNotifyAchievement: async () => true },
    new ActivityAchievementModelFactory(datastore),
    { deleteNotification: () => {} },
    { openActivityAhievementsCards: open },
  )
  const show = () => its.page.run(() => service.requestOpenTodayActivityAchievementCards(() => true))
  const isShown = [show()]
  await vi.waitUntil(() => open.mock.calls.length === 1)
  // 22:00 on the 10th plus nine hours is 07:00 on the 11th. Were the tap counted for the day on
  // which it comes, the second request would find nothing to show.
  vi.setSystemTime(evening.plus({ hours: 9 }).toMillis())
  its.page.run(() => tap(0))
  isShown.push(show())
  await vi.waitUntil(() => open.mock.calls.length === 2)
  its.page.run(() => tap(0))
  expect(await Promise.all([...isShown, show()])).toEqual([true, true, false])
})
