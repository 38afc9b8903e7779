/*
 * Fills one past day with what was measured and noted besides training. `makeDay` invents the
 * body's day, whose pulses or summary and sleep are stored first; then meals and weighings are
 * drawn from a single `Chance`. Both are seeded with `daysAgo`, so a day with the same number
 * draws the same luck again.
 */
import type { Database } from 'better-sqlite3'
import { isoDay } from '@/base/dates'
import { addRow } from '@sandbox/cloud/entries/rows'
import { calorieMatrix, mealSizes, mealTypes } from '@sandbox/cloud/wellness/meals'
import { addPulse } from '@sandbox/cloud/wellness/pulses'
import { addSimpleDay } from '@sandbox/cloud/wellness/simpleDays'
import { addSleep } from '@sandbox/cloud/wellness/sleeps'
import { Chance } from '@sandbox/watch/life/Chance'
import { makeDay } from '@sandbox/watch/life/makeDay'
import { person } from '@sandbox/watch/life/person'
import type { PastDay } from './past'

/** A day between two trainings: what the watch of that time could tell of it, the food and the scales. */
export function live(database: Database, past: PastDay): void {
  const { user, day, daysAgo, changed, watch } = past
  const { hours, sleep, simpleDay } = makeDay({ date: day, seed: daysAgo })
  // The abilities of that day's watch decide: either a row of pulses for each hour, or one summary
  // of the whole day.
  if (watch.abilities.includes('measurement')) {
    for (const hour of hours) addPulse(database, user, hour, changed)
  } else addSimpleDay(database, { user, serialNumber: watch.serialNumber, now: changed }, simpleDay)
  addSleep(database, user, sleep, changed)
  // `eat` and `weigh` share this sequence, so another draw in `eat` also shifts the weighings of
  // the day.
  const chance = new Chance(daysAgo)
  eat(database, past, chance)
  if (chance.happens(0.3)) weigh(database, past, chance)
}

type Meal = [time: string, type: keyof typeof mealTypes, probability: number]
const meals: readonly Meal[] = [
  ['07:10:00', 'breakfast', 0.95],
  ['12:20:00', 'lunch', 1],
  ['16:00:00', 'other', 0.3],
  ['19:40:00', 'dinner', 1],
  ['20:30:00', 'alcohol', 0.15],
]
/**
 * `normal` stands twice to come up more often than `light` or `heavy`.
 */
const sizes = ['light', 'normal', 'normal', 'heavy'] as const

function eat(database: Database, { user, day }: PastDay, chance: Chance): void {
  for (const [start_time, type, probability] of meals) {
    // The size is drawn before it is known whether the meal takes place, so a skipped meal uses up
    // a size as well.
    const size = sizes[chance.whole(0, sizes.length - 1)]
    const meal = { type: mealTypes[type], amount: mealSizes[size], calorie_in: calorieMatrix[type][size] }
    const date = isoDay(day)
    if (chance.happens(probability)) addRow(database, 'meal', { user, date, start_time, ...meal })
  }
}

/** Three kilograms less in a year, with ups and downs. */
function weigh(database: Database, { user, day, daysAgo }: PastDay, chance: Chance): void {
  const date = isoDay(day)
  // `lost` is what has gone in a whole year: with 3, the value lies 3 above `now` 365 days ago and
  // about 1.5 above it 182 days ago, before the random half up or down.
  const note = (table: string, now: number, lost: number) => {
    const value = now + (lost * daysAgo) / 365 + chance.between(-0.5, 0.5)
    addRow(database, table, { user, date, value: Math.round(value * 10) / 10 })
  }
  note('body_weight', person.weight, 3)
  note('body_fat', 22, 2)
}
