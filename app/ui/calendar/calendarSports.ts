/*
 * Tells how the calendar presents a kind of workout: by the key of its name, by the figure that
 * goes with it and by whether it belongs on a map. A fixed table is built once, and a lookup falls
 * back to a common entry, so a caller gets a sport for whatever kind it asks.
 */
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

interface CalendarSport {
  readonly name: string
  /** What is told of it besides distance and time. */
  readonly value?: 'pace' | 'poolPace' | 'speed' | 'calorie'
  /** There is no way to show on a map. */
  readonly isIndoor?: boolean
}

const sport = (number: string, value?: CalendarSport['value'], isIndoor = false): CalendarSport => ({
  name: `STR_CALENDAR_EVENT-${number}`,
  value,
  isIndoor,
})
/**
 * It shares its name with OTHER2 but has no value, so a kind that isn't in the table is told
 * without a pace.
 */
const unknown = sport('009')
const sports: ReadonlyMap<WorkoutEvent, CalendarSport> = new Map([
  [WorkoutEvent.RUN, sport('000', 'pace')],
  [WorkoutEvent.WALK, sport('001', 'pace')],
  [WorkoutEvent.TRAILRUN, sport('002', 'pace')],
  [WorkoutEvent.TREKKING, sport('003', 'pace')],
  [WorkoutEvent.TREADMILL, sport('004', 'calorie', true)],
  [WorkoutEvent.POOL_SWIM, sport('005', 'calorie', true)],
  [WorkoutEvent.BIKE, sport('006', 'speed')],
  [WorkoutEvent.SKI, sport('007', 'pace')],
  [WorkoutEvent.OTHER1, sport('008', 'pace')],
  [WorkoutEvent.OTHER2, sport('009', 'pace')],
  [WorkoutEvent.INDOOR_RUN, sport('010', 'calorie', true)],
  [WorkoutEvent.INDOOR_BIKE, sport('011', 'calorie', true)],
  [WorkoutEvent.OPEN_WATER_SWIM, sport('012', 'poolPace')],
  [WorkoutEvent.MULTI_SPORTS, sport('013')],
])

export const calendarSport = (event: WorkoutEvent): CalendarSport => sports.get(event) ?? unknown
