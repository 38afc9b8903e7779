import { isoDay, parseDate } from '@/base/dates'

export const daysBetween = (from: string, to: string): number => parseDate(to)!.diff(parseDate(from)!, 'days').days

export const dayBefore = (date: string, days: number): string => isoDay(parseDate(date)!.minus({ days }))

/** How many days a list has that ends with a day and leaves none out; -1 for no limit. */
export function getActivityDailySummaryDateCount(from: string | null, to: string, limit: number): number {
  const count = from ? daysBetween(from, to) + 1 : 0
  if (limit <= 0) return count
  return count > 0 ? Math.min(count, limit) : limit
}

/** The days until `to`, the newest first; those that the list lacks are made. */
export function fillDays<Day extends { date?: string | null }>(
  days: readonly Day[],
  to: string,
  count: number,
  create: (date: string) => Day,
): Day[] {
  const known = new Map(days.toReversed().map((day) => [day.date, day]))
  return Array.from({ length: Math.max(count, 0) }, (_, back) => {
    const date = dayBefore(to, back)
    return known.get(date) ?? create(date)
  })
}
