/*
 * Checks both forms of goals, the basic data of a person and the recommendation worked out from
 * it, against a component served for each test. Goals are set first and then listed, since some
 * facts show only in one of the two: the answer to a setting knows the period, the list knows the
 * end. Where the servers must see time pass or a guidance exist, the tests change the clock or the
 * answers of the cloud.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime, isoDay } from '@/base/dates'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { WellnessBasicInformationData } from '@/domain/entity/wellness/WellnessBasicInformationData'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

const goalOf = (members: Partial<ActivityGoalInformationData>) =>
  Object.assign(new ActivityGoalInformationData(), members)

test('the last goal of a day counts, and the list still tells how many came', async () => {
  const { call, component } = served
  expect(await call(component.getActivityGoalsEh, null)).toEqual([])
  // A period of 90 days is valid, so the date given here is kept; without a period it would become
  // today.
  const set = (date: string, goalSteps: number, more = {}) =>
    call(component.setActivityGoalEh, goalOf({ date, goalSteps, goalDurationDay: 90, goalDurationMonth: 3, ...more }))
  await set('2024-02-01', 7000, { goalWeight: 61 })
  await set('2024-03-01', 8000)
  // The servers tell to the second which of them is newer.
  served.cloud.now = () => DateTime.now().plus({ seconds: 2 })
  const latest = await set('2024-03-01', 9000)
  // The weight was set only with the goal of February and is carried on to this one.
  expect(latest).toMatchObject({ goalDurationDay: 90, goalDurationMonth: 3, goalWeight: 61, goalSteps: 9000 })

  const goals = await call(component.getActivityGoalsEh, { from: '2024-02-01', to: '2024-03-01' })
  // The newest day comes first. Its end is 90 days after 1 March: 31 March is 30 days on, 30 April
  // 60 and 30 May 90.
  expect(goals).toMatchObject([
    { date: '2024-03-01', endDate: '2024-05-30', goalSteps: 9000, goalDurationDay: null },
    { date: '2024-02-01', goalSteps: 7000 },
  ])
  // Three goals came from the server, and the two of 1 March shrank to the later one.
  expect(goals.received).toBe(3)
  // received isn't enumerable, so the keys are just the two indexes.
  expect(Object.keys(goals)).toHaveLength(2)
})

// 366 is one day beyond the limit, so it is treated like a missing period: 180 days, and the date
// in March is given up too. In the third case the 30 days are valid and only the date is filled
// in.
test.each([
  ['no period', { date: '2024-03-01' }, 180],
  ['more than a year', { date: '2024-03-01', goalDurationDay: 366 }, 180],
  ['no day', { goalDurationDay: 30 }, 30],
])('a goal with %s begins today', async (_, members, days) => {
  const goal = goalOf({ ...members, goalSteps: 5000 })
  const stored = await served.call(served.component.setActivityGoalEh, goal)
  const today = isoDay(DateTime.now())
  // The record that was passed in is changed as well, not only the one that comes back.
  expect(goal).toMatchObject({ date: today, goalDurationDay: days })
  expect(stored).toMatchObject({ date: today, goalDurationDay: days })
})

test('the first form of goals knows calories and steps', async () => {
  const { call, component } = served
  const updateDatetime = DateTime.now()
  const members = { date: '2023-05-01', goalSteps: 6000, goalCalorieIn: 1900, updateDatetime }
  // The time of the update comes back exactly as it was sent, and the members unknown to this form
  // are null.
  expect(await call(component.setActivityGoal, goalOf(members))).toMatchObject({ ...members, goalWeight: null })
  const [found] = await call(component.getActivityGoals, { from: '2023-05-01', to: '2023-05-01' })
  expect(found).toMatchObject({ date: '2023-05-01', goalSteps: 6000, endDate: null, goalActivityTime: null })
})

test('height and wish give a recommendation; a guidance by the insurer is known by its state', async () => {
  const { call, component, cloud } = served
  const info = { height: 171.5, physicalActivityLevel: 1 }
  const record = Object.assign(new WellnessBasicInformationData(), info)
  expect(await call(component.setWllnessBasicInfo, record)).toMatchObject({ ...info, etag: expect.any(String) })
  expect(await call(component.getWellnessBasicInfo)).toMatchObject(info)
  const person = { dateOfBirth: '1990-01-01', timeZone: 'Asia/Tokyo', sex: 1, ...info }
  const advice = await call(component.calcActivityGoal, { days: 90, baseWeight: 65, goalWeight: 62, ...person })
  expect(advice.zoneDuration).toBeGreaterThan(0)
  expect(advice.goalTotalCalorieOut).toBeGreaterThan(advice.goalExercizeCalorieOut!)
  expect(advice.goalCalorieInHigh).toBeGreaterThan(advice.goalCalorieInLow!)

  expect(await call(component.getSupervising)).toBeNull()
  // Of two guidances the first in the list counts, so the state is 20 and not 50.
  cloud.faults.answer('supervising', { total: 2, items: [{ program_state_code: 20 }, { program_state_code: 50 }] })
  expect(await call(component.getSupervising)).toBe(20)
})
