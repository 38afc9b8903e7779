/*
 * Keeps a user's meals in one table and hands out the calories that a quick entry stands for. The
 * rules, the key and the sort order go into entriesOf, which gives back the schema and the
 * resources; the slice passes these on and adds one GET route that answers with a constant.
 */
import { isDay, isOneOf } from '@sandbox/cloud/asked'
import { entriesOf } from '@sandbox/cloud/entries/entriesOf'
import { isBetween, isClock } from '@sandbox/cloud/entries/rules'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { Slice } from '@sandbox/cloud/resource'

const path = '/1/wellness/users/{user}/meals/'

export const mealTypes = { breakfast: '10', lunch: '20', dinner: '30', alcohol: '95', other: '90' }
export const mealSizes = { none: '1', light: '2', normal: '3', heavy: '4' }

const entries = entriesOf({
  path,
  table: 'meal',
  rules: {
    date: isDay,
    start_time: isClock,
    type: isOneOf(mealTypes),
    amount: isOneOf(mealSizes),
    calorie_in: isBetween(0, 99_999),
  },
  required: ['date', 'start_time', 'type'],
  key: ['date', 'start_time', 'type'],
  sort: ['date', 'start_time'],
  missing: 'meal_not_found',
  // A meal is known by its size or by its calories: what doesn't come any more is gone.
  complete(given) {
    // Only undefined counts as lacking here, so a meal with calorie_in 0 gets through.
    if (given.amount === undefined && given.calorie_in === undefined) throw new Refusal(400, 'validation_error')
    // The nulls stand first so that given values overwrite them: { amount: '3' } becomes amount
    // '3' and calorie_in null, which clears calories stored earlier.
    return { amount: null, calorie_in: null, ...given }
  },
})

/** Kilocalories that a quick entry stands for. */
export const calorieMatrix = {
  breakfast: { heavy: 750, normal: 500, light: 250 },
  lunch: { heavy: 1000, normal: 700, light: 400 },
  dinner: { heavy: 1200, normal: 800, light: 500 },
  alcohol: { heavy: 600, normal: 300, light: 150 },
  other: { heavy: 400, normal: 200, light: 100 },
}

export const meals: Slice = {
  schema: entries.schema,
  resources: { ...entries.resources, [`GET ${path}calorie_matrix/`]: () => calorieMatrix },
}
