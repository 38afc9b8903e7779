import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { LapRow } from '@/domain/usecase/workout-detail/lapRows'

export type LapTable = 'lap' | 'split-lap' | 'interval'
export type LapColumn = Exclude<keyof LapRow, 'lap' | 'interval'>

const {
  RUN,
  WALK,
  BIKE,
  SKI,
  TREKKING,
  TRAILRUN,
  OTHER1,
  OTHER2,
  TREADMILL,
  POOL_SWIM,
  OPEN_WATER_SWIM,
  MULTI_TRANSITION,
  INDOOR_RUN,
  INDOOR_BIKE,
  MULTI_RUN,
  MULTI_BIKE,
  MULTI_OPEN_WATER_SWIM,
} = WorkoutEvent

const lapColumns: readonly (readonly [columns: readonly LapColumn[], ...events: WorkoutEvent[]])[] = [
  [['distance', 'time', 'pace', 'hr'], RUN, WALK, SKI, TREKKING, TRAILRUN, TREADMILL, MULTI_TRANSITION, MULTI_RUN],
  [['distance', 'time', 'speed', 'hr'], BIKE, MULTI_BIKE],
  [['distance', 'time', 'pace', 'cadence', 'stride', 'hr'], OTHER1, OTHER2, INDOOR_RUN],
  [['distance', 'time', 'pace', 'strokes', 'swolf', 'style', 'hr', 'restTime'], POOL_SWIM],
  [['distance', 'time', 'pace', 'strokes', 'strokeRate', 'calorie'], OPEN_WATER_SWIM, MULTI_OPEN_WATER_SWIM],
  [['time', 'hr'], INDOOR_BIKE],
]

/** Sports that only sessions know have none. */
export function columnsOf(table: LapTable, event: WorkoutEvent): readonly LapColumn[] {
  if (table === 'interval') return ['distance', 'time', 'pace', 'strokes', 'strokeRate', 'hr', 'restTime']
  const columns = lapColumns.find(([, ...events]) => events.includes(event))?.[0] ?? []
  if (table === 'lap' || !columns.length) return columns
  return event === INDOOR_BIKE ? ['splitTime'] : ['splitDistance', 'splitTime']
}

export const LAP_TITLE: Readonly<Record<LapColumn, string>> = {
  distance: 'STR_WORKOUT_DETAIL-018',
  splitDistance: 'STR_WORKOUT_DETAIL-095',
  time: 'STR_WORKOUT_DETAIL-019',
  splitTime: 'STR_WORKOUT_DETAIL-081',
  pace: 'STR_WORKOUT_DETAIL-020',
  speed: 'STR_WORKOUT_DETAIL-005',
  cadence: 'STR_WORKOUT_DETAIL-007',
  stride: 'STR_WORKOUT_DETAIL-009',
  strokes: 'STR_WORKOUT_DETAIL-416',
  strokeRate: 'STR_WORKOUT_DETAIL-417',
  swolf: 'STR_WORKOUT_DETAIL-418',
  style: 'STR_WORKOUT_DETAIL-419',
  hr: 'STR_WORKOUT_DETAIL-021',
  restTime: 'STR_WORKOUT_DETAIL-434',
  calorie: 'STR_WORKOUT_DETAIL-059',
}
