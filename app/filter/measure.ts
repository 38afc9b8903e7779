import { translate } from '@/base/translation'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { COMMONLIMIT } from '@/domain/entity/constant/limits'
import { UnitSystem } from '@/domain/entity/constant/settings'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { writeNumber } from './writeNumber'

/** What a filter asks of the user's settings, anew at every call. */
export type Settings<Asked extends keyof ApplicationSettingCallServiceImplement = 'getLanguage'> = Pick<
  ApplicationSettingCallServiceImplement,
  Asked
>

export type Value = number | null | undefined
/** Counts in small or in capital letters, but not in a mixture. */
export type Keyword = string | null | undefined

export const inCapitals = (keyword: Keyword): Keyword =>
  keyword === keyword?.toLowerCase() ? keyword?.toUpperCase() : keyword

/** What a value covers: a day or less, or all of a longer time. */
export type Period = 'DAY' | 'WEEK' | 'MONTH' | 'TOTAL'

export function periodOf(type: Keyword): Period {
  const period = inCapitals(type)
  return period === 'WEEK' || period === 'MONTH' || period === 'TOTAL' ? period : 'DAY'
}

/** The names under which the limits hold what is shown in each unit system. */
export type System = 'METER' | 'MILE'

export const systemOf = (settings: Settings<'getUnitSystem'>): System =>
  settings.getUnitSystem() === UnitSystem.METRIC ? 'METER' : 'MILE'

/** The value where it is data, else null. */
export const dataOf = (value: Value, isData: (value: number) => boolean): number | null =>
  typeof value === 'number' && isData(value) ? value : null
export const atLeast = (least: number, value: Value): number | null => dataOf(value, (given) => given >= least)
export const above = (bound: number, value: Value): number | null => dataOf(value, (given) => given > bound)

export interface Limits {
  readonly DIGITS: number
  /** Stands for a missing value. */
  readonly NULLSTRING: string
}

export interface Bounds {
  readonly least: number
  readonly most: number
}

/** A unit in which a measure is shown, and the least and the most that it shows. */
export interface Unit extends Bounds {
  readonly key?: string
  readonly convert?: (value: number) => number
}

export interface Form {
  readonly notunit?: boolean
  /** "sns" is for a post to a social network, where the unit stands apart like in those of the web service. */
  readonly opt?: Keyword
  readonly round?: (value: number, digits: number) => number
}

export const bounded = (value: number, { least, most }: Bounds): number => Math.max(Math.min(value, most), least)

export const unitText = (key: string | undefined, { notunit, opt }: Form): string =>
  (inCapitals(opt) === 'SNS' ? ' ' : '') + (notunit ? '' : translate(key))

/** A value in its unit, or what stands for a missing one, in the way of the user's language. */
export function writeMeasure(settings: Settings, value: number | null, limits: Limits, unit: Unit, form: Form = {}) {
  const { convert = (same: number) => same, key } = unit
  const { round = UnitConvertUtil.roundFractionDigits } = form
  const shown = value === null ? null : bounded(round(convert(value), limits.DIGITS), unit)
  const text = shown === null ? limits.NULLSTRING : writeNumber(shown, limits.DIGITS)
  return separate(text + unitText(key, form), settings.getLanguage())
}

const { LANGCODE, DIGITS_BREAK, DECIMAL_POINT } = COMMONLIMIT
const frenchLanguages: readonly string[] = LANGCODE

/** Thousands and decimals as the language writes them. */
export const separate = (text: string, language: string): string =>
  frenchLanguages.includes(language)
    ? text.replaceAll(DIGITS_BREAK.NORMAL, DIGITS_BREAK.FR).replace(DECIMAL_POINT.NORMAL, DECIMAL_POINT.FR)
    : text
