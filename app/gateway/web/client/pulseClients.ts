/*
 * Offers two clients for pulses that share their reading and deleting operations and differ in how
 * they post. One posts a plain body; the other builds a multipart message by hand, a JSON part
 * followed by the raw bytes, and sends it through `send`.
 */
import type { HttpAnswer } from '@/base/http'
import { joinBytes } from '@/base/joinBytes'
import { client, ofUser, page, type ExtraSettings } from './RestClient'

const reads = {
  deletePulses: ofUser('DELETE /pulses/{id}/', 'id'),
  getPulses: ofUser('GET /pulses/', ...page),
  getPulsesDailySummary: ofUser('GET /pulses/daily_summary/', ...page),
}

export class PulsesApi extends client({ ...reads, postPulses: ofUser('POST /devicedata/pulses/', 'body') }) {}

/** Sends what a watch has recorded as it is, beside a description of the watch. */
export class PulsesOriginalApi extends client(reads) {
  postPulses(
    authorization: string,
    userId: string,
    body: object,
    pulseData: ArrayBuffer | Uint8Array,
    extraHttpRequestParams?: ExtraSettings,
  ): Promise<HttpAnswer> {
    console.log('[WebComponent] postPulses')
    const boundary = this.createUUID()
    // The two empty strings at the end yield the line break after the last header and the blank
    // line, so the recording starts directly behind them.
    const before = [
      `--${boundary}`,
      'Content-Disposition: form-data; name="meta"',
      'Content-Type: application/json; charset=utf-8',
      '',
      JSON.stringify(body),
      `--${boundary}`,
      'Content-Disposition: form-data; name="binary"',
      'Content-Type: application/octet-stream',
      'Content-Transfer-Encoding: binary',
      '',
      '',
    ].join('\r\n')
    // The line break before the closing boundary belongs to the boundary, not to the recording,
    // which therefore keeps its exact length.
    const data = this.appendBuffer(
      this.appendBuffer(this.unicode2Buffer(before), pulseData),
      this.unicode2Buffer(`\r\n--${boundary}--\r\n`),
    )
    const headers = {
      Authorization: authorization,
      'Content-Type': `multipart/form-data; boundary=${boundary}`,
      charset: 'UTF-8',
    }
    const url = `/users/${userId}/devicedata/pulses/`
    return this.send({ method: 'POST', url, headers, data }, extraHttpRequestParams)
  }

  /** A boundary that stands nowhere in the data. */
  createUUID(): string {
    const bytes = crypto.getRandomValues(new Uint8Array(16))
    // Padding keeps two digits for a small byte, 10 giving `0a`, so the result has 32 characters.
    return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
  }

  unicode2Buffer(text: string): Uint8Array {
    return new TextEncoder().encode(text)
  }

  appendBuffer(buff1: ArrayBuffer | Uint8Array, buff2: ArrayBuffer | Uint8Array): Uint8Array {
    return joinBytes(buff1, buff2)
  }
}
