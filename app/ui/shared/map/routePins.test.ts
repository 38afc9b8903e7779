/*
 * Checks which pins a route gets and from which zoom level all lap numbers are shown. A straight
 * route of 241 places serves most tests, and `pinsOf` turns each pin into a short text, so that
 * expectations read as lists of place, picture and number.
 */
import { expect, test } from 'vitest'
import { MULTI_SPORTS_ONE_POSITION } from '@/domain/usecase/map/MapDataDefinitions'
import { createPushPinList, getLapThinningThreshold, keyOf, type PinStyle } from './routePins'

/**
 * The last index is 240, so a lap point of 240 or more counts as the goal.
 */
const locationsList = Array.from({ length: 241 }, (_, index) => ({ lat: 35 + index / 1000, lon: 139 }))
const { FIRST, MIDDLE, LAST, FIRST_AND_LAST } = MULTI_SPORTS_ONE_POSITION

/** "point picture number" of each pin. */
function pinsOf(lapPoint: readonly number[], style?: PinStyle) {
  // `indexOf` compares by identity, so pins have to carry the very objects of the list; a copy
  // would be written as -1.
  const { ends, full, thinned } = createPushPinList({ locationsList, lapPoint }, style)
  const write = (pins: typeof ends) =>
    pins.map(({ place, icon, text = '' }) =>
      `${locationsList.indexOf(place as (typeof locationsList)[0])} ${/i_map_(\w+)/.exec(icon)![1]} ${text}`.trim(),
    )
  return { ends: write(ends), full: write(full), thinned: write(thinned) }
}

test('every lap has its number, or each fifth has; the last one ends at the goal', () => {
  const { ends, full, thinned } = pinsOf([20, 40, 60, 80, 100, 120, 240])
  expect(ends).toEqual(['240 goal', '0 start'])
  expect(full).toEqual([20, 40, 60, 80, 100, 120].map((point, lap) => `${point} large_lapPint ${lap + 1}`))
  expect(thinned).toEqual([
    '20 lapPint',
    '40 lapPint',
    '60 lapPint',
    '80 lapPint',
    '100 large_lapPint 5',
    '120 lapPint',
  ])
})

// Points 0 and 1 of the list equal their successor and are skipped, so the mark at 20 carries the
// third lap's number.
test('laps without a way have one mark together, and a hundredth lap has room for its number', () => {
  expect(pinsOf([20, 20, 20, 40]).full).toEqual(['20 large_lapPint 3', '40 large_lapPint 4'])
  const hundred = Array.from({ length: 100 }, (_, lap) => 2 * lap + 2)
  expect(pinsOf(hundred).full.at(-1)).toBe('200 large_wide_lapPint 100')
})

test.each([
  [FIRST, ['240 switchPint', '0 start']],
  [MIDDLE, ['240 switchPint', '0 switchPint']],
  [LAST, ['240 goal', '0 switchPint']],
  [FIRST_AND_LAST, ['240 goal', '0 start']],
])('the ends of a leg tell its place among the others: %i', (position, ends) => {
  expect(pinsOf([], { position }).ends).toEqual(ends)
})

// Places 100 and 200 are taken, and 999,999 lies past the end and is dropped before its place is
// looked up. Only 50 remains, and the ends at 0 and 240 are free.
test('a session has marks where legs begin, but none where the leg above it has its own', () => {
  const taken = new Set(locationsList.slice(100, 201).map(keyOf))
  expect(pinsOf([50, 100, 200, 999_999], { isSession: true, isGray: true, taken })).toEqual({
    ends: ['240 goal_gray', '0 start_gray'],
    full: ['50 switchPint_gray'],
    thinned: ['50 switchPint_gray'],
  })
})

// 800 metres over 100 pins make 8, below the first limit of 9, hence 16. 750,000 metres per pin
// exceed the last limit, and no pins give infinity, so both fall back to 1.
test.each([
  [800, 100, 16],
  [75_000, 10, 7],
  [7_500_000, 10, 1],
  [5000, 0, 1],
])('%i metres with %i pins show all numbers above zoom level %i', (metres, pins, zoom) => {
  expect(getLapThinningThreshold(metres, pins)).toBe(zoom)
})
