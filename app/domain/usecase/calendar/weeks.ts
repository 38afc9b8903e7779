import type { WeekdayId } from '@/domain/entity/constant/settings'
import type { DurationData } from '@/gateway/datastore/DurationData'

/** A row of the calendar, which goes on from week to week without an end. */
export interface Week extends DurationData {
  /** Of all weeks. */
  readonly number: number
  /** As "2024-06-09". */
  readonly days: readonly string[]
}

const DAY = 86_400_000
/** The week that 1 January 1970, a Thursday, was in began so many days before, when weeks begin on a Sunday. */
const SINCE_SUNDAY = 4

/** Counts in universal time, where each day has 24 hours. */
export function weekOf(day: string, firstDay: WeekdayId): number {
  return Math.floor((Date.parse(day) / DAY + SINCE_SUNDAY - (firstDay - 1)) / 7)
}

export function weekAt(number: number, firstDay: WeekdayId): Week {
  const start = number * 7 - SINCE_SUNDAY + (firstDay - 1)
  const days = Array.from({ length: 7 }, (_, at) => new Date((start + at) * DAY).toISOString().slice(0, 10))
  return { number, days, from: days[0], to: days[6] }
}
