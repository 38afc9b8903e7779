/*
 * Holds the choices of the workout search and what each stands for: ranges of distance and time,
 * spans of days back from today, and groups of workout types. The enums name the choices, and the
 * tables translate them. A choice without an entry, such as `NOT_SPECIFIED`, has no fixed meaning
 * here, so whoever looks it up must expect undefined.
 */
import { WorkoutType } from '@/domain/entity/workout/workoutDefine'

export enum DateSearchOption {
  NOT_SPECIFIED = 0,
  TODAY = 1,
  PAST_WEEK = 2,
  PAST_MONTH = 3,
  PAST_YEAR = 4,
  CUSTOM = 5,
}

export enum TimeSearchOption {
  NOT_SPECIFIED = 0,
  WITHIN_10MIN = 1,
  WITHIN_1HOUR = 2,
  WITHIN_2HOUR = 3,
  OR_MORE_2HOUR = 4,
  CUSTOM = 5,
}

export enum TagSearchOption {
  NOT_SPECIFIED = 0,
  TRAINING = 1,
  RACE = 2,
  OTHER = 3,
}

/**
 * The numbers carry meaning: `between` counts up from the first member of a group, so each group
 * must stay unbroken and in rising order, with as many members as it has bounds plus one.
 */
export enum DistanceSearchOption {
  NOT_SPECIFIED = 0,
  KM_WITHIN_5 = 1,
  KM_BETWEEN_5_15 = 2,
  KM_BETWEEN_15_25 = 3,
  KM_BETWEEN_25_35 = 4,
  KM_BETWEEN_35_45 = 5,
  KM_BETWEEN_45_95 = 6,
  KM_OR_MORE_95 = 7,
  M_WITHIN_100 = 8,
  M_BETWEEN_100_500 = 9,
  M_BETWEEN_500_1000 = 10,
  M_BETWEEN_1000_5000 = 11,
  M_BETWEEN_5000_10000 = 12,
  M_OR_MORE_10000 = 13,
  MILE_WITHIN_5 = 14,
  MILE_BETWEEN_5_15 = 15,
  MILE_BETWEEN_15_25 = 16,
  MILE_BETWEEN_25_35 = 17,
  MILE_BETWEEN_35_45 = 18,
  MILE_BETWEEN_45_55 = 19,
  MILE_OR_MORE_55 = 20,
  YD_WITHIN_100 = 21,
  YD_BETWEEN_100_500 = 22,
  YD_BETWEEN_500_1000 = 23,
  YD_BETWEEN_1000_5000 = 24,
  YD_BETWEEN_5000_10000 = 25,
  YD_OR_MORE_10000 = 26,
  CUSTOM = 27,
}

/** An end that isn't given is open. */
export type Range = readonly [least?: number | null, most?: number | null]
interface DistanceChoice {
  readonly value: DistanceSearchOption
  readonly range: Range
}

/** The choices from one that has no lower end to one that has no upper end, in the unit that their names say. */
const between = (first: DistanceSearchOption, ...bounds: number[]): readonly DistanceChoice[] =>
  [...bounds, undefined].map((most, at) => ({ value: first + at, range: [bounds[at - 1], most] }))

/**
 * For `land.metric` six bounds give seven choices: `KM_WITHIN_5` is 1 with [undefined, 5],
 * `KM_BETWEEN_5_15` is 2 with [5, 15], and `KM_OR_MORE_95` is 7 with [95, undefined]. Neighbouring
 * ranges share their bound.
 */
export const distanceChoices = {
  land: {
    metric: between(DistanceSearchOption.KM_WITHIN_5, 5, 15, 25, 35, 45, 95),
    imperial: between(DistanceSearchOption.MILE_WITHIN_5, 5, 15, 25, 35, 45, 55),
  },
  pool: {
    metric: between(DistanceSearchOption.M_WITHIN_100, 100, 500, 1000, 5000, 10_000),
    imperial: between(DistanceSearchOption.YD_WITHIN_100, 100, 500, 1000, 5000, 10_000),
  },
}

const { land, pool } = distanceChoices
/**
 * The four groups have no number in common, so none overwrites another in the map. `NOT_SPECIFIED`
 * and `CUSTOM` are absent.
 */
export const distanceRanges: ReadonlyMap<DistanceSearchOption, Range> = new Map(
  [land.metric, land.imperial, pool.metric, pool.imperial].flat().map(({ value, range }) => [value, range]),
)

/** Seconds. */
export const timeRanges: Readonly<Partial<Record<TimeSearchOption, Range>>> = {
  [TimeSearchOption.WITHIN_10MIN]: [undefined, 600],
  [TimeSearchOption.WITHIN_1HOUR]: [undefined, 3600],
  [TimeSearchOption.WITHIN_2HOUR]: [undefined, 7200],
  [TimeSearchOption.OR_MORE_2HOUR]: [7200],
}

/** How far back from today; a month that lacks the day ends earlier. */
export const pastDays: Readonly<Partial<Record<DateSearchOption, object>>> = {
  [DateSearchOption.TODAY]: {},
  [DateSearchOption.PAST_WEEK]: { days: 7 },
  [DateSearchOption.PAST_MONTH]: { months: 1 },
  [DateSearchOption.PAST_YEAR]: { years: 1 },
}

const { TRAINING, RACE, RACE_FULL, RACE_HARF, RACE_TEN_KM, OTHER, OLYMPIC } = WorkoutType
/**
 * One choice may cover several types: `RACE` finds a plain race as well as the three with a
 * distance of their own.
 */
export const tagTypes: Readonly<Partial<Record<TagSearchOption, readonly WorkoutType[]>>> = {
  [TagSearchOption.TRAINING]: [TRAINING],
  [TagSearchOption.RACE]: [RACE, RACE_FULL, RACE_HARF, RACE_TEN_KM],
  [TagSearchOption.OTHER]: [OTHER, OLYMPIC],
}
