/*
 * Writes paces as minutes and seconds, with the marks of the language and the unit of the user's
 * system. `paceShownBy` binds limits and units first, then the settings, which it asks anew for
 * each pace. It converts, rounds to whole seconds and bounds before it splits the number by 60.
 */
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { AVERAGEPACE, AVERAGEPOOLPACE, PACE, POOLPACE } from '@/domain/entity/constant/limits'
import { above, bounded, systemOf, unitText, type Keyword, type Settings, type System, type Value } from './measure'
import { lapMarks, twoDigits } from './timeFilters'

interface PaceLimits {
  readonly NULLSTRING: string
  readonly RANGE: { readonly MIN: number; readonly MAX: Readonly<Record<System, number>> }
}

type PaceUnits = Readonly<Record<System, { readonly key: string; readonly convert: (pace: number) => number }>>

const asItIs = (pace: number): number => pace
const perKilometer: PaceUnits = {
  METER: { key: 'STR_WORKOUT_DETAIL-053', convert: asItIs },
  MILE: { key: 'STR_WORKOUT_DETAIL-052', convert: UnitConvertUtil.convertPaceKirometerToMile },
}
const per100Meters: PaceUnits = {
  METER: { key: 'STR_WORKOUT_DETAIL-440', convert: asItIs },
  MILE: { key: 'STR_WORKOUT_DETAIL-441', convert: UnitConvertUtil.convertPaceMeterToYard },
}

const paceShownBy =
  ({ NULLSTRING, RANGE }: PaceLimits, units: PaceUnits, isZeroMissing = false) =>
  (settings: Settings<'getUnitSystem'>) =>
  (pace: Value, notunit?: boolean, opt?: Keyword): string => {
    const system = systemOf(settings)
    const { key, convert } = units[system]
    // Rounded before the split, so that 299.6 becomes 300 and, if the range allows, 5 minutes and
    // 00 seconds. Null counts as 0 only to get through the arithmetic.
    const rounded = Math.round(convert(pace ?? 0))
    const seconds = bounded(rounded, { least: RANGE.MIN, most: RANGE.MAX[system] })
    // Looks at the number before bounding, as a `MIN` above zero would hide that there was none.
    // In metric units 0.4 is a pace by default, but with `isZeroMissing` it rounds to 0 and is
    // missing.
    const isMissing = above(0, isZeroMissing ? rounded : pace) === null
    const parts = isMissing ? [NULLSTRING, NULLSTRING] : [Math.floor(seconds / 60), twoDigits(seconds % 60)]
    const [, minuteMark, secondMark] = lapMarks()
    return parts[0] + minuteMark + parts[1] + secondMark + unitText(key, { notunit, opt })
  }

export const paceFilter = paceShownBy(PACE, perKilometer)
/** An average that would show as 0:00 is none. */
export const averagepaceFilter = paceShownBy(AVERAGEPACE, perKilometer, true)
export const poolpaceFilter = paceShownBy(POOLPACE, per100Meters)
const averagePoolPace = paceShownBy(AVERAGEPOOLPACE, per100Meters)
/** Never posted to social networks. */
export const averagepoolpaceFilter = (settings: Settings<'getUnitSystem'>) => (pace: Value, notunit?: boolean) =>
  averagePoolPace(settings)(pace, notunit)
