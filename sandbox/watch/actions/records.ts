/*
 * Common ground for the lists of the watch: finding a record, flagging it, listing what is new and
 * sending a part of a list. An index here is the number that a record carries, not its place in
 * the array. Records are handed out as the stored objects themselves, which is how setFlag changes
 * the watch.
 */
import { GetDataFilterDefine, UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { LinkError, linkCode } from '@sandbox/watch/LinkError'
import type { Stored } from '@sandbox/watch/state'
import type { Transfer } from '@sandbox/watch/Transfer'

/**
 * NONE has no entry, since stream lets every record through for it without looking here.
 */
const flagOf: Readonly<Record<number, UploadFlagDefine | undefined>> = {
  [GetDataFilterDefine.NOT_UPLOADED]: UploadFlagDefine.NOT_UPLOADED,
  [GetDataFilterDefine.UPLOADED]: UploadFlagDefine.UPLOADED,
  [GetDataFilterDefine.PARTIALLY_UPLOADED]: UploadFlagDefine.PARTIALLY_UPLOADED,
}

export function recordAt<Record>(records: readonly Stored<Record>[], index: number): Stored<Record> {
  const record = records.find((one) => one.index === index)
  if (!record) throw new LinkError(linkCode.unknownIndex)
  return record
}

export function setFlag(records: readonly Stored<object>[], index: number, flag: UploadFlagDefine): void {
  recordAt(records, index).flag = flag
}

/** The indexes of what was not uploaded yet. */
export const indexTable = (records: readonly Stored<object>[]): string =>
  records
    .filter(({ flag }) => flag === UploadFlagDefine.NOT_UPLOADED)
    .map(({ index }) => index)
    .join(',')

/** Part of a list: how many records come, then each of them, the last one marked as such. */
export async function stream<Record>(
  transfer: Transfer,
  records: readonly Stored<Record>[],
  [offset, filter, limit]: readonly [number, GetDataFilterDefine, number],
  entryOf: (record: Stored<Record>) => object,
  /** Bytes of an entry, where the progress is told as well. */
  entrySize?: number,
): Promise<object> {
  if (!(filter in GetDataFilterDefine)) throw new LinkError(linkCode.invalidFilter)
  if (offset < 0) throw new LinkError(linkCode.invalidOffset)
  // The filter comes before the offset, so the offset counts matching records only. With the flags
  // new, uploaded, new, a filter for new ones and an offset of 1 give the third record.
  const isWanted = ({ flag }: Stored<Record>) => filter === GetDataFilterDefine.NONE || flag === flagOf[filter]
  const wanted = records.filter(isWanted).slice(offset, offset + limit)
  // Nothing follows a count of 0.
  if (!wanted.length) return { dataCount: 0 }
  // The count has to go first. For three records there follow two reports with finished false, and
  // the third record is the return value, with finished true.
  await transfer.report({ dataCount: wanted.length })
  if (entrySize) await transfer.report({ dataSize: wanted.length * entrySize })
  for (const [place, record] of wanted.entries()) {
    await transfer.pause(0.1)
    // With entries of 64 bytes, three records report 64, 128 and 192, which ends at the dataSize
    // told before.
    if (entrySize) await transfer.report({ readSize: (place + 1) * entrySize })
    if (place < wanted.length - 1) await transfer.report({ ...entryOf(record), finished: false })
  }
  return { ...entryOf(wanted.at(-1)!), finished: true }
}
