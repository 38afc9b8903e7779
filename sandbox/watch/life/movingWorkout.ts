/*
 * Simulates one recorded workout from the samples that move draws for a sport, a distance and a
 * terrain. cutLaps sets marks along the samples, and lapOf sums the stretch between two marks,
 * once per lap and once for the whole way, so laps and totals rest on the same data. The graph and
 * the track are columns over these samples too, so an index means the same moment in both.
 */
import type { DateTime } from '@/base/dates'
import { EditType, SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Graph, Track, Workout } from '@sandbox/watch/codec/records'
import { asSwim } from './asSwim'
import type { Chance } from './Chance'
import { beginning, cutLaps, lapOf } from './laps'
import { move, type Sample } from './movement'
import { fitnessOf, trainingEffectOf, zones, zoneTimesOf } from './person'
import type { Terrain } from './route'
import { spanOf } from './span'
import { sports } from './sports'

interface Plan {
  readonly sport: SmoothWorkoutEvent
  readonly start: DateTime
  readonly chance: Chance
  readonly distance?: number
  readonly terrain?: Terrain
  /**
   * Seconds the watch stood stopped: they put off the end on the clock but add nothing to the
   * measured time.
   */
  readonly pause?: number
  readonly isLeg?: boolean
}

const { RUN, TRAILRUN, TREADMILL, INDOOR_BIKE, OPEN_WATER_SWIM } = SmoothWorkoutEvent

/** Every sport that leads one way from start to end: all but the swim in a pool. */
export function makeMovingWorkout({
  sport,
  start,
  chance,
  distance,
  terrain,
  pause = 0,
  isLeg = false,
}: Plan): Workout {
  const usual = sports[sport]
  if (!usual) throw new Error(`Nobody does sport ${sport}`)
  // Spreading in an undefined terrain would wipe out the sport's own, and with it the track and
  // the elevations.
  const manner = terrain ? { ...usual, terrain } : usual
  const samples = move(manner, distance ?? chance.whole(...manner.distance), chance)
  const marks = cutLaps(samples, manner.lap)
  const end = marks.at(-1)!
  // A lap starts at the mark before it, and the first one at beginning. Laps count from 1; the
  // whole way below goes by 0.
  const laps = marks.map((mark, index) => lapOf(samples, marks[index - 1] ?? beginning, mark, index + 1))
  const whole = lapOf(samples, beginning, end, 0)
  const heartRates = samples.map((sample) => sample.heartRate)
  // The order of the spreads matters: spanOf sets the normal edit type, and the indoor bike
  // overrides it afterwards.
  const workout: Workout = {
    information: {
      ...spanOf(start, end.time, pause, end.distance),
      ...(sport === INDOOR_BIKE && { editType: EditType.INDOOR_BIKE_EDIT }),
      event: sport,
      isChildWorkout: isLeg,
    },
    detail: {
      lapCount: laps.length,
      calorie: whole.calorie,
      avePace: whole.pace,
      aveSpeed: whole.speed,
      avePitch: whole.pitch,
      aveStride: whole.stride,
      steps: whole.steps,
      avePulse: whole.aveHR,
      maxHR: whole.maxHR,
      minHR: whole.minHR,
      ...(manner.terrain && {
        startElevation: heightOf(samples[0]),
        goalElevation: heightOf(samples.at(-1)!),
        totalAscentAltitude: whole.ascentAltitude,
        totalDescentAltitude: whole.descentAltitude,
      }),
      ...zoneTimesOf(heartRates, end.time),
      ...trainingEffectOf(end.time, whole.aveHR),
      ...([RUN, TRAILRUN, TREADMILL].includes(sport) && fitnessOf(end.time, chance.between(-1.5, 1.5))),
    },
    zones,
    laps,
    graph: {
      ...graphOf(samples),
      lapIndex: laps.map(({ lapNumber, endPoint }) => ({ lapNumber, graphIndex: endPoint - 1 })),
    },
    track: manner.terrain ? trackOf(samples, chance) : null,
  }
  return sport === OPEN_WATER_SWIM ? asSwim(workout) : workout
}

const heightOf = ({ place }: Sample): number => Math.round(place!.altitude)

function graphOf(samples: readonly Sample[]): Omit<Graph, 'lapIndex'> {
  const heights = samples.map(({ place }) => place?.altitude ?? 0)
  // Percent towards the next sample: a rise of 1.2 m over 40 m gives 3. The last sample has
  // nothing ahead, so its distance and its slope are 0.
  const slopeAt = (index: number) => {
    const ahead = Math.min(index + 1, samples.length - 1)
    const distance = samples[ahead].distance - samples[index].distance
    // JSON knows no -0.
    return distance ? Math.round(((heights[ahead] - heights[index]) * 100) / distance) || 0 : 0
  }
  // At 3 m/s and 180 steps a minute the speed is 10800 metres an hour, the pace 333 seconds a
  // kilometre and the stride 100 cm. The first sample decides for the whole graph whether pitches
  // and altitudes appear.
  return {
    times: samples.map(({ time }) => Math.floor(time)),
    distances: samples.map(({ distance }) => Math.round(distance)),
    speeds: samples.map(({ speed }) => Math.round(speed * 3600)),
    pace: samples.map(({ speed }) => Math.round(1000 / speed)),
    heartRates: samples.map(({ heartRate }) => heartRate),
    heartRateAccuracies: samples.map(() => 0),
    ...(samples[0].pitch > 0 && {
      pitches: samples.map(({ pitch }) => pitch),
      strides: samples.map(({ speed, pitch }) => Math.round((speed * 6000) / pitch)),
    }),
    ...(samples[0].place && { altitudes: heights.map(Math.round), slopes: samples.map((_, index) => slopeAt(index)) }),
    totalDistance: Math.round(samples.at(-1)!.distance),
  }
}

/** A receiver on the wrist is never quite right. */
function trackOf(samples: readonly Sample[], chance: Chance): Track {
  // Shifts a coordinate by up to 1.5e-5 degrees, about 1.7 m of latitude, and rounds to six
  // decimals.
  const seen = (degrees: number) => Math.round((degrees + chance.between(-1.5e-5, 1.5e-5)) * 1e6) / 1e6
  return {
    gpsTime: samples.map(({ time }) => Math.floor(time)),
    gpsLatitude: samples.map(({ place }) => seen(place!.latitude)),
    gpsLongitude: samples.map(({ place }) => seen(place!.longitude)),
  }
}
