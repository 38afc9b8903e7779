import { DateTime } from '@/base/dates'
import { WeekdayId } from './HalcyxConstants'
import { HalcyxDate } from './HalcyxDate'
import type { Maybe } from './Maybe'
import { WeekRange } from './WeekRange'

/** The weeks of a month, cut to it; as a calendar always six whole ones. */
export function getWeekRangeDate(
  year: number,
  month: number,
  weekdayId: WeekdayId,
  isCalendar: boolean,
): WeekRange[] | null {
  const span = monthOf(year, month, weekdayId)
  if (!span) return null
  if (!isCalendar) return cutToMonth(span, weekdayId)
  const weeks = wholeWeeks(span, weekdayId)
  // The calendar opens with a week of the month before, where there is room.
  const start = weeks.length < 6 ? weeks[0].startdate.subtract(1, 'week') : weeks[0].startdate
  return Array.from({ length: 6 }, (_, index) => weekFrom(start.add(index, 'week'), index + 1))
}

/** The whole weeks that cover a month. */
export function getWeekRangeDataForActivity(year: number, month: number, weekdayId: WeekdayId): WeekRange[] | null {
  const span = monthOf(year, month, weekdayId)
  return span && wholeWeeks(span, weekdayId)
}

export function getWeekRangeOfDate(date: Maybe<HalcyxDate>, weekdayId: WeekdayId): WeekRange | null {
  return date && isWeekday(weekdayId) ? weekFrom(startOfWeek(date, weekdayId)) : null
}

interface Month {
  readonly first: HalcyxDate
  readonly last: HalcyxDate
}

const isWeekday = (weekdayId: WeekdayId): boolean => weekdayId === WeekdayId.SUNDAY || weekdayId === WeekdayId.MONDAY

function monthOf(year: number, month: number, weekdayId: WeekdayId): Month | null {
  if (year < 2000 || year > 2999 || month < 1 || month > 12 || !isWeekday(weekdayId)) return null
  const first = new HalcyxDate(DateTime.local(year, month), true)
  return { first, last: first.endOf('month') }
}

const startOfWeek = (date: HalcyxDate, weekdayId: WeekdayId): HalcyxDate =>
  date.startOf(weekdayId === WeekdayId.MONDAY ? 'isoWeek' : 'week')

const weekFrom = (startdate: HalcyxDate, weekNo?: number): WeekRange =>
  week(startdate, startdate.add(6, 'days').endOf('day'), weekNo)

const week = (startdate: HalcyxDate, enddate: HalcyxDate, weekNo?: number): WeekRange =>
  Object.assign(new WeekRange(), { weekNo, startdate, enddate })

function wholeWeeks({ first, last }: Month, weekdayId: WeekdayId): WeekRange[] {
  const weeks: WeekRange[] = []
  for (let start = startOfWeek(first, weekdayId); !start.isAfter(last); start = start.add(1, 'week')) {
    weeks.push(weekFrom(start, weeks.length + 1))
  }
  return weeks
}

function cutToMonth({ first, last }: Month, weekdayId: WeekdayId): WeekRange[] {
  const weeks: WeekRange[] = []
  let start = first
  while (last.diff(start, 'days') >= 7) {
    // Weeks from Monday end a day after those from Sunday: a month that begins on a Sunday has a first one of eight days.
    const end = start.endOf('week').add(weekdayId - WeekdayId.SUNDAY, 'days')
    weeks.push(week(start, end, weeks.length + 1))
    start = end.add(1, 'day').startOf('day')
  }
  return [...weeks, week(start, last, weeks.length + 1)]
}
