import type { DateTime } from '@/base/dates'
import type { MultiSportsSummaryInformationData } from '@/domain/entity/workout/MultiSportsSummaryInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutSummaryInformationData } from '@/domain/entity/workout/WorkoutSummaryInformationData'
import type { MapMessage } from '@/domain/usecase/map/MapDataDefinitions'
import type { Track } from '@/domain/usecase/map/routeData'

type Value = number | null | undefined

/** A workout or a whole session on its day. Whoever asks for the day gets the same objects. */
export interface CalendarWorkoutData {
  /** On the phone. Workouts and sessions are numbered apart. */
  readonly workoutId: number
  /** On the web. */
  readonly resourceId: string | null
  readonly workoutKind: WorkoutEvent
  readonly trainingName: string | null
  readonly startTime: DateTime
  /** In the water what was swum. */
  readonly distance: Value
  readonly pace?: Value
  readonly speed?: Value
  readonly calorie?: Value
  readonly measureTime: Value
  /** Written by hand: nothing was measured. */
  readonly manualFlag: boolean
  readonly isRace: boolean
  /** Some hundred points at most. It may arrive later. */
  gpsData?: Track
  /** What is known of its absence. */
  noTrack?: MapMessage
}

type Summary = WorkoutSummaryInformationData | MultiSportsSummaryInformationData

const whatBothHave = (summary: Summary) => ({
  resourceId: summary.id ?? null,
  trainingName: summary.name ?? null,
  startTime: summary.startDateTime!,
  measureTime: summary.measurementTime,
  manualFlag: Boolean(summary.isCustomWorkout),
  isRace: WorkoutInformationData.isRace(summary.type),
})

export function rowOfWorkout(workout: WorkoutSummaryInformationData): CalendarWorkoutData {
  const { event, distance, swimDistance, avePace, swimPace } = workout
  const isSwim = event === WorkoutEvent.POOL_SWIM || event === WorkoutEvent.OPEN_WATER_SWIM
  return {
    ...whatBothHave(workout),
    workoutId: workout.workoutId!,
    workoutKind: event ?? WorkoutEvent.UN_DEFINE,
    distance: (isSwim && swimDistance) || distance,
    pace: (isSwim && swimPace) || avePace,
    speed: workout.aveSpeed,
    calorie: workout.calorie,
  }
}

export const rowOfSession = (session: MultiSportsSummaryInformationData): CalendarWorkoutData => ({
  ...whatBothHave(session),
  workoutId: session.multiSportsId!,
  workoutKind: WorkoutEvent.MULTI_SPORTS,
  distance: session.distance,
})
