import { isDay } from '@sandbox/cloud/asked'
import { entriesOf } from '@sandbox/cloud/entries/entriesOf'
import { isBetween } from '@sandbox/cloud/entries/rules'

/** One value a day. */
const valuesOf = (table: string, low: number, high: number, missing: string) =>
  entriesOf({
    path: `/1/halcyx/users/{user}/${table}s/`,
    table,
    rules: { date: isDay, value: isBetween(low, high) },
    required: ['date', 'value'],
    key: ['date'],
    sort: ['date'],
    missing,
  })

/** Kilograms. */
export const bodyWeights = valuesOf('body_weight', 1, 500, 'weight_not_found')
/** Percent. */
export const bodyFats = valuesOf('body_fat', 1, 99, 'fat_not_found')
