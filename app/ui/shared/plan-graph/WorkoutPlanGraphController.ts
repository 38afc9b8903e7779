import type { Services } from '@/base/registry'
import { after } from '@/base/timers'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { PlanDistance, PlanPeriod, PlanResult } from '@/domain/usecase/shared/awaitedServices'

const PLAN_GRAPH_SVG_ID = 'workout-plan-graph-svg'

export interface WorkoutPlanGraphBindings {
  /** The element that keeps the room for the graph. */
  readonly planGraphId: string
  readonly event: WorkoutEvent
  readonly value: PlanDistance
  readonly period: PlanPeriod
  /** No other graph on the page may have the same. */
  readonly index: number
  /** The results of the days, as JSON. */
  readonly graphData?: string | null
}

/** Gives the progress of a workout plan a surface as large as its room, once. */
export class WorkoutPlanGraphController {
  static readonly inject = ['workoutPlanGraphUseCaseService'] as const

  constructor(
    private readonly graphs: Services['workoutPlanGraphUseCaseService'],
    private readonly bindings: WorkoutPlanGraphBindings,
  ) {}

  mounted(): void {
    after(500, () => this.createGraph())
  }

  createGraph(): void {
    const { planGraphId, event, value, period, index, graphData } = this.bindings
    const results = graphData ? (JSON.parse(graphData) as PlanResult[]) : null
    const room = document.getElementById(planGraphId)
    const place = room?.querySelector('.workout-plan-graph')
    if (!Array.isArray(results) || !room || !place) return
    const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg')
    const { clientWidth: width, clientHeight: height } = room
    svg.id = `${PLAN_GRAPH_SVG_ID}_${index}`
    svg.setAttribute('width', String(width))
    svg.setAttribute('height', String(height))
    place.append(svg)
    // Drawing converts the distances in place.
    this.graphs.startDrawGraph(svg, event, { ...value }, results, { ...period }, height, width, index)
  }
}
