/*
 * Checks which text key `reasonString` picks for an error code, from the table's usual and special
 * kinds to codes that are unknown, unreadable or null.
 */
import { expect, test } from 'vitest'
import { reasonString } from './syncHistoryTexts'

test.each([
  ['40-0030-2010', '050'],
  ['40-9000-2010', '052'],
  ['50-9000-0001', '051'],
  ['60-9000-0301', '054'],
  ['61-0030-0101-000000', '051'],
  ['61-0030-7001-000000', '053'],
  ['70-9000-7201', '053'],
  ['70-9000-0503', '055'],
  ['70-9000-1101', '055'],
  ['80-9000-d201', '054'],
  ['90-9000-0002', '052'],
  ['odd', '052'],
  [null, '052'],
])('%s has the reason %s', (errorCode, reason) => {
  expect(reasonString(errorCode)).toBe(`STR_SYNCINFO-${reason}`)
})

// By the table alone these would get the usual 051 of source 60; the check for refusals comes
// before it.
test.each(['60-9000-0703', '60-9000-0002', '60-9000-0285'])('%s says that data is damaged', (errorCode) => {
  expect(reasonString(errorCode)).toBe('EMSG_WORKOUTDATA_BROKEN')
})
