import { deflateSync, inflateSync } from 'node:zlib'

/** A letter for the kind of record, the length of the whole packet, and the record, deflated. */
const headerSize = 5
/** Bytes come from outside; a small packet must not fill the memory. */
const maxOutputLength = 100_000_000

export function pack(kind: string, record: unknown): Uint8Array<ArrayBuffer> {
  const body = deflateSync(JSON.stringify(record))
  const packet = new Uint8Array(headerSize + body.length)
  const header = new DataView(packet.buffer)
  header.setUint8(0, kind.charCodeAt(0))
  header.setUint32(1, packet.length, true)
  packet.set(body, headerSize)
  return packet
}

/** Throws when the bytes don't begin with a whole, undamaged packet of this kind. */
export function unpack<Record>(kind: string, bytes: Uint8Array): Record {
  const length = packetLength(bytes)
  if (String.fromCharCode(bytes[0]) !== kind || length > bytes.length) throw new Error(`No packet "${kind}"`)
  return JSON.parse(inflateSync(bytes.subarray(headerSize, length), { maxOutputLength }).toString()) as Record
}

export const packetLength = (bytes: Uint8Array): number =>
  bytes.length < headerSize ? Infinity : new DataView(bytes.buffer, bytes.byteOffset).getUint32(1, true)
