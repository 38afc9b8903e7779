import { MULTI_SPORTS_ONE_POSITION, type LocationDetail, type MapData } from '@/domain/usecase/map/MapDataDefinitions'
import type { PushPin } from './MapLayer'

export interface RoutePins {
  readonly ends: readonly PushPin[]
  /** Every lap with its number. */
  readonly full: readonly PushPin[]
  /** Every lap too, but only each fifth with its number: for a map that shows much at once. */
  readonly thinned: readonly PushPin[]
}

export interface PinStyle {
  readonly position?: MULTI_SPORTS_ONE_POSITION
  /** What ends are legs, and no laps. */
  readonly isSession?: boolean
  readonly isGray?: boolean
  /** Places that have pins of their own, by `keyOf`. */
  readonly taken?: ReadonlySet<string>
}

const { NOT_MULTI_SPORTS_ONE, FIRST, MIDDLE, LAST } = MULTI_SPORTS_ONE_POSITION

const pinOf = (name: string, anchor: PushPin['anchor'], text?: string): Omit<PushPin, 'place'> => ({
  icon: `./resource/img/mapIcon/common/i_map_${name}.svg`,
  anchor,
  text,
})
const plainLap = pinOf('lapPint', [6, 6])
const numberedLap = (lap: number) =>
  lap < 100 ? pinOf('large_lapPint', [9, 9], `${lap}`) : pinOf('large_wide_lapPint', [11, 9], `${lap}`)

/** The same to about ten centimetres. */
export const keyOf = ({ lat, lon }: LocationDetail): string => `${Math.round(lat * 1e6)} ${Math.round(lon * 1e6)}`

export function createPushPinList({ locationsList, lapPoint }: MapData, style: PinStyle = {}): RoutePins {
  const { position = NOT_MULTI_SPORTS_ONE, isSession, isGray, taken } = style
  const suffix = isGray ? '_gray' : ''
  const change = pinOf(`switchPint${suffix}`, [9, 9])
  const start = [MIDDLE, LAST].includes(position) ? change : pinOf(`start${suffix}`, [12, 33])
  const goal = [FIRST, MIDDLE].includes(position) ? change : pinOf(`goal${suffix}`, [12, 33])

  const isFree = (place: LocationDetail) => !taken?.has(keyOf(place))
  const last = locationsList.length - 1
  // The start comes last, and so lies on top where a round ends at home.
  const ends = [
    { place: locationsList[last], ...goal },
    { place: locationsList[0], ...start },
  ]
  const [full, thinned]: [PushPin[], PushPin[]] = [[], []]
  for (const [index, point] of lapPoint.entries()) {
    // The pin of the goal says enough about the last lap, and of several that end at one place the last one counts.
    if (point >= last || point === lapPoint[index + 1] || !isFree(locationsList[point])) continue
    const [place, lap] = [locationsList[point], index + 1]
    full.push({ place, ...(isSession ? change : numberedLap(lap)) })
    thinned.push({ place, ...(isSession ? change : lap % 5 ? plainLap : numberedLap(lap)) })
  }
  return { ends: ends.filter(({ place }) => isFree(place)), full, thinned }
}

/** The average distance from pin to pin, in metres, and the zoom level above which there is room for all numbers. */
const thresholds: readonly (readonly [below: number, zoom: number])[] = [
  [9, 16],
  [19, 15],
  [172, 14],
  [355, 13],
  [720, 12],
  [1440, 11],
  [2784, 10],
  [3420, 9],
  [5472, 8],
  [13_800, 7],
  [22_080, 6],
  [91_200, 5],
  [182_400, 4],
  [355_200, 3],
  [720_000, 2],
]

export const getLapThinningThreshold = (distance: number, pinCount: number): number =>
  thresholds.find(([below]) => distance / pinCount < below)?.[1] ?? 1
