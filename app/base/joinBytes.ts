/**
 * Adds up the lengths first, then copies each part behind the last; no parts give an empty array.
 */
export function joinBytes(...parts: readonly (ArrayBuffer | Uint8Array)[]): Uint8Array<ArrayBuffer> {
  const joined = new Uint8Array(parts.reduce((size, { byteLength }) => size + byteLength, 0))
  let size = 0
  for (const part of parts) {
    joined.set(new Uint8Array(part), size)
    size += part.byteLength
  }
  return joined
}
