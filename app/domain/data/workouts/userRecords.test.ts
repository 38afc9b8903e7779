/*
 * Runs the services for plans, medals, workout counts and cards against a sandbox of the web and a
 * datastore, with no screen involved. Calls on the services go through `asMain`, while `web.ask`
 * puts workouts on the web directly, as if they came from elsewhere. Faults laid on the web or a
 * spy on the datastore bring out the errors, whose text is checked along with their kind.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { localDate } from '@/base/dates'
import { CardDisplayStatus } from '@/domain/entity/card/CardDisplayStatus'
import { PersonalRecordKind } from '@/domain/entity/constant/medalsAndPlans'
import { DashboardDAOErrorAt, DashboardDAOWebReason } from '@/domain/entity/error/DashboardDAOException'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import dashboard from '@/domain/usecase/dashboard/module'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import module from './module'

const { web, datastore, get, asMain } = withDataServices({}, module, dashboard)
// Without this the failing `setWorkoutPlanInfo` would stay in place for the tests after it.
afterEach(() => void vi.restoreAllMocks())

/**
 * The id is the name, so a test can tell plans apart by either.
 */
const plan = (name: string, startDate: string, endDate: string) => ({
  id: name,
  name,
  startDate,
  endDate,
  event: WorkoutEvent.RUN,
})

test('the plan for a day is the one under way, or else the last, and knows its result when it is asked for', async () => {
  const plans = get('workoutPlanDAOService')
  await asMain(() =>
    plans.addWorkoutPlans([plan('spring', '2024-03-01', '2024-03-31'), plan('summer', '2024-06-01', '2024-08-31')]),
  )
  const first = async (day: string) => (await asMain(() => plans.getWorkoutPlans(localDate(day), 1, 0)))[0]
  // March 15 lies within spring. April 1 falls in the gap between the two, and by New Year both
  // are over; both times summer comes first, as the plan that ends last.
  const names = [await first('2024-03-15'), await first('2024-04-01'), await first('2025-01-01')].map(
    ({ name }) => name,
  )
  expect(names).toEqual(['spring', 'summer', 'summer'])
  const [spring] = await asMain(() => plans.getWorkoutPlans())
  // The list leaves the result as null, while the detail works it out: 0, since no run has been
  // made.
  expect(spring.resultDistance).toBeNull()
  expect(await asMain(() => plans.getWorkoutPlanDetail(spring))).toMatchObject({ id: 'spring', resultDistance: 0 })
  await asMain(() => plans.deleteAllWorkoutPlans())
  expect(await asMain(() => plans.getWorkoutPlanDetail(spring))).toBeNull()
})

test('one plan that can’t be kept fails them all', async () => {
  const plans = get('workoutPlanDAOService')
  // Taken before the spy goes in. Called through `datastore` inside the mock, it would be the mock
  // again and never end.
  const { setWorkoutPlanInfo } = datastore
  // The second argument is the plan and the fourth the callback for errors. Only summer fails;
  // spring goes on to the real function.
  vi.spyOn(datastore, 'setWorkoutPlanInfo').mockImplementation((...given) =>
    given[1].id === 'summer' ? given[3]?.(new DatastoreComponentServiceError()) : setWorkoutPlanInfo(...given),
  )
  const both = [plan('spring', '2024-03-01', '2024-03-31'), plan('summer', '2024-06-01', '2024-08-31')]
  // The names read from the inside out: the single write first, then the call that gathered them.
  await expect(asMain(() => plans.addWorkoutPlans(both))).rejects.toMatchObject({
    at: DashboardDAOErrorAt.DB_ACCESS_WRITE,
    developerInformation: '[DB_ACCESS, UNDEFINED] <- setWorkoutPlanToDataStore <- addWorkoutPlansToDataStore',
  })
})

test('a medal that was won is seen on the web, and kept on the phone by whoever shows it', async () => {
  const medals = get('personalRecordsDAOService')
  // With no workouts there is nothing to win yet.
  expect(await asMain(() => medals.calcPersonalRecordsAchievement())).toEqual([])
  const run = { start_datetime: '2024-05-06T07:00:00', measure_time: 3600, distance: 12_000 }
  await web.ask('POST /1/halcyx/~/run/workouts/', run)
  const won = await asMain(() => medals.calcPersonalRecordsAchievement())
  const longest = won.find(({ kind }) => kind === PersonalRecordKind.RUN_WORKOUT_MAX_DISTANCE)!
  const seen = await asMain(() => medals.updatePersonalRecord(Object.assign(longest, { read: true })))
  // Marking the medal as read went to the web alone; the phone has none until `setPersonalRecord`.
  expect(await asMain(() => medals.getPersonalRecords())).toEqual([])
  await asMain(() => medals.setPersonalRecord(seen))
  expect(await asMain(() => medals.getPersonalRecords(1))).toMatchObject([{ id: longest.id, read: true }])

  // A longer run a day later beats the 12_000 of the first.
  await web.ask('POST /1/halcyx/~/run/workouts/', { ...run, start_datetime: '2024-05-07T07:00:00', distance: 15_000 })
  const longer = (await asMain(() => medals.calcPersonalRecordsAchievement())).find(
    ({ kind }) => kind === longest.kind,
  )!
  await asMain(() => medals.setPersonalRecord(longer))
  // The phone keeps one medal of a kind, so 15_000 has taken the place of 12_000 and doesn't stand
  // beside it.
  expect(await asMain(() => medals.getPersonalRecords())).toMatchObject([{ distanceAchievedValue: 15_000 }])

  // Even a refusal that names its cause comes out as UNDEFINED for this call.
  web.cloud.faults.answer('/records/', new Refusal(404, 'service_user_not_found'))
  await expect(asMain(() => medals.updatePersonalRecord(seen))).rejects.toMatchObject({
    reason: DashboardDAOWebReason.UNDEFINED,
    developerInformation: '[WEB_ACCESS, UNDEFINED] <- updatePersonalRecordToWebManager',
  })
})

test('of medals that are kept together none is lost', async () => {
  const medals = get('personalRecordsDAOService')
  await asMain(() => medals.calcPersonalRecordsAchievement())
  const run = { start_datetime: '2024-05-06T07:00:00', measure_time: 3600, distance: 12_000 }
  await web.ask('POST /1/halcyx/~/run/workouts/', run)
  const won = await asMain(() => medals.calcPersonalRecordsAchievement())
  // With a single medal the writes below could not get in each other's way, and the test would
  // prove nothing.
  expect(won.length).toBeGreaterThan(1)
  // All writes are started before any is awaited, so one that overwrote another's result would
  // show in the count.
  await asMain(() => Promise.all(won.map((medal) => medals.setPersonalRecord(medal))))
  expect(await asMain(() => medals.getPersonalRecords())).toHaveLength(won.length)
})

test('the number of workouts counts where there is a limit', async () => {
  const count = () => asMain(() => get('workoutCountDAOService').getCount())
  expect(await count()).toEqual({ total: 0, max: 10_000 })
  // A maximum of 0 stands for no limit, and then the count is null, not a total of 0.
  web.cloud.faults.answer('/workout_count/', { total: 0, max: 0 })
  expect(await count()).toBeNull()
})

test('each user has cards of their own', async () => {
  const cards = get('cardDisplayConfigListDAOService')
  const mine = [{ cardId: 4, status: CardDisplayStatus.DISPLAY_ON, order: 0 }]
  await asMain(() => cards.setList(mine))
  expect(await asMain(() => cards.getList())).toEqual(mine)
  // The same service is asked again; only the user has changed, so the list must be looked up by
  // user on each read.
  web.user = 'somebody else'
  expect(await asMain(() => cards.getList())).toEqual([])
})
