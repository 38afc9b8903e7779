import { parseDate } from '@/base/dates'
import type { PlanDistance, PlanPeriod } from '@/domain/entity/workout/PlanProgress'
import type { ResultDistanceDetailInformationData } from '@/domain/entity/workout/ResultDistanceDetailInformationData'
import type { Point } from '@/ui/shared/graph/plot'

const DAY = 24 * 3600 * 1000

interface PlanCurve {
  /** How many days the plan has. */
  readonly length: number
  /** Metres at the end of each day that changes anything. The first day is 1; all begin with 0 on the evening before. */
  readonly done: readonly Point[]
  /** What the graph must have room for. */
  readonly most: number
}

/** How far somebody came until today, or until the plan ended. After the last workout it stays as it is. */
export function planCurve(
  { target, actual }: PlanDistance,
  { startDate, endDate, nowDate }: PlanPeriod,
  results: readonly ResultDistanceDetailInformationData[],
): PlanCurve {
  const numberOf = (day: string): number => (+parseDate(day)! - +parseDate(startDate)!) / DAY + 1
  const [length, today] = [endDate, nowDate].map(numberOf)
  const last = Math.min(today, length)
  const days = results
    .map(({ date, distance }): Point => [numberOf(date), distance])
    // East of here it may be tomorrow already.
    .filter(([day]) => day <= last)
    .toSorted(([one], [other]) => one - other)
  const done: Point[] = days.length && last > 0 ? [[0, 0], ...days, [last, days.at(-1)![1]]] : []
  return { length, done, most: today > 0 ? Math.max(target, actual ?? 0) : target }
}
