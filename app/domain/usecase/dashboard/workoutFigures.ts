import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ShownWorkout } from './CardData'

export type Figure = 'distance' | 'time' | 'pace' | 'speed' | 'calorie' | 'heartRate' | 'poolSize' | 'turns'

interface Figures {
  /** Large, where others have a map. */
  readonly inPlaceOfMap?: readonly Figure[]
  readonly values: readonly Figure[]
}

const run: Figures = { values: ['distance', 'time', 'pace', 'calorie', 'heartRate'] }
const indoor: Figures = { inPlaceOfMap: ['time', 'calorie'], values: ['distance', 'heartRate'] }

const figures: ReadonlyMap<WorkoutEvent, Figures> = new Map([
  [WorkoutEvent.BIKE, { values: ['distance', 'time', 'speed', 'calorie', 'heartRate'] }],
  [WorkoutEvent.OPEN_WATER_SWIM, { values: ['distance', 'time', 'pace', 'calorie'] }],
  [WorkoutEvent.MULTI_SPORTS, { values: ['distance', 'time', 'calorie', 'heartRate'] }],
  [WorkoutEvent.POOL_SWIM, { ...run, inPlaceOfMap: ['poolSize', 'turns'] }],
  [WorkoutEvent.TREADMILL, indoor],
  [WorkoutEvent.INDOOR_RUN, indoor],
  [WorkoutEvent.INDOOR_BIKE, indoor],
])

const isMeasured = (workout: ShownWorkout, figure: Figure): boolean => {
  const { heartRate, measureTime: time, pool, ...others } = workout
  const values = { ...others, time, heartRate: heartRate.average, poolSize: pool?.size, turns: pool?.turns }
  return values[figure] !== null && values[figure] !== undefined
}

/** What a card tells of a workout. What wasn't measured is left out, but from the large figures. */
export function figuresOf(workout: ShownWorkout): Figures {
  const { inPlaceOfMap, values } = figures.get(workout.workoutKind) ?? run
  const measured = values.filter((figure) => isMeasured(workout, figure))
  // Who wrote it down by hand has no route to show.
  if (!inPlaceOfMap && workout.manualFlag) return { inPlaceOfMap: measured.slice(0, 2), values: measured.slice(2) }
  return { inPlaceOfMap, values: measured }
}
