import { RANK_NULL_VALUE, TEMPERATURE_NULL_VALUE } from '@/domain/entity/constant/workoutEntry'

/**
 * The local database holds a number in place of null. A record has these numbers only while it is written, in one
 * stretch without waiting; everywhere else a missing number is null.
 */
export const WORKOUT_NUMBER_NULL_VALUE = -1
export const WORKOUT_TEMPERATURE_NULL_VALUE = TEMPERATURE_NULL_VALUE
export const WORKOUT_RANK_NULL_VALUE = RANK_NULL_VALUE
export const WORKOUT_TIME_ZONE_OFFSET_NULL_VALUE = -999
export const WORKOUT_DAY_LIGHT_SAVINGS_TIME_NULL_VALUE = -999
export const WORKOUT_START_ELEVATION_NULL_VALUE = -99999
export const WORKOUT_GOAL_ELEVATION_NULL_VALUE = -99999

/** What stands for null, for each field that has such a number. */
export type NumberNullValueList<Type> = { readonly [Name in keyof Type]?: number }

/** Fields for which -1 stands. */
export const usualNullValues = <Type>(...names: (keyof Type)[]): NumberNullValueList<Type> =>
  Object.fromEntries(names.map((name) => [name, WORKOUT_NUMBER_NULL_VALUE])) as NumberNullValueList<Type>

type Convert<Type> = (record: Type | null | undefined) => void

const fieldsOf = (record: unknown): Record<string, unknown> => (record ?? {}) as Record<string, unknown>

/** Absent fields get their number too. */
export const nullToNumber =
  <Type>(list: NumberNullValueList<Type>): Convert<Type> =>
  (record) => {
    const fields = fieldsOf(record)
    for (const [name, number] of Object.entries(list)) fields[name] ??= number
  }

export const numberToNull =
  <Type>(list: NumberNullValueList<Type>): Convert<Type> =>
  (record) => {
    const fields = fieldsOf(record)
    for (const [name, number] of Object.entries(list)) if (fields[name] === number) fields[name] = null
  }
