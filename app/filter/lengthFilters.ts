/*
 * Turns lengths stored in metres into text for distances, pools and altitudes. Each filter takes
 * the settings first and returns the function that pages call. That function picks a unit with its
 * conversion and limits, replaces what can't be shown by null, and leaves the writing to
 * writeMeasure. The size of a pool differs, as its unit comes from the caller and not from the
 * user's settings.
 */
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { ALTITUDE, DISTANCE, POOLDISTANCE, POOLSIZE } from '@/domain/entity/constant/limits'
import { PoolSizeUnit } from '@/domain/entity/workout/workoutDefine'
import {
  above,
  atLeast,
  inCapitals,
  periodOf,
  systemOf,
  writeMeasure,
  type Form,
  type Keyword,
  type Period,
  type Settings,
  type System,
  type Unit,
  type Value,
} from './measure'

type Measuring = Settings<'getUnitSystem' | 'getLanguage'>

/**
 * Undefined, for a missing or unknown keyword, leaves the rounding to writeMeasure.
 */
function rounderFor(round: Keyword): Form['round'] {
  const direction = inCapitals(round)
  if (direction === 'UP') return UnitConvertUtil.ceilFractionDigits
  return direction === 'DOWN' ? UnitConvertUtil.floorFractionDigits : undefined
}

const distanceUnits = {
  METER: { key: 'STR_WORKOUT_DETAIL-051', convert: UnitConvertUtil.convertMeterToKirometer },
  MILE: { key: 'STR_WORKOUT_DETAIL-050', convert: UnitConvertUtil.convertMeterToMile },
}

function distanceUnit(system: System, period: Period, digits: number): Unit {
  const { MIN, MAX } = DISTANCE.RANGE
  // Whole units have limits of their own, with a least value that turns 0 into 1. A day is left
  // out and keeps the decimal limits even without digits.
  if (digits === 0 && period !== 'DAY') {
    return { ...distanceUnits[system], least: MIN.INT, most: MAX.INT[system][period] }
  }
  // A day with three digits has a separate limit, so that 1,000 km are shown as 999.999.
  const most = MAX.DECIMAL[system][period === 'DAY' && digits === 3 ? 'DAY_DETAIL' : period]
  return { ...distanceUnits[system], least: MIN.DECIMAL, most }
}

export const distanceFilter =
  (settings: Measuring) =>
  (meters: Value, type?: Keyword, digits?: number | null, notunit?: boolean, round?: Keyword, opt?: Keyword) => {
    // Only null and undefined take the default; 0 is a real choice and asks for whole units.
    const DIGITS = digits ?? DISTANCE.DIGITS
    const unit = distanceUnit(systemOf(settings), periodOf(type), DIGITS)
    const form = { notunit, opt, round: rounderFor(round) }
    // A negative distance counts as missing and is written as dashes, while 0 is shown. The digits
    // go into a copy, so the shared DISTANCE stays as it is.
    return writeMeasure(settings, atLeast(0, meters), { ...DISTANCE, DIGITS }, unit, form)
  }

const poolUnits = {
  METER: { key: 'STR_WORKOUT_DETAIL-437' },
  // Not the usual conversion: its factor is rounded, and a whole number of yards would show one less when cut off.
  MILE: { key: 'STR_WORKOUT_DETAIL-438', convert: (meters: number) => meters / 0.9144 },
}

export const pooldistanceFilter =
  (settings: Measuring) => (meters: Value, type?: Keyword, notunit?: boolean, round?: Keyword, opt?: Keyword) => {
    const system = systemOf(settings)
    const { MIN, MAX } = POOLDISTANCE.RANGE
    const unit = { ...poolUnits[system], least: MIN, most: MAX[system][periodOf(type)] }
    return writeMeasure(settings, atLeast(0, meters), POOLDISTANCE, unit, { notunit, opt, round: rounderFor(round) })
  }

/**
 * distanceUnit and pooldistanceFilter have their own MIN and MAX, which hide these.
 */
const { MIN, MAX, THRESHOLD } = ALTITUDE.RANGE
/**
 * Required, because altitudeFilter calls convert itself; elsewhere a unit may lack it, as the
 * pool's metres do.
 */
const altitudeUnits: Readonly<Record<System, Required<Unit>>> = {
  METER: { key: 'STR_WORKOUT_DETAIL-057', convert: (meters: number) => meters, least: MIN.METER, most: MAX.METER },
  MILE: {
    key: 'STR_WORKOUT_DETAIL-012',
    convert: UnitConvertUtil.convertMeterToFeet,
    least: MIN.MILE,
    most: MAX.MILE,
  },
}

export const altitudeFilter = (settings: Measuring) => (meters: Value, mode?: Keyword, notunit?: boolean) => {
  const unit = altitudeUnits[systemOf(settings)]
  // A mode that is missing or unknown counts as normal.
  const threshold = THRESHOLD[inCapitals(mode) === 'ACCUMULATION' ? 'ACCUMULATION' : 'NORMAL']
  const value = above(threshold, meters)
  // The threshold counts in the unit shown too: an ascent of less than half a metre is none.
  const isShown = value !== null && above(threshold, Math.round(unit.convert(value))) !== null
  // The value goes on in metres, since the conversion above served only the test. For an
  // accumulation, 0.4 m round to 0 and give dashes, but as 1.3 ft they are shown as 1.
  return writeMeasure(settings, isShown ? value : null, ALTITUDE, unit, { notunit })
}

/** In the unit of the pool and not of the user, which the caller adds. */
export const poolsizeFilter =
  (settings: Settings) =>
  (meters: Value, unit?: PoolSizeUnit | null): string => {
    const [least, most] = [POOLSIZE.RANGE.MIN, POOLSIZE.RANGE.MAX]
    // Null becomes 0, which is under the least size and ends as a dash. The cap applies to metres,
    // before the conversion: 1,200 m become 999, which is fine in metres, but some 1,092 in yards,
    // over the limit and so a dash.
    const kept = Math.min(meters ?? 0, most)
    const size = unit === PoolSizeUnit.POUND ? UnitConvertUtil.convertMeterToYard(kept) : kept
    return writeMeasure(settings, size >= least && size <= most ? size : null, POOLSIZE, { least, most })
  }
