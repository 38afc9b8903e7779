/*
 * Stores and lists goals through a served component, for each single sport, and checks that other
 * sports fail before a request goes out. The component is new for each test, so the first list is
 * empty.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { serveComponent } from '@sandbox/cloud/serveComponent'
import { singleSports } from '@sandbox/cloud/workouts/sports'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

const goalOf = (members: WorkoutGoalInformationData) => Object.assign(new WorkoutGoalInformationData(), members)

test.each(singleSports)('goals hold until the next one: $word', async ({ event }) => {
  const { call, component } = served
  expect(await call(component.getWorkoutGoals, event, null)).toEqual([])
  const march = { date: '2024-03-03', goalDistanceWeek: null, goalDistanceMonth: 100_000 }
  expect(await call(component.setWorkoutGoal, event, goalOf(march))).toEqual({ ...march, event })
  const april = { date: '2024-04-02', goalDistanceWeek: 30_000.5, goalDistanceMonth: 0 }
  // The record names another sport, yet the goal is stored under `event`: the argument decides,
  // not the record.
  await call(component.setWorkoutGoal, event, goalOf({ ...april, event: WorkoutEvent.UN_DEFINE }))
  // The search starts on 20 March, after the date of the March goal. It is found all the same,
  // because it held until 2 April.
  const condition = { from: '2024-03-20', to: '2024-04-30', limit: 40, offset: 0, order: SearchOrderDefine.DESC }
  expect(await call(component.getWorkoutGoals, event, condition)).toEqual([
    { ...april, event },
    { ...march, event },
  ])
  // Newest first, so skipping one leaves out April.
  expect(await call(component.getWorkoutGoals, event, { ...condition, offset: 1, limit: 1 })).toMatchObject([march])
})

test('a sport without goals ends as a failure, and nobody is asked', async () => {
  const { call, component, cloud } = served
  // Counted beforehand, so that only requests made by the two calls below would show.
  const asked = cloud.journal.length
  await expect(call(component.getWorkoutGoals, WorkoutEvent.MULTI_RUN, null)).rejects.toMatchObject({ reason: null })
  await expect(call(component.setWorkoutGoal, WorkoutEvent.MULTI_SPORTS, goalOf({}))).rejects.toMatchObject({
    reason: null,
  })
  expect(cloud.journal).toHaveLength(asked)
})
