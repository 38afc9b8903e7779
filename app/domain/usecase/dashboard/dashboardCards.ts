import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

/** The numbers under which the phone's database keeps the cards. */
export enum DashboardCardID {
  DAILY_ACTIVITY = 0,
  RUN = 1,
  TRAIL_RUN = 2,
  TREKKING = 3,
  WALK = 4,
  BIKE = 5,
  SKI = 6,
  TREADMILL = 7,
  OTHER_1 = 8,
  OTHER_2 = 9,
  WORKOUT_PLAN = 10,
  MEDAL = 11,
  TRIATHLON = 12,
  POOL_SWIM = 13,
  OPEN_WATER_SWIM = 14,
  INDOOR_RUN = 15,
  INDOOR_BIKE = 16,
  ALL_WORKOUT = 17,
}

export interface DashboardCard {
  readonly id: DashboardCardID
  /** Its key, on the card and where the cards are chosen. */
  readonly title: string
  /** Shows the latest workout of this sport; `UN_DEFINE` is any. */
  readonly event?: WorkoutEvent
  /** Until the user chooses. */
  readonly isUsual?: boolean
}

const { UN_DEFINE, RUN, WALK, TREADMILL, INDOOR_RUN, TRAILRUN, TREKKING, BIKE, INDOOR_BIKE } = WorkoutEvent
const { POOL_SWIM, OPEN_WATER_SWIM, MULTI_SPORTS, SKI, OTHER1, OTHER2 } = WorkoutEvent
const sport = (id: DashboardCardID, event: WorkoutEvent, title: string): DashboardCard => ({
  id,
  event,
  title: `STR_CALENDAR_EVENT-${title}`,
})

/** All cards, in the order that they have until the user changes it. A new sport is one more row. */
export const dashboardCards: readonly DashboardCard[] = [
  { id: DashboardCardID.DAILY_ACTIVITY, title: 'STR_DAILY_ACTIVITY-000', isUsual: true },
  { id: DashboardCardID.ALL_WORKOUT, event: UN_DEFINE, title: 'STR_DASHBOARD-032', isUsual: true },
  sport(DashboardCardID.RUN, RUN, '000'),
  sport(DashboardCardID.WALK, WALK, '001'),
  sport(DashboardCardID.TREADMILL, TREADMILL, '004'),
  sport(DashboardCardID.INDOOR_RUN, INDOOR_RUN, '010'),
  sport(DashboardCardID.TRAIL_RUN, TRAILRUN, '002'),
  sport(DashboardCardID.TREKKING, TREKKING, '003'),
  sport(DashboardCardID.BIKE, BIKE, '006'),
  sport(DashboardCardID.INDOOR_BIKE, INDOOR_BIKE, '011'),
  sport(DashboardCardID.POOL_SWIM, POOL_SWIM, '005'),
  sport(DashboardCardID.OPEN_WATER_SWIM, OPEN_WATER_SWIM, '012'),
  sport(DashboardCardID.TRIATHLON, MULTI_SPORTS, '013'),
  sport(DashboardCardID.SKI, SKI, '007'),
  sport(DashboardCardID.OTHER_1, OTHER1, '008'),
  sport(DashboardCardID.OTHER_2, OTHER2, '009'),
  { id: DashboardCardID.WORKOUT_PLAN, title: 'STR_EDITTRAININGPLAN-000', isUsual: true },
  { id: DashboardCardID.MEDAL, title: 'STR_MEDAL-001', isUsual: true },
]
