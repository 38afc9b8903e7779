/*
 * Turns a finished workout that was made like one on foot into a swim, by adding swim members
 * computed from the general ones. The general members stay beside them, except that the pace of a
 * lap is replaced. The input must have its average pace, pitch and steps, and a pace and pitch in
 * each lap, because the conversions take them for granted.
 */
import { Mode, SwimKind, SwimStyle, SwimStyleDecision } from '@/domain/entity/workout/workoutDefine'
import type { Workout } from '@sandbox/watch/codec/records'

export const crawl = { swimStyle: SwimStyle.CRAWL, swimStyleDecision: SwimStyleDecision.AUTO }

/** A way in the words of a swim: strokes for steps, and the pace over 100 metres. */
export function asSwim({ information, detail, laps, graph, ...workout }: Workout): Workout {
  // From seconds per kilometre to seconds per 100 metres: 1200 becomes 120.
  const swimPace = (pace: number) => Math.round(pace / 10)
  return {
    ...workout,
    information: {
      ...information,
      swimTime: information.measurementTime,
      swimTimeCentisecond: information.measurementTimeCentisecond,
      swimDistance: information.distance,
    },
    detail: {
      ...detail,
      ...crawl,
      mode: Mode.METER,
      swimPace: swimPace(detail.avePace!),
      totalStroke: detail.steps,
      averagesStroke: Math.round((detail.steps! * 25) / information.distance),
      averagesStrokeRate: detail.avePitch,
      averagesStrokeTime: strokeTimeOf(detail.avePitch!),
    },
    laps: laps.map((lap) => ({
      ...lap,
      ...crawl,
      swimKind: SwimKind.SWIM,
      swimLapNumber: lap.lapNumber,
      intervalNumber: 1,
      pace: swimPace(lap.pace!),
      swimDistance: lap.distance,
      swimSplitDistance: lap.splitDistance,
      strokeCount: lap.steps,
      strokeRate: lap.pitch! * 10,
      strokeTime: strokeTimeOf(lap.pitch!),
    })),
    graph: {
      ...graph,
      swimDistances: graph.distances,
      swimPace: graph.pace!.map(swimPace),
      totalSwimDistance: graph.totalDistance,
    },
  }
}

/** Seconds, with one decimal. */
export const strokeTimeOf = (strokesPerMinute: number): number => Math.round(600 / strokesPerMinute) / 10
