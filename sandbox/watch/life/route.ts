import type { Chance } from './Chance'

export interface Place {
  readonly latitude: number
  readonly longitude: number
  readonly altitude: number
}

/** A town on the shore of a lake, with hills behind it. */
const home = { latitude: 35.0086, longitude: 135.871, altitude: 88 }
const metresPerDegree = 111_320

export interface Terrain {
  /** Metres between the lowest and the highest point. */
  readonly relief: number
  /** Few for streets and buoys, many for a winding road. */
  readonly corners: number
  readonly isWater?: boolean
}

/** A way of this length from home and back. Tells where one stands after so many metres. */
export function makeRoute(length: number, terrain: Terrain, chance: Chance): (distance: number) => Place {
  const rounds = length < 12_000 && chance.happens(0.15) ? chance.whole(3, 6) : 1
  const isThereAndBack = rounds === 1 && chance.happens(0.25)
  const loop = isThereAndBack ? 2 * length : length / rounds
  const points = makeLoop(loop, terrain, chance)
  const climb = makeClimb(terrain.relief / rounds, chance)
  return (distance) => {
    const along = isThereAndBack ? Math.min(distance, length - distance) : distance
    const part = (((along / loop) % 1) + 1) % 1
    const at = part * (points.length - 1)
    const [from, to] = [points[Math.floor(at)], points[Math.ceil(at)]]
    const between = (one: number, other: number) => one + (other - one) * (at % 1)
    const [east, north] = [between(from[0], to[0]), between(from[1], to[1])]
    return {
      latitude: home.latitude + north / metresPerDegree,
      longitude: home.longitude + east / (metresPerDegree * Math.cos((home.latitude * Math.PI) / 180)),
      altitude: home.altitude + climb(part),
    }
  }
}

/** Points at equal distances along a closed, wobbly ring through home, east and north of it in metres. */
function makeLoop(length: number, { corners, isWater }: Terrain, chance: Chance): [number, number][] {
  // Water lies in the north-east, land everywhere else.
  const bearing = isWater ? chance.between(0.3, 1.1) : chance.between(3.2, 4.8)
  const waves = [2, 3, 5, 7].map((turns) => ({
    turns,
    height: chance.between(0.1, 0.6) / turns,
    shift: chance.between(0, 2 * Math.PI),
  }))
  const ring = Array.from({ length: corners + 1 }, (_, corner): [number, number] => {
    const angle = bearing + Math.PI + (corner / corners) * 2 * Math.PI
    const radius = waves.reduce((sum, wave) => sum + wave.height * Math.sin(wave.turns * angle + wave.shift), 1)
    return [radius * Math.sin(angle), radius * Math.cos(angle)]
  })
  const sides = ring.slice(1).map((end, side) => Math.hypot(end[0] - ring[side][0], end[1] - ring[side][1]))
  const around = sides.reduce((sum, side) => sum + side, 0)
  const scale = length / around
  const steps = Math.max(200, Math.round(length / 20))
  let side = 0
  let passed = 0
  return Array.from({ length: steps + 1 }, (_, step): [number, number] => {
    const along = (step / steps) * around
    while (side < sides.length - 1 && passed + sides[side] < along) passed += sides[side++]
    const part = Math.min((along - passed) / sides[side], 1)
    const coordinate = (axis: 0 | 1) =>
      (ring[side][axis] + (ring[side + 1][axis] - ring[side][axis]) * part - ring[0][axis]) * scale
    return [coordinate(0), coordinate(1)]
  })
}

/** Metres above home at each part of the loop, which ends as high as it began. */
function makeClimb(relief: number, chance: Chance): (part: number) => number {
  const waves = [1, 2, 5, 9].map((turns) => ({ turns, height: chance.between(0.4, 1) / turns }))
  const sum = waves.reduce((total, { height }) => total + height, 0)
  return (part) =>
    waves.reduce((total, { turns, height }) => total + (height * (1 - Math.cos(2 * Math.PI * turns * part))) / 2, 0) *
    (relief / sum)
}
