/*
 * Simulates a triathlon as one session of five workouts in a row. The legs are made one after
 * another, because the start of each depends on the measured time of those before, and all of them
 * draw from the same chance. The totals of the session are then summed from the finished legs.
 */
import type { DateTime } from '@/base/dates'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Session, Workout } from '@sandbox/watch/codec/records'
import type { Chance } from './Chance'
import { makeMovingWorkout } from './movingWorkout'
import { trainingEffectOf, zones } from './person'
import { spanOf } from './span'

const { OPEN_WATER_SWIM, TRANSITION, BIKE, RUN } = SmoothWorkoutEvent
const legs = [
  { sport: OPEN_WATER_SWIM, distance: 750 },
  { sport: TRANSITION },
  { sport: BIKE, distance: 20_000 },
  { sport: TRANSITION },
  { sport: RUN, distance: 5000 },
]

/** Metres; the ways between the legs come on top. */
const usualDistance = 25_750

/** Each leg begins when the one before ends. */
export function makeTriathlon(start: DateTime, chance: Chance, wholeDistance = usualDistance): Session {
  const done: Workout[] = []
  let next = start
  for (const { sport, distance } of legs) {
    // A whole distance of 51,500 m doubles the legs to 1500, 40,000 and 10,000 m. A transition has
    // no distance and stays undefined, so its length is drawn.
    const own = distance && (distance * wholeDistance) / usualDistance
    const workout = makeMovingWorkout({ sport, distance: own, start: next, chance, isLeg: true })
    done.push(workout)
    next = next.plus({ seconds: workout.information.measurementTime })
  }
  // A value that a leg lacks counts as 0.
  const sum = (value: (leg: Workout) => number | null | undefined) =>
    done.reduce((total, leg) => total + (value(leg) ?? 0), 0)
  const centiseconds = sum(({ information }) => information.measurementTimeCentisecond)
  // Hundredths are summed apart and carried over: five legs with 40 each add 2 seconds.
  const seconds = sum(({ information }) => information.measurementTime) + centiseconds / 100
  // Weighted by time: 1000 s at 120 and 3000 s at 150 give 143, not 135.
  const pulse = Math.round(sum(({ detail, information }) => detail.avePulse! * information.measurementTime) / seconds)
  return {
    information: spanOf(
      start,
      seconds,
      0,
      sum(({ information }) => information.distance),
    ),
    detail: {
      calorie: sum(({ detail }) => detail.calorie),
      pulse,
      maxHeartRate: Math.max(...done.map(({ detail }) => detail.maxHR!)),
      minHeartRate: Math.min(...done.map(({ detail }) => detail.minHR!)),
      stayTimeHrzone1: sum(({ detail }) => detail.stayTimeHRZone1),
      stayTimeHrzone2: sum(({ detail }) => detail.stayTimeHRZone2),
      stayTimeHrzone3: sum(({ detail }) => detail.stayTimeHRZone3),
      stayTimeHrzone4: sum(({ detail }) => detail.stayTimeHRZone4),
      stayTimeHrzone5: sum(({ detail }) => detail.stayTimeHRZone5),
      ...trainingEffectOf(seconds, pulse),
    },
    zones,
    legs: done,
  }
}
