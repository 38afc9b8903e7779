/*
 * Checks the sleep graphs and summaries of a day against small made-up days. A day has 144 slots
 * of ten minutes, counted from midnight, so slot 38 begins at 06:20 and slot 139 at 23:10. The
 * tests follow one sleep across midnight through the different views: whole in the dashboard
 * graph, cut to the day in the activity graph and summary, and booked on the day of its wake-up in
 * the dashboard summaries.
 */
import { expect, test } from 'vitest'
import { ActivityGraphDataUtil } from './ActivityGraphDataUtil'
import { ActivityTrendDto } from './ActivityTrendDto'
import { DateUtil } from './DateUtil'
import { SleepZone } from './graphRecords'
import { HalcyxDate } from './HalcyxDate'
import { SleepDto } from './SleepDto'
import { DailySleepSummary } from './summaryRecords'

const { NONE, DEEP_SLEEP, SHALLOW_SLEEP } = SleepZone

const at = (text: string): HalcyxDate => DateUtil.parse(`2024-05-${text}`)!
const clock = (date: HalcyxDate): string => date.format('DD HH:mm:ss')
const slept = (start: string, end: string, levels: Partial<SleepDto> = {}): SleepDto =>
  Object.assign(new SleepDto(), { startDatetime: at(start), endDatetime: at(end), ...levels })

/** Deep sleep in some slots, shallow in the others. */
const measured = (date: string, deep: readonly number[] = [], length = 144): ActivityTrendDto =>
  Object.assign(new ActivityTrendDto(), {
    date: at(date),
    pulse: Array.from({ length }, () => 0),
    activityTrend: Array.from({ length }, (_, slot) => (deep.includes(slot) ? 0 : 1)),
  })
/**
 * The deep slots lie at the edges of the night tested below, so that a shift by a single slot
 * changes the result.
 */
const today = measured('02', [0, 1, 38])
const yesterday = measured('01', [139])

/**
 * Shortens a zone list to pairs of value and run length, as in [NONE, 6] for an hour without
 * sleep.
 */
const runs = (zone: SleepZone[]) =>
  zone.reduce<[SleepZone, number][]>((list, one) => {
    if (list.at(-1)?.[0] === one) list.at(-1)![1]++
    else list.push([one, 1])
    return list
  }, [])

// The first night is drawn from 23:00 to 07:00, which makes 48 slots. Slot 139 of yesterday comes
// second, today's slots 0 and 1 follow at midnight, and the wake-up at 06:35 still fills the slot
// begun at 06:30. Records without times leave the start at the last moment of the day and thus a
// single slot, whereas an empty list gives the full 144 and null gives none.
test.each([
  {
    sleeps: [slept('01T23:10:00', '02T06:35:00')],
    from: '01 23:00:00',
    shown: [
      [NONE, 1],
      [DEEP_SLEEP, 1],
      [SHALLOW_SLEEP, 4],
      [DEEP_SLEEP, 2],
      [SHALLOW_SLEEP, 36],
      [DEEP_SLEEP, 1],
      [SHALLOW_SLEEP, 1],
      [NONE, 2],
    ],
    label: ['01 23:10:00', '02 06:35:00'],
  },
  // The slot of the wake-up doesn't count when it has only begun, and a full hour opens the next one.
  {
    sleeps: [slept('02T05:00:00', '02T07:00:45')],
    from: '02 05:00:00',
    shown: [
      [SHALLOW_SLEEP, 8],
      [DEEP_SLEEP, 1],
      [SHALLOW_SLEEP, 3],
      [NONE, 6],
    ],
    label: ['02 05:00:00', '02 07:00:00'],
  },
  { sleeps: [], from: '02 00:00:00', shown: [[NONE, 144]], label: ['02 00:00:00', '02 00:00:00'] },
  { sleeps: [new SleepDto(), null], from: '02 23:59:59', shown: [[NONE, 1]], label: ['02 00:00:00', '02 00:00:00'] },
  { sleeps: null, from: '02 00:00:00', shown: [], label: ['02 00:00:00', '02 00:00:00'] },
  // No time at all, and off the grid of the slots.
  {
    sleeps: [slept('02T03:05:00', '02T03:05:00')],
    from: '02 03:05:00',
    shown: [[NONE, 126]],
    label: ['02 03:05:00', '02 03:05:00'],
  },
])('the night from $from', ({ sleeps, from, shown, label }) => {
  const graph = ActivityGraphDataUtil.createDailySleepDashboardGraph(sleeps, today, yesterday)
  expect(runs(graph.zone)).toEqual(shown)
  expect([graph.graphOrigin, graph.sleep, graph.wakeup].map(clock)).toEqual([from, ...label])
  expect(graph.pulses).toEqual(graph.zone.map(() => 0))
  // Run lengths don't show a value stored under a key such as -0.5, which a start off the grid
  // could leave behind. Counting the keys does.
  expect(Object.keys(graph.zone)).toHaveLength(graph.zone.length)
})

// The first sleep keeps 00:00 to 00:30 and the second 23:30 to midnight, three slots each. The
// third is the longest within a single day, but it belongs to the day before and must not get into
// the label.
test('the day shows what of its sleeps lies in it', () => {
  const sleeps = [
    slept('01T22:00:00', '02T00:30:00'),
    slept('02T23:30:00', '03T06:00:00'),
    slept('01T08:00:00', '01T09:00:00'),
  ]
  const graph = ActivityGraphDataUtil.createDailySleepActivityGraph(sleeps, today)
  expect(runs(graph.zone)).toEqual([
    [DEEP_SLEEP, 2],
    [SHALLOW_SLEEP, 1],
    [NONE, 138],
    [SHALLOW_SLEEP, 3],
  ])
  expect([graph.sleep, graph.wakeup].map(clock)).toEqual(['02 00:00:00', '02 00:30:00'])
  expect(runs(ActivityGraphDataUtil.createDailySleepActivityGraph(null, today).zone)).toEqual([[NONE, 144]])
})

// Lists of 143 or 145 slots can't be matched to times of day, so the zones stay empty while the
// label is still set.
test('of equally long sleeps the last one is named; without whole lists there are no zones', () => {
  const sleeps = [slept('02T01:00:00', '02T02:30:00'), slept('02T05:00:00', '02T06:30:00')]
  for (const graph of [
    ActivityGraphDataUtil.createDailySleepDashboardGraph(sleeps, measured('02', [], 143), yesterday),
    ActivityGraphDataUtil.createDailySleepActivityGraph(sleeps, measured('02', [], 145)),
  ]) {
    expect([graph.sleep, graph.wakeup].map(clock)).toEqual(['02 05:00:00', '02 06:30:00'])
    expect(new Set(graph.zone)).toEqual(new Set([NONE]))
  }
})

test('the measured sleep of a day counts parts of slots', () => {
  const { createDailySleepActivitySummary: summarise } = ActivityGraphDataUtil
  const deep = measured('02', [0, 1, 2, 3, 4, 5, 6])
  const night = slept('01T22:00:00', '02T01:05:00')
  expect(summarise([night], deep, at('02'))).toEqual({ total: 390_000, deep: 390_000, shallow: 0 })
  expect(summarise([slept('02T01:05:00', '02T01:15:00')], deep, at('02'))).toEqual({
    total: 60_000,
    deep: 30_000,
    shallow: 30_000,
  })
  expect(summarise([slept('03T01:00:00', '03T02:00:00')], deep, at('02')).total).toBe(0)
  expect(summarise([night], deep, null).total).toBe(0)
})

// The evening sleep ends on the 3rd and stays out: deep sleep is 30 + 1, and would be 61 with it.
// The nap is listed first to show that the times get sorted.
test('a sleep belongs to the day of its wake-up', () => {
  const levels = { durationL1: 60, durationL2: 5, durationL4: 30, awakeDuration: 10 }
  const night = slept('01T23:00:00', '02T06:00:00', levels)
  const nap = slept('02T00:30:00', '02T01:00:00', { durationL4: 1 })
  const evening = slept('02T22:00:00', '03T06:00:00', levels)
  const sleeps = [nap, null, evening, night]
  expect(ActivityGraphDataUtil.createDailySleepDashboardSummary(sleeps, at('02'))).toEqual({
    total: 101,
    deep: 31,
    shallow: 70,
  })
  const { sleeps: times } = ActivityGraphDataUtil.createDailySleepDashboardEaseSummary(sleeps, at('02'))
  expect(times.map(({ sleep }) => clock(sleep))).toEqual(['01 23:00:00', '02 00:30:00'])
  // Here the day on which a sleep begins counts as well, so one night gives data to both the 1st
  // and the 2nd.
  expect(['01', '02', '03', '04'].map((date) => ActivityGraphDataUtil.hasDailySleepData([night], at(date)))).toEqual([
    true,
    true,
    false,
    false,
  ])
})

// The sleep covers slots 139 of the first day to 39 of the second. The slot that begins at the
// wake-up, 06:30, is included, unlike in the graphs; 138 and 40 lie just outside.
test('a night has a pulse when any of its slots has one, also before midnight', () => {
  const { dashboardDailySleepSummaryType: typeOf } = ActivityGraphDataUtil
  const { EASE_SUMMARY, PULSE_SUMMARY } = DailySleepSummary
  const night = [slept('01T23:10:00', '02T06:30:00')]
  const beating = (date: string, slot: number) => {
    const day = measured(date)
    day.pulse![slot] = 60
    return day
  }
  expect(typeOf(night, today, beating('01', 139))).toBe(PULSE_SUMMARY)
  expect(typeOf(night, today, beating('01', 138))).toBe(EASE_SUMMARY)
  expect(typeOf(night, beating('02', 39), yesterday)).toBe(PULSE_SUMMARY)
  expect(typeOf(night, beating('02', 40), yesterday)).toBe(EASE_SUMMARY)
  // An incomplete list for the day also rules out the pulse of the evening before.
  expect(typeOf(night, measured('02', [], 143), beating('01', 139))).toBe(EASE_SUMMARY)
  expect(typeOf(null, today, beating('01', 139))).toBe(EASE_SUMMARY)
})
