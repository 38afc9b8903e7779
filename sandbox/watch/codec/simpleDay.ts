/*
 * Lays a day out at fixed offsets, in little-endian order, and reads it back once its size and
 * date have been checked.
 */
import { parseDate } from '@/base/dates'
import type { SimpleDay } from './records'

/** Fixed by the servers that take it: the date, then steps and calories of 24 hours, then nothing. */
const size = 400
const dateSize = 4
/**
 * Two bytes of steps, two of calories. Hour 23 begins at 4 + 23 * 4 = 96, so everything from byte
 * 100 on stays zero.
 */
const hourSize = 4

export function writeSimpleDay({ date, hours }: SimpleDay): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(size)
  const view = new DataView(bytes.buffer)
  const [year, month, day] = date.split('-').map(Number)
  view.setUint16(0, year, true)
  view.setUint8(2, month)
  view.setUint8(3, day)
  for (const [hour, { step, calorie }] of hours.entries()) {
    // Sixteen bits hold 65535 at most; a larger number would wrap around without an error.
    view.setUint16(dateSize + hour * hourSize, step, true)
    view.setUint16(dateSize + hour * hourSize + 2, calorie, true)
  }
  return bytes
}

/** Throws when the bytes are no day. */
export function readSimpleDay(bytes: Uint8Array): SimpleDay {
  // The bytes may be a window into a larger buffer, so the view must begin at their own offset.
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length)
  if (bytes.length !== size) throw new Error('Not the size of a day')
  const date = [view.getUint16(0, true), view.getUint8(2), view.getUint8(3)]
    .map((part) => String(part).padStart(2, '0'))
    .join('-')
  if (!parseDate(date)) throw new Error('Not a date')
  const hours = Array.from({ length: 24 }, (_, hour) => ({
    step: view.getUint16(dateSize + hour * hourSize, true),
    calorie: view.getUint16(dateSize + hour * hourSize + 2, true),
  }))
  return { date, hours }
}
