import type { PlanDistance, PlanPeriod } from '@/domain/entity/workout/PlanProgress'
import type { ResultDistanceDetailInformationData } from '@/domain/entity/workout/ResultDistanceDetailInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import planGraph from './module'
import type { WorkoutPlanGraphUseCaseServiceImplement } from './WorkoutPlanGraphUseCaseServiceImplement'

export interface WorkoutPlanGraphBindings {
  readonly event: WorkoutEvent
  readonly value: PlanDistance
  readonly period: PlanPeriod
  /** Which graph of the screen it is; they appear in this order. */
  readonly index: number
  /** The results of the days, as JSON. */
  readonly graphData?: string | null
}

/** The progress of a workout plan. */
export class WorkoutPlanGraphController {
  static readonly feature = planGraph
  static readonly inject = ['workoutPlanGraphUseCaseService'] as const

  constructor(
    private readonly graphs: WorkoutPlanGraphUseCaseServiceImplement,
    private readonly bindings: WorkoutPlanGraphBindings,
  ) {}

  createGraph(host: HTMLElement): void {
    const { event, value, period, index, graphData } = this.bindings
    const results = graphData ? (JSON.parse(graphData) as ResultDistanceDetailInformationData[]) : []
    this.graphs.startDrawGraph(host, event, value, results, period, index)
  }
}
