/*
 * Holds one hit together with its attempts and its time, and rebuilds it from stored JSON.
 */
import { DateTime, parseDate } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import type { ErrorParam } from './ErrorParam'

/**
 * Tells apart hits made within the same second, since the date in the id is no finer than that.
 */
let count = 0

/** A screen view, or an exception, on its way. */
export class SendingData {
  id: string
  hasSent = false
  retryCount = 0
  timeStamp: DateTime = DateTime.now()

  constructor(
    public screenName: string | null,
    public error: ErrorParam | null = null,
  ) {
    // Cuts off the zone's name, so a text ending in "GMT+0100 (CET)" ends in "GMT+0100".
    const created = new Date().toString().replace(/ \(.*/, '')
    this.id = `sending_data_${created}_${count++}`
  }

  static fromJSON(this: void, json: Json): SendingData | null {
    return readRecord(new SendingData(null), json, { timeStamp: (text: string) => parseDate(text)! })
  }

  get isError(): boolean {
    return this.error !== null
  }
}
