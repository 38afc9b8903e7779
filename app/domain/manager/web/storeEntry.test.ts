/*
 * Checks how nights, meals and daily body values are stored through the web manager when the web
 * may or may not have them already. Calls go to the manager and on to a simulated cloud, whose
 * journal shows which requests were sent and in what order. The tests empty that journal before
 * the step they measure, so earlier requests don't count. Within a test the steps build on each
 * other: ids and records from one store are what the next must find, change or miss.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { MealType } from '@/domain/entity/wellness/MealType'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'

const { datastore, main, web, call } = withWebManager()

/**
 * The start is fixed, so nights made here differ in their end unless `members` says otherwise.
 * `members` comes last and overrides the defaults, as with an id or another `durationL4`.
 */
const night = (end = '06:40', members: Partial<SleepInformationData> = {}) =>
  Object.assign(new SleepInformationData(), {
    startDatetime: parseDate('2024-05-01T23:10:00'),
    endDatetime: parseDate(`2024-05-02T${end}:00`),
    durationL4: 5400,
    ...members,
  })
const meal = (type: MealType, calorieIn: number) =>
  Object.assign(new MealInformationData(), {
    startDatetime: parseDate('2024-05-01T12:00:00'),
    type,
    amount: AmountType.SET_CALORIE,
    calorieIn,
  })
/** What was asked for, without addresses and conditions. */
const asked = () => web.cloud.journal.splice(0).map((request) => request.replace(/ .*/, ''))
/**
 * A failed call rejects with a pair, null and then the error. Only the error's code is compared,
 * so its other fields may differ.
 */
const webFailure = (errorCode: WebErrorCode) => [null, expect.objectContaining({ errorCode })]

test('a night that the web has already is found by its times and changed', async () => {
  const { manager, user } = web
  // This night has the same start but ends at 05:00. It is there to be passed over: a search by
  // start alone would find two candidates.
  await call(manager.setSleep, user, night('05:00'))
  const first = await call(manager.setSleep, user, night())
  asked()
  const again = night('06:40', { durationL4: 6000 })
  expect(await call(manager.setSleep, user, again)).toMatchObject({ id: first.id, durationL4: 6000 })
  // The id is written into the caller's own object, not just into the result.
  expect(again.id).toBe(first.id)
  expect(asked()).toEqual(['POST', 'GET', 'PUT'])
  // The 05:00 night still has 5400, so the change reached only the night whose start and end both
  // match.
  expect(await call(manager.getSleepsDifference, user, null)).toMatchObject({
    sleepsDifferenceList: [{ sleepList: [{ durationL4: 5400 }, { id: first.id, durationL4: 6000 }] }],
  })

  // Deleted elsewhere in the meantime.
  await call(manager.deleteSleep, user, first.id!)
  // `again` still carries the deleted night's id, so an update is tried first. It finds nothing,
  // and the night is registered under a new id.
  const anew = await call(manager.setSleep, user, again)
  expect(anew.id).not.toBe(first.id)
  expect(await call(manager.getSleeps, user, null)).toHaveLength(2)
})

test('two meals at one time are two kinds', async () => {
  const { manager, user } = web
  const [lunch, drink] = [
    await call(manager.setMeal, user, meal(MealType.LUNCH, 700)),
    await call(manager.setMeal, user, meal(MealType.ALCOHOL, 150)),
  ]
  // This lunch has no id, so registering is refused and the day's meals are searched. The drink
  // has the same start, and only the type keeps it from being changed instead.
  expect(await call(manager.setMeal, user, meal(MealType.LUNCH, 800))).toMatchObject({ id: lunch.id })
  const meals = await call(manager.getMeals, user, null)
  // Keyed by id, the comparison doesn't depend on the order in which the meals are listed.
  expect(new Map(meals.map(({ id, calorieIn }) => [id, calorieIn]))).toEqual(
    new Map([
      [lunch.id, 800],
      [drink.id, 150],
    ]),
  )
  expect(await call(manager.deleteMeal, user, drink.id!)).toBeNull()
  expect((await call(manager.getCalorieMatrix, user)).getCalorieIn(MealType.LUNCH, AmountType.NORMAL)).toBe(700)
})

test('when both ways fail, the last failure is told', async () => {
  const { manager, user } = web
  const { cloud } = web
  cloud.faults.answer('POST /1/wellness', new Refusal(400, 'resource_duplicated'))
  asked()
  // The web says that it has the night, and then that it hasn't.
  const lost = webFailure(WebErrorCode.PUT_SLEEPS_SLEEP_NOT_FOUND)
  // The search finds no such night, so no id is filled in and the update fails too. Its error
  // replaces the first refusal.
  await expect(call(manager.setSleep, user, night())).rejects.toEqual(lost)
  expect(asked()).toEqual(['POST', 'GET', 'PUT'])

  cloud.faults.answer('POST /1/wellness', new Refusal(400, 'resource_duplicated'))
  const duplicated = webFailure(WebErrorCode.POST_SLEEPS_RESOURCE_DUPLICATED)
  // An id makes the update come first. The refused registration that follows doesn't lead to a
  // search, because the other way is tried only once.
  await expect(call(manager.setSleep, user, night('06:40', { id: 'gone' }))).rejects.toEqual(duplicated)
  expect(asked()).toEqual(['PUT', 'POST'])

  const invalid = webFailure(WebErrorCode.POST_SLEEPS_VALIDATION_ERROR)
  // A validation error says nothing about whether the web has the night, so there is no second
  // attempt.
  await expect(call(manager.setSleep, user, night('06:40', { durationL4: -1 }))).rejects.toEqual(invalid)
  expect(asked()).toEqual(['POST'])
})

// Each row gives the ending of the set and get methods, the ending of the delete method, which
// differs for weights, and the field that holds the value.
test.each([
  ['Weight', 'Wight', 'bodyWeight'],
  ['Fat', 'Fat', 'bodyFat'],
] as const)('a day has one %s, whatever the phone and the web know of it', async (kind, deleted, member) => {
  const { manager, user } = web
  const set = manager[`setBody${kind}`] as typeof manager.setBodyWeight
  const value = (date: string, amount: number) => ({ date, [member]: amount })
  const keep = (record: object) => main(datastore[`setBodyCondition${kind}`], user, record)
  const first = await call(set, user, value('2024-05-01', 20))
  await keep(first)
  asked()

  // The phone's latest value is of another day.
  const second = await call(set, user, value('2024-05-02', 21))
  expect(asked()).toEqual(['POST'])
  const again = value('2024-05-02', 22)
  // The phone keeps only the value of 1 May, so 2 May is taken for new. The refusal leads to the
  // search by day and then to the change.
  expect(await call(set, user, again)).toMatchObject({ id: second.id, [member]: 22 })
  expect(again).toEqual({ ...value('2024-05-02', 22), id: second.id })
  expect(asked()).toEqual(['POST', 'GET', 'PUT'])

  // The phone knows it; its old tag doesn't hinder the change.
  await keep(second)
  // No id is given here. It comes from the phone's record of the same date, which also spares the
  // search.
  expect(await call(set, user, value('2024-05-02', 23))).toMatchObject({ id: second.id, [member]: 23 })
  expect(asked()).toEqual(['PUT'])
  expect(await call(manager[`deleteBody${deleted}`], user, second.id!)).toBeNull()
  // The phone still has its record of the deleted value, so the update is tried first and
  // registering follows when it finds nothing.
  expect(await call(set, user, value('2024-05-02', 24))).toMatchObject({ [member]: 24 })
  expect(asked()).toEqual(['DELETE', 'PUT', 'POST'])
  expect(await call(manager[`getBody${kind}s`] as typeof manager.getBodyWeights, user, null)).toHaveLength(2)
})
