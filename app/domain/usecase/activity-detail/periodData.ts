/*
 * Lays the records of a term out as the lists behind the graphs of several days: steps, and bars
 * for sleep, calories, exercise and mind. The term is first spread into one entry for each day,
 * and the records are then looked up by their "YYYY-MM-DD" key, so a gap in them can't shift the
 * days after it. The totals aren't added up again; they only decide whether the exercise and mind
 * bars are handed on.
 */
import { localDate } from '@/base/dates'
import { HalcyxDate } from '@/domain/entity/graph/forScreens'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import type { ActivityDao, ActivityDay } from './ActivityDao'
import type { ActivityTotals, StackBarGraphData, StepData } from './ActivityDetailData'
import type { Term } from './terms'

/** Everything about several days but their sums: one entry for each, also for one of which nothing is known. */
export function createPeriod(dao: ActivityDao, term: Term, startDate: string, totals: ActivityTotals) {
  // The bars cover the term itself, while the steps may begin on another day with the same number
  // of entries. With a term from 4 to 10 March and a start on 6 March, the bars run from 4 to 10
  // and the steps from 6 to 12.
  const all = daysOf(term)
  // Exercise and mind are taken out of the rest because they depend on their totals. Those are -1
  // where there is nothing to add, so the test has to be `> 0`; a plain truth test would let -1
  // through.
  const { exercise, mind, ...bars } = createBars(dao, all)
  return {
    graphData: createSteps(dao, startDate === term.from ? all : daysOf(term, startDate)),
    fillGraphData: {},
    stackBarGraphData: {
      ...bars,
      exercise: totals.totalExercise > 0 ? exercise : undefined,
      mind: totals.totalMind > 0 ? mind : undefined,
    },
    isShowYTicks: true,
    exerciseLowerUpperLimit: {},
  }
}

interface Day {
  readonly date: HalcyxDate
  readonly key: string
}

/** As many days as the term has, from its first one on or from another. */
function daysOf({ from, to }: Omit<Term, 'mode'>, first = from): Day[] {
  const [start, begin, end] = [first, from, to].map((day) => localDate(day)!)
  // Both ends belong to the term, hence the 1: from 1 to 7 March the difference is 6, which makes
  // 7 entries.
  return Array.from({ length: Math.round(end.diff(begin, 'days').days) + 1 }, (_, index) => {
    const date = new HalcyxDate(start.plus({ days: index }), true)
    return { date, key: date.format('YYYY-MM-DD') }
  })
}

function createSteps({ days }: ActivityDao, all: readonly Day[]): StepData[] {
  const known = new Map(days.map((day) => [day.date, day.detail]))
  return all.map(({ key }) => {
    const { steps, totalCalorieOut } = known.get(key) ?? {}
    return { time: `${key}T00:00:00`, step: steps ?? 0, cal: totalCalorieOut ?? 0 }
  })
}

function createBars(dao: ActivityDao, all: readonly Day[]): Required<StackBarGraphData> {
  const known = new Map(dao.days.map((day) => [day.date, day]))
  // A night belongs to the day on which it ends. Of two nights with the same end date the later
  // one in the list wins.
  const nights = new Map(dao.sleep.map((night) => [night.endDate, night]))
  const meals = new Map(dao.meal.map((meal) => [meal.date, meal]))
  // Unlike sleep and calories, which get zeros for unknown days, exercise and mind leave out a day
  // without details.
  const measured = all.flatMap(({ date, key }) => {
    const detail = known.get(key)?.detail
    return detail ? [{ date, detail }] : []
  })
  return {
    sleep: all.map(({ date, key }) => {
      const night = nights.get(key)
      // Time awake counts as light sleep. 18,000 s of `durationL1`, 1200 s awake and 5400 s of
      // `durationL4` give light 19,200, deep 5400 and value 24,600.
      const light = (night?.durationL1 ?? 0) + (night?.awakeDuration ?? 0)
      const deep = night?.durationL4 ?? 0
      return { date, light, deep, value: light + deep }
    }),
    calorie: all.map(({ date, key }) => {
      const { rest, active, other } = caloriesOf(known.get(key))
      return { date, rest, active, other, intake: meals.get(key)?.calorieIn ?? 0, value: rest + active + other }
    }),
    exercise: measured.map(({ date, detail }) => {
      const below = detail.belowZoneDuration ?? 0
      const fat_burn = detail.fatBurnZoneDuration ?? 0
      const { aerobicZoneDuration: aerobic, anaerobicZoneDuration: anaerobic, maximumZoneDuration: maximum } = detail
      const max = (aerobic ?? 0) + (anaerobic ?? 0) + (maximum ?? 0)
      return { date, below, fat_burn, max, value: below + fat_burn + max }
    }),
    mind: measured.map(({ date, detail }) => {
      const relax = detail.mentalLowStressDuration ?? 0
      const elevate = detail.mentalHighStressDuration ?? 0
      return { date, relax, elevate, value: relax + elevate }
    }),
  }
}

/** Steps alone don't tell exercise from rest. */
const caloriesOf = ({ kind, detail }: Partial<ActivityDay> = {}) =>
  kind === ActivityKind.SIMPLE
    ? { rest: 0, active: 0, other: detail?.totalCalorieOut ?? 0 }
    : { rest: detail?.restCalorieOut ?? 0, active: detail?.exerciseCalorieOut ?? 0, other: 0 }
