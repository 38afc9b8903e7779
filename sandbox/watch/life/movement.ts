import type { Chance } from './Chance'
import { person } from './person'
import { makeRoute, type Place } from './route'
import type { Sport } from './sports'

/** What the watch notes down at each point. */
export interface Sample {
  /** Seconds and metres since the start; speed in metres a second. */
  readonly time: number
  readonly distance: number
  readonly speed: number
  readonly pitch: number
  readonly heartRate: number
  readonly place?: Place
}

/** Seconds between two points; the last one comes when the distance is done. */
const interval = 5

const clamp = (value: number, low: number, high: number): number => Math.min(Math.max(value, low), high)

/** Slower uphill, warmer with time, never quite even. */
export function move(sport: Sport, length: number, chance: Chance): Sample[] {
  const route = sport.terrain && makeRoute(length, sport.terrain, chance)
  const usual = chance.between(...sport.speed)
  const pitch = sport.pitch ? chance.between(...sport.pitch) : 0
  const range = person.highestHeartRate - person.restingHeartRate
  const samples: Sample[] = []
  let [time, distance, speed, heartRate] = [0, 0, usual * 0.8, person.restingHeartRate + 30]
  for (;;) {
    const place = route?.(distance)
    samples.push({
      time: Math.round(time * 100) / 100,
      distance,
      speed,
      pitch: pitch && Math.round(pitch * (0.85 + (0.15 * speed) / usual)),
      heartRate: Math.round(heartRate),
      place,
    })
    if (distance >= length) return samples
    const slope = route ? (route(distance + 20).altitude - place!.altitude) / 20 : 0
    const left = (length - distance) / speed
    time += Math.min(interval, left)
    distance = left > interval ? distance + speed * interval : length
    const mood = 1 + 0.07 * Math.sin(time / 170 + length)
    const target = usual * mood * clamp(1 - 3 * slope, 0.45, 1.35) * chance.between(0.9, 1.1)
    speed += (target - speed) * 0.3
    const strain = sport.effort * mood * clamp(1 + 1.2 * slope, 0.8, 1.15) + time / 100_000
    heartRate += (person.restingHeartRate + range * Math.min(strain, 1) - heartRate) * 0.06 + chance.between(-1.2, 1.2)
  }
}
