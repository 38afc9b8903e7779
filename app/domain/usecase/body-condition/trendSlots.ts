import { DateTime, formatDate, isoDay } from '@/base/dates'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { getStartWeekByInterval } from '@/domain/usecase/activity-detail/terms'
import { BodyConditionDispModeType, type Period } from './ShownPeriod'

/** The places below a graph, from the left: each is a day, a week or a month. */
export interface TrendSlots {
  /** So many fit in, however short a month is. */
  readonly room: number
  /** The first day of each, as "YYYY-MM-DD". */
  readonly days: readonly string[]
  /** The last day of the last one. */
  readonly lastDay: string
  /** Two lines for each. A dot is a day without a number. */
  readonly labels: readonly (readonly [string, string])[]
  /** That of today, or -1. */
  readonly now: number
}

type Label = (day: DateTime, isFirst: boolean, end: DateTime) => [string, string]
interface Ruler {
  readonly room: number
  readonly unit: 'day' | 'week' | 'month'
  readonly label: Label
}

const monthOf = (day: DateTime): string => formatDate(day, 'MMM')

const rulers = {
  days: {
    room: 31,
    unit: 'day',
    label: (day, isFirst) => [
      day.day % 5 ? '·' : String(day.day),
      day.day === 1 || (isFirst && day.day < 21) ? monthOf(day) : '',
    ],
  },
  daysOfQuarter: {
    room: 92,
    unit: 'day',
    label: (day) => [[1, 10, 20].includes(day.day) ? String(day.day) : '', day.day === 1 ? monthOf(day) : ''],
  },
  weeks: {
    room: 14,
    unit: 'week',
    label: (day, _, end) => {
      const beginning = DateTime.min(day.plus({ days: 6 }), end).startOf('month')
      return [beginning >= day ? monthOf(beginning) : '', '']
    },
  },
  months: {
    room: 13,
    unit: 'month',
    label: (day, isFirst) => [String(day.month), day.month === 1 || (isFirst && day.month < 9) ? String(day.year) : ''],
  },
} satisfies Record<string, Ruler>

/** Bars of three months are weeks, as the user counts them; a line has room for each day. */
export function slotsOf({ mode, start, end }: Period, weeks: WeekdayId | null): TrendSlots {
  const isQuarter = mode === BodyConditionDispModeType.DISP_MODE_3MONTH
  const isYear = mode === BodyConditionDispModeType.DISP_MODE_1YEAR
  const isInWeeks = isQuarter && weeks !== null
  const ruler: Ruler = rulers[isYear ? 'months' : isInWeeks ? 'weeks' : isQuarter ? 'daysOfQuarter' : 'days']
  const { room, unit, label } = ruler
  const first = isInWeeks
    ? getStartWeekByInterval(end, weeks)[0].minus({ weeks: room - 1 })
    : isYear
      ? start.startOf('month')
      : start

  const days: DateTime[] = []
  for (let day = first; day <= end; day = first.plus({ [unit]: days.length })) days.push(day)
  const lastDay = isoDay(first.plus({ [unit]: days.length }).minus({ days: 1 }))
  const slots = { room, days: days.map(isoDay), lastDay, labels: days.map((day, index) => label(day, !index, end)) }
  return { ...slots, now: slotOf(isoDay(DateTime.local()), slots) }
}

/** Where a day stands, or -1. */
export const slotOf = (day: string, { days, lastDay }: Pick<TrendSlots, 'days' | 'lastDay'>): number =>
  day > lastDay ? -1 : days.findLastIndex((first) => first <= day)

export interface Measured {
  readonly date: string
  readonly value: number
}

/** Of the values in one slot the newest counts. They come with the newest first and leave from left to right. */
export function pointsOf(values: readonly Measured[], slots: TrendSlots): [slot: number, value: number][] {
  const points = new Map(values.toReversed().map(({ date, value }) => [slotOf(date, slots), value]))
  return [...points].filter(([slot]) => slot >= 0)
}

/** Adds up the days in each slot, also where there is none. */
export function addUp<Name extends string>(
  days: readonly { readonly [Key in Name]?: number | null }[],
  dayOf: (index: number) => string,
  names: readonly Name[],
  slots: TrendSlots,
): Record<Name, number>[] {
  const sums = slots.days.map(() => Object.fromEntries(names.map((name) => [name, 0])) as Record<Name, number>)
  days.forEach((day, index) => {
    const sum = sums[slotOf(dayOf(index), slots)]
    if (sum) for (const name of names) sum[name] += day[name] ?? 0
  })
  return sums
}
