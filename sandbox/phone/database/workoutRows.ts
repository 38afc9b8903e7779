import { pick } from './pick'

/** The order of every list of workouts; the id tells those of one moment apart. */
export const newestFirst = 'ORDER BY instant DESC, id DESC'

/** The columns from which `toRow` makes a row of a list. */
export const rowColumns = `
  workout.id, workout.event, workout.body,
  (SELECT body FROM workout_part WHERE owner = workout.id AND name = 'DetailInfo') AS detail`

export interface WorkoutColumns {
  readonly id: number
  readonly event: number
  readonly body: string
  readonly detail: string | null
}

const workoutMembers = [
  'name',
  'startDateTime',
  'measurementTime',
  'measurementTimeCentisecond',
  'swimTime',
  'swimTimeCentisecond',
  'distance',
  'swimDistance',
  'note',
  'isCustomWorkout',
  'editType',
  'updateStatus',
  'type',
  'weather',
  'weatherText',
]
const detailMembers = ['calorie', 'avePace', 'aveSpeed', 'swimPace', 'steps', 'trainingEffect']

/** Some of the detail goes by another name in a row, and by yet another one in a session. */
export function toRow({ id, event, body, detail }: WorkoutColumns) {
  const workout = JSON.parse(body) as Record<string, unknown>
  const averages = JSON.parse(detail ?? '{}') as Record<string, unknown>
  return {
    workoutId: id,
    multiSportsId: id,
    resourceId: workout.id ?? null,
    event,
    ...pick(workout, workoutMembers),
    ...pick(averages, detailMembers),
    pitch: averages.avePitch ?? null,
    stride: averages.aveStride ?? null,
    avePulse: averages.avePulse ?? averages.pulse ?? null,
    maxHR: averages.maxHR ?? averages.maxHeartRate ?? null,
    minHR: averages.minHR ?? averages.minHeartRate ?? null,
  }
}
