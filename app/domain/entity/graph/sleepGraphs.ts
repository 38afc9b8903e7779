/*
 * Draws the sleeps of a day as a list of zones, one for each ten-minute slot. Both graphs start
 * out empty, with the first slot at a chosen origin, and are then filled by the same drawing step,
 * which also sets the label to the longest sleep. Slots are numbered from the day's midnight
 * throughout, so those of the evening before are negative. The two differ in their time span, in
 * whether sleeps are cut to the day, and in where the activity of a slot is looked up.
 */
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import type { ActivityTrendDto } from './ActivityTrendDto'
import { DateUtil } from './DateUtil'
import { DayOfSlot, ofLength } from './dayParts'
import { SleepDailyGraph, SleepZone } from './graphRecords'
import type { HalcyxDate } from './HalcyxDate'
import type { Maybe } from './Maybe'
import { createNumberList } from './numberLists'
import { acrossMidnight, earlier, later, slotAt, timesOf, timesOn, type Sleeps } from './sleepTimes'
import type { SleepTime } from './summaryRecords'

/** The whole sleeps in full hours, so that it may begin on the day before. */
export function createDailySleepDashboardGraph(
  sleeps: Sleeps,
  day: ActivityTrendDto,
  previousDay: Maybe<ActivityTrendDto>,
): SleepDailyGraph {
  const midnight = day.date.startOf('day')
  if (!sleeps || !previousDay) return emptyGraph(midnight, midnight, 0)
  const times = timesOf(sleeps)
  // The end of the day is a start value that real sleeps come before. It remains when no record
  // has usable times, and the graph then shrinks to one slot.
  const first = times.map(({ sleep }) => sleep).reduce(earlier, sleeps.length ? midnight.endOf('day') : midnight)
  const last = times.map(({ wakeup }) => wakeup).reduce(later, midnight)
  // A wake-up at 07:00 gives an end at 08:00, as the hour it falls in is shown in full. Without
  // any length of sleep the graph runs to the next midnight.
  const [from, to] = last.isAfter(first)
    ? [first.startOf('hour'), last.startOf('hour').add(1, 'hour')]
    : [first, midnight.add(1, 'day')]
  // An origin off the grid leaves part of a slot: from 03:05 to midnight are 125.5, hence 126.
  const graph = emptyGraph(midnight, from, Math.ceil(slotAt(to, from)))
  return drawSleeps(graph, midnight, times, acrossMidnight(day, previousDay, 'activityTrend'))
}

/** What of the sleeps lies on the day. */
export function createDailySleepActivityGraph(sleeps: Sleeps, day: ActivityTrendDto): SleepDailyGraph {
  const midnight = day.date.startOf('day')
  const activities = ofLength(DayOfSlot, day.activityTrend)
  const graph = emptyGraph(midnight, midnight, DayOfSlot)
  return drawSleeps(graph, midnight, timesOn(day.date, sleeps), activities && ((slot) => activities[slot]))
}

const emptyGraph = (midnight: HalcyxDate, graphOrigin: HalcyxDate, slots: number): SleepDailyGraph =>
  Object.assign(new SleepDailyGraph(), {
    // Screens put the pulse in.
    pulses: createNumberList(slots, 0),
    zone: createNumberList(slots, SleepZone.NONE),
    graphOrigin,
    sleep: midnight,
    wakeup: midnight,
    hasPulseData: false,
  })

/** A slot counts from the minute in which a sleep begins up to, and without, the one in which it ends. */
function drawSleeps(
  graph: SleepDailyGraph,
  midnight: HalcyxDate,
  times: readonly SleepTime[],
  activityAt: ((slot: number) => number | undefined) | undefined,
): SleepDailyGraph {
  // For a graph from 23:00 on this is -6, and slot -5 then goes to index 1.
  const origin = slotAt(graph.graphOrigin, midnight)
  let longest = 0
  for (const time of times) {
    const [sleep, wakeup] = [time.sleep, time.wakeup].map((one) => one.startOf('minute'))
    const duration = DateUtil.compareDate(time.wakeup, time.sleep)
    // Of equal lengths the later entry wins, and a sleep of no length can still set the label.
    if (duration >= longest) {
      longest = duration
      Object.assign(graph, { sleep, wakeup })
    }
    if (!activityAt) continue
    for (let slot = Math.floor(slotAt(sleep, midnight)); slot < slotAt(wakeup, midnight); slot++) {
      // Skips slots outside the graph and the fractional indexes of an origin off the grid.
      // Writing to them would add keys to the list or lengthen it.
      if (!(slot - origin in graph.zone)) continue
      graph.zone[slot - origin] =
        activityAt(slot) === ActivityTrend.DEEP_SLEEP ? SleepZone.DEEP_SLEEP : SleepZone.SHALLOW_SLEEP
    }
  }
  return graph
}
