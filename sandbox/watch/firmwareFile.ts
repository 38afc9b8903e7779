/** What the download site offers and the app takes apart: items of size, id and data behind a header. */
export interface FirmwareParts {
  readonly image: Uint8Array
  readonly resource: Uint8Array
  /** Eight characters. */
  readonly resourceVersion: string
}

const headerSize = 8
const itemHeaderSize = 16

export function buildFirmwareFile({ image, resource, resourceVersion }: FirmwareParts): Uint8Array<ArrayBuffer> {
  const items: readonly [id: number, data: Uint8Array][] = [
    [0x00211601, image],
    [0x00201603, Uint8Array.from(littleEndian(checksumOf(image)))],
    [0x00211614, Buffer.from(resourceVersion, 'latin1')],
    [0x00211611, resource],
    [0x00201613, Uint8Array.from(littleEndian(checksumOf(resource)))],
  ]
  const file = new Uint8Array(items.reduce((size, [, data]) => size + itemHeaderSize + data.length, headerSize))
  const view = new DataView(file.buffer)
  let at = headerSize
  for (const [id, data] of items) {
    view.setUint32(at, itemHeaderSize + data.length, true)
    view.setUint32(at + 4, id, true)
    file.set(data, at + itemHeaderSize)
    at += itemHeaderSize + data.length
  }
  return file
}

const littleEndian = (value: number): [number, number] => [value & 0xff, value >> 8]

/** CRC-16 as the watch computes it over what it has received. */
export function checksumOf(bytes: Uint8Array): number {
  let sum = 0xffff
  for (const byte of bytes) {
    sum ^= byte << 8
    for (let bit = 0; bit < 8; bit++) sum = ((sum << 1) ^ (sum & 0x8000 ? 0x1021 : 0)) & 0xffff
  }
  return sum
}
