import { formatDate, parseDate, type DateTime } from '@/base/dates'
import type { SearchCondition } from './SearchCondition'
import { SearchOrderDefine } from './SearchOrderDefine'

/** How single values of the app stand in requests, and those of answers in the app. */

export const isUndefined = (value: unknown): value is null | undefined => value === null || value === undefined

/** As the servers write it: as a list, as one text or as a single value. */
export type Series = readonly (number | null)[] | string | number

/** A list becomes one text, its elements parted by commas. */
export const convertOptionalValueToString = (value: Series | null | undefined): string | null =>
  isUndefined(value) ? null : String(value)

/** "start_date" for `START_DATE`. */
export const memberText = (members: Readonly<Record<number, string>>, value: number | null | undefined) =>
  isUndefined(value) ? null : members[value].toLowerCase()

/** What every list takes, in this order. */
export function pageOf(condition: SearchCondition | null | undefined) {
  const { from, to, limit, offset, order } = condition ?? {}
  return [from, to, limit, offset, memberText(SearchOrderDefine, order)] as const
}

/** The date's own clock time; its offset stays behind. */
export const clockText = (date: DateTime | null | undefined, pattern = 'YYYY-MM-DDTHH:mm:ss') =>
  date ? formatDate(date, pattern) : null

/** Where the servers keep a clock time in two texts. */
export const joinDate = (day: unknown, time: unknown): DateTime | null =>
  parseDate(`${day as string}T${time as string}`)
