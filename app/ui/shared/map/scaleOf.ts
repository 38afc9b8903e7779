import { UnitSystem } from '@/domain/entity/constant/settings'
import { worldWidth, type MapView } from '@/domain/usecase/map/MapView'

interface Unit {
  readonly metres: number
  readonly key: string
}

/** The larger unit first; the smaller one is for lengths that the larger would have to write with a point. */
const units: Readonly<Record<UnitSystem, readonly [Unit, Unit]>> = {
  [UnitSystem.METRIC]: [
    { metres: 1000, key: 'STR_WORKOUT_DETAIL-051' },
    { metres: 1, key: 'STR_WORKOUT_DETAIL-057' },
  ],
  [UnitSystem.YARDPOND]: [
    { metres: 1609.344, key: 'STR_WORKOUT_DETAIL-050' },
    { metres: 0.3048, key: 'STR_WORKOUT_DETAIL-012' },
  ],
}

const EQUATOR = 40_075_017

/** The longest round length that takes at most so many pixels in the middle of the view. */
export function scaleOf({ centre, zoom }: MapView, system: UnitSystem, most: number) {
  const metresPerPixel = (EQUATOR * Math.cos((centre.lat * Math.PI) / 180)) / worldWidth(zoom)
  const unit = units[system].find(({ metres }) => metres <= most * metresPerPixel) ?? units[system][1]
  const longest = (most * metresPerPixel) / unit.metres
  const power = 10 ** Math.floor(Math.log10(longest))
  const length = [5, 2, 1].find((factor) => factor * power <= longest)! * power
  return { length, unit: unit.key, pixels: (length * unit.metres) / metresPerPixel }
}
