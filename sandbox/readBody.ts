import type { IncomingMessage } from 'node:http'

/** Bytes; a workout of a whole day is far smaller. */
const MOST = 20_000_000

/** All that a caller sends. It stays in memory, so whoever sends without end is cut off. */
export async function readBody(request: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = []
  let size = 0
  for await (const part of request as AsyncIterable<Buffer>) {
    size += part.length
    if (size > MOST) throw new Error('That is too much')
    parts.push(part)
  }
  return Buffer.concat(parts)
}
