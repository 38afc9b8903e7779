/*
 * Pins the step at 1200 seconds and the limit of 5999 minutes; expected values are in minutes.
 */
import { expect, test } from 'vitest'
import { uploadTime } from './uploadTime'

test.each([
  ['nothing', [], 0],
  ['less than 20 minutes', [1199], 1],
  ['20 minutes', [1200], 2],
  ['two workouts', [2700, 1199], 4],
  ['a full watch', Array<number>(255).fill(35_999), 5999],
])('%s', (_, times, minutes) => expect(uploadTime(times)).toBe(minutes * 60))
