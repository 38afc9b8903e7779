import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

/** Metres. */
export interface PlanDistance {
  target: number
  actual: number | null
}

/** Days as "YYYY-MM-DD". */
export interface PlanPeriod {
  startDate: string
  endDate: string
  nowDate: string
}

/** Metres done up to that day. */
export interface PlanResult {
  date: string
  distance: number
}

/** What dialogs, controls and analytics use of services that no module registers yet. Whoever writes one removes its line here. */
declare module '@/base/registry' {
  interface Services {
    workoutPlanGraphUseCaseService: {
      startDrawGraph(
        svg: SVGSVGElement,
        event: WorkoutEvent,
        value: PlanDistance,
        graphDataDetail: PlanResult[],
        period: PlanPeriod,
        height: number,
        width: number,
        index: number,
      ): void
    }
  }
}
