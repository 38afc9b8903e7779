/*
 * Checks how kind, amount and calories of a meal follow from each other, and when the web's
 * calories replace the default ones. Tables of cases probe the limits with the default matrix. The
 * last two tests change one object step by step, so each expectation there depends on the steps
 * before it.
 */
import { expect, test } from 'vitest'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealType } from '@/domain/entity/wellness/MealType'
import { MealCalorieMatrixTableData } from '@/gateway/web/MealCalorieMatrixTableData'
import { defaultCalorieMatrix as matrix, webTableDataToDisplayTableData } from './calorieMatrix'
import { completeMeal, createQuantity, getMealKindWithTime, MealKind, MealQuantity, updateMealKind } from './meals'

const { BREAKFAST, LUNCH, DINNER, ALCOHOL } = MealKind
const { EMPTY, NONE, LITTLE, NORMAL, MANY } = MealQuantity

// Dinner is whatever lies outside 500 to 1699, so it also covers the night: 0 and 459 belong to
// it.
test.each([
  [459, DINNER],
  [500, BREAKFAST],
  [1029, BREAKFAST],
  [1030, LUNCH],
  [1659, LUNCH],
  [1700, DINNER],
  [0, DINNER],
])('at %s one has meal %s', (time, kind) => {
  expect(getMealKindWithTime(time)).toBe(kind)
})

// With 243, 419 and 530 kcal for breakfast, little ends at floor(662 / 2) = 331 and normal at
// floor(949 / 2) = 474.
test.each([
  [0, NONE],
  [1, LITTLE],
  [331, LITTLE],
  [332, NORMAL],
  [474, NORMAL],
  [475, MANY],
  [-5, NONE],
  [null, NONE],
])('a breakfast of %s kcal is amount %s', (calorie, quantity) => {
  expect(createQuantity(BREAKFAST, calorie, matrix)).toBe(quantity)
})

// Lunch is normal up to floor((706 + 971) / 2) = 838 kcal, so 900 is many.
test.each([
  ['a new meal', { time: '10:29', quantity: NORMAL }, { kind: BREAKFAST, quantity: NORMAL, calorie: 419 }],
  ['calories alone', { time: '12:00', calorie: 900 }, { kind: LUNCH, quantity: MANY, calorie: 900 }],
  ['nothing', { time: '02:00', calorie: null }, { kind: DINNER, quantity: NONE, calorie: 0 }],
  ['a drink', { time: '20:00', kind: ALCOHOL, calorie: 150 }, { kind: ALCOHOL, quantity: EMPTY, calorie: 150 }],
])('%s is completed', (_, meal, expected) => {
  expect(completeMeal(meal, matrix)).toMatchObject(expected)
})

test('calories follow the kind of a meal, but outlast alcohol', () => {
  const meal = { time: '08:00', kind: BREAKFAST, quantity: LITTLE, calorie: 100 }
  const change = (kind: MealKind) => {
    meal.kind = kind
    updateMealKind(meal, matrix)
    return [meal.quantity, meal.calorie]
  }
  expect(change(LUNCH)).toEqual([LITTLE, 463])
  expect(change(ALCOHOL)).toEqual([EMPTY, 463])
  // EMPTY names no amount to keep, so it is worked out from the 463 kcal: above 331 and up to 474
  // is normal, although the meal began as little.
  expect(change(BREAKFAST)).toEqual([NORMAL, 463])
})

test('the web’s amounts count only when none is missing', () => {
  const table = new MealCalorieMatrixTableData()
  const set = (type: MealType, ...calories: number[]) =>
    [AmountType.LIGHT, AmountType.NORMAL, AmountType.HEAVY].forEach((amount, at) => {
      if (at in calories) table.setCalorieIn(type, amount, calories[at])
    })
  for (const type of [MealType.BREAKFAST, MealType.DINNER, MealType.OTHER]) set(type, 100, 201, 300)
  set(MealType.LUNCH, 300)
  // One kind with a single amount is enough to discard the three complete ones; the very same
  // default object comes back.
  expect(webTableDataToDisplayTableData(table)).toBe(matrix)
  set(MealType.LUNCH, 300, 200, 400)
  expect(webTableDataToDisplayTableData(table)).toMatchObject({
    breakfast: { littleMax: 150, normalMax: 250 },
    lunch: { little: 300, littleMax: 250, normalMax: 300 },
  })
})
