import { isSameClass, without, type DataClassBinaryData, type DataClassHeader } from './DataClassBinaryData'
import { DataClass, sports, type SportName } from './DeviceSettingConst'

/**
 * The watch marks which of its settings were changed there, one bit for each class. The app keeps copies of what it has
 * read and written, and reads anew only what is marked.
 */
export const watchUpdatedDataClass: DataClassHeader = { classId: 0x2000, index: 0 }

const ofWatch = [0x2012, 0x2013, 0x2110, 0x2120, 0x2810, 0x2820, 0x2805, 0x280a, 0x2902, 0x2930, 0x6010, 0x7110].map(
  (classId) => ({ classId, index: 0 }),
)
const ofSports = (classId: number, ...names: readonly SportName[]) =>
  names.map((name) => ({ classId, index: sports[name] }))
const setsOf = (classId: number, ...names: readonly SportName[]) =>
  names.flatMap((name) =>
    ([1, 2, 3] as const).map((set) => ({ classId, index: DataClass.index[`${name}No${set}`].value })),
  )

/** From which bit on which classes stand. The other bits mean nothing. */
const bits: readonly (readonly [first: number, readonly DataClassHeader[]])[] = [
  [0, ofWatch],
  [
    16,
    ofSports(
      0x2925,
      'run',
      'walk',
      'bike',
      'treadmill',
      'poolswim',
      'ows',
      'trailrun',
      'other1',
      'triathlon',
      'indoorrun',
      'indoorbike',
      'other2',
    ),
  ],
  [32, setsOf(0x7122, 'run', 'walk', 'bike', 'treadmill', 'trailrun', 'other1', 'indoorrun', 'indoorbike', 'other2')],
  [64, setsOf(0x7132, 'run', 'indoorrun', 'trailrun')],
  [73, setsOf(0x7142, 'run', 'bike', 'indoorrun', 'trailrun')],
  [85, setsOf(0x7150, 'run', 'indoorrun', 'trailrun')],
]
const flagList = bits.flatMap(([first, classes]) => classes.map((one, place) => ({ ...one, bit: first + place })))
const SIZE = 12

/** The classes that were changed on the watch; null where its answer can't be read. */
export const readChangeMarks = (body: Uint8Array): DataClassHeader[] | null =>
  body.length === SIZE ? flagList.filter(({ bit }) => (body[bit >> 3] >> (bit & 7)) & 1) : null

/** Takes back the marks of what the app has just read or written. The watch leaves the others as they are. */
export function writeChangeMarks(inStep: readonly DataClassHeader[]): DataClassBinaryData {
  const body = new Uint8Array(SIZE).fill(0xff)
  for (const { bit, ...one } of flagList) {
    if (inStep.some((other) => isSameClass(one, other))) body[bit >> 3] &= ~(1 << (bit & 7))
  }
  return { ...watchUpdatedDataClass, body }
}

/** The copies that still equal what the watch has. Without its marks nobody knows of any. */
export function usableCopies(
  changed: readonly DataClassHeader[] | null,
  inStep: readonly DataClassHeader[],
  copies: readonly DataClassBinaryData[],
): DataClassBinaryData[] {
  const good = changed && without(inStep, changed)
  return good ? copies.filter((copy) => good.some((one) => isSameClass(one, copy))) : []
}
