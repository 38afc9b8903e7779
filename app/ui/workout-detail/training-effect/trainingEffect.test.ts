/*
 * Checks getTEData with two tables: stored values that give an effect, and inputs that must give
 * null.
 */
import { expect, test } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import { getTEData } from './trainingEffect'

const { RUN, OPEN_WATER_SWIM, MULTI_OPEN_WATER_SWIM } = WorkoutEvent

/**
 * Shortens an effect to its value and the last three digits of both keys, as in '3.4 003 013'. A
 * null passes through unchanged.
 */
function effectOf(value: number | null, id: number | null, event = RUN, modelType: string | null = 'T-400') {
  const detail = { trainingEffect: value, trainingEffectId: id } as WorkoutDetailInformationData
  const effect = getTEData(event, { modelType }, detail)
  return effect && [effect.value, effect.classification.slice(-3), effect.message.slice(-3)].join(' ')
}

// 4.995 is rounded to three digits first and so reaches 5, the highest class.
test.each([
  [3.4, 8, '3.4 003 013'],
  [0, 18, '0.0 000 006'],
  [5, 4, '5.0 005 021'],
  [4.995, 14, '5.0 005 024'],
  [3.456, 2, '3.5 003 012'],
  [3.4449, 15, '3.4 003 015'],
  [2.5, 16, '2.5 002 019'],
  [1.9, 0, '1.9 001 007'],
])('an effect of %f with message %i', (value, id, text) => {
  expect(effectOf(value, id)).toBe(text)
})

// These effects are worked out while the table is built. 4.994 becomes 4.99, beyond the 4.9 where
// class 4 ends; message 19 is one past the last index.
test.each([
  ['between two classes', effectOf(0.95, 0)],
  ['just below the highest', effectOf(4.994, 4)],
  ['above the highest', effectOf(5.01, 4)],
  ['below zero', effectOf(-0.1, 0)],
  ['without a sentence', effectOf(3, 19)],
  ['with half a message', effectOf(3, 2.5)],
  ['nothing stored', effectOf(null, null)],
  ['in open water', effectOf(3, 2, OPEN_WATER_SWIM)],
  ['on a leg in open water', effectOf(3, 2, MULTI_OPEN_WATER_SWIM)],
  ['from a watch that knows none', effectOf(3, 2, RUN, 'RK-600')],
  ['from an unknown watch', effectOf(3, 2, RUN, null)],
])('shows nothing %s', (_, effect) => {
  expect(effect).toBeNull()
})
