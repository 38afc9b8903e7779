import type { LocationDetail, MapData } from '@/domain/usecase/map/MapDataDefinitions'
import type { Track } from '@/domain/usecase/map/routeData'
import { Chance } from '@sandbox/watch/life/Chance'
import { makeRoute, type Terrain } from '@sandbox/watch/life/route'

/** A round with a place every ten metres and a lap for each kilometre. It may end some metres before it closes. */
export function round(metres: number, seed: number, terrain: Partial<Terrain> = {}, gap = 0): MapData {
  const route = makeRoute(metres + gap, { relief: 80, corners: 60, ...terrain }, new Chance(seed))
  const locationsList = Array.from({ length: metres / 10 + 1 }, (_, index): LocationDetail => {
    const { latitude: lat, longitude: lon } = route(index * 10)
    return { lat, lon }
  })
  const laps = Array.from({ length: Math.floor(metres / 1000) }, (_, lap) => (lap + 1) * 100)
  return { locationsList, lapPoint: [...laps, locationsList.length - 1] }
}

/** One after the other; a session's points tell where its legs begin. */
export function session(legs: readonly MapData[]): MapData {
  let length = 0
  const starts = legs.map(({ locationsList }) => (length += locationsList.length))
  return { locationsList: legs.flatMap(({ locationsList }) => locationsList), lapPoint: starts }
}

export const trackOf = ({ locationsList }: MapData): Track => ({
  gpsLatitude: locationsList.map(({ lat }) => lat).join(),
  gpsLongitude: locationsList.map(({ lon }) => lon).join(),
})
