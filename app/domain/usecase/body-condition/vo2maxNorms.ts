import { UnitConvertUtil } from '@/base/UnitConvertUtil'

/** Where the bands begin, and where the last one ends: poor, fair, good, excellent, superior. */
type Limits = readonly [number, number, number, number, number, number]

/** For people in their twenties, thirties and so on. */
const maleVo2maxAcsmTable: readonly Limits[] = [
  [29.5, 42.2, 45.7, 51.1, 56.2, 64.6],
  [28.7, 41, 44.4, 47.5, 54.3, 62.4],
  [26.9, 38.4, 42.4, 46.8, 52.9, 60.8],
  [24.6, 35.2, 38.5, 43.3, 49.7, 57.2],
  [22, 31.4, 35, 39.5, 46.1, 53],
  [19.6, 28, 30.9, 36, 42.4, 48.8],
]
const femaleVo2maxAcsmTable: readonly Limits[] = [
  [24.9, 35.5, 39.5, 44, 50.2, 57.7],
  [23.7, 33.8, 36.7, 41, 46.9, 53.9],
  [22.1, 31.6, 35.1, 38.9, 45.2, 52],
  [20.1, 28.7, 31.4, 35.2, 39.9, 45.9],
  [18.6, 26.6, 29.1, 32.3, 36.9, 42.4],
  [16.7, 23.8, 26.6, 30.2, 36.7, 42.2],
]

/** How somebody's VO2max compares with that of others of their age and sex. */
export interface Vo2maxRating {
  readonly limits: Limits
  /** Percent of the scale that each band takes. */
  readonly widths: readonly number[]
  /** Percent, and the key of the band's name; null without a value. */
  readonly now: number | null
  readonly label: string | null
}

/** 0 is no value. */
export function rateVo2max(age: number, isMale: boolean, value: number): Vo2maxRating {
  const decade = Math.min(Math.max(Math.floor(age / 10) - 2, 0), 5)
  const [poor, ...others] = (isMale ? maleVo2maxAcsmTable : femaleVo2maxAcsmTable)[decade]
  // Who is beyond the scale lengthens it.
  if (value > others[4]) others[4] = value + 1
  const limits: Limits = [poor, ...others]
  const percent = (from: number, to: number): number =>
    UnitConvertUtil.roundFractionDigits(((to - from) / (others[4] - poor)) * 100, 2)
  const band = others.slice(0, 4).filter((limit) => limit <= value).length
  return {
    limits,
    widths: others.map((limit, index) => percent(limits[index], limit)),
    now: value ? percent(poor, Math.max(value, poor)) : null,
    label: value ? `STR_TRENDS_VO2MAX-00${band + 1}` : null,
  }
}
