/*
 * Serves the stored workouts: short entries for a list, sizes, and the full bytes of one workout.
 * Entries are built from the event and span kept beside the bytes, so listing decodes nothing. A
 * full transfer can go on from bytes that the app already holds, and when it breaks off, its error
 * carries what has arrived so far. On request the finished bytes are also parsed, with the graphs
 * thinned to the number of points asked for.
 */
import { parseDate } from '@/base/dates'
import {
  DeviceDistanceUnit,
  WorkoutTypeInfo,
  type GetDataFilterDefine,
  type UploadFlagDefine,
} from '@/domain/entity/device/DeviceDataDefine'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Graph, Recording, Workout } from '@sandbox/watch/codec/records'
import { readWorkout } from '@sandbox/watch/codec/workout'
import { LinkError, linkCode } from '@sandbox/watch/LinkError'
import { dateTimeMembers, durationMembers } from '@sandbox/watch/members'
import type { Stored, StoredWorkout } from '@sandbox/watch/state'
import type { Actions } from './Asked'
import { recordAt, setFlag, stream } from './records'

type Part = [offset: number, filter: GetDataFilterDefine, limit: number]

export const workouts: Actions = {
  // The 64 is the entry size, which makes stream report the progress in bytes too.
  getGPSMeasurementSplitLap: ({ watch, transfer }, _serialNumber: string, ...part: Part) =>
    stream(transfer, watch.workouts, part, entryOf, 64),
  getDeviceGPSMeasurementSplitLapDataByIndex: ({ watch }, _serialNumber: string, index: number) =>
    entryOf(recordAt(watch.workouts, index)),
  // Counts decoded bytes, not base64 text. One unknown index fails the whole call.
  getGPSMeasurementAllDataSize: ({ watch }, _serialNumber: string, indexes: readonly number[]) =>
    indexes.reduce((sum, index) => sum + bytesOf(recordAt(watch.workouts, index)).length, 0),
  async getGPSMeasurementAll(
    { watch, transfer },
    _serialNumber: string,
    index: number,
    held: ArrayBuffer | null,
    heldSize: number,
    isParsed: boolean,
    graphPoints: number,
  ) {
    const whole = bytesOf(recordAt(watch.workouts, index))
    // The heldSize is the full size of the workout that the held part belongs to, not the length
    // of that part. If it differs, the two can't be joined.
    if (held && heldSize !== whole.length) throw new LinkError(linkCode.sizeMismatch)
    // What the app holds is taken as it is, damaged or not.
    const start = held ? Buffer.from(held) : Buffer.alloc(0)
    // With 400 bytes held of 1000, the result is those 400 followed by the watch's own bytes from
    // 400 on.
    const bytes = Buffer.concat([start, whole.subarray(start.length)])
    // Kept outside the try because the catch needs it. It starts at the held length and follows
    // the transfer: if 400 were held and the link fails at 700, the error carries the first 700
    // bytes.
    let received = start.length
    try {
      await transfer.report({ dataSize: bytes.length })
      await transfer.pass(received, bytes.length, (passed) => (received = passed), 'readSize')
      // Parsing happens inside the try, so an unreadable workout also fails with the received
      // bytes attached. If isParsed is false, the spread adds nothing.
      return { byteData: bytes.toString('base64'), ...(isParsed && parse(bytes, graphPoints)) }
    } catch (error) {
      // The app goes on behind what it holds, and it holds no more than this answer gives it.
      if (!(error instanceof LinkError)) throw error
      throw new LinkError(error.code, { byteData: bytes.subarray(0, received).toString('base64') })
    }
  },
  updateGPSMeasurementAllUploadFlag: ({ watch }, _serialNumber: string, index: number, flag: UploadFlagDefine) =>
    setFlag(watch.workouts, index, flag),
}

const bytesOf = ({ bytes }: StoredWorkout): Buffer => Buffer.from(bytes, 'base64')

/**
 * Sports without an entry here are reported as RUN by entryOf.
 */
const kinds: Readonly<Partial<Record<SmoothWorkoutEvent, WorkoutTypeInfo>>> = {
  [SmoothWorkoutEvent.MULTI_SPORTS]: WorkoutTypeInfo.MULTI_SPORTS,
  [SmoothWorkoutEvent.POOL_SWIM]: WorkoutTypeInfo.SWIM,
  [SmoothWorkoutEvent.OPEN_WATER_SWIM]: WorkoutTypeInfo.SWIM,
}

function entryOf({ index, event, span }: Stored<StoredWorkout>): object {
  return {
    index,
    workoutTypeInfo: kinds[event] ?? WorkoutTypeInfo.RUN,
    totalDistance: span.distance,
    distanceUnit: DeviceDistanceUnit.METRE,
    ...dateTimeMembers('startTimeUTC', parseDate(span.startDateTime)!.toUTC(), 2000),
    ...dateTimeMembers('endTimeUTC', parseDate(span.endDateTime)!.toUTC(), 2000),
    timeZoneTime: span.timeZoneOffset,
    summerTime: span.dayLightSavingsTime,
    ...durationMembers('splitTime', span.measurementTime),
  }
}

/** What the phone makes of the bytes: the records under the names that the app reads. */
function parse(bytes: Buffer, graphPoints: number): object {
  let recording: Recording
  // Whatever the reader throws becomes a LinkError, since getGPSMeasurementAll adds the received
  // bytes to no other kind.
  try {
    recording = readWorkout(bytes)
  } catch {
    throw new LinkError(linkCode.unreadableWorkout)
  }
  // Only a recording of several sports has legs. Each leg then takes the same form as a single
  // workout.
  if (!('legs' in recording)) return { deviceGPSMeasurementData: workoutRecords(recording, graphPoints) }
  return {
    deviceMultiSportsData: {
      multiSportsInformationData: recording.information,
      multiSportsDetailInformationData: recording.detail,
      multiSportsProductInformationData: recording.zones,
      multiSportsChildInformationDataList: recording.legs.map((leg) => workoutRecords(leg, graphPoints)),
    },
  }
}

/** The track stays behind: the app has it from the web. */
const workoutRecords = ({ information, detail, zones, laps, graph }: Workout, graphPoints: number): object => ({
  workoutInformationData: information,
  workoutDetailInformationData: detail,
  workoutProductInformationData: zones,
  workoutLapDataList: laps,
  workoutGraphData: thin(graph, graphPoints),
})

/** Series as text, with at most so many points; -1 stands for all. */
function thin({ lapIndex, ...graph }: Graph, most: number): object {
  const count = graph.times!.length
  // The ends of the series are meant to stay, so gaps are divided, not points: 101 values with at
  // most 11 give 100 / 10 = 10, and the places 0, 10 and so on up to 100. The test for more than 1
  // also keeps the divisor above 0.
  const step = most > 1 && count > most ? (count - 1) / (most - 1) : 1
  // A step needn't be whole: 6 values with at most 3 give 2.5, and the places 0, 3 and 5. An empty
  // series gives no points and so empty text.
  const points = Array.from({ length: Math.floor((count - 1) / step) + 1 }, (_, point) => Math.round(point * step))
  // The same places are picked from each series, so values that belong together stay aligned.
  // Plain numbers pass unchanged.
  const series = Object.entries(graph).map(([name, values]) => [
    name,
    typeof values === 'number' ? values : points.map((point) => values[point]).join(','),
  ])
  // Laps point into the series, so their places shrink with it: at a step of 10, graphIndex 40
  // becomes 4. Left as it was, it could point behind the end.
  return {
    ...Object.fromEntries(series),
    lapIndex: lapIndex.map(({ lapNumber, graphIndex }) => ({ lapNumber, graphIndex: Math.round(graphIndex / step) })),
  }
}
