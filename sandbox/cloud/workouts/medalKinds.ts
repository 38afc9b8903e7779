import { PersonalRecordEvent, type PersonalRecordKind } from '@/domain/entity/constant/medalsAndPlans'
import { WorkoutType } from '@/domain/entity/workout/workoutDefine'

/** What a medal is won for. */
export interface MedalKind {
  readonly kind: PersonalRecordKind
  readonly event: PersonalRecordEvent
  readonly measure: 'distance' | 'time'
  /** Which workouts count together. */
  readonly period: 'workout' | 'week' | 'month'
  /** Given for races alone: only workouts that the user calls one count, and the shortest wins instead of the most. */
  readonly race?: WorkoutType
}

const { RUN, WALK, BIKE, POOL_SWIM, OPEN_WATER_SWIM, MULTI_SPORTS } = PersonalRecordEvent
const sports = { RUN, WALK, BIKE, POOLSWIM: POOL_SWIM, OWS: OPEN_WATER_SWIM }

export const medalKinds = [
  ...Object.entries(sports).flatMap(([name, event]) => [
    { kind: `${name}0010`, event, measure: 'distance', period: 'workout' },
    { kind: `${name}0020`, event, measure: 'distance', period: 'week' },
    { kind: `${name}0030`, event, measure: 'distance', period: 'month' },
    { kind: `${name}0040`, event, measure: 'time', period: 'workout' },
  ]),
  { kind: 'RUN0070', event: RUN, measure: 'time', period: 'workout', race: WorkoutType.RACE_HARF },
  { kind: 'RUN0080', event: RUN, measure: 'time', period: 'workout', race: WorkoutType.RACE_FULL },
  { kind: 'TRIATHLON0010', event: MULTI_SPORTS, measure: 'time', period: 'workout', race: WorkoutType.OLYMPIC },
] as readonly MedalKind[]
