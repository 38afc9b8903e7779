/*
 * Turns a decoded recording into the named parts that are kept beside its summary. A workout takes
 * its member names from the kind of its sport, while a session has one fixed set and gets its
 * track by joining those of its legs. Both share the same settings, which mix the recorder with
 * the heart rate zones. Nothing is written here; the parts go back to the caller as plain objects.
 */
import { parseDate } from '@/base/dates'
import { MultiWorkoutEventConvTableOfSmoothAndWeb } from '@/domain/entity/workout/workoutDefine'
import { renamed } from '@sandbox/cloud/entries/renamed'
import type { HeartRateZones, Session, Workout } from '@sandbox/watch/codec/records'
import { detailNames, graphNames, lapNames, namesFor, sessionDetailNames, zoneNames } from './members'
import type { Sport } from './sports'

/** The watch that recorded a workout. */
export interface Recorder {
  readonly model_type: string | null
  readonly product_code: string | null
  readonly fw_version: string | null
}

/** What a list brings only when it is asked for, by the name of the question. */
export const partNames = ['workout_detail', 'laps', 'graph', 'gps', 'settings'] as const
export type Parts = Partial<Record<(typeof partNames)[number], object>>

/**
 * A workout without a track gets no gps member at all, because spreading undefined adds nothing.
 */
export function workoutParts({ detail, laps, graph, track, zones }: Workout, kind: Sport['kind'], by: Recorder): Parts {
  const namesOfLap = namesFor(lapNames, kind)
  return {
    workout_detail: renamed(detail, namesFor(detailNames, kind)),
    laps: laps.map((lap) => renamed(lap, namesOfLap)),
    graph: {
      ...renamed(graph, namesFor(graphNames, kind)),
      lap_index: graph.lapIndex.map(({ lapNumber, graphIndex }) => ({ number: lapNumber, index: graphIndex })),
    },
    ...(track && {
      gps: { gps_time: track.gpsTime, gps_latitude: track.gpsLatitude, gps_longitude: track.gpsLongitude },
    }),
    settings: settingsOf(zones, by),
  }
}

/** A session has no laps and no graph of its own. */
export const sessionParts = (session: Session, by: Recorder): Parts => ({
  workout_detail: renamed(session.detail, sessionDetailNames),
  gps: joinTracks(session),
  settings: settingsOf(session.zones, by),
})

/**
 * Without zones only the recorder's members remain.
 */
const settingsOf = (zones: HeartRateZones | undefined, by: Recorder) => ({ ...by, ...renamed(zones ?? {}, zoneNames) })

/** The tracks of the legs behind each other, and where in them each leg begins. */
function joinTracks({ information, legs }: Session) {
  const start = parseDate(information.startDateTime)!
  // A leg without a track counts 0 points but keeps its place: lengths of 3, 0 and 2 make the legs
  // begin at 0, 3 and 3.
  const lengths = legs.map(({ track }) => track?.gpsTime.length ?? 0)
  return {
    gps_time: legs.flatMap(({ information: leg, track }) => {
      // Times of a leg count from its own start, so a leg that begins 600 seconds into the session
      // turns 0, 1, 2 into 600, 601, 602.
      const passed = parseDate(leg.startDateTime)!.diff(start).as('seconds')
      return (track?.gpsTime ?? []).map((time) => passed + time)
    }),
    gps_latitude: legs.flatMap(({ track }) => track?.gpsLatitude ?? []),
    gps_longitude: legs.flatMap(({ track }) => track?.gpsLongitude ?? []),
    event_index: legs.map(({ information: { event } }, leg) => ({
      index: lengths.slice(0, leg).reduce((sum, length) => sum + length, 0),
      event: MultiWorkoutEventConvTableOfSmoothAndWeb[event],
    })),
  }
}
