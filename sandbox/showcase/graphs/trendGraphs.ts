/*
 * Builds a month of invented body values and workouts and offers a drawing function for each
 * trend. Everything but the drawing happens when the module loads, from one seeded generator, so
 * the order of the statements decides the figures. Days are given as positions in `slots.days`,
 * and each must exist there.
 */
import { DateTime } from '@/base/dates'
import { currentLanguage } from '@/base/translation'
import { BodyConditionDispModeType } from '@/domain/usecase/body-condition/ShownPeriod'
import type { BodyTrend } from '@/domain/usecase/body-condition/Trends'
import { slotsOf } from '@/domain/usecase/body-condition/trendSlots'
import { rateVo2max } from '@/domain/usecase/body-condition/vo2maxNorms'
import { drawBodyTrend, drawVo2maxTrend } from '@/ui/body-condition/graph/drawTrendLine'
import { drawWorkouts } from '@/ui/body-condition/graph/drawWorkouts'
import { random, type Samples } from './sample'

const any = random(77)
const end = DateTime.local().startOf('day')
const slots = slotsOf({ mode: BodyConditionDispModeType.DISP_MODE_1MONTH, start: end.minus({ days: 30 }), end }, null)

/** What was measured on some days of the month. */
function measured(days: readonly number[], valueOn: (day: number) => number, shownGoal = 0): BodyTrend {
  const values = days.map((day) => ({ date: slots.days[day], value: valueOn(day) })).toReversed()
  return { latest: 0, goal: 0, values, shownGoal }
}

/**
 * Days 3, 4, 11, 17 and 24 are left out, so the line has gaps to deal with.
 */
const weighed = [0, 1, 2, 5, 6, 7, 8, 9, 10, 12, 13, 14, 15, 16, 18, 19, 20, 21, 22, 23, 25, 26, 27, 28, 29, 30]
const weight = (days: readonly number[]) => measured(days, (day) => 74 - day * 0.05 + any(0.6), 68)
const vo2max = measured([1, 5, 9, 12, 16, 19, 22, 27, 30], (day) => 47 + day * 0.05)
/**
 * Each sport is rarer than the one before: the draw stays below 0.8 on about 40, 27, 20 and 16
 * percent of the days. Other days hold null, not zero.
 */
const workouts = ['run', 'bike', 'swim', 'other'].map((sport, rare) => ({
  fill: `var(--s-${sport})`,
  values: slots.days.map(() => (any(1) * (rare + 2) < 0.8 ? any(20) : null)),
}))

/** Lines and bars of a month, as the trends show them. */
export const trendGraphs: Samples = {
  weight: { tone: 'body', draw: (host) => drawBodyTrend(host, slots, weight(weighed)) },
  'weight, once': { tone: 'body', draw: (host) => drawBodyTrend(host, slots, weight([12])) },
  VO2max: { tone: 'plain', draw: (host) => drawVo2maxTrend(host, slots, vo2max, rateVo2max(25, true, 48.5)) },
  workouts: {
    tone: 'distance',
    draw: (host) => drawWorkouts(host, slots, workouts, 'distance', currentLanguage(), undefined, () => {}),
  },
}
