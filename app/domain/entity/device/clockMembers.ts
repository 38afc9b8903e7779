import { DateTime, formatDate } from '@/base/dates'

/** The watch spells dates and durations out: each part is a member of its own behind a common prefix. */
type Spelled<Prefix extends string, Part extends string> = Readonly<Record<`${Prefix}${Part}`, number>>
type Day = 'Year' | 'Month' | 'Day'
type Time = 'Hour' | 'Minute' | 'Second'

export const dateOf = <Prefix extends string>(record: Spelled<Prefix, Day>, prefix: Prefix, firstYear = 0): DateTime =>
  DateTime.utc(firstYear + record[`${prefix}Year`], record[`${prefix}Month`], record[`${prefix}Day`])

/** At offset zero, whatever clock the members mean. */
export const dateTimeOf = <Prefix extends string>(
  record: Spelled<Prefix, Day | Time>,
  prefix: Prefix,
  firstYear = 0,
): DateTime => dateOf(record, prefix, firstYear).plus({ seconds: secondsOf(record, prefix) })

/** A duration, or the time since midnight. */
export const secondsOf = <Prefix extends string>(record: Spelled<Prefix, Time>, prefix: Prefix): number =>
  record[`${prefix}Hour`] * 3600 + record[`${prefix}Minute`] * 60 + record[`${prefix}Second`]

export const dateTimeText = (date: DateTime): string => formatDate(date, 'YYYY-MM-DDTHH:mm:ss')
