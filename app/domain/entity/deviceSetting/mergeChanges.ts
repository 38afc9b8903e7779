import type { DataClassFormatInterface } from './cellFormats'
import { Convert } from './codes'
import { DataClass } from './DeviceSettingConst'

type Bytes = Uint8Array<ArrayBuffer>

/** Settings that make sense only with each other, by the beginnings of their names. */
const together =
  /^(wakeUpAlarm\d|waypoint\d+|physicalInfo|watchFace\.order\.\w+|dailyActivity\.sleep|systemSetting\.timeZone|race\.alarm|measure\.individual\.(screen\d|lap|poolSize|target))\b/
const groupOf = (key: string): string => together.exec(key)?.[0] ?? key

/** How many records count, and how often. */
const ofList = /\.(menuDataNumber|timing|repeat)$/

/** Each bit is a switch of its own. */
const switches: ReadonlySet<number> = new Set([Convert.displayLightTiming, Convert.smartPhoneEvent])

/**
 * A class as the watch has it now, with what was changed here since it was known, and nothing else: somebody may have
 * changed the watch meanwhile. After a write that broke off it is known in several states, since either may be there.
 */
export function mergeChanges(
  { headerByteSize, headerDataCellList }: DataClassFormatInterface,
  known: readonly Bytes[],
  now: Bytes,
  onWatch: Bytes,
): Bytes {
  const changedBits = now.map((byte, place) => known.reduce((bits, old) => bits | (byte ^ old[place]), 0))
  const isChanged = (from: number, to?: number) => changedBits.subarray(from, to).some(Boolean)
  const cells = headerDataCellList.filter(({ isVirtualKey }) => !isVirtualKey)
  const changed = cells.filter(({ byteOffset, byteSize }) => isChanged(byteOffset, byteOffset + byteSize))
  const isListChanged =
    isChanged(headerByteSize) ||
    known.some(({ length }) => length !== now.length) ||
    changed.some(({ key }) => ofList.test(key))
  if (isListChanged || onWatch.length < headerByteSize) return now

  const groups = new Set(changed.map(({ key }) => groupOf(key)))
  const merged = onWatch.slice()
  for (const { key, byteOffset, byteSize, dynamicConvert } of cells) {
    // The date is no setting: it tells the watch to leave its clock alone.
    const isOurs = groups.has(groupOf(key)) || key === DataClass.key.timeFormat.utcYear
    for (let place = byteOffset; place < byteOffset + byteSize; place++) {
      const ours = switches.has(dynamicConvert) ? changedBits[place] : isOurs ? 0xff : 0
      merged[place] = (onWatch[place] & ~ours) | (now[place] & ours)
    }
  }
  return merged
}
