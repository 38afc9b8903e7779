import type { MeasurementLogMode } from '@/domain/entity/device/DeviceDataDefine'
import type { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import type { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'

/** What one press on the start key recorded: one sport, or a session with its legs. */
export type Recording = Workout | Session

/** Members have the names and units of the app's records; only the sport is in the watch's own numbers. */
export interface Workout {
  readonly information: Span & Swim & { readonly event: SmoothWorkoutEvent; readonly isChildWorkout: boolean }
  readonly detail: Partial<WorkoutDetailInformationData>
  readonly zones: HeartRateZones
  readonly laps: readonly Partial<WorkoutLapData>[]
  readonly graph: Graph
  /** Null where there is no sky: indoors and in a pool. */
  readonly track: Track | null
}

export interface Session {
  readonly information: Span
  readonly detail: Partial<MultiSportsDetailInformationData>
  readonly zones: HeartRateZones
  readonly legs: readonly Workout[]
}

/** Dates are text with the offset that the watch showed then, daylight saving included. */
export interface Clock {
  readonly startDateTime: string
  readonly endDateTime: string
  /** Minutes, without daylight saving. */
  readonly timeZoneOffset: number
}

export interface Span extends Clock {
  readonly dayLightSavingsTime: number
  readonly measurementTime: number
  readonly measurementTimeCentisecond: number
  readonly distance: number
  readonly editType: number
}
type Swim = Partial<
  Pick<WorkoutInformationData, 'swimTime' | 'swimTimeCentisecond' | 'swimDistance' | 'poolSize' | 'poolSizeUnit'>
>

export type HeartRateZones = Partial<Omit<WorkoutProductInformationData, 'modelType' | 'productCode' | 'fwVersion'>>

type GraphTotal = 'totalDistance' | 'totalSwimDistance'
/** Every series has one value for each point. */
export type Graph = Partial<Record<Exclude<keyof WorkoutGraphData, GraphTotal | 'lapIndex'>, readonly number[]>> &
  Partial<Record<GraphTotal, number>> & {
    readonly lapIndex: readonly { readonly lapNumber: number; readonly graphIndex: number }[]
  }

/** Seconds since the start of the workout, and degrees. */
export interface Track {
  readonly gpsTime: readonly number[]
  readonly gpsLatitude: readonly number[]
  readonly gpsLongitude: readonly number[]
}

/** An hour of pulse measurement at most. Seconds, metres, and kcal with one decimal. */
export interface MeasurementSummary extends Clock {
  readonly measurementMode: MeasurementLogMode
  readonly measurementTime: number
  readonly fatBurnZoneUpper: number
  readonly fatBurnZoneLower: number
  readonly basePulse: number
  readonly totalPulseCount: number
  readonly exerciseCalorieOut: number
  readonly restCalorieOut: number
  readonly step: number
  readonly distance: number
  readonly easyZoneDuration: number
  readonly fatBurnZoneDuration: number
  readonly aerobicZoneDuration: number
  readonly anaerobicZoneDuration: number
  readonly maximumZoneDuration: number
  readonly physicalHighStressDuration: number
  readonly physicalLowStressDuration: number
  readonly mentalHighStressDuration: number
  readonly mentalLowStressDuration: number
  /** Seconds between two values of `pulse`, and between two of the other lists. */
  readonly measurementIntervalPulse: number
  readonly measurementIntervalAction: number
}

export interface MeasurementLog {
  readonly pulse: readonly number[]
  /** `ActivityEstimate` numbers. */
  readonly actionAnalysis: readonly number[]
  /** `ActivityTrend` numbers. */
  readonly trend: readonly number[]
  readonly pitch: readonly number[]
}

/** A day of the models without pulse: 24 hours, calories in kcal. */
export interface SimpleDay {
  /** "YYYY-MM-DD" */
  readonly date: string
  readonly hours: readonly { readonly step: number; readonly calorie: number }[]
}

/** Isn't sent as bytes: the watch hands it over as a record. Durations in seconds. */
export interface Sleep extends Clock {
  readonly deepSleep: number
  readonly restlessSleep: number
  readonly awakeSleep: number
}
