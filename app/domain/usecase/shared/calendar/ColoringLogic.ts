import type { DateTime } from '@/base/dates'

/** By the day as "YYYY-MM-DD". A day without a value may be missing. */
export type DateValues<Value> = Record<string, Value | null | undefined>

/** Gives each day of a calendar a colour after a value that it has. */
export abstract class ColoringLogic<Value = unknown> {
  /** Values are asked for that many months at once, at most. */
  constructor(private readonly durationMonth: number) {}

  getDuration(): number {
    return this.durationMonth
  }

  /** From the first day of a month to the last instant of one. */
  abstract getDateValueDict(from: DateTime, to: DateTime): PromiseLike<DateValues<Value>>

  /** Null leaves the day as it is. */
  abstract getEventDateColor(value: Value | null): string | null
}
