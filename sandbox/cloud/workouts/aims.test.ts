/*
 * Tests medals, plans and goals against a served cloud, through its HTTP paths. Each test gets a
 * new cloud, but all share one clock, which moves only when `later` is called. Runs are posted
 * first, then the answers are compared with sums worked out from them.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { refused, serveUser } from '@sandbox/cloud/serveUser'

let served: Awaited<ReturnType<typeof serveUser>>
let now = DateTime.fromISO('2024-06-01T12:00:00Z')
beforeEach(async () => {
  served = await serveUser()
  // The cloud asks this function for the time, so moving `now` moves a cloud that is already
  // running.
  served.cloud.now = () => now
})
afterEach(() => served.stop())

const path = '/1/halcyx/~'
/**
 * The clock isn't set back between tests; it only goes forward, a second at a time.
 */
const later = () => void (now = now.plus({ seconds: 1 }))
async function run(day: string, more: object): Promise<string> {
  later()
  // Ten kilometres in an hour unless `more`, which is spread last, says otherwise.
  const workout = { start_datetime: `${day}T10:00:00`, measure_time: 3600, distance: 10_000, ...more }
  return (await served.ask<{ id: string }>(`POST ${path}/run/workouts/`, workout)).id
}

interface Medal {
  readonly id: string
  readonly kind: string
  readonly read: boolean
}
type Medals = { readonly items: Medal[] }

test('medals go to the best, and each new best wins once', async () => {
  // A second passes before each judging, so it never shares its moment with the run before it.
  const judge = async () => {
    later()
    return (await served.ask<Medals>(`POST ${path}/calc_records_achievement/`, { weekday_id: 2 })).items
  }
  await run('2024-05-01', {})
  // A single run has nothing to beat, so it wins no medal, however often it is judged.
  expect(await judge()).toEqual([])
  expect(await judge()).toEqual([])
  // A Sunday still belongs to the first week, the Monday after it doesn't.
  await run('2024-05-05', { distance: 8000, measure_time: 4000 })
  const longest = await run('2024-05-06', { distance: 12_000 })
  const won = await judge()
  // The week up to Sunday 5 May holds 10,000 + 8000 = 18,000, more than the 12,000 of the week
  // after. May as a whole holds 10,000 + 8000 + 12,000 = 30,000. The longest time, 4000, belongs
  // to the run of 8000.
  expect(won).toMatchObject([
    { kind: 'RUN0010', workout_id: longest, achieved_value: 12_000, distance_achieved_value: 12_000, read: false },
    { kind: 'RUN0040', achieved_value: 4000, time_achieved_value: 4000, distance_achieved_value: 8000 },
    { kind: 'RUN0020', achieved_value: 18_000 },
    { kind: 'RUN0030', workout_id: longest, achieved_value: 30_000 },
  ])
  // Without a new run the same bests don't win again.
  expect(await judge()).toEqual([])

  const half = { measure_time: 7000, measure_time_centisecond: 50, distance: 21_098, type: WorkoutType.RACE_HARF }
  const race = await run('2024-05-20', half)
  const judgeRace = (workout_id: string) => served.ask<Medals>(`POST ${path}/calc_records_type/`, { workout_id })
  // The 50 hundredths are left out of the achieved value.
  expect(await judgeRace(race)).toMatchObject({ items: [{ kind: 'RUN0070', achieved_value: 7000 }] })
  // A second slower than 7000 wins nothing; 6999 does. The empty object in the next check asks
  // only that there is exactly one medal.
  expect(await judgeRace(await run('2024-05-21', { ...half, measure_time: 7001 }))).toEqual({ items: [] })
  expect(await judgeRace(await run('2024-05-22', { ...half, measure_time: 6999 }))).toMatchObject({ items: [{}] })

  const list = async (params = {}) => (await served.ask<Medals>(`GET ${path}/records/`, undefined, { params })).items
  // The half marathon was won twice but is listed once.
  expect((await list()).map(({ kind }) => kind)).toEqual(['RUN0010', 'RUN0040', 'RUN0070', 'RUN0020', 'RUN0030'])
  // With this order and a limit of one, the medal won last comes alone.
  expect((await list({ order_type: 2, limit: 1 })).map(({ kind }) => kind)).toEqual(['RUN0070'])
  await expect(list({ order_type: 3 })).rejects.toMatchObject(refused(400, 'records_unknown_order_type'))
  // The first medal won, RUN0010, is marked as read and then deleted; after that its id is
  // unknown.
  const [{ id }] = won
  expect(await served.ask(`PUT ${path}/records/${id}`, { read: true })).toMatchObject({ id, read: true })
  await served.ask(`DELETE ${path}/records/${id}`)
  await expect(served.ask(`PUT ${path}/records/${id}`, {})).rejects.toMatchObject(refused(404, 'records_not_found'))
})

test('plans tell how far their sport has come in their time', async () => {
  // These runs lie on the first and the last day of March and on the day after, to test both edges
  // of a plan.
  await run('2024-03-01', { distance: 5000 })
  await run('2024-03-31', { distance: 6000 })
  await run('2024-04-01', { distance: 7000 })
  const make = (name: string, start_date: string, end_date: string) => {
    later()
    const plan = { name, event: WorkoutEvent.RUN, start_date, end_date, distance: 50_000 }
    return served.ask<{ id: string }>(`POST ${path}/workout_plans/`, plan)
  }
  const march = await make('March', '2024-03-01', '2024-03-31')
  await make('Spring', '2024-03-01', '2024-05-31')
  await make('Year', '2024-03-15', '2025-03-15')
  type Plans = { items: { name: string; result_distance?: number }[] }
  const find = async (params: object) =>
    (await served.ask<Plans>(`GET ${path}/workout_plans/`, undefined, { params: params as never })).items
  const names = async (params: object) => (await find(params)).map(({ name }) => name)
  // Both edges count: 5000 + 6000 = 11,000, without the 7000 of 1 April. The id that no plan has
  // is passed over without an error.
  expect(await find({ ids: [march.id, '0123456789abcdef'], need_result_distance: true })).toMatchObject([
    { name: 'March', result_distance: 11_000 },
  ])
  expect(await names({ need_result_details: false })).toEqual(['March', 'Spring', 'Year'])
  // March is over by 15 April, while the other two plans are still under way.
  expect(await names({ target_date: '2024-04-15', order_type: 1 })).toEqual(['Spring', 'Year'])
  expect(await names({ order_type: 2 })).toEqual(['Year', 'Spring', 'March'])
  // Without any plan that lasts so long the last one stands in.
  expect(await names({ target_date: '2026-01-01' })).toEqual(['Year'])

  const badPeriod = refused(400, 'workout_plan_bad_period')
  await expect(make('Backwards', '2024-03-02', '2024-03-01')).rejects.toMatchObject(badPeriod)
  // A plan may end on the same date a year later, as 'Year' does; one day more is refused.
  await expect(make('Too long', '2024-03-01', '2025-03-02')).rejects.toMatchObject(badPeriod)
  // Three plans exist already and the loop adds 17, which makes 20; the next one is refused. The
  // two refused above didn't count. A plan may start and end on the same day.
  for (let count = 3; count < 20; count++) await make(`Plan ${count}`, '2023-01-01', '2023-01-01')
  const tooMany = refused(400, 'workout_plan_count_limit_exceeded')
  await expect(make('One more', '2024-01-01', '2024-01-01')).rejects.toMatchObject(tooMany)
})

test('a goal holds until the next one; what it leaves out goes on, and 0 ends it', async () => {
  const goals = `${path}/bike/goals/`
  const set = (goal_date: string, distance: object) => served.ask(`POST ${goals}`, { goal_date, distance })
  const find = (from: string, to: string) =>
    served.ask(`GET ${goals}`, undefined, { params: { from, to, order: 'asc' } })
  // Before any goal is set the answer has no `items` at all.
  expect(await served.ask(`GET ${goals}`)).toEqual({})
  await set('2024-03-03', { week: 30_000 })
  await set('2024-03-20', { month: 99 })
  // A second goal for the same date takes the place of the first: 99 never shows up below.
  await set('2024-03-20', { month: 120_000 })
  await set('2024-04-02', { week: 0 })
  const first = { goal_date: '2024-03-03', distance: { week: 30_000 } }
  // The week's 30,000 was not given for this date; it is carried over from 3 March.
  const second = { goal_date: '2024-03-20', distance: { week: 30_000, month: 120_000 } }
  // The goal of 3 March is listed although the search starts on the 10th, because it still holds
  // then.
  expect(await find('2024-03-10', '2024-03-25')).toEqual({ items: [first, second] })
  // On its own date the new goal already holds, so the earlier one is left out.
  expect(await find('2024-03-20', '2024-03-20')).toEqual({ items: [second] })
  // The ended week stays visible as 0, while the month set on 20 March goes on.
  expect(await find('2024-05-01', '2024-05-01')).toMatchObject({ items: [{ distance: { week: 0, month: 120_000 } }] })
})
