import { WorkoutEvent as Sport } from '@/domain/entity/workout/workoutDefine'

/** In the order of their keys. */
const titles = [
  Sport.RUN,
  Sport.TRAILRUN,
  Sport.TREKKING,
  Sport.WALK,
  Sport.BIKE,
  Sport.SKI,
  Sport.TREADMILL,
  Sport.OTHER1,
  Sport.OTHER2,
  Sport.POOL_SWIM,
  Sport.OPEN_WATER_SWIM,
  Sport.INDOOR_BIKE,
  Sport.INDOOR_RUN,
  Sport.MULTI_SPORTS,
]

export class WorkoutListUtility {
  /** The key of what a list of this sport is called. */
  static getEventObject(this: void, event: Sport | null): { title: string } {
    const place = titles.findIndex((one) => one === event) + 1
    return { title: place ? `STR_WORKOUT_LIST-TB-${String(place).padStart(3, '0')}` : 'STR_WORKOUT_LIST-000' }
  }
}
