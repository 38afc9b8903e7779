/*
 * Decides which columns a lap table has for a sport, and which text key heads each of them.
 */
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { partsOf, type LapColumn } from '@/domain/usecase/workout-detail/partsOfSport'

export type LapTable = 'lap' | 'split-lap' | 'interval'

export function columnsOf(table: LapTable, event: WorkoutEvent): readonly LapColumn[] {
  if (table === 'interval') return ['distance', 'time', 'pace', 'strokes', 'strokeRate', 'hr', 'restTime']
  // A sport without lap columns gives an empty list, by which the controller tells that there is
  // no table to show.
  if (table === 'lap') return partsOf(event)?.laps ?? []
  return event === WorkoutEvent.INDOOR_BIKE ? ['splitTime'] : ['splitDistance', 'splitTime']
}

/**
 * The Record type makes the compiler demand a title as soon as LapColumn gains a member.
 */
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
