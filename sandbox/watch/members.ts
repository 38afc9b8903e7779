import type { DateTime } from '@/base/dates'

/** The watch link spells dates, times and durations out, each part a member of its own behind a common prefix. */
type Members = Record<string, number>

export const dateMembers = (prefix: string, date: DateTime, firstYear = 0): Members => ({
  [`${prefix}Year`]: date.year - firstYear,
  [`${prefix}Month`]: date.month,
  [`${prefix}Day`]: date.day,
})

export const dateTimeMembers = (prefix: string, date: DateTime, firstYear = 0): Members => ({
  ...dateMembers(prefix, date, firstYear),
  [`${prefix}Hour`]: date.hour,
  [`${prefix}Minute`]: date.minute,
  [`${prefix}Second`]: date.second,
})

export const durationMembers = (prefix: string, seconds: number): Members => ({
  [`${prefix}Hour`]: Math.floor(seconds / 3600),
  [`${prefix}Minute`]: Math.floor(seconds / 60) % 60,
  [`${prefix}Second`]: seconds % 60,
})

/** A support flag for each member: "isTargetStep" beside "targetStep". */
export const withFlags = (record: object): object => ({
  ...record,
  ...Object.fromEntries(Object.keys(record).map((name) => [`is${name[0].toUpperCase()}${name.slice(1)}`, true])),
})
