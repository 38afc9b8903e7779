/*
 * Runs whole synchronisations against a simulated web and checks what they leave on the phone.
 * `compareSides` reads both sides in the same form, so a test can hold the phone's lists against
 * the web's. Faults set on the cloud either hold an answer back until the test releases it or put
 * a prepared one in its place. The helpers at the top build sleeps and meals of the current day.
 */
import { expect, test, vi } from 'vitest'
import { DateTime, isoDay, parseDate } from '@/base/dates'
import dashboardDao from '@/domain/data/workouts/module'
import { WorkoutPlanDAOServiceImplement } from '@/domain/data/workouts/WorkoutPlanDAOServiceImplement'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { MealType } from '@/domain/entity/wellness/MealType'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { deviceManager } from '@/domain/manager/device/module'
import { compareSides } from '@sandbox/cloud/compareSides'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import dashboard from './module'

const { web, datastore, main, background, call, get, asMain } = withDataServices(
  undefined,
  deviceManager,
  dashboardDao,
  dashboard,
)
const today = isoDay(DateTime.local())
const at = (time: string) => parseDate(`${today}T${time}:00`)
const slept = (start: string, end: string) =>
  Object.assign(new SleepInformationData(), { startDatetime: at(start), endDatetime: at(end) })
const eaten = (time: string, calorieIn: number) =>
  Object.assign(new MealInformationData(), {
    startDatetime: at(time),
    type: MealType.LUNCH,
    amount: AmountType.SET_CALORIE,
    calorieIn,
  })

const nap = { start_date: today, start_time: '13:00:00', end_date: today, end_time: '13:30:00', duration_l1: 1800 }
/**
 * Only `d` can be read. The day of `a` isn't a date, `b` starts in a thirteenth month and `c` has
 * no end. In `meals` below, `a` has the same impossible month, so only `b` is left.
 */
const sleepDays = {
  items: [
    { date: 'yesterday', sleep_list: [{ id: 'a', ...nap }] },
    {
      date: today,
      sleep_list: [
        { id: 'b', ...nap, start_date: '2024-13-10' },
        { id: 'c', ...nap, end_time: null },
        { id: 'd', ...nap },
      ],
    },
  ],
  accept_date_time: `${today}T12:00:00Z`,
}
const lunch = { date: today, start_time: '12:00:00', type: '1', calorie_in: 700 }
const meals = {
  items: [
    { id: 'a', ...lunch, date: '2024-13-10' },
    { id: 'b', ...lunch },
  ],
}

test('what is entered while the web’s list is on its way stays', async () => {
  const { cloud, manager, user } = web
  const sync = () => asMain(() => get('dataSyncUseCaseService').syncData())
  const weigh = (bodyWeight: number) =>
    asMain(() => get('editWeightUseCaseService').setBodyWeight(user, { date: today, bodyWeight }))
  // This weight reaches the phone and the web before the run, so there is an old value that the
  // later 61 has to replace.
  await weigh(60)
  const nap = await call(manager.setSleep, user, slept('13:00', '13:30'))
  // Stored on the phone only and marked as not uploaded, so the first synchronisation has to leave
  // it alone although the web doesn't name it.
  const night = Object.assign(slept('00:10', '06:40'), { updateStatus: SleepUpdateStatus.NOT_UPLOAD })
  night.sleepId = await background(datastore.registerSleepInfo, user, night)
  await sync()
  await call(manager.setSleep, user, Object.assign(nap, { durationL4: 600 }))

  const entries: [asked: string, enter: () => Promise<unknown>][] = [
    ['GET /1/halcyx/~/body_weights/', () => weigh(61)],
    [
      'GET /1/halcyx/~/body_fats/',
      () => asMain(() => get('editBodyFatUseCaseService').setBodyFat(user, { date: today, bodyFat: 20 })),
    ],
    [
      // Its day comes because of the nap.
      'calc_sleeps_difference',
      async () => {
        // The night reaches the web while the answer about sleep is held, and the phone then marks
        // it as synced. If the held answer doesn't name it, it looks like a night deleted on the
        // web. `replaceSleeps` has to have the web asked again before it may delete it.
        await call(manager.setSleep, user, night)
        await background(datastore.updateSleepInfo, Object.assign(night, { updateStatus: SleepUpdateStatus.SYNCED }))
      },
    ],
    [
      'GET /1/wellness/~/meals/',
      async () => main(datastore.registerMealInfo, user, await call(manager.setMeal, user, eaten('12:00', 700))),
    ],
  ]
  // The holds are set before the run starts, so that none of the four requests can slip past.
  const held = entries.map(([asked]) => cloud.faults.hold(asked.replace('~', `users/${user}`)))
  const run = sync()
  // The entries must stand in the order in which `syncData` asks: weight, fat, sleep, meals. The
  // loop waits for one request before it releases the next, so with another order it would wait
  // for a request that the run can't reach.
  for (const [index, [, enter]] of entries.entries()) {
    await held[index].isReady
    await enter()
    held[index].release()
  }
  await run
  const sides = await asMain(() => compareSides(get))
  expect(sides.phone).toEqual(sides.web)
  // There is one weight for the day, not two: 61 has replaced 60.
  expect([sides.web.weights, sides.web['body fats']]).toEqual([[`${today} | 61`], [`${today} | 20`]])
  expect([sides.web.sleeps, sides.web.meals].map(({ length }) => length)).toEqual([2, 1])
})

test('whoever looks at the plans while the web’s take their place sees them all the time', async () => {
  const plans = get('workoutPlanDAOService')
  const period = { start_date: today, end_date: today }
  const plan = { name: 'Round the lake', event: WorkoutEvent.RUN, distance: 8000, ...period }
  await web.ask('POST /1/halcyx/~/workout_plans/', plan)
  const sync = () => asMain(() => get('dataSyncUseCaseService').syncData())
  const count = async () => (await asMain(() => plans.getWorkoutPlans())).length
  await sync()
  const seen = [await count()]
  // Counts the plans at the moment when the new ones are about to be written. It is a plain
  // function because `this` must be passed on to the real method, which is taken from the
  // prototype since `plans` itself now carries the spy.
  vi.spyOn(plans, 'addWorkoutPlans').mockImplementation(async function (this: typeof plans, fetched) {
    seen.push(await count())
    await WorkoutPlanDAOServiceImplement.prototype.addWorkoutPlans.call(this, fetched)
  })
  await web.ask('POST /1/halcyx/~/workout_plans/', { ...plan, name: 'Up the hill' })
  await sync()
  // One plan after the first run, still one while the second is writing, then two. A 0 in the
  // middle would mean that a reader could see the list empty.
  expect([...seen, await count()]).toEqual([1, 1, 2])
})

test('a list that the web gives once more as it is stays where it is', async () => {
  const { manager, user } = web
  const sync = () => asMain(() => get('dataSyncUseCaseService').syncData())
  await asMain(() => get('editWeightUseCaseService').setBodyWeight(user, { date: today, bodyWeight: 60 }))
  await call(manager.setMeal, user, eaten('12:00', 700))
  await sync()
  const clear = [
    vi.spyOn(datastore, 'deleteBodyConditionWeightWithUserId'),
    vi.spyOn(datastore, 'deleteMealInfoWithUserId'),
  ]
  await sync()
  for (const one of clear) expect(one).not.toHaveBeenCalled()
  // The counterpart: a list that did change must still be taken over, so the lunch and this meal
  // are both there in the end.
  await call(manager.setMeal, user, eaten('19:00', 900))
  await sync()
  expect((await asMain(() => compareSides(get))).phone.meals).toHaveLength(2)
})

test.each([
  ['sleep', 'calc_sleeps_difference', sleepDays],
  ['meal', '/meals/', meals],
])('a %s whose date can’t be read is passed over', async (_, asked, answer) => {
  web.cloud.faults.answer(asked, answer)
  await asMain(() => get('dataSyncUseCaseService').syncData())
  const { phone } = await asMain(() => compareSides(get))
  // The kind that isn't under test has no entries, so one count over both lists serves either
  // case.
  expect([phone.sleeps, phone.meals].flat()).toHaveLength(1)
})
