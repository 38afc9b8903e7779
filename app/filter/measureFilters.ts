/*
 * Writes measures as text with their units, such as a heart rate, a weight or the steps of a week.
 * Three builders take the limits, the unit and, where it differs, the rule for what is data;
 * temperature has its own function. The filters take the settings first and the value later, and
 * ask the settings at each call, so a change shows the next time. Data is told from missing values
 * before `writeMeasure` converts, rounds and bounds. So a refused value shows as `NULLSTRING`,
 * while an accepted one outside the range shows as the nearest bound.
 */
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import {
  BODYFAT,
  CALORIE,
  DURATION,
  HEARTRATE,
  PITCH,
  REMAINDAYS,
  SPEED,
  STEPS,
  STRIDE,
  STROKECOUNT,
  STROKERATE,
  SWOLF,
  TEMPERATURE,
  VO2MAX,
  WEIGHT,
} from '@/domain/entity/constant/limits'
import { TemperatureId } from '@/domain/entity/constant/settings'
import {
  above,
  atLeast,
  dataOf,
  periodOf,
  systemOf,
  writeMeasure,
  type Form,
  type Keyword,
  type Limits,
  type Settings,
  type System,
  type Unit,
  type Value,
} from './measure'

type Range = { readonly MIN: number; readonly MAX: number }

/** A measure that everybody sees in the same unit. */
const simple =
  (
    limits: Limits & { readonly RANGE: Range },
    key: string | undefined,
    isData: (value: number, range: Range) => boolean,
    round?: Form['round'],
  ) =>
  (settings: Settings) =>
  (value: Value, notunit?: boolean): string => {
    const { MIN, MAX } = limits.RANGE
    const data = dataOf(value, (given) => isData(given, limits.RANGE))
    // An undefined `round` still gets the default of `writeMeasure`, because a default in
    // destructuring also covers a property that is present but undefined.
    return writeMeasure(settings, data, limits, { key, least: MIN, most: MAX }, { notunit, round })
  }

/**
 * Judged as rounded: with a `MIN` of 1, 0.5 would be data and 0.4 would not.
 */
const isShownFromLeast = (value: number, { MIN }: Range) => Math.round(value) >= MIN
const TRAINING_EFFECT = { DIGITS: 1, NULLSTRING: '-.-', RANGE: { MIN: 0, MAX: 5 } }

/**
 * Both ends belong to the range, and a rate beyond `MAX` is missing rather than cut down to it.
 */
export const heartrateFilter = simple(HEARTRATE, 'STR_WORKOUT_DETAIL-016', (v, { MIN, MAX }) => v >= MIN && v <= MAX)
export const bodyfatFilter = simple(BODYFAT, 'STR_TRENDS-051', (v, { MIN }) => v >= MIN)
/**
 * Here the ends themselves are no data.
 */
export const vo2maxFilter = simple(VO2MAX, 'STR_WORKOUT_DETAIL_013', (v, { MIN, MAX }) => v > MIN && v < MAX)
export const pitchFilter = simple(PITCH, 'STR_WORKOUT_DETAIL-008', (v, { MIN }) => v > MIN)
export const strokerateFilter = simple(STROKERATE, 'STR_WORKOUT_DETAIL-477', isShownFromLeast)
export const strokecountFilter = simple(STROKECOUNT, 'STR_WORKOUT_DETAIL-422', isShownFromLeast)
export const swolfFilter = simple(SWOLF, undefined, (v) => v > 0, UnitConvertUtil.ceilFractionDigits)
/**
 * 5.3 is data and shows as 5.0, the most; -0.1 is missing.
 */
export const trainingEffectFilter = simple(TRAINING_EFFECT, undefined, (v, { MIN }) => v >= MIN)
/**
 * No number is refused: one below `MIN` shows as `MIN`, and only null or undefined as missing.
 */
export const remaindaysFilter = simple(REMAINDAYS, undefined, () => true)
export const durationFilter = simple(DURATION, undefined, () => true)

type Bound = number | Readonly<Record<System, number>>
const boundIn = (system: System, bound: Bound): number => (typeof bound === 'number' ? bound : bound[system])

/** A measure that each unit system has its own unit for. Zero is no data, and less than the least shows as the least. */
const converted =
  (
    limits: Limits & { readonly RANGE: { readonly MIN: Bound; readonly MAX: Bound } },
    units: Readonly<Record<System, Pick<Unit, 'key' | 'convert'>>>,
  ) =>
  (settings: Settings<'getUnitSystem' | 'getLanguage'>) =>
  (value: Value, notunit?: boolean, opt?: Keyword): string => {
    const system = systemOf(settings)
    const { MIN, MAX } = limits.RANGE
    // The bounds must be in the unit shown, since they are applied after the conversion.
    const unit = { ...units[system], least: boundIn(system, MIN), most: boundIn(system, MAX) }
    return writeMeasure(settings, above(0, value), limits, unit, { notunit, opt })
  }

export const strideFilter = converted(STRIDE, {
  METER: { key: 'STR_WORKOUT_DETAIL-069' },
  MILE: { key: 'STR_WORKOUT_DETAIL-070', convert: UnitConvertUtil.convertCentimeterToInch },
})
export const weightFilter = converted(WEIGHT, {
  METER: { key: 'STR_WORKOUT_LIST-UNIT-WEIGHT-KG' },
  MILE: { key: 'STR_WORKOUT_LIST-UNIT-WEIGHT-POUND', convert: UnitConvertUtil.convertKirogramToPound },
})
/**
 * `boundIn` looks a bound up by `METER` or `MILE`, so the most is put under these keys.
 */
const SPEED_RANGE = { MIN: SPEED.RANGE.MIN, MAX: { METER: SPEED.RANGE.MAX.MATER, MILE: SPEED.RANGE.MAX.MILE } }
export const speedFilter = converted(
  { ...SPEED, RANGE: SPEED_RANGE },
  {
    METER: { key: 'STR_WORKOUT_DETAIL-054', convert: UnitConvertUtil.convertMeterToKirometer },
    MILE: { key: 'STR_WORKOUT_DETAIL-068', convert: UnitConvertUtil.convertMeterToMile },
  },
)

const { MIN, MAX } = TEMPERATURE.RANGE
const celsiusUnit = { key: 'STR_WORKOUT_LIST-UNIT-TEMPERATURE-C', least: MIN.CELSIUS, most: MAX.CELSIUS }
const fahrenheitUnit = {
  key: 'STR_WORKOUT_LIST-UNIT-TEMPERATURE-F',
  convert: UnitConvertUtil.convertTemperatureCelsiusToFahrenheit,
  least: MIN.FAHRENHEIT,
  most: MAX.FAHRENHEIT,
}

export const temperatureFilter =
  (settings: Settings<'getTemperatureId' | 'getLanguage'>) =>
  (celsius: Value, notunit?: boolean): string => {
    // Whatever is not `CENT` is shown in Fahrenheit.
    const unit = settings.getTemperatureId() === TemperatureId.CENT ? celsiusUnit : fahrenheitUnit
    return writeMeasure(settings, atLeast(unit.least, celsius), TEMPERATURE, unit, { notunit })
  }

/** What a day, a week or a month adds up to; any other time is shown like a day. */
const total =
  (limits: typeof STEPS | typeof CALORIE, key: string, isData: (value: number) => boolean) =>
  (settings: Settings) =>
  (value: Value, type?: Keyword, notunit?: boolean): string => {
    const { MIN, MAX } = limits.RANGE
    const period = periodOf(type)
    // A total is cut at the most of a day. So is "Week", since `inCapitals` leaves a mixture as it
    // is and `periodOf` then gives `DAY`.
    const unit = { key, least: MIN, most: MAX[period === 'TOTAL' ? 'DAY' : period] }
    return writeMeasure(settings, dataOf(value, isData), limits, unit, { notunit })
  }

export const stepsFilter = total(STEPS, 'FMT_DASHBOARD-UNIT-STEPS', (value) => value >= 0)
/**
 * -0.4 still counts, as it rounds to zero; among steps it is missing.
 */
export const calorieFilter = total(CALORIE, 'FMT_DASHBOARD-UNIT-KCAL', (value) => Math.round(value) >= 0)
