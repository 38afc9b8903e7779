import { DEFAULT_HEIGHT, DEFAULT_WEIGHT } from '@/domain/entity/constant/settings'
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import type { ActivityDto } from './ActivityDto'
import { ActivityTrendDto } from './ActivityTrendDto'
import { DayOfHour, DayOfSlot, isMeasured } from './dayParts'
import { SexId } from './HalcyxConstants'
import type { HalcyxDate } from './HalcyxDate'
import type { Maybe } from './Maybe'
import { ObjectUtil } from './ObjectUtil'

/**
 * Completes a day: all lists get their full length, a day without measured time takes what was counted by steps, and
 * on any other one the hours that nobody measured get what a body burns at rest.
 */
export function refillActivityTrendRestCalorie(
  activityTrend: Maybe<ActivityTrendDto>,
  date: HalcyxDate,
  now: Maybe<HalcyxDate>,
  birthday: Maybe<HalcyxDate>,
  height: Maybe<number>,
  weight: Maybe<number>,
  sex: Maybe<SexId>,
  activity: Maybe<ActivityDto>,
): ActivityTrendDto {
  const day = completeDay(activityTrend, date)
  if (day.totalDuration === 0 && activity) takeCounted(day, activity)
  if (isMeasured(day)) {
    const restOfDay = birthday ? basalMetabolism(date, birthday, height, weight, sex) : 0
    const midnight = date.startOf('day')
    refill(day, restOfDay, midnight, now ?? midnight.add(1, 'day'))
  }
  return day
}

/** Kilocalories a day, by Harris and Benedict. The women's constant is ten more than theirs. */
export function basalMetabolism(
  date: HalcyxDate,
  birthday: HalcyxDate,
  height: Maybe<number>,
  weight: Maybe<number>,
  sex: Maybe<SexId>,
): number {
  const age = date.diff(birthday, 'years')
  const centimetres = height || DEFAULT_HEIGHT
  const kilograms = weight || DEFAULT_WEIGHT
  return sex === SexId.FEMALE
    ? 665.1 + 9.56 * kilograms + 1.85 * centimetres - 4.68 * age
    : 66.47 + 13.75 * kilograms + 5.0 * centimetres - 6.76 * age
}

type CompleteDay = ReturnType<typeof completeDay>

function completeDay(source: Maybe<ActivityTrendDto>, date: HalcyxDate) {
  // Without measured time only the lists of the measurement itself are taken over.
  const measured = isMeasured(source) ? source : null
  return Object.assign(new ActivityTrendDto(), {
    id: source?.id,
    etag: source?.etag,
    date: source?.date ?? date.startOf('day'),
    pulse: fill(source?.pulse, DayOfSlot),
    activityTrend: fill(source?.activityTrend, DayOfSlot, ActivityTrend.NONE),
    exerciseCalorieOut: fill(measured?.exerciseCalorieOut, DayOfHour),
    totalExerciseCalorieOut: measured?.totalExerciseCalorieOut ?? 0,
    restCalorieOut: fill(measured?.restCalorieOut, DayOfHour),
    totalRestCalorieOut: measured?.totalRestCalorieOut ?? 0,
    duration: fill(source?.duration, DayOfHour),
    totalDuration: source?.totalDuration ?? 0,
    steps: fill(measured?.steps, DayOfHour),
    totalSteps: measured?.totalSteps ?? 0,
    distance: fill(measured?.distance, DayOfHour),
    totalDistance: measured?.totalDistance ?? 0,
    upperZoneLimit: source?.upperZoneLimit ?? 0,
    lowerZoneLimit: source?.lowerZoneLimit ?? 0,
    belowZoneDuration: measured?.belowZoneDuration ?? 0,
    fatBurnZoneDuration: measured?.fatBurnZoneDuration ?? 0,
    aerobicZoneDuration: measured?.aerobicZoneDuration ?? 0,
    anaerobicZoneDuration: measured?.anaerobicZoneDuration ?? 0,
    maximumZoneDuration: measured?.maximumZoneDuration ?? 0,
    mentalLowStressDuration: measured?.mentalLowStressDuration ?? 0,
    mentalHighStressDuration: measured?.mentalHighStressDuration ?? 0,
  })
}

const fill = (list: Maybe<readonly number[]>, length: number, missing = 0): number[] => [
  ...(list ?? []).slice(0, length),
  ...Array<number>(Math.max(length - (list?.length ?? 0), 0)).fill(missing),
]

/** All calories count as exercise: steps don't tell it from rest. */
function takeCounted(day: CompleteDay, activity: ActivityDto): void {
  day.totalSteps = activity.steps ?? 0
  day.totalDistance = activity.estimateDistance ?? 0
  day.totalExerciseCalorieOut = activity.totalCalorieOut ?? 0
  if (ObjectUtil.isUndefined(activity.hourTotal)) return
  const hours = day.steps.map((_, hour) => activity.hourItems?.find((item) => item.hour === hour))
  day.steps = hours.map((item) => item?.steps ?? 0)
  day.distance = hours.map((item) => item?.estimateDistance ?? 0)
  day.exerciseCalorieOut = hours.map((item) => item?.totalCalorieOut ?? 0)
}

/** An hour in the units of `duration`. */
const hourLength = 360_000

/** Hours are rounded one by one and the total by itself, so that they may differ a little. */
function refill(day: CompleteDay, restOfDay: number, midnight: HalcyxDate, end: HalcyxDate): void {
  let change = 0
  day.restCalorieOut = day.restCalorieOut.map((stored, hour) => {
    const elapsed = Math.min((end.valueOf() - midnight.valueOf()) / 10 - hour * hourLength, hourLength)
    const measured = day.duration[hour]
    const kept = measured === 0 ? 0 : stored
    const added = (restOfDay / 24) * (Math.max(elapsed - measured, 0) / hourLength)
    change += kept - stored + added
    return added ? Math.round(kept + added) : kept
  })
  day.totalRestCalorieOut += Math.round(change)
}
