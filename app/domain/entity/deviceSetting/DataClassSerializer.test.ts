/*
 * Checks the bytes written for single cells and for records, and what they read as. Small helpers
 * build a layout for one class, number 5 with index 0, and wrap values and bytes for it, so that
 * each test states only cells, values and bytes. Single cells go both ways; records are tested for
 * where reading and writing stop.
 */
import { expect, test } from 'vitest'
import { BinaryFormat, defaultEntitiy, type DataClassFormatInterface } from './cellFormats'
import { deserializeDataClassList, serializeDataClassList } from './DataClassSerializer'

const { number, string, signedNumber } = BinaryFormat
const cell = (key: string, byteOffset: number, byteSize: number, binaryFormat = number) => ({
  ...defaultEntitiy.DataCellFormatInterface(),
  key,
  byteOffset,
  byteSize,
  binaryFormat,
})
const layout = (more: Partial<DataClassFormatInterface>): DataClassFormatInterface => ({
  classId: 5,
  index: 0,
  headerDataCellList: [],
  headerByteSize: 0,
  addKey: '',
  addDataCellListBinarySize: 0,
  addDataMaxCount: 0,
  addDataCellList: [],
  ...more,
})

const read = (formats: DataClassFormatInterface[], body: readonly number[]) =>
  deserializeDataClassList(formats, [{ classId: 5, index: 0, body: new Uint8Array(body) }])
/**
 * Takes each value as key, array index and value, and gives one list of bytes for each class.
 */
const write = (
  formats: DataClassFormatInterface[],
  ...values: [key: string, arrayIndex: number, value: string | number][]
) =>
  serializeDataClassList(
    formats,
    values.map(([key, arrayIndex, value]) => ({ classId: 5, index: 0, arrayIndex, key, value })),
  ).map(({ body }) => Array.from(body))

// The last column is what comes back, which may differ: -5 in two unsigned bytes reads as 65,531,
// 12.7 loses its fraction, and 'Laps' loses a letter to the closing zero.
test.each([
  [number, 4, 2_560_000, [0x00, 0x10, 0x27, 0x00], 2_560_000],
  [number, 2, -5, [0xfb, 0xff], 65_531],
  [number, 4, -(2 ** 31), [0, 0, 0, 0x80], -(2 ** 31)],
  [signedNumber, 2, -360, [0x98, 0xfe], -360],
  [signedNumber, 4, -360, [0x98, 0xfe, 0xff, 0xff], -360],
  [signedNumber, 1, -128, [0x80], -128],
  [number, 1, 12.7, [12], 12],
  [number, 1, '7', [7], 7],
  [number, 2, '', [0, 0], 0],
  [string, 8, 'testStr', [116, 101, 115, 116, 83, 116, 114, 0], 'testStr'],
  [string, 4, 'Laps', [76, 97, 112, 0], 'Lap'],
  [string, 3, '', [0, 0, 0], ''],
])('as %i in %i bytes %j is %j and reads as %j', (format, size, value, bytes, again) => {
  const formats = [layout({ headerByteSize: size, headerDataCellList: [cell('a', 0, size, format)] })]
  expect(write(formats, ['a', 0, value])).toEqual([bytes])
  expect(read(formats, bytes)[0].value).toBe(again)
})

/**
 * Four bytes of header, then up to two records of three bytes each. The cell of no bytes takes no
 * room in them.
 */
const withRecords = [
  layout({
    headerByteSize: 4,
    headerDataCellList: [cell('name', 0, 2, string), cell('count', 2, 2)],
    addDataCellListBinarySize: 3,
    addDataMaxCount: 2,
    addDataCellList: [cell('time', 0, 2), cell('shown', 0, 0), cell('kind', 2, 1)],
  }),
]

test('whole records are read as far as the class goes and as many as it may have', () => {
  const times = (body: number[]) =>
    read(withRecords, body).flatMap(({ key, arrayIndex, value }) => (key === 'time' ? [[arrayIndex, value]] : []))
  // Behind the header lie eight bytes: two whole records, and two bytes of a third that is left
  // out.
  expect(times([65, 0, 0, 0, 1, 0, 0, 2, 0, 0, 3, 0])).toEqual([
    [0, 1],
    [1, 2],
  ])
  // Now the third record is whole, but the class may have only two.
  expect(times([65, 0, 0, 0, 1, 0, 0, 2, 0, 0, 3, 0, 0])).toEqual([
    [0, 1],
    [1, 2],
  ])
  // The count would need bytes 2 and 3, and the body ends after byte 2, so it reads as 0 rather
  // than as 7.
  expect(read(withRecords, [65, 0, 7]).map(({ value }) => value)).toEqual(['A', 0])
  expect(deserializeDataClassList(withRecords, [{ classId: 5, index: 1, body: new Uint8Array(4) }])).toEqual([])
})

test('records are written up to the first gap, in their order', () => {
  // The records with indexes 0 and 1 are written, while 3 is dropped because 2 is missing. The
  // count of 3 is an ordinary header value and has no say in it, and the kind nobody set in the
  // first record stays 0.
  const records = write(withRecords, ['kind', 1, 9], ['count', 0, 3], ['time', 0, 1], ['time', 1, 2], ['time', 3, 4])
  expect(records).toEqual([[0, 0, 3, 0, 1, 0, 0, 2, 0, 9]])
})
