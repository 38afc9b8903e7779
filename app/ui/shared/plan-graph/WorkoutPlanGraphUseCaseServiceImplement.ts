/*
 * Draws one plan as an SVG graph in a host element: a wedge rising from zero to the target, with
 * the distance done laid over it. The curve and the ranges of both axes come from planCurve,
 * startGraph turns the ranges into scales, and the helpers then add their shapes to the same
 * image. Shapes are added from back to front, because later SVG elements are painted over earlier
 * ones. Nothing is kept from one call to the next but the settings, which decide how the two dates
 * are written.
 */
import './plan-graph.css'
import { localDate } from '@/base/dates'
import type { PlanDistance, PlanPeriod } from '@/domain/entity/workout/PlanProgress'
import type { ResultDistanceDetailInformationData } from '@/domain/entity/workout/ResultDistanceDetailInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { dayText } from '@/domain/usecase/settings/dateTexts'
import { sportLook } from '@/ui/shared/drawing/sports'
import { add, addWipe, drawArea, drawAxisBelow, drawFlag, drawLevel, newId, startGraph } from '@/ui/shared/graph/draw'
import type { Point } from '@/ui/shared/graph/plot'
import { planCurve } from './planCurve'

declare module '@/base/registry' {
  interface Services {
    workoutPlanGraphUseCaseService: WorkoutPlanGraphUseCaseServiceImplement
  }
}

/** One graph after the other appears. */
const APART = 200

/** Draws what is done on the wedge of what was planned; ahead of it the colour is darker. */
export class WorkoutPlanGraphUseCaseServiceImplement {
  static readonly inject = ['ApplicationSettingCallService'] as const

  constructor(private readonly settings: ApplicationSettingCallServiceImplement) {}

  /** `index` counts the graphs of a screen. */
  startDrawGraph(
    host: HTMLElement,
    event: WorkoutEvent,
    value: PlanDistance,
    results: readonly ResultDistanceDetailInformationData[],
    period: PlanPeriod,
    index: number,
  ): void {
    const { target } = value
    const { length, done, most } = planCurve(value, period, results)
    const graph = startGraph(host, {
      margin: { left: 0, right: 10, top: 16, bottom: 22 },
      x: [0, length],
      y: [0, most],
    })
    const { image, x, y, top, base } = graph
    image.classList.add('plan-image', `tone-${sportLook(event).tone}`)
    const drawQuarters = (name: string, topOf: (quarter: number) => number): void => {
      for (const quarter of [0.25, 0.5, 0.75]) {
        add(image, 'path', { class: name, d: `M${x(length * quarter)} ${topOf(quarter)}V${base}` })
      }
    }
    const curveOf = (samples: readonly Point[]) => ({
      samples,
      x: ([day]: Point) => day,
      y: ([, metres]: Point) => metres,
    })
    const end: Point = [length, target]
    const planned = curveOf([[0, 0], end])
    const wipe = { 'clip-path': addWipe(graph, 1000, index * APART) }
    const wedge = newId()
    // The wedge serves as a clip and is itself clipped by the wipe. An element takes one clip-path
    // only, so the done area below gets both effects through this one.
    drawArea({ ...graph, image: add(image, 'clipPath', { id: wedge, ...wipe }) }, planned, {})

    drawQuarters('quarter', () => top)
    // The whole curve goes in first, the wedge over it, and then the part of the curve inside the
    // wedge. With 50,000 m in 10 days the wedge stands at 10,000 on day 2, so of 12,000 done the
    // upper 2,000 keep the darker colour.
    drawArea(graph, curveOf(done), { class: 'ahead', ...wipe })
    drawArea(graph, planned, { class: 'planned', ...wipe })
    drawArea(graph, curveOf(done), { class: 'done', 'clip-path': `url(#${wedge})` })
    drawQuarters('quarter on-area', (quarter) => y(target * quarter))
    drawLevel(graph, target, 'target')
    drawFlag(graph, target, 'right')
    const days = [period.startDate, period.endDate].map((day) => dayText(localDate(day)!, this.settings))
    drawAxisBelow(graph, { ticks: [0, length], text: (_, side) => days[side], gap: 2, class: 'at-ends' })
  }
}
