import { DateTime, isoDay, localDate } from '@/base/dates'
import { PLAN_REMAIN_UNEXCECUTED, WorkoutPlanOrderType } from '@/domain/entity/constant/medalsAndPlans'
import type { PlanDistance, PlanPeriod } from '@/domain/entity/workout/PlanProgress'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutPlanInformationData } from '@/domain/entity/workout/WorkoutPlanInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    WorkoutPlanListUseCaseService: WorkoutPlanListUseCaseServiceImplement
  }
}

export interface WorkoutPlanListItem {
  readonly id: string
  readonly name: string
  readonly event: WorkoutEvent
  readonly value: PlanDistance
  readonly period: PlanPeriod
  /** Days, with today; -1 before the plan begins, null once it is over. */
  readonly remaining: number | null
  /** Metres on each of these days, 0 when nothing is left to do; null while the plan isn't under way. */
  readonly requiredDistance: number | null
  readonly achievement: boolean
  /** The results of the days, as the graph takes them. */
  readonly graphData: string
}

/** The user's plans with how far each has come. */
export class WorkoutPlanListUseCaseServiceImplement {
  static readonly inject = ['ApplicationSettingCallService', 'datastoreComponentService', 'webManagerService'] as const

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly web: WebManagerServiceImplement,
  ) {}

  /** The one that ends last comes first. */
  async getPlanList(): Promise<WorkoutPlanListItem[]> {
    const { getWorkoutPlanInfoList, getWorkoutPlanInfoWithId } = this.datastore
    const order = WorkoutPlanOrderType.LATEST_PLAN_FIRST
    const plans = await ask(getWorkoutPlanInfoList, this.settings.getUserId(), null, order, -1, null)
    // Only single plans are read with their results. One that goes meanwhile has no row.
    const detailed = await Promise.all(plans.map(({ id }) => ask(getWorkoutPlanInfoWithId, id!)))
    const today = isoDay(DateTime.local())
    return detailed.filter((plan) => plan !== null).map((plan) => onePlanTypeConversion(plan, today))
  }

  async deletePlan(id: string): Promise<void> {
    await ask(this.web.deleteWorkoutPlan, this.settings.getUserId(), id)
    await ask(this.datastore.deleteWorkoutPlanInfo, id)
  }
}

export function onePlanTypeConversion(plan: WorkoutPlanInformationData, nowDate: string): WorkoutPlanListItem {
  const { id, name, event, startDate, endDate, distance, resultDistance: actual = null, resultDetails } = plan
  const target = distance ?? 0
  const days = Math.round(localDate(endDate!)!.diff(localDate(nowDate)!, 'days').days) + 1
  const remaining = startDate! > nowDate ? PLAN_REMAIN_UNEXCECUTED : days > 0 ? days : null
  return {
    id: id!,
    name: name ?? '',
    event: event!,
    value: { target, actual },
    period: { startDate: startDate!, endDate: endDate!, nowDate },
    remaining,
    requiredDistance: remaining && remaining > 0 ? Math.max(target - (actual ?? 0), 0) / remaining : null,
    achievement: actual !== null && actual >= target,
    graphData: JSON.stringify(resultDetails ?? []),
  }
}
