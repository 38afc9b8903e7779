import type { HeartRateZones, Workout } from '@sandbox/watch/codec/records'

/** The one whose life the watches and the servers hold. */
export const person = { weight: 62, restingHeartRate: 56, highestHeartRate: 190, vo2Max: 47.5 }

const bounds = [0.5, 0.6, 0.7, 0.8, 0.9, 1].map((part) => Math.round(part * person.highestHeartRate))

export const zones = Object.fromEntries(
  [1, 2, 3, 4, 5].flatMap((zone) => [
    [`targetHRZone${zone}Lower`, bounds[zone - 1]],
    [`targetHRZone${zone}Upper`, bounds[zone] - 1],
  ]),
) as HeartRateZones

type Zone = 1 | 2 | 3 | 4 | 5

export function zoneTimesOf(heartRates: readonly number[], seconds: number) {
  const isIn = (zone: number) => (rate: number) => rate >= bounds[zone - 1] && rate < bounds[zone]
  const timeIn = (zone: number) => Math.round((heartRates.filter(isIn(zone)).length / heartRates.length) * seconds)
  const times = [1, 2, 3, 4, 5].map((zone) => [`stayTimeHRZone${zone}`, timeIn(zone)])
  return Object.fromEntries(times) as Record<`stayTimeHRZone${Zone}`, number>
}

/** 0 at rest, 1 at the highest heart rate. */
const strainOf = (heartRate: number): number =>
  (heartRate - person.restingHeartRate) / (person.highestHeartRate - person.restingHeartRate)

export const caloriesOf = (seconds: number, heartRate: number): number =>
  Math.round((seconds / 3600) * person.weight * Math.max(1.2, 15 * strainOf(heartRate)))

/** The effect runs from 0 to 5, and the id names the sentence that explains it. */
export function trainingEffectOf(seconds: number, heartRate: number) {
  const trainingEffect = Math.min(Math.round((seconds / 60) * strainOf(heartRate) ** 2 + 6) / 10, 5)
  return { trainingEffect, trainingEffectId: trainingEffect < 1 ? 18 : Math.floor(trainingEffect) - 1 }
}

/** What a run says about the runner, once it is long enough to say anything. */
export function fitnessOf(seconds: number, form: number): Workout['detail'] {
  if (seconds < 900) return { vo2MaxErrorCode: 'CODE-01' }
  const vo2Max = person.vo2Max + form
  const [fiveKm, tenKm, half, full] = [59_400, 123_400, 272_600, 567_300].map((time) => Math.round(time / vo2Max))
  return { vo2Max: Math.round(vo2Max * 10), reliability: 80, fiveKm, tenKm, half, full }
}
