/*
 * Takes the health link through whole runs: measurements go into a simulated phone's store, the
 * use case imports them, and the result is read back from the web's manager and from the phone's
 * database. Before each test a new registry wires the use case to that web manager and datastore.
 * The helpers share `its`, `web` and `link`, and calls of the link go through `asMain`, which runs
 * them in the phone's page. Meals come back oldest first and weights newest first, which the
 * expected lists rely on.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime, formatDate, parseDate } from '@/base/dates'
import { Registry } from '@/base/registry'
import { BackgroundMealDataServiceImplement } from '@/domain/data/meals/BackgroundMealDataServiceImplement'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { HealthPlatformServiceError } from '@/domain/entity/error/HealthPlatformServiceError'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import type { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { MealType } from '@/domain/entity/wellness/MealType'
import { gateway } from '@/gateway/module'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import { moveToNewYork } from '@sandbox/moveToNewYork'
import type { Measured } from '@sandbox/phone/health/HealthStore'
import type { HealthPlatformUseCaseImplement } from './HealthPlatformUseCaseImplement'
import healthPlatform from './module'

const { its, datastore, main, web, call } = withWebManager()

let link: HealthPlatformUseCaseImplement
const now = DateTime.local().startOf('second')
/**
 * Sets the hour, 8 unless one is given: `daysAgo(1, 7)` is seven o'clock yesterday. Midnight of
 * today, `daysAgo(0, 0)`, can't lie ahead of the clock, whatever the hour of the run.
 */
const daysAgo = (days: number, hour = 8) => now.minus({ days }).set({ hour, minute: 0, second: 0 })
const dayOf = (date: DateTime) => date.toISODate()!
const asMain = <Result>(act: () => Result): Result => its.page.run(act)
const measure = (kind: Measured, ...values: [value: number, at: DateTime][]) =>
  values.forEach(([value, at]) => its.phone.health.measure(kind, value, at))

/** What an import tells, in the order in which it is heard. */
async function hear(start: () => ReturnType<typeof link.beginCooperation>): Promise<string> {
  const heard: unknown[] = []
  // A failure becomes a word too, so the progress heard before it isn't lost and `hear` itself
  // resolves.
  await asMain(start).then(
    () => heard.push('done'),
    () => heard.push('failed'),
    (percent) => heard.push(percent),
  )
  return heard.join(' ')
}

const weights = () => main(datastore.getBodyConditionWeightList, web.user, null, null)
const webWeights = () => call(web.manager.getBodyWeights, web.user, null)
const meals = async () =>
  (await main(datastore.getMealDailyInfoList, web.user, null, null)).flatMap(({ mealItems }) => mealItems ?? [])

beforeEach(async () => {
  link = new Registry(gateway, healthPlatform)
    .put('webManagerService', web.manager)
    .put('mealDataService', new BackgroundMealDataServiceImplement(web.manager, datastore))
    .get('healthPlatformUseCase')
  // The link works for this user, under whose id the tests read the web as well.
  await main(datastore.setLastLoginUserId, web.user)
})

test('whoever turns the link on finds a year of weights, fats and meals on the web and on the phone', async () => {
  // The weight from 400 days ago lies outside the twelve months. Of yesterday's two the later one,
  // 61 at nine, stands for the day.
  measure('weight', [70, daysAgo(400)], [62, daysAgo(1, 7)], [61, daysAgo(1, 9)], [60, daysAgo(0, 0)])
  measure('fat', [18, daysAgo(3)])
  measure('meal', [500, daysAgo(3)], [700, daysAgo(2)])
  // The weights' 27, 53, 80, 90 and 100 % are scaled by 33 without rounding, then their end is
  // told as a second 33. Fats add rounded shares of 33 to 33, so 80 % gives 59. Meals add rounded
  // shares of 34 to 66, so 80 % gives 93 and 90 % gives 97. The doubled 66 and 100 arise like the
  // doubled 33.
  expect(await hear(() => link.beginCooperation(true))).toBe(
    '0 8.91 17.49 26.4 29.7 33 33 59 66 66 80 93 97 100 100 done',
  )
  const onWeb = await webWeights()
  expect(onWeb.map(({ date, bodyWeight }) => [date, bodyWeight])).toEqual([
    [dayOf(now), 60],
    [dayOf(daysAgo(1)), 61],
  ])
  expect(await weights()).toEqual(onWeb)
  expect((await meals()).map(({ calorieIn }) => calorieIn)).toEqual([500, 700])
  expect(await asMain(() => link.isCooperationEnabled())).toBe(true)
})

test('a weight that the web has is changed there, not added', async () => {
  const date = dayOf(now)
  const { id } = await call(web.manager.setBodyWeight, web.user, { date, bodyWeight: 70 })
  measure('weight', [60, now])
  await asMain(() => link.beginCooperation(true))
  // The old `id` shows that the entry itself was changed; one added beside it would make the list
  // longer.
  expect(await webWeights()).toMatchObject([{ id, date, bodyWeight: 60 }])
  expect(await weights()).toEqual(await webWeights())
})

test('a meal from before the clock was changed is known again', async () => {
  const zone = moveToNewYork()
  const noons = [2, 4, 6, 8, 10].map((months) => now.setZone(zone).minus({ months }).set({ hour: 12, minute: 0 }))
  // New York has summer time for about eight months and winter time for about four, so among noons
  // two months apart there is one whose offset differs from today's.
  const noon = noons.find(({ offset }) => offset !== now.setZone(zone).offset)!
  const startDatetime = parseDate(noon.toFormat("yyyy-MM-dd'T'HH:mm:ss"))
  const eaten = { startDatetime, type: MealType.LUNCH, amount: AmountType.SET_CALORIE, calorieIn: 700 }
  await main(datastore.registerMealInfo, web.user, eaten)
  // The same moment with the same calories: it has to be found as the registered meal although the
  // offset has changed since, or there would be two.
  measure('meal', [700, noon])
  await asMain(() => link.beginCooperation(true))
  expect(await meals()).toHaveLength(1)
})

test('a meal that the app has keeps its type when its calories change, and is sent once', async () => {
  const startDatetime = parseDate(`${dayOf(daysAgo(1))}T12:30:15`)!
  const eaten = { startDatetime, type: MealType.OTHER, amount: AmountType.HEAVY }
  const { id } = await call(web.manager.setMeal, web.user, eaten)
  const mealId = await main(datastore.registerMealInfo, web.user, { ...eaten, id })
  // Falls on the very second of `startDatetime`, so it counts as the same meal. Its 650 takes the
  // place of the amount `HEAVY`, while the type and both ids stay.
  measure('meal', [650, daysAgo(1, 12).set({ minute: 30, second: 15 })])
  await asMain(() => link.beginCooperation(true))
  const changed = { id, startDatetime, type: MealType.OTHER, amount: AmountType.SET_CALORIE, calorieIn: 650 }
  expect(await call(web.manager.getMeals, web.user, null)).toMatchObject([changed])
  expect(await meals()).toMatchObject([{ ...changed, mealId }])

  // With nothing changed in the store, the next import tells no progress and sends nothing, so the
  // journal keeps its length.
  const requests = web.cloud.journal.length
  expect(await hear(() => link.importExternalCalorieConsumeWithLastSyncDatetime())).toBe('done')
  expect(web.cloud.journal).toHaveLength(requests)
})

test('what was taken over stays as the user has changed it here, until it changes in the store', async () => {
  const at = daysAgo(0, 0).set({ minute: 1, second: 15 })
  measure('weight', [61, at])
  measure('meal', [500, at], [700, at.minus({ days: 1 })])
  await asMain(() => link.beginCooperation(true))
  await call(web.manager.setBodyWeight, web.user, { date: dayOf(now), bodyWeight: 60.5 })
  // Oldest first, so `supper` is yesterday's 700, which is deleted next, and `lunch` is today's
  // 500, which becomes 450 on the phone and on the web.
  const [supper, lunch] = await meals()
  await removeMeal(supper)
  await main(datastore.updateMealInfo, Object.assign(lunch, { calorieIn: 450 }))
  await call(web.manager.setMeal, web.user, lunch)
  const shownAfterwards = async () => {
    await synchronise()
    return [(await webWeights())[0].bodyWeight, ...(await meals()).map(({ calorieIn }) => calorieIn)]
  }
  const changed = [60.5, 450]
  expect(await shownAfterwards()).toEqual(changed)
  // A second time, because a correction must also outlast a synchronisation that follows another
  // one.
  expect(await shownAfterwards()).toEqual(changed)
  // One second later on the same day is a new weighing, and it replaces the corrected 60.5. Of the
  // meals only the 300 is new; the deleted 700 stays away.
  measure('weight', [62, at.plus({ seconds: 1 })])
  measure('meal', [300, at.minus({ days: 2 })])
  expect(await shownAfterwards()).toEqual([62, 300, 450])
})

const synchronise = async () => {
  await asMain(() => link.importExternalBodyConditionsWithLastSyncDatetime())
  await asMain(() => link.importExternalCalorieConsumeWithLastSyncDatetime())
}
/**
 * Goes back twelve months, whatever the last time was, while `synchronise` starts from the last
 * time.
 */
const linkAnew = async () => {
  await asMain(() => link.endCooperation())
  await asMain(() => link.beginCooperation(true))
}
/**
 * Ends as the key that `TakenOver` builds does, with a dot and the user's id, so that a test can
 * replace the notes.
 */
const noteKey = () => `com.velmora.orvanta.browser-storage.taken-over-from-health-store.${web.user}`
const weightsByDay = async () => (await webWeights()).map(({ date, bodyWeight }) => [date, bodyWeight])
const eaten = async () =>
  (await meals()).map(({ startDatetime, calorieIn }) => [formatDate(startDatetime!, 'YYYY-MM-DD HH:mm'), calorieIn])
/**
 * Deletes on both sides, since the web knows a meal by its `id` and the phone by its `mealId`.
 */
const removeMeal = async ({ id, mealId }: MealInformationData) => {
  await call(web.manager.deleteMeal, web.user, id!)
  await main(datastore.deleteMealInfo, mealId!)
}

test('whoever links the store anew gets what is missing, and finds the rest as they have left it', async () => {
  measure('weight', [61, daysAgo(100)])
  measure('meal', [500, daysAgo(100)], [700, daysAgo(99)])
  await asMain(() => link.beginCooperation(true))
  await call(web.manager.setBodyWeight, web.user, { date: dayOf(daysAgo(100)), bodyWeight: 60.5 })
  await removeMeal((await meals())[0])
  // This run asks for far less than a hundred days. What was noted from before its span has to
  // survive it, or linking anew would bring back the deleted 500 and the uncorrected 61.
  await synchronise()
  // Too old for either synchronisation after a recent one, so it takes the twelve months of a new
  // link to bring these two in.
  measure('weight', [62, daysAgo(98)])
  measure('meal', [300, daysAgo(98)])
  await linkAnew()
  expect(await weightsByDay()).toEqual([
    [dayOf(daysAgo(98)), 62],
    [dayOf(daysAgo(100)), 60.5],
  ])
  expect((await meals()).map(({ calorieIn }) => calorieIn)).toEqual([700, 300])
})

test('what a former version has noted as taken over counts as well', async () => {
  measure('weight', [61, daysAgo(0, 0)])
  measure('meal', [500, daysAgo(1)])
  await asMain(() => link.beginCooperation(true))
  await call(web.manager.setBodyWeight, web.user, { date: dayOf(now), bodyWeight: 60.5 })
  await removeMeal((await meals())[0])
  // The older notation: a weight is JSON with its day and value, a meal is its moment in
  // milliseconds, a space and its calories.
  const noted = {
    weight: [JSON.stringify({ date: dayOf(now), bodyWeight: 61 })],
    meal: [`${Number(daysAgo(1))} 500`],
  }
  // Replaces the notes that the link has just made. `fat` is missing, which `TakenOver` reads as
  // an empty list.
  its.phone.webStorage.setItem(noteKey(), JSON.stringify(noted))
  await synchronise()
  await linkAnew()
  expect([await weightsByDay(), await eaten()]).toEqual([[[dayOf(now), 60.5]], []])
})

test('after a flight everything stays on its day and at its hour', async () => {
  // In a zone further west the same moment can belong to the day before. Days and hours worked out
  // anew from the moment would therefore shift, and the corrected 62.5 would no longer be found on
  // its day.
  measure('weight', [64, daysAgo(3)], [63, daysAgo(2, 7)], [62, daysAgo(2, 22)], [61, daysAgo(1)])
  measure('meal', [500, daysAgo(60, 12)], [700, daysAgo(1, 12)])
  await asMain(() => link.beginCooperation(true))
  await call(web.manager.setBodyWeight, web.user, { date: dayOf(daysAgo(2)), bodyWeight: 62.5 })
  const before = [await weightsByDay(), await eaten()]
  const zone = moveToNewYork()
  await synchronise()
  await linkAnew()
  expect([await weightsByDay(), await eaten()]).toEqual(before)

  // Lunch at the same hour of the same day, once before the flight and once after it.
  const lunch = daysAgo(1, 12).setZone(zone, { keepLocalTime: true })
  // Twelve o'clock on the clock stays, but the moment moves by the difference of the offsets. The
  // store thus has a second meal, which must come in beside the 700 instead of being taken for it.
  measure('meal', [600, lunch])
  await synchronise()
  // The 600 is known by now and must not be added once more.
  await synchronise()
  expect((await meals()).map(({ calorieIn }) => calorieIn)).toEqual([500, 700, 600])
})

test('what is weighed after a flight belongs to the day there, and leaves that of the day before as it was corrected', async () => {
  const [before, after] = [daysAgo(3, 7), daysAgo(2, 2)]
  const zone = moveToNewYork()
  measure('weight', [61, before.setZone(zone, { keepLocalTime: true })])
  await asMain(() => link.beginCooperation(true))
  await call(web.manager.setBodyWeight, web.user, { date: dayOf(before), bodyWeight: 60.5 })
  // Ends the stay in New York, so the days are reckoned in the first zone again.
  vi.restoreAllMocks()
  const expected = [
    [dayOf(after), 63],
    [dayOf(before), 60.5],
  ]
  // At 02:00 and 06:00 of the day `after`, so the later 63 stands for that day, and the 60.5 of
  // the day `before` isn't touched.
  measure('weight', [62, after], [63, after.plus({ hours: 4 })])
  await linkAnew()
  expect(await weightsByDay()).toEqual(expected)
  await linkAnew()
  expect(await weightsByDay()).toEqual(expected)
})

test('a weighing that is taken back in the store gives way to the one before it', async () => {
  measure('weight', [61, daysAgo(0, 0)], [75, daysAgo(0, 0).plus({ seconds: 1 })])
  await asMain(() => link.beginCooperation(true))
  // Leaves 61 as the last weighing of today. It is older than the 75 already taken over, so
  // looking for newer entries alone would miss the change.
  its.phone.health.forget('weight', daysAgo(0, 0).plus({ seconds: 1 }))
  await synchronise()
  expect(await weightsByDay()).toEqual([[dayOf(now), 61]])
})

test('dishes of one moment all count, also where nothing was noted of them', async () => {
  // Neither the moment nor the moment with the calories tells these apart: the two dishes of 100
  // are alike in both and still count twice.
  measure('meal', ...[300, 200, 100, 100].map((calories) => [calories, daysAgo(1, 12)] as [number, DateTime]))
  await asMain(() => link.beginCooperation(true))
  // Sorted, so the check doesn't depend on an order among meals of the same moment.
  const calories = async () => (await meals()).map(({ calorieIn }) => calorieIn!).toSorted((one, other) => one - other)
  expect(await calories()).toEqual([100, 100, 200, 300])
  // Parsed, this is null, which `TakenOver` takes for no notes at all. The four dishes then have
  // to be recognised by the meals that the app already has.
  its.phone.webStorage.setItem(noteKey(), 'null')
  await synchronise()
  expect(await calories()).toEqual([100, 100, 200, 300])
  expect(await call(web.manager.getMeals, web.user, null)).toHaveLength(4)
})

const day = dayOf(daysAgo(1))
test.each([
  ['time', [500, daysAgo(1, 13)], [`${day} 13:00`, 500]],
  ['calories', [550, daysAgo(1, 12)], [`${day} 12:00`, 550]],
] as const)('a meal whose %s another app corrects is there once, and not if it was deleted here', async (...given) => {
  const [, corrected, shown] = given
  measure('meal', [500, daysAgo(1, 12)], [300, daysAgo(2, 12)])
  await asMain(() => link.beginCooperation(true))
  const correct = async () => {
    // To the store a correction is one entry gone and another one there. The link has to see them
    // as one meal, or the web would have three instead of two.
    its.phone.health.forget('meal', daysAgo(1, 12))
    measure('meal', [...corrected])
    await synchronise()
    return eaten()
  }
  const other = [`${dayOf(daysAgo(2))} 12:00`, 300]
  expect(await correct()).toEqual([other, shown])
  expect(await call(web.manager.getMeals, web.user, null)).toHaveLength(2)

  // The store turns back to its first entry while the user deletes the meal here. That entry must
  // be seen as the deleted meal, not as a new one.
  its.phone.health.forget('meal', corrected[1])
  measure('meal', [500, daysAgo(1, 12)])
  await removeMeal((await meals())[1])
  await synchronise()
  expect(await eaten()).toEqual([other])
})

test('what the web takes for a mistake is left out, and holds nothing up', async () => {
  // The 900 is yesterday's last weighing, but as the web refuses it, the 61 from two hours earlier
  // stands for the day. The refusal doesn't fail the import either: the 60 of the day before still
  // arrives.
  measure('weight', [900, daysAgo(1, 9)], [61, daysAgo(1, 7)], [60, daysAgo(2)])
  measure('fat', [0, daysAgo(1)], [18, daysAgo(2)])
  measure('meal', [100_000, daysAgo(1)], [500, daysAgo(2)])
  await asMain(() => link.beginCooperation(true))
  expect((await webWeights()).map(({ bodyWeight }) => bodyWeight)).toEqual([61, 60])
  expect(await weights()).toEqual(await webWeights())
  expect(await main(datastore.getBodyConditionFatList, web.user, null, null)).toMatchObject([{ bodyFat: 18 }])
  expect(await meals()).toMatchObject([{ calorieIn: 500 }])
})

test('when the web fails nothing of it is on the phone, the link stays off, and the next try repeats nothing', async () => {
  measure('weight', [62, daysAgo(0, 0)], [61, daysAgo(1)], [60, daysAgo(2)])
  await call(web.manager.setBodyWeight, web.user, { date: dayOf(daysAgo(1)), bodyWeight: 70 })
  // Hits the change of yesterday's 70. Today's 62 is on the web by then and the 60 isn't, as the
  // weights are sent from the newest to the oldest.
  web.cloud.faults.answer('PUT /1/halcyx', new Refusal(503, 'system_maintenance'))
  await expect(asMain(() => link.beginCooperation(true))).rejects.toEqual({ webError: expect.anything() as unknown })
  expect((await webWeights()).map(({ bodyWeight }) => bodyWeight)).toEqual([62, 70])
  // The phone gets the weights only after the web has taken them, so even the 62 is missing here.
  expect(await weights()).toEqual([])
  expect(await asMain(() => link.isCooperationEnabled())).toBe(false)
  // The refusal was for one request. This run finds the 62 on the web by its day and goes on with
  // the other two.
  await asMain(() => link.beginCooperation(true))
  expect((await webWeights()).map(({ bodyWeight }) => bodyWeight)).toEqual([62, 61, 60])
})

const { AUTH_CANCEL, DATA_ACCESS_ERROR, UNKNOWN_ERROR } = HealthError

test('who refuses gets no progress and no link, and neither does a device without a store', async () => {
  const begin = () => asMain(() => link.beginCooperation(true))
  its.phone.health.askPerson = () => Promise.resolve(false)
  await expect(begin()).rejects.toEqual(new HealthPlatformServiceError(null, null, { errorCode: AUTH_CANCEL }))
  // Not even the 0 is heard, because that notice is sent only after the user has agreed.
  expect(await hear(() => link.beginCooperation(true))).toBe('failed')
  its.phone.health.isSupported = false
  await expect(begin()).rejects.toMatchObject({ healthError: { errorCode: UNKNOWN_ERROR } })
  expect(await asMain(() => link.isCooperationEnabled())).toBe(false)
})

test.each(['weight', 'fat', 'meal'] as const)('without %s the store still gives the others', async (kind) => {
  const of = {
    weight: webWeights,
    meal: meals,
    fat: () => main(datastore.getBodyConditionFatList, web.user, null, null),
  }
  const counts = async () => {
    const known = await Promise.all(Object.entries(of).map(async ([name, list]) => [name, (await list()).length]))
    return Object.fromEntries(known) as object
  }
  its.phone.health.refused.add(kind)
  const measureAll = (days: number) => {
    measure('weight', [60, daysAgo(days)])
    measure('fat', [18, daysAgo(days)])
    measure('meal', [500, daysAgo(days)])
  }
  measureAll(1)
  await asMain(() => link.beginCooperation(true))
  // The computed key comes last and so overrides the 1 of the refused kind with 0.
  expect(await counts()).toEqual({ weight: 1, fat: 1, meal: 1, [kind]: 0 })
  const last = await asMain(() => link.getLastSyncBodyConditionDatetime())
  measureAll(0)
  await asMain(() => link.importExternalBodyConditionsWithLastSyncDatetime())
  // This import has just the one kind, so when meals are refused nothing else can make it succeed.
  // The body import has two, and one of them is enough.
  await asMain(() => link.importExternalCalorieConsumeWithLastSyncDatetime()).catch(() => {})
  expect(await counts()).toEqual({ weight: 2, fat: 2, meal: 2, [kind]: 0 })
  // The time moves on although one of the two kinds was refused.
  expect(await asMain(() => link.getLastSyncBodyConditionDatetime())).not.toEqual(last)
})

test('a store that gives nothing at all isn’t linked', async () => {
  ;['weight', 'fat', 'meal'].forEach((kind) => its.phone.health.refused.add(kind))
  const refused = { healthError: { errorCode: DATA_ACCESS_ERROR } }
  await expect(asMain(() => link.beginCooperation(true))).rejects.toMatchObject(refused)
  expect(await asMain(() => link.isCooperationEnabled())).toBe(false)
})

test('while the link is off the store hears nothing, and both imports stay where they were', async () => {
  // Calls to the phone's components pass through `exec`, with the component's name as the third
  // argument, so the filter below shows whether the store was reached.
  const exec = vi.spyOn(its.page, 'exec')
  await asMain(async () => {
    await link.initCooperation()
    await link.exportInternalSleepInfoList([{ startDatetime: now, endDatetime: now.plus({ hours: 1 }) }])
    await link.importExternalBodyFats(now, now)
    await link.importExternalBodyConditionsWithLastSyncDatetime()
    await link.importExternalCalorieConsumeWithLastSyncDatetime()
    expect(await link.getLastSyncCalorieConsumeDatetime()).toBeNull()
  })
  expect(exec.mock.calls.filter(([, , service]) => service === 'HealthComponent')).toEqual([])
})

test('each page takes the link up again; who has withdrawn the right isn’t asked for it, and can end the link', async () => {
  await asMain(() => link.beginCooperation(true))
  await asMain(() => link.initCooperation())
  its.phone.health.forgetPermission()
  its.phone.health.askPerson = vi.fn()
  await expect(asMain(() => link.initCooperation())).rejects.toEqual({ errorCode: DATA_ACCESS_ERROR })
  expect(its.phone.health.askPerson).not.toHaveBeenCalled()
  // An error from the store while the link is being ended must not leave it switched on.
  its.phone.health.failNext(DATA_ACCESS_ERROR)
  await asMain(() => link.endCooperation())
  expect(await asMain(() => link.isCooperationEnabled())).toBe(false)
  expect(await asMain(() => link.getLastSyncBodyConditionDatetime())).toBeNull()
})

// Weights go one day behind the last time: 1 becomes 2 and 90 becomes 91. Meals go back 30 days at
// the least. A last time in the future gives today for weights and the 30 days for meals, and none
// at all gives a year for both.
test.each([
  { last: daysAgo(1), body: 2, meal: 30 },
  { last: daysAgo(90), body: 91, meal: 90 },
  { last: now.plus({ days: 2 }), body: 0, meal: 30 },
  { last: null, body: 365, meal: 365 },
])('after the last time weights are asked for since $body days, meals since $meal', async ({ last, body, meal }) => {
  await asMain(() => link.beginCooperation(true))
  await asMain(() => link.setLastSyncBodyConditionDatetime(last))
  // Goes to the datastore directly, since the use case's own setter for meals doesn't accept null.
  // Both times are set after the link was begun, which would overwrite them.
  await main(datastore.setHealthMealLastSyncDatetime, web.user, last)
  const exec = vi.spyOn(its.page, 'exec')
  await asMain(() => link.importExternalBodyConditionsWithLastSyncDatetime())
  await asMain(() => link.importExternalCalorieConsumeWithLastSyncDatetime())
  const asked = (action: string) => exec.mock.calls.find((given) => given[3] === action)![4]
  // Here 365 stands for a calendar year, which may have 366 days.
  const days = (since: number) => [
    dayOf(now.minus(since === 365 ? { years: 1 } : { days: since })),
    dayOf(now),
    now.offset,
  ]
  expect([asked('getBodyWeights'), asked('getDietaryEnergies')]).toEqual([days(body), days(meal)])
  expect(Number(await asMain(() => link.getLastSyncBodyConditionDatetime()))).toBeGreaterThanOrEqual(Number(now))
})

test('an import ends with its commit: when that fails it is repeated', async () => {
  await asMain(() => link.beginCooperation(true))
  const last = await asMain(() => link.getLastSyncCalorieConsumeDatetime())
  measure('meal', [500, daysAgo(1)])
  // Bound before the spy is in place; taken afterwards it would be the spy, which would then call
  // itself without end.
  const exec = its.page.exec.bind(its.page)
  const broken = vi.spyOn(its.page, 'exec').mockImplementation((success, failure, service, action, args) => {
    if (action !== 'endTransaction') return exec(success, failure, service, action, args)
    // Restored before the failure is told, so just this one commit fails and the next import runs
    // unhindered.
    broken.mockRestore()
    failure('{"errorCode":9437186}')
  })
  const failed = asMain(() => link.importExternalCalorieConsumeWithLastSyncDatetime())
  await expect(failed).rejects.toEqual({ datastoreError: { errorCode: DatastoreError.DB_DISC_FULL_ERROR } })
  // The time is set after the import, so it hasn't moved, and the next run asks for the same span
  // again.
  expect(await asMain(() => link.getLastSyncCalorieConsumeDatetime())).toEqual(last)
  await asMain(() => link.importExternalCalorieConsumeWithLastSyncDatetime())
  expect(await meals()).toMatchObject([{ calorieIn: 500 }])
})
