/*
 * Checks how bits of the twelve-byte answer become classes and back, and which copies survive the
 * marks.
 */
import { expect, test } from 'vitest'
import { readChangeMarks, usableCopies, writeChangeMarks } from './changeMarks'

/**
 * Sets a single byte and leaves the other eleven at 0.
 */
const marked = (place: number, byte: number) => readChangeMarks(new Uint8Array(12).fill(byte, place, place + 1))

// Byte 3 with 0x08 is bit 3 * 8 + 3 = 27, eleven past 16 where the sports begin, so it is the
// twelfth of them, other2 with 94.
test.each([
  [0, 0x01, 0x2012, 0],
  [3, 0x08, 0x2925, 94],
  [4, 0x01, 0x7122, 0],
  [9, 0x10, 0x7142, 0x200],
  [11, 0x20, 0x7150, 0x702],
])('byte %i with %i marks class %i/%i', (place, byte, classId, index) => {
  expect(marked(place, byte)).toMatchObject([{ classId, index }])
})

test('bits without a class mean nothing, and an answer of another length tells nothing', () => {
  expect(marked(1, 0xf0)).toEqual([])
  // 12 + 12 + 27 + 9 + 12 + 9 classes have a bit.
  expect(readChangeMarks(new Uint8Array(12).fill(0xff))).toHaveLength(81)
  expect([0, 11, 13].map((length) => readChangeMarks(new Uint8Array(length)))).toEqual([null, null, null])
})

test('only the marks of the given classes are taken back', () => {
  const { classId, index, body } = writeChangeMarks([
    { classId: 0x2925, index: 7 },
    { classId: 1, index: 0 },
  ])
  // Index 7 is bit 22, so byte 2 loses 0x40 and becomes 0xbf. Class 1 has no bit and changes
  // nothing.
  expect([classId, index, ...body]).toEqual([0x2000, 0, 0xff, 0xff, 0xbf, ...Array.from({ length: 9 }, () => 0xff)])
})

test('a copy is good while it was in step and nobody has changed its class on the watch', () => {
  const [a, b] = [1, 2].map((index) => ({ classId: 7, index, body: new Uint8Array([index]) }))
  const good = (changed: (typeof a)[] | null, inStep: (typeof a)[]) => usableCopies(changed, inStep, [a, b])
  expect([good([], [b, a]), good([a], [a, b]), good([], [b]), good([], []), good(null, [a, b])]).toEqual([
    [a, b],
    [b],
    [b],
    [],
    [],
  ])
})
