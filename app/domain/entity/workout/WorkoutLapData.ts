import { nullToNumber, numberToNull, usualNullValues } from './numberNullValues'
import type { SwimKind, SwimStyle, SwimStyleDecision } from './workoutDefine'

export const WorkoutLapNumberNullValueList = usualNullValues<WorkoutLapData>(
  'lapNumber',
  'swimLapNumber',
  'intervalNumber',
  'endPoint',
  'kind',
  'time',
  'timeCentisecond',
  'splitTime',
  'distance',
  'splitDistance',
  'calorie',
  'pace',
  'speed',
  'pitch',
  'stride',
  'steps',
  'swimDistance',
  'swimSplitDistance',
  'swimKind',
  'ascentAltitude',
  'descentAltitude',
  'aveHR',
  'maxHR',
  'minHR',
  'hrZoneStayTime',
  'hrZoneArrivalTime',
  'hrZoneUpperLimit',
  'hrZoneLowerLimit',
  'strokeTime',
  'strokeRate',
  'strokeCount',
  'swolf',
  'swimStyle',
  'swimStyleDecision',
)

/** A lap; in a pool also a rest between two. */
export class WorkoutLapData {
  lapNumber?: number | null
  swimLapNumber?: number | null
  intervalNumber?: number | null
  /** The GPS point at which the lap ends. */
  endPoint?: number | null
  /** As the watch numbers it; swims have `swimKind` instead. */
  kind?: number | null
  /** Whole seconds. */
  time?: number | null
  timeCentisecond?: number | null
  /** Hundredths of a second from the start of the workout to the end of the lap. */
  splitTime?: number | null
  distance?: number | null
  splitDistance?: number | null
  calorie?: number | null
  pace?: number | null
  speed?: number | null
  pitch?: number | null
  stride?: number | null
  steps?: number | null
  swimDistance?: number | null
  swimSplitDistance?: number | null
  swimKind?: SwimKind | null
  ascentAltitude?: number | null
  descentAltitude?: number | null
  aveHR?: number | null
  maxHR?: number | null
  minHR?: number | null
  hrZoneStayTime?: number | null
  hrZoneArrivalTime?: number | null
  hrZoneUpperLimit?: number | null
  hrZoneLowerLimit?: number | null
  strokeTime?: number | null
  /** Tenths of a stroke per minute. */
  strokeRate?: number | null
  strokeCount?: number | null
  swolf?: number | null
  swimStyle?: SwimStyle | null
  swimStyleDecision?: SwimStyleDecision | null

  static readonly nullValueToNumberDefaultValue = nullToNumber(WorkoutLapNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(WorkoutLapNumberNullValueList)
}
