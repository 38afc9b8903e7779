import type { MultiSportsEventIndex } from '@/domain/entity/workout/MultiSportsEventIndex'
import type { MultiSportsGpsData } from '@/domain/entity/workout/MultiSportsGpsData'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { LocationDetail } from './MapDataDefinitions'

/** As stored for a workout; for a session also where its legs begin. */
export type Track = Pick<MultiSportsGpsData, 'gpsLatitude' | 'gpsLongitude' | 'eventIndex'>

/** Where the watch had no position, its last one stands in, or its first one. A track without any gives nothing. */
export function createLocations({ gpsLatitude, gpsLongitude }: Track): readonly LocationDetail[] {
  const [lats, lons] = [gpsLatitude, gpsLongitude].map((text) =>
    String(text ?? '')
      .split(',')
      .map(Number),
  )
  const seen = lats.map((lat, index): LocationDetail | null => {
    const lon = lons[index]
    // What stands for no position is no angle on earth.
    const isThere = Math.abs(lat) <= 90 && Math.abs(lon) <= 180 && (lat !== 0 || lon !== 0)
    return isThere ? { lat, lon } : null
  })
  let last = seen.find(Boolean)
  return last ? seen.map((place) => (last = place ?? last!)) : []
}

/** Where laps end, or where the legs of a session after the first begin, counted in the points of the track. */
export function createLapPoint(list: readonly (WorkoutLapData | MultiSportsEventIndex)[]): readonly number[] {
  return list.flatMap((one, place) => {
    if ('endPoint' in one) return [one.endPoint ?? 0]
    return place && 'index' in one && one.index != null ? [one.index] : []
  })
}
