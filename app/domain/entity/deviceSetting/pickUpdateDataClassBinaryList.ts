/*
 * Compares new class bodies with the known ones cell by cell and keeps those that differ, using
 * the class's own format or else one with the same id.
 */
import type { DataCellFormatInterface, DataClassFormatInterface } from './cellFormats'
import { isSameClass, type DataClassBinaryData } from './DataClassBinaryData'

/** The classes that have changed. What no cell covers doesn't count. An old list may have a class in several states. */
export const pickUpdateDataClassBinaryList = (
  allFormatList: readonly DataClassFormatInterface[],
  oldBinaryList: readonly DataClassBinaryData[],
  newBinaryList: readonly DataClassBinaryData[],
): DataClassBinaryData[] =>
  newBinaryList.filter((binary) => {
    const known = oldBinaryList.filter((one) => isSameClass(one, binary))
    // Classes can share their id and yet hold different things.
    const format =
      allFormatList.find((one) => isSameClass(one, binary)) ??
      allFormatList.find(({ classId }) => classId === binary.classId)
    // With nothing to compare with, or no cells to compare by, the class counts as changed.
    if (!known.length || !format) return true
    // One differing state is enough. The length check comes first because differ walks only the
    // new body.
    return known.some(({ body }) => body.length !== binary.body.length || differ(format, body, binary.body))
  })

function differ(format: DataClassFormatInterface, old: Uint8Array, now: Uint8Array): boolean {
  const { headerDataCellList, headerByteSize, addDataCellList, addDataCellListBinarySize: size } = format
  const isChanged = (cells: readonly DataCellFormatInterface[], start: number) =>
    cells.some(({ byteOffset, byteSize }) => {
      const from = start + byteOffset
      // A cell that reaches past the end is compared only as far as there are bytes.
      return now.subarray(from, from + byteSize).some((byte, place) => byte !== old[from + place])
    })
  if (isChanged(headerDataCellList, 0)) return true
  if (!addDataCellList.length) return false
  // Only whole records count: 18 bytes with a header of 8 and records of 4 make two, and the last
  // 2 bytes are ignored.
  const count = Math.min(Math.floor((now.length - headerByteSize) / size), format.addDataMaxCount)
  return Array.from({ length: Math.max(count, 0) }).some((_, place) =>
    isChanged(addDataCellList, headerByteSize + place * size),
  )
}
