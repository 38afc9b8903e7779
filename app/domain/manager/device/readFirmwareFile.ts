/** What a firmware file brings to the watch. */
export interface FirmwareParts {
  readonly image: ArrayBuffer
  readonly checksum: number
  readonly resourceVersion: string
  readonly resource: ArrayBuffer
  readonly resourceChecksum: number
}

const fileHeaderSize = 8
const itemHeaderSize = 16

/** Null when a part is missing or too short, or when there is nothing to write. */
export function readFirmwareFile(file: ArrayBuffer): FirmwareParts | null {
  const items = readItems(file)
  const parts = {
    image: items.get(0x00211601),
    checksum: readChecksum(items.get(0x00201603)),
    resourceVersion: readVersion(items.get(0x00211614)),
    resource: items.get(0x00211611),
    resourceChecksum: readChecksum(items.get(0x00201613)),
  }
  if (Object.values(parts).includes(undefined)) return null
  const whole = parts as FirmwareParts
  return whole.image.byteLength + whole.resource.byteLength ? whole : null
}

/** Data by id, the last one where an id comes twice. An item is its size, its id, eight bytes without meaning, and data. */
function readItems(file: ArrayBuffer): ReadonlyMap<number, ArrayBuffer> {
  const items = new Map<number, ArrayBuffer>()
  const view = new DataView(file)
  let at = fileHeaderSize
  while (at + itemHeaderSize <= file.byteLength) {
    const end = at + view.getUint32(at, true)
    if (end < at + itemHeaderSize || end > file.byteLength) break
    items.set(view.getUint32(at + 4, true), file.slice(at + itemHeaderSize, end))
    at = end
  }
  return items
}

const readChecksum = (data?: ArrayBuffer): number | undefined =>
  data && data.byteLength >= 2 ? new DataView(data).getUint16(0, true) : undefined

const readVersion = (data?: ArrayBuffer): string | undefined =>
  data && String.fromCharCode(...new Uint8Array(data.slice(0, 8)))
