/*
 * Turns the records of one day into its graphs: steps and calories by the hour, the pulse of the
 * night, and the curves of exercise and mind. Whatever device the day comes from, it is first
 * brought to the same hourly and ten-minute lists, and all graphs read those. The night also needs
 * the lists of the day before, since a sleep may begin before midnight. Times are those that the
 * clock showed where they were recorded, so a day keeps 24 hours.
 */
import { parseDate, type DateTime } from '@/base/dates'
import { ActivityGraphDataUtil } from '@/domain/entity/graph/ActivityGraphDataUtil'
import { ActivityTrendDto } from '@/domain/entity/graph/ActivityTrendDto'
import { ActivityTrendUtil } from '@/domain/entity/graph/ActivityTrendUtil'
import { clockDate, clockNow, type HalcyxDate } from '@/domain/entity/graph/forScreens'
import { SleepZone } from '@/domain/entity/graph/graphRecords'
import { SleepDto } from '@/domain/entity/graph/SleepDto'
import { acrossMidnight, earlier, later, slotAt, timesOf } from '@/domain/entity/graph/sleepTimes'
import type { SleepTime } from '@/domain/entity/graph/summaryRecords'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import type { ActivityDao, ActivityDay, ActivityDetail } from './ActivityDao'
import type { ActivityTotals, FillGraphData, FillGraphPoint, StackBarCalorieData, StepData } from './ActivityDetailData'

const HOURS = [...Array(24).keys()]
const SLOTS = 144
const MINUTE = 60_000
/** Draws light sleep that was entered by hand. */
const UNMEASURED_PULSE = 50
/** What a watch writes that felt no heart. */
const NO_PULSE = 255

/** Everything about a single day but its sums. */
export function createDay({ days: [today], previousDay, sleep: [night] }: ActivityDao, totals: ActivityTotals) {
  const day = trendOf(today)
  // Only the lists come from the day before; date and kind are today's. A day that just counted
  // steps gets empty lists here, so no pulse of a watch slips into its night.
  const before = trendOf({ ...today, detail: today.kind === ActivityKind.SIMPLE ? undefined : previousDay })
  // This flag is taken out of the curve because it goes to the axis: numbers are shown only beside
  // a pulse that was measured.
  const { isMeasured, ...curve } = createNight(day, before, night?.sleepItems ?? [])
  const { lowerZoneLimit, upperZoneLimit } = day
  return {
    graphData: createHours(day),
    fillGraphData: {
      ...curve,
      exercise: totals.totalExercise > 0 ? createExerciseCurve(day) : undefined,
      mind: totals.totalMind > 0 ? createMindCurve(day) : undefined,
    },
    stackBarGraphData: { calorie: createHourlyCalories(day) },
    isShowYTicks: isMeasured,
    exerciseLowerUpperLimit: { lowerZoneLimit, upperZoneLimit },
  }
}

/** The same lists for every day, whatever measured it. */
function trendOf({ date, kind, detail }: ActivityDay): ActivityTrendDto {
  // Without a detail, as when no watch was worn, the day gets the empty lists of a counted one, so
  // a night can still be drawn.
  const trend =
    detail && kind !== ActivityKind.SIMPLE
      ? ActivityTrendUtil.convertWellnessActivityInfoToWebEntity(detail)
      : countedDay(detail)
  return Object.assign(trend, { date: clockDate(parseDate(date)!) })
}

/** Somebody who wears no watch at night enters their sleep by hand; it is light. */
function countedDay(detail?: ActivityDetail): ActivityTrendDto {
  // Stored hours may have gaps; each of the 24 gets a place, so that the index is the hour.
  const items = HOURS.map((hour) => detail?.hourItems?.find((item) => item.hour === hour))
  // The calories aren't split, so the total takes the place of those of exercise and the rest
  // stays unset: 200 and nothing give 200 in createHours.
  return Object.assign(new ActivityTrendDto(), {
    pulse: Array<number>(SLOTS).fill(0),
    activityTrend: Array<number>(SLOTS).fill(ActivityTrend.OTHER_SLEEP),
    steps: items.map((item) => item?.steps ?? 0),
    exerciseCalorieOut: items.map((item) => item?.totalCalorieOut ?? 0),
  })
}

const createHours = ({ date, steps, exerciseCalorieOut, restCalorieOut }: ActivityTrendDto): StepData[] =>
  HOURS.map((hour) => ({
    time: `${date.format('YYYY-MM-DD')}T${String(hour).padStart(2, '0')}:00:00`,
    step: steps?.[hour] ?? 0,
    cal: (exerciseCalorieOut?.[hour] ?? 0) + (restCalorieOut?.[hour] ?? 0),
  }))

/** What was eaten isn't drawn by the hour. */
function createHourlyCalories(day: ActivityTrendDto): StackBarCalorieData[] {
  // The graph tells apart what was burnt at rest, in exercise and without a split; the three are
  // stacked, and their sum is the height of the bar.
  const { rest_out, exercise_out, mix_out } = ActivityGraphDataUtil.createDailyCalorieGraph(day, null)
  return timesOfDay(day.date, 60).map((date, hour) => {
    // A watch writes -1 for an hour of which it knows nothing.
    const [rest, active, other] = [rest_out, exercise_out, mix_out].map((hours) => Math.max(hours[hour] ?? 0, 0))
    return { date, rest, active, other, intake: 0, value: rest + active + other }
  })
}

interface Night extends Required<Omit<FillGraphData, 'exercise' | 'mind'>> {
  readonly isMeasured: boolean
}

/** The pulse over the whole sleeps of a night, in full hours. */
function createNight(day: ActivityTrendDto, before: ActivityTrendDto, items: readonly SleepInformationData[]): Night {
  // Both ends are turned into clock times before anything is compared, or a night abroad would be
  // drawn at the hours of another zone.
  const sleeps = items.map(({ startDatetime, endDatetime }) =>
    Object.assign(new SleepDto(), { startDatetime: asClockTime(startDatetime), endDatetime: asClockTime(endDatetime) }),
  )
  const times = timesOf(sleeps)
  if (!times.length) return createEmptyNight()

  const { graphOrigin, zone } = ActivityGraphDataUtil.createDailySleepDashboardGraph(sleeps, day, before)
  // The graph may begin before midnight, so its slots are counted from there and the pulse is
  // looked up across both days.
  const first = slotAt(graphOrigin, day.date)
  const pulseAt = acrossMidnight(day, before, 'pulse')
  // No pulse and a missing one both become 0, which the curve leaves out; a night of nothing but
  // 255 thus counts as unmeasured.
  const measured = zone.map((_, slot) => pulseAt?.(first + slot) ?? 0).map((pulse) => (pulse < NO_PULSE ? pulse : 0))
  const isMeasured = measured.some((pulse) => pulse > 0)
  // A single felt pulse is enough to use the measured ones, gaps included. Otherwise light sleep
  // gets a flat line and the rest stays empty.
  const pulses = isMeasured ? measured : zone.map((one) => (one === SleepZone.SHALLOW_SLEEP ? UNMEASURED_PULSE : 0))

  const minutesOf = ({ sleep, wakeup }: SleepTime): number => wakeup.diff(sleep, 'minute')
  // Of two sleeps of the same length the one that ended first is taken.
  const [longest] = times.toSorted(
    (one, other) => minutesOf(other) - minutesOf(one) || Number(one.wakeup) - Number(other.wakeup),
  )
  // The axis spans all sleeps, from domain as its start to range as its end, while the label names
  // only the longest.
  return {
    data: createSleepCurve(pulses, zone, graphOrigin),
    domain: times.map(({ sleep }) => sleep).reduce(earlier),
    range: times.map(({ wakeup }) => wakeup).reduce(later),
    label: [longest.sleep, longest.wakeup],
    isMeasured,
  }
}

/** Today's hours without a curve. */
function createEmptyNight(): Night {
  const today = clockNow().startOf('day')
  const end = today.endOf('day')
  // 144 zeros give points without a value, which keep the axis while no line is drawn.
  const data = createSleepCurve(Array<number>(SLOTS).fill(0), [], today)
  return { data, domain: today, range: end, label: [today, end], isMeasured: false }
}

/** Up to the end of its last slot. */
function createSleepCurve(pulses: readonly number[], zones: readonly number[], start: HalcyxDate): FillGraphPoint[] {
  // The order of the names is that of the zone numbers: 0 is other, 1 deep and 2 light. A changed
  // order would draw the wrong depth.
  const points = curveOf(pulses, zones, ['other', 'deep', 'light'], timesFrom(start, 5, pulses.length * 2))
  // The last pair of points begins the last slot and its middle; this copy carries the value on to
  // the end, so 90 slots give 181 points.
  return [...points, { ...points.at(-1)!, date: start.add(pulses.length * 10, 'minute') }]
}

function createExerciseCurve(day: ActivityTrendDto): FillGraphPoint[] {
  const { pulses, zone } = ActivityGraphDataUtil.createDailyExerciseGraph(day)
  return curveOf(pulses, zone, ['none', 'max', 'fat_burn', 'below'], timesOfDay(day.date, 5))
}

function createMindCurve(day: ActivityTrendDto): FillGraphPoint[] {
  const { pulses, zone } = ActivityGraphDataUtil.createDailyMindGraph(day)
  return curveOf(pulses, zone, ['none', 'elevate', 'relax'], timesOfDay(day.date, 5))
}

/** What the clock showed where it was recorded. */
const asClockTime = (date?: DateTime | null): HalcyxDate | null => (date ? clockDate(date) : null)

const timesFrom = (start: HalcyxDate, minutes: number, count: number): HalcyxDate[] =>
  Array.from({ length: count }, (_, index) => start.add(index * minutes, 'minute'))

/**
 * The end of a day is its last millisecond, so the division falls just short and has to be rounded
 * up: 287.99 becomes 288 for five minutes, 23.99 becomes 24 for an hour.
 */
const timesOfDay = (day: HalcyxDate, minutes: number): HalcyxDate[] =>
  timesFrom(day, minutes, Math.ceil((Number(day.endOf('day')) - Number(day)) / (minutes * MINUTE)))

/**
 * Two points for each slot of ten minutes: between two slots lies the mean of their pulses, where both have one. The names
 * are those of the zones, by their numbers.
 */
const curveOf = (
  pulses: readonly number[],
  zones: readonly number[],
  names: readonly string[],
  times: readonly HalcyxDate[],
): FillGraphPoint[] =>
  times.map((date, index) => {
    const slot = Math.floor(index / 2)
    // An odd index is the middle of a slot and takes its pulse alone; an even one is a border and
    // takes both sides. Zeros and the missing slot before the first are dropped: 70 and 50 give
    // 60, but 0 and 54 give 54.
    const felt = (index % 2 ? [slot] : [slot - 1, slot]).map((one) => pulses[one]).filter((pulse) => pulse > 0)
    const value = slot < pulses.length && felt.length ? felt.reduce((sum, pulse) => sum + pulse) / felt.length : null
    // A slot without a zone falls back to the first name, which is how an empty night becomes
    // other throughout.
    return { date, value, type: names[zones[slot] ?? 0] }
  })
