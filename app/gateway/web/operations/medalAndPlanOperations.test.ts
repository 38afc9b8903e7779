/*
 * Checks medals and workout plans against a served cloud whose clock the tests control. Medals
 * can't be registered directly: they come from runs that the helper stores, followed by a call
 * that works out what was won. Plans are stored directly, and a run gives them progress. Both
 * tests also tell apart what the cloud keeps from what is merely copied from the object that was
 * sent.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutPlanInformationData } from '@/domain/entity/workout/WorkoutPlanInformationData'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
/**
 * Shared by the tests and never set back; it just moves forward as runs are stored.
 */
let now = DateTime.fromISO('2024-06-01T12:00:00Z')
beforeEach(async () => {
  served = await serveComponent()
  // The cloud gets a function, not a value, so it sees each later change of the clock.
  served.cloud.now = () => now
})
afterEach(() => served.stop())

async function run(day: string, members: Partial<WorkoutInformationData>): Promise<string> {
  // Moves the clock first, so that no two runs are stored at the same cloud time.
  now = now.plus({ seconds: 1 })
  const workout = Object.assign(new WorkoutInformationData(), { startDateTime: parseDate(`${day}T10:00:00`) }, members)
  return (await served.call(served.component.registerWorkout, WorkoutEvent.RUN, workout)).id!
}

test('medals are won, seen and put away', async () => {
  const { call, component } = served
  const judge = () => call(component.calcPersonalRecordsAchievement, WeekdayId.MONDAY, null)
  expect(await judge()).toEqual([])
  const longest = await run('2024-05-06', { measurementTime: 3600, distance: 12_000 })
  const unranked = { kindPriority: null, displayOrder: null }
  const won = await judge()
  const distance = { workoutResId: longest, event: WorkoutEvent.RUN, read: false, achievedValue: 12_000 }
  // This medal is for distance: the achieved value is the 12,000 that was run, and the 3600
  // seconds stand beside it as its time.
  expect(won[0]).toMatchObject({ ...distance, ...unranked, kind: 'RUN0010', timeAchievedValue: 3600 })
  const members = {
    type: WorkoutType.RACE_HARF,
    measurementTime: 7000,
    measurementTimeCentisecond: 50,
    distance: 21_098,
  }
  const race = await run('2024-05-20', members)
  const [medal] = await call(component.calcPersonalRecordsType, race)
  // For a race the achievement is the time itself, so 7000 appears both as the achieved value and
  // as the time. The medal is dated to the end of the run: 10:00:00 plus 7000 seconds (1:56:40) is
  // 11:56:40.
  const time = {
    achievedValue: 7000,
    achievedValueCentisecond: 50,
    timeAchievedValue: 7000,
    distanceAchievedValue: 21_098,
  }
  expect(medal).toMatchObject({ ...time, ...unranked, achievedDatetime: parseDate('2024-05-20T11:56:40') })

  Object.assign(medal, { read: true, kindPriority: 2, displayOrder: 3 })
  // The ranks 2 and 3 come back because the reader copies them from the medal sent. The list below
  // has null for them again, while the read mark has stayed.
  expect(await call(component.updatePersonalRecord, medal)).toMatchObject({
    ...time,
    id: medal.id,
    read: true,
    kindPriority: 2,
    displayOrder: 3,
  })
  const listed = await call(component.getPersonalRecords, null)
  expect(listed.find(({ id }) => id === medal.id)).toMatchObject({ ...time, ...unranked, read: true })
  // An empty pattern matches any object but not undefined, so this demands that such a medal is
  // listed.
  expect(listed.find(({ kind }) => kind === 'RUN0040')).toMatchObject({})
  expect(await call(component.getPersonalRecords, { limit: 1, offset: 0, orderType: 2 })).toMatchObject([
    { id: medal.id },
  ])
  expect(await call(component.deletePersonalRecord, medal.id!)).toBeNull()
  expect(await call(component.getPersonalRecords, null)).toHaveLength(listed.length - 1)
})

test('plans are made, moved and given up; only lists tell how far they have come', async () => {
  const { call, component } = served
  // The run lies on the last day of March, inside the plan both before and after its end moves to
  // 30 April.
  await run('2024-03-31', { measurementTime: 3600, distance: 6000 })
  const members = {
    name: 'March',
    event: WorkoutEvent.RUN,
    startDate: '2024-03-01',
    endDate: '2024-03-31',
    distance: 50_000,
  }
  const plan = Object.assign(new WorkoutPlanInformationData(), members)
  const stored = await call(component.registerWorkoutPlan, plan)
  expect(stored).toMatchObject({ ...members, id: expect.any(String), etag: expect.any(String), resultDetails: null })
  // Neither value is true for the cloud. They must return unchanged from the update, and the list
  // must then replace them with 6000 and the cloud's own time.
  const known = { resultDistance: 1, updateDatetime: parseDate('2024-01-01') }
  Object.assign(stored, { endDate: '2024-04-30', ...known })
  expect(await call(component.updateWorkoutPlan, stored)).toMatchObject({ ...members, endDate: '2024-04-30', ...known })
  const [found] = await call(component.getWorkoutPlans, { ids: [stored.id!], needResultDistance: true })
  expect(found).toMatchObject({ id: stored.id, endDate: '2024-04-30', resultDistance: 6000, resultDetails: null })
  expect(found.updateDatetime!.toISO()).toBe(parseDate(now.toUTC().toISO())!.toISO())
  // Without needResultDistance the progress stays null, even though a run counts towards the plan.
  expect(await call(component.getWorkoutPlans, null)).toMatchObject([{ id: stored.id, resultDistance: null }])
  expect(await call(component.deleteWorkoutPlan, stored.id!)).toBeNull()
  expect(await call(component.getWorkoutPlans, null)).toEqual([])
})
