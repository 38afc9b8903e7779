/*
 * Translates between the bytes of the watch's classes and a flat list of settings, following the
 * formats. A class is a header of fixed size, which may be followed by equally long records.
 * Reading walks the cells of the header and then of each record; writing first sorts the values by
 * class, then into header and records, and fills a new body. A class without a format is left out
 * both ways, and numbers have their lowest byte first.
 */
import { BinaryFormat, type DataCellFormatInterface, type DataClassFormatInterface } from './cellFormats'
import { isSameClass, type DataClassBinaryData } from './DataClassBinaryData'
import type { DataKeyValueData, SettingValue } from './dataKeys'

type Bytes = Uint8Array<ArrayBuffer>

/** Every value in the classes, whole records at a time. What a class is too short for reads as 0. */
export const deserializeDataClassList = (
  allFormatList: readonly DataClassFormatInterface[],
  binaryList: readonly DataClassBinaryData[],
): DataKeyValueData[] => binaryList.flatMap((binary) => deserializeDataClass(allFormatList, binary))

function deserializeDataClass(
  formats: readonly DataClassFormatInterface[],
  { classId, index, body }: DataClassBinaryData,
): DataKeyValueData[] {
  const format = formats.find((one) => isSameClass(one, { classId, index }))
  if (!format) return []
  const read = (cells: readonly DataCellFormatInterface[], start: number, arrayIndex: number): DataKeyValueData[] =>
    cells.map((cell) => ({ classId, index, arrayIndex, key: cell.key, value: readCell(cell, body, start) }))

  const values = read(format.headerDataCellList, 0, 0)
  if (!format.addDataCellList.length) return values
  const { headerByteSize, addDataCellListBinarySize: size, addDataMaxCount } = format
  // Stops at the first record that doesn't fit whole, or at the most the class may have. With a
  // header of 4 and records of 3, a body of 12 bytes gives records at 4 and 7; one at 10 would
  // need 13.
  for (let at = headerByteSize, count = 0; at + size <= body.length && count < addDataMaxCount; at += size, count++) {
    values.push(...read(format.addDataCellList, at, count))
  }
  return values
}

/** One binary for each class that has values, in the order of their first ones. */
export function serializeDataClassList(
  allFormatList: readonly DataClassFormatInterface[],
  keyValueList: readonly DataKeyValueData[],
): DataClassBinaryData[] {
  // A Map keeps the order in which its keys were added, and so the classes stay in the order of
  // their first values.
  const classes = new Map<string, DataKeyValueData[]>()
  for (const entry of keyValueList) {
    const name = `${entry.classId}/${entry.index}`
    const known = classes.get(name)
    if (known) known.push(entry)
    else classes.set(name, [entry])
  }
  return [...classes.values()].flatMap((entries) => {
    const format = allFormatList.find((one) => isSameClass(one, entries[0]))
    return format ? [serializeDataClass(format, entries)] : []
  })
}

function serializeDataClass(
  format: DataClassFormatInterface,
  entries: readonly DataKeyValueData[],
): DataClassBinaryData {
  const {
    classId,
    index,
    headerDataCellList,
    headerByteSize,
    addDataCellList,
    addDataCellListBinarySize: size,
  } = format
  const ofHeader = new Set(headerDataCellList.map(({ key }) => key))
  const header = new Map<string, SettingValue>()
  const records: Map<string, SettingValue>[] = []
  for (const { key, arrayIndex, value } of entries) {
    // The key alone decides between header and record, so a key that stands in both goes to the
    // header. Records may come in any order, and an index that never comes leaves a hole in the
    // list.
    const values = ofHeader.has(key) ? header : (records[arrayIndex] ??= new Map<string, SettingValue>())
    // Of several values for the same cell the first one counts.
    if (!values.has(key)) values.set(key, value)
  }
  // Behind a gap the list is at its end.
  const gap = Array.from(records).findIndex((record) => !record)
  // Records 0, 1 and 3 give a gap at 2, and so a count of 2. A class without cells for records
  // gets none, whatever values came along.
  const count = addDataCellList.length ? (gap < 0 ? records.length : gap) : 0

  // A new array is all zeros, so cells without a value need no writing.
  const body = new Uint8Array(headerByteSize + count * size)
  writeCells(headerDataCellList, header, body, 0)
  for (let place = 0; place < count; place++)
    writeCells(addDataCellList, records[place], body, headerByteSize + place * size)
  return { classId, index, body }
}

function writeCells(
  cells: readonly DataCellFormatInterface[],
  values: ReadonlyMap<string, SettingValue>,
  body: Bytes,
  start: number,
): void {
  for (const cell of cells) {
    const value = values.get(cell.key)
    if (value !== undefined && !cell.isVirtualKey) writeCell(cell, body, start, value)
  }
}

function readCell(
  { binaryFormat, byteOffset, byteSize, isVirtualKey }: DataCellFormatInterface,
  body: Bytes,
  start: number,
) {
  const from = start + byteOffset
  const isText = binaryFormat === BinaryFormat.string
  // A virtual cell, or one that reaches beyond the body, gets no bytes at all, not the part that
  // is there. It then reads as the empty text or as 0.
  const bytes =
    isVirtualKey || from + byteSize > body.length ? body.subarray(0, 0) : body.subarray(from, from + byteSize)
  if (isText) return String.fromCharCode(...bytes).split('\0', 1)[0]
  // Goes from the last byte to the first, so 0x98, 0xfe make 0xfe98. Shifts work on signed 32
  // bits, so four bytes with the top bit set come out negative even in an unsigned cell.
  const unsigned = bytes.reduceRight((value, byte) => (value << 8) | byte, 0)
  // Moving the number up to the top of the 32 bits and back copies its sign: 0xfe98 in two bytes
  // is shifted by 16 and becomes -360.
  const spare = binaryFormat === BinaryFormat.signedNumber ? 32 - 8 * bytes.length : 0
  return (unsigned << spare) >> spare
}

/** Texts hold one byte for each character and always end with a zero. */
function writeCell(
  { binaryFormat, byteOffset, byteSize }: DataCellFormatInterface,
  body: Bytes,
  start: number,
  value: SettingValue,
): void {
  const number = Number(value)
  // Leaves room for the closing zero: four bytes hold 'Lap' of 'Laps'.
  const text = String(value).slice(0, Math.max(byteSize - 1, 0))
  for (let place = 0; place < byteSize; place++) {
    // Behind the end of the text charCodeAt gives NaN, which the array stores as 0. For numbers
    // the shift drops any fraction and the array keeps the lowest 8 bits. As shifts work on 32
    // bits, a number cell can have at most four bytes.
    body[start + byteOffset + place] =
      binaryFormat === BinaryFormat.string ? text.charCodeAt(place) : number >> (8 * place)
  }
}
