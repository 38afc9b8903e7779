/*
 * Checks where a photo lies in the square frame of 1080 units after it is created, dragged and
 * pinched. The helpers play the fingers through hold and move and give back scale and corner,
 * rounded. Several tests go on with the same photo, so each expectation there starts from where
 * the last one ended.
 */
import { expect, test } from 'vitest'
import { PhotoPlacement, type Point } from './PhotoPlacement'

/**
 * Four decimals hide what floating-point division leaves behind.
 */
const lie = ({ scale, x, y }: PhotoPlacement) => [scale, x, y].map((value) => Math.round(value * 1e4) / 1e4)
const drag = (photo: PhotoPlacement, from: Point, ...way: Point[]) => {
  photo.hold([from])
  for (const point of way) photo.move([point])
  return lie(photo)
}
/** About the middle of the frame. */
const pinch = (photo: PhotoPlacement, factor: number) => {
  // The fingers start 200 apart. Factor 2 puts them 400 apart with the same middle, so only the
  // scale is asked to change.
  const fingers = (apart: number) => [540 - apart, 540 + apart].map((x) => ({ x, y: 540 }))
  photo.hold(fingers(100))
  photo.move(fingers(100 * factor))
  return lie(photo)
}

// For 1920 by 1440 the shorter side fills the frame at 1080 / 1440 = 0.75. The photo is then 1440
// wide and begins at (1080 - 1440) / 2 = -180. The whole of it fits at 1080 / 1920 = 0.5625, and
// four times 0.75 is the upper limit.
test.each<[size: [number, number], first: number[], limits: [number, number]]>([
  [
    [1920, 1440],
    [0.75, -180, 0],
    [0.5625, 3],
  ],
  [
    [1920, 1080],
    [1, -420, 0],
    [0.5625, 4],
  ],
  [
    [1080, 1080],
    [1, 0, 0],
    [1, 4],
  ],
  [
    [800, 600],
    [1, 140, 240],
    [1, 4],
  ],
  [
    [1440, 1920],
    [0.75, 0, -180],
    [0.5625, 3],
  ],
])('a photo of %j begins at %j', (size, first, limits) => {
  const photo = new PhotoPlacement(...size)
  expect(lie(photo)).toEqual(first)
  expect([photo.least, photo.most]).toEqual(limits)
})

test('a photo that fills the frame goes on doing so, and follows again on the way back', () => {
  const photo = new PhotoPlacement(1920, 1440)
  const start = { x: 500, y: 500 }
  expect(drag(photo, start, { x: 600, y: 400 })).toEqual([0.75, -80, 0])
  expect(drag(photo, start, { x: 900, y: 500 })).toEqual([0.75, 0, 0])
  // Both points count from the hold at 500. The first would lead to 400 and stops at 0; the second
  // is 50 to the left of the hold, hence -50.
  expect(drag(photo, start, { x: 900, y: 500 }, { x: 450, y: 500 })).toEqual([0.75, -50, 0])
  expect(drag(photo, start, { x: -900, y: 500 })).toEqual([0.75, -360, 0])
})

test('a small photo never leaves the frame', () => {
  expect(drag(new PhotoPlacement(800, 600), { x: 500, y: 500 }, { x: 1000, y: 0 })).toEqual([1, 280, 0])
})

test('two fingers zoom about their middle, down to the whole photo and up to four times', () => {
  const photo = new PhotoPlacement(1920, 1440)
  expect(pinch(photo, 0.1)).toEqual([0.5625, 0, 135])
  expect(drag(photo, { x: 0, y: 0 }, { x: 0, y: 900 })).toEqual([0.5625, 0, 270])
  expect(pinch(new PhotoPlacement(1080, 1080), 2)).toEqual([2, -540, -540])
  expect(pinch(new PhotoPlacement(1080, 1080), 9)).toEqual([4, -1620, -1620])
})

// The first pinch finds the left edge at 140, so the photo doesn't count as covering yet and is
// pushed to 1080 - 1600 = -520. The second, without changing the scale, finds it reaching from
// edge to edge, and from then on dragging stops at 0.
test('a photo that outgrows the frame while it lay inside covers it from the next zoom on', () => {
  const photo = new PhotoPlacement(800, 600)
  expect(pinch(photo, 2)).toEqual([2, -520, -120])
  expect(pinch(photo, 1)).toEqual([2, -520, -120])
  expect(drag(photo, { x: 0, y: 0 }, { x: 900, y: 900 })).toEqual([2, 0, 0])
})
