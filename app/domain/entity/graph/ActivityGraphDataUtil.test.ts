/*
 * Checks that two ways of adding up the same days come to the same numbers. A month of made-up
 * measurements is turned into day records by measureDay, which goes through ActivityTrendUtil;
 * sleeps and meals are built beside them. The records then go to the graphs and summaries of a
 * term and to those of single days, and the results are compared by name. The later tests compare
 * the term summaries with the raw measurements and look at gaps, absent input and reversed terms.
 * The measurements are shared by the tests, so they are copied before use and must not be changed.
 */
import { expect, test } from 'vitest'
import { isoDay, parseDate } from '@/base/dates'
import { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { PulseMeasureMode } from '@/domain/entity/wellness/PulseMeasureMode'
import { ActivityGraphDataUtil } from './ActivityGraphDataUtil'
import type { ActivityTrendDto } from './ActivityTrendDto'
import { ActivityTrendUtil } from './ActivityTrendUtil'
import { DateUtil } from './DateUtil'
import type { HalcyxDate } from './HalcyxDate'
import { MealDailySummaryDto } from './MealDailySummaryDto'
import { MealDto } from './MealDto'
import { SleepDailySummaryDto } from './SleepDailySummaryDto'
import { SleepDto } from './SleepDto'

const graphs = ActivityGraphDataUtil

/** A month at home, in Paris and in New York, with a day off in each week. */
const month = Array.from({ length: 31 }, (_, index) => ({
  date: `2024-05-${String(index + 1).padStart(2, '0')}`,
  offset: index < 10 ? '+09:00' : index < 20 ? '+02:00' : '-04:00',
  isWorn: index % 7 !== 3,
}))

/** Full hours and odd ones; the last one of the evening runs half an hour into the next day. */
const spans = [
  ['06:00:00', 3599],
  ['07:12:20', 2000],
  ['09:58:30', 300],
  ['12:00:00', 7199],
  ['20:00:00', 3599],
  ['23:00:00', 5400],
] as const

/** Every amount can be divided by three, as the last span asks for. */
const measurements = month
  .filter(({ isWorn }) => isWorn)
  .flatMap(({ date, offset }, day) =>
    spans.map(([start, seconds], index) => {
      const startDatetime = parseDate(`${date}T${start}${offset}`)!
      // The number of the day counts worn days, not dates: 4 May is a day off, so 5 May has number
      // 3. Its second span gets 3 * (3 + 7) = 30, which makes 300 steps.
      const amount = 3 * (day + 7 * index)
      return Object.assign(new PulseInformationData(), {
        startDatetime,
        endDatetime: startDatetime.plus({ seconds }),
        measureMode: PulseMeasureMode.PULSE,
        measureCycle: 60,
        trendMeasureCycle: 60,
        pulseList: Array.from({ length: Math.ceil(seconds / 60) }, () => 60 + index).join(),
        activityTrendList: Array.from({ length: Math.ceil(seconds / 60) }, () => index).join(),
        steps: 10 * amount,
        estimateDistance: 9 * amount,
        exerciseCalorieOut: amount,
        restCalorieOut: 60,
        fatBurnZoneDuration: 6 * amount,
        maximumZoneDuration: 3 * index,
        mentalLowStressDuration: 3 * amount,
      })
    }),
  )

/** From what began on the day and on the day before, read afresh; a day off is empty. */
function measureDay(date: string): ActivityTrendDto {
  // The day before is needed for its last span, which begins at 23:00 and ends at 00:30. Without
  // it that half hour would be missing from the new day. One day back is enough, as no span is
  // longer than 90 minutes.
  const days = new Set([isoDay(parseDate(date)!.minus({ day: 1 })), date])
  const read = measurements
    .filter(({ startDatetime }) => days.has(isoDay(startDatetime)))
    .map((one) => Object.assign(new PulseInformationData(), one))
  // A day for which nothing can be calculated still needs a record, so that the lists of the tests
  // keep one entry for each date.
  const day = ActivityTrendUtil.calcActivityTrend(date, read) ?? ActivityTrendUtil.getActivityTrendOfNullValue(date)
  return ActivityTrendUtil.convertWellnessActivityInfoToWebEntity(day)
}

/** In the zone of the phone, wherever the measurements were made. */
const at = (date: string, time = '00:00:00'): HalcyxDate => DateUtil.parse(`${date}T${time}`)!

/**
 * The part is the hour of the beginning and also lengthens the sleep a little, so the two sleeps
 * of a day differ. Parts 0 and 4 give 3600 + 3604 = 7204 for durationL1.
 */
const sleepOn = (date: string, part: number): SleepDto =>
  Object.assign(new SleepDto(), {
    startDatetime: at(date, `0${part}:10:00`),
    endDatetime: at(date, `0${part + 2}:00:00`),
    durationL1: 3600 + part,
    durationL4: 1800,
    awakeDuration: 60,
  })
const mealOn = (date: string, hour: number): MealDto =>
  Object.assign(new MealDto(), { startDatetime: at(date, `${hour}:30:00`), calorieIn: 400 + hour })

const total = (values: readonly number[]): number => values.reduce((sum, value) => sum + value, 0)
/**
 * A field that is undefined turns the sum into NaN, so a misspelt or missing amount cannot pass
 * for 0.
 */
const totalOf = <Item>(items: readonly Item[], name: keyof Item): number =>
  total(items.map((item) => Number(item[name])))

/**
 * Summaries are merged by field name, and a later one would overwrite an equal name. The
 * comparison below therefore relies on different names in the summaries.
 */
const together = (...summaries: object[]): Record<string, number> => Object.assign({}, ...summaries)

// The last term begins in April and ends in June, so it also covers days on which nothing was
// measured.
test.each([
  ['a day', '2024-05-12', '2024-05-12'],
  ['a week', '2024-05-06', '2024-05-12'],
  ['a month', '2024-05-01', '2024-05-31'],
  ['a term of its own', '2024-04-20', '2024-06-10'],
])('the summaries and the graphs of %s agree', (_, from, to) => {
  const dates: string[] = []
  // ISO days sort as text in the order of the calendar, so the comparison of strings includes the
  // last day.
  for (let date = parseDate(from)!; isoDay(date) <= to; date = date.plus({ day: 1 })) dates.push(isoDay(date))
  const days = dates.map((date) => {
    const sleeps = [sleepOn(date, 0), sleepOn(date, 4)]
    const meals = [mealOn(date, 12), mealOn(date, 19)]
    return { date: at(date), record: measureDay(date), sleeps, meals }
  })
  const records = days.map(({ record }) => record)
  // The daily summaries are added up from the same sleeps that the daily dashboard gets, so both
  // sides start from equal input.
  const sleeps = days.map(({ date, sleeps: ofDay }) =>
    Object.assign(new SleepDailySummaryDto(), {
      endDate: date,
      durationL1: totalOf(ofDay, 'durationL1'),
      durationL4: totalOf(ofDay, 'durationL4'),
      awakeDuration: totalOf(ofDay, 'awakeDuration'),
    }),
  )
  const meals = days.map(({ date, meals: ofDay }) =>
    Object.assign(new MealDailySummaryDto(), { date, calorieIn: totalOf(ofDay, 'calorieIn') }),
  )

  // The term begins at 18:00 and ends at midnight to show that only the day matters. For the term
  // of a single day the start is even later than the end, and one value is still expected.
  const term = [at(from, '18:00:00'), at(to)] as const
  const series = [
    graphs.createTermsStepGraph(records, ...term),
    graphs.createTermsCalorieGraph(records, meals, ...term),
    graphs.createTermsExerciseGraph(records, ...term),
    graphs.createTermsMindGraph(records, ...term),
    graphs.createTermsSleepGraph(sleeps, ...term),
  ].flatMap((graph) => Object.entries(graph) as [string, number[]][])
  const ofTerm = together(
    graphs.createTermsStepSummary(records),
    graphs.createTermsCalorieSummary(records, meals),
    graphs.createTermsExerciseSummary(records),
    graphs.createTermsMindSummary(records),
    graphs.createTermsSleepSummary(sleeps),
  )
  // The order is that of the dates, so position n here belongs to value n of a series.
  const ofDays = days.map((day) =>
    together(
      graphs.createDailyStepSummary(day.record),
      graphs.createDailyCalorieSummary(day.record, day.meals),
      graphs.createDailyExerciseSummary(day.record),
      graphs.createDailyMindSummary(day.record),
      graphs.createDailySleepDashboardSummary(day.sleeps, day.date),
    ),
  )
  // The loop checks only the series it finds; without this count a series that disappeared would
  // go unnoticed.
  expect(series).toHaveLength(14)
  for (const [name, values] of series) {
    // Some series carry "_zone" in their names where the summaries have the plain name.
    const field = name.replace('_zone', '')
    // The name is compared along with the values so that a failure tells which series is wrong.
    expect([name, values]).toEqual([name, ofDays.map((day) => day[field])])
    expect([name, total(values)]).toEqual([name, ofTerm[field]])
  }

  for (const [index, day] of days.entries()) {
    const hours = [graphs.createDailyStepGraph(day.record), graphs.createDailyCalorieGraph(day.record, day.meals)]
    for (const [name, values] of hours.flatMap((graph) => Object.entries(graph) as [string, number[]][])) {
      // The hours of a day must add up to its summary, so nothing may be lost when amounts are
      // spread over them.
      expect([name, total(values)]).toEqual([name, ofDays[index][name]])
    }
  }
})

test('every measurement counts once', () => {
  // 1 June takes up the end of the last evening. That span has 1830 steps, of which 610 belong to
  // the half hour after midnight; without the extra day the totals would fall short.
  const records = [...month.map(({ date }) => date), '2024-06-01'].map(measureDay)
  expect(graphs.createTermsStepSummary(records)).toEqual({
    steps: totalOf(measurements, 'steps'),
    distance: totalOf(measurements, 'estimateDistance'),
  })
  expect(graphs.createTermsExerciseSummary(records)).toMatchObject({
    fat_burn: totalOf(measurements, 'fatBurnZoneDuration'),
    maximum: totalOf(measurements, 'maximumZoneDuration'),
  })
  expect(graphs.createTermsCalorieSummary(records, [])).toMatchObject({
    exercise_out: totalOf(measurements, 'exerciseCalorieOut'),
    rest_out: totalOf(measurements, 'restCalorieOut'),
  })
  // Slots without a pulse are dropped first. A span has one constant pulse, so its means must be
  // exactly that number. The five minutes from 09:58:30 touch two slots and fill neither, yet the
  // unmeasured minutes must not pull 62 down.
  const pulses = records.flatMap((day) => graphs.createDailyMindGraph(day).pulses).filter(Boolean)
  expect(new Set(pulses)).toEqual(new Set([60, 61, 62, 63, 64, 65]))
})

test('what a term lacks shows as nothing', () => {
  const records = [null, measureDay('2024-05-01'), measureDay('2024-05-03')]
  // 2 May was worn too, but its record is left out of the list on purpose, so its place in the
  // graph has to show 0.
  const [first, , third] = [1, 2, 3].map((day) => measureDay(`2024-05-0${day}`).totalSteps)
  const { steps } = graphs.createTermsStepGraph(records, at('2024-05-01'), at('2024-05-07'))
  expect(steps).toEqual([first, 0, third, 0, 0, 0, 0])
  // A term that ends before it begins, or has no beginning, gives an empty series and not zeros.
  expect(graphs.createTermsStepGraph(records, at('2024-05-02'), at('2024-05-01')).steps).toEqual([])
  expect(graphs.createTermsStepGraph(records, null, at('2024-05-01')).steps).toEqual([])
  const empty = { exercise_out: [], rest_out: [], mix_out: [], eat_in: [] }
  // Calories need both the records and the meals: if either list is null, the four series are
  // empty, even those that the other list could fill.
  expect(graphs.createTermsCalorieGraph(records, null, at('2024-05-01'), at('2024-05-07'))).toEqual(empty)
  expect(graphs.createTermsCalorieGraph(null, [], at('2024-05-01'), at('2024-05-07'))).toEqual(empty)
  expect([graphs.hasTermsStepData(records), graphs.hasTermsStepData(null)]).toEqual([true, false])
})
