/*
 * Sends two meals to the web, registers only one of them with the phone, and checks which of them
 * the preprocessing then matches to a stored meal.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { MealType } from '@/domain/entity/wellness/MealType'
import { withDataServices } from '@sandbox/cloud/withDataServices'

const { web, datastore, main, get, asMain } = withDataServices()

const meal = (start: string, members: Partial<MealInformationData> = {}) =>
  Object.assign(new MealInformationData(), {
    startDatetime: parseDate(start),
    type: MealType.LUNCH,
    amount: AmountType.NORMAL,
    ...members,
  })

test('a meal that the phone has is changed there, and every other is added', async () => {
  const meals = get('mealDataService')
  const { user } = web
  const lunch = await asMain(() => meals.setMealToWeb(user, meal('2024-05-01T12:00:00')))
  const next = await asMain(() => meals.setMealToWeb(user, meal('2024-05-02T12:00:00')))
  const mealId = await main(datastore.registerMealInfo, user, lunch)

  const onWeb = await asMain(() => meals.getMealsFromWeb(user, null, '2024-05-02'))
  expect(onWeb.map(({ id }) => id)).toEqual([next.id, lunch.id])
  // The copy at 11:00 has lunch's id but sorts behind it, so lunch takes the one stored meal out
  // of the list first and the copy finds none.
  const twice = [meal('2024-05-01T11:00:00', { id: lunch.id }), ...onWeb]
  const prepared = await asMain(() => meals.doPreprocessingSetMealToDB(user, twice))
  // Newest first: the meal of 2 May was never registered, lunch gets its stored id, and the copy
  // counts as new.
  expect(prepared.map((one) => one.mealId)).toEqual([-1, mealId, -1])
})
