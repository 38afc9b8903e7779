import { dayBefore } from '@/gateway/datastore/filledDays'

/** A day whose measurements are fetched, and whether its record is made of them. */
export interface PulseDay {
  readonly date: string
  readonly isRebuilt: boolean
}

/**
 * Which days to fetch, the newest first, when these are marked and the web has told of changes on those. What began on
 * the day before a marked one may run into it.
 */
export function pulseDays(marked: readonly string[], changed: readonly string[], today: string): PulseDay[] {
  const rebuilt = [...new Set(marked.flatMap((date) => [date, dayBefore(date, 1)]))]
  // The web's record of today will do until the watch has something new, which is then counted along with these.
  const current = changed.includes(today) ? [today, dayBefore(today, 1)] : []
  return [
    ...current.filter((date) => !rebuilt.includes(date)).map((date) => ({ date, isRebuilt: false })),
    ...rebuilt.map((date) => ({ date, isRebuilt: true })),
  ]
}
