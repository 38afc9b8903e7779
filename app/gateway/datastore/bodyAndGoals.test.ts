/*
 * Stores records through the main side of a sandbox database and reads them back through the
 * background side, to pin down how records kept by day behave. A read answers the newest record up
 * to the asked day, or null before the first. Deletions are checked for what they leave as well as
 * for what they remove.
 */
import { expect, test } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import type { Operation } from './operation'

const { datastore, main, background } = withDatastore()
const operations = datastore as unknown as Readonly<Record<string, Operation<unknown[], unknown>>>

test.each([
  ['Weight', 'bodyWeight'],
  ['Fat', 'bodyFat'],
  ['Vo2Max', 'vo2Max'],
])('%s holds until it is measured again', async (kind, member) => {
  const [early, late] = ['2016-08-01', '2016-08-10'].map((date, at) => ({ date, [member]: 20 - at }))
  const store = (value: object) => main(operations[`setBodyCondition${kind}`], 'runner', value)
  await store(early)
  // The late day is written twice, first with 1 and then with 19. The reads below expect 19, so
  // the second record must replace the first.
  await store({ ...late, [member]: 1 })
  await store(late)
  const read = (day: string) => background(operations[`getBodyCondition${kind}`], 'runner', day)
  expect(await Promise.all(['2016-07-31', '2016-08-09', '2016-08-10'].map(read))).toEqual([null, early, late])
  const list = (...days: [string | null, string | null]) =>
    background(operations[`getBodyCondition${kind}List`], 'runner', ...days)
  expect(await list(null, null)).toEqual([late, early])
  expect(await list('2016-08-02', '2016-08-10')).toEqual([late])
  // From 5 August with an open end: the record of the 10th goes and the one of the 1st stays.
  await main(operations[`deleteBodyCondition${kind}WithUserId`], 'runner', '2016-08-05', null)
  expect(await list(null, null)).toEqual([early])
})

test('one day of weight or fat can be deleted without its neighbours', async () => {
  for (const kind of ['Weight', 'Fat'] as const) {
    const days = ['2016-08-02', '2016-08-01'].map((date) => ({ date }))
    for (const day of days) await main(datastore[`setBodyCondition${kind}`], 'runner', day)
    // Nothing is stored for the 3rd. A read of that day would answer the 2nd, but a deletion must
    // not fall back in the same way.
    await main(datastore[`deleteBodyCondition${kind}`], 'runner', '2016-08-03')
    expect(await background(datastore[`getBodyCondition${kind}List`], 'runner', null, null)).toEqual(days)
    await main(datastore[`deleteBodyCondition${kind}`], 'runner', '2016-08-02')
    expect(await background(datastore[`getBodyCondition${kind}List`], 'runner', null, null)).toEqual([days[1]])
  }
})

test('a goal is in force until the next one, each sport with its own', async () => {
  const goals = [
    { date: '2016-08-10', goalSteps: 9000 },
    { date: '2016-08-01', goalSteps: 8000 },
  ]
  // The newer goal is stored first, so the read for the 9th has to go by date and not by the order
  // of writing.
  for (const goal of goals) await main(datastore.setActivityGoalInfo, 'runner', goal)
  expect(await background(datastore.getActivityGoalInfo, 'runner', '2016-08-09')).toMatchObject(goals[1])
  expect(await background(datastore.getActivityGoalInfo, 'runner', '2016-07-31')).toBeNull()
  expect(await background(datastore.getActivityGoalInfoList, 'runner', null, null)).toMatchObject(goals)

  const run = { date: '2016-08-01', event: WorkoutEvent.RUN, goalDistanceWeek: 30_000, goalDistanceMonth: 0 }
  // The days of the last synchronisation are kept among the goals.
  const marker = { date: '2012-01-01', event: 0x1001, goalDistanceWeek: 0, goalDistanceMonth: 20_160_801 }
  for (const goal of [run, marker]) await main(datastore.setWorkoutGoalInfo, 'runner', goal)
  expect(await background(datastore.getWorkoutGoalInfo, 'runner', WorkoutEvent.RUN, '2016-08-15')).toEqual(run)
  // The running goal must not stand in for a sport without one.
  expect(await background(datastore.getWorkoutGoalInfo, 'runner', WorkoutEvent.BIKE, '2016-08-15')).toBeNull()
  expect(await background(datastore.getWorkoutGoalInfo, 'runner', 0x1001, '2012-01-01')).toEqual(marker)
})
