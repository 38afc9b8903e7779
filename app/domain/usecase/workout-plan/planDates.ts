import { DateTime, localDate } from '@/base/dates'

export interface PlanDates {
  readonly startDate: DateTime
  readonly endDate: DateTime
}

const FIRST_START = localDate('2000-01-01')!
const LAST_START = localDate('2099-12-30')!
const LAST_END = localDate('2099-12-31')!

/** What is missing becomes a week from today. A plan has two days at least, and ends before the same date next year. */
export function roundDate(
  start?: DateTime | null,
  end?: DateTime | null,
  today: DateTime = DateTime.local(),
): PlanDates {
  const wished = (start ?? today).startOf('day')
  const startDate = DateTime.min(DateTime.max(wished, FIRST_START), LAST_START)
  const next = startDate.plus({ years: 1 })
  // After 29 February comes no such date; the day before it is the last already.
  const latest = next.day === startDate.day ? next.minus({ days: 1 }) : next
  const endDate = DateTime.max((end ?? wished.plus({ days: 7 })).startOf('day'), startDate.plus({ days: 1 }))
  return { startDate, endDate: DateTime.min(endDate, latest, LAST_END) }
}
