/*
 * Reads the plans for the list and leads from there to the editor. `read` runs when the controller
 * is made and again whenever `DeleteMode` asks for a reload; ticking, confirming and deleting are
 * left to that class, which gets what it needs as callbacks. The editor learns which plan to open
 * through the use case that both screens are given, not through the route.
 */
import { localDate } from '@/base/dates'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { dayText } from '@/domain/usecase/settings/dateTexts'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import workoutPlan from '@/domain/usecase/workout-plan/module'
import type { WorkoutPlanEditUseCaseServiceImplement } from '@/domain/usecase/workout-plan/WorkoutPlanEditUseCaseServiceImplement'
import type {
  WorkoutPlanListItem,
  WorkoutPlanListUseCaseServiceImplement,
} from '@/domain/usecase/workout-plan/WorkoutPlanListUseCaseServiceImplement'
import { DeleteMode } from '@/ui/shared/delete-mode/DeleteMode'

const MaxPlanCount = 20

/** All plans, to see how they go, to open and to delete. */
export class WorkoutPlanListController {
  static readonly feature = workoutPlan
  static readonly inject = [
    'WorkoutPlanListUseCaseService',
    'workoutPlanEditUseCaseService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /** None until they are read. */
  planList?: readonly WorkoutPlanListItem[]
  readonly deleteMode: DeleteMode

  constructor(
    private readonly plans: WorkoutPlanListUseCaseServiceImplement,
    private readonly editor: WorkoutPlanEditUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // Made here and not as a field's initial value, since it needs `backKey`, which is only a
    // parameter. `back` is an arrow field and can be passed as it is; `read` is a method and needs
    // the arrow around it to keep its `this`.
    this.deleteMode = new DeleteMode(dialogs, backKey, {
      leave: this.back,
      question: 'MSG_CONFIRM_DELETE_PLANS',
      screen: DisplayCode.PLAN_DELETE,
      deleteOne: (id) => plans.deletePlan(id),
      reload: () => this.read(),
    })
    void this.read()
  }

  /**
   * A list that isn't read yet counts as empty, so it isn't full. The 20th plan makes it full.
   */
  get isFull(): boolean {
    return (this.planList?.length ?? 0) >= MaxPlanCount
  }

  readonly back = () => this.history.pop()

  /** Null for a new one. */
  edit(planId: string | null): void {
    // A full list stops only new plans; those in it can still be opened.
    if (planId === null && this.isFull) return
    // Has to come before the route changes: the edit screen asks the use case for its plan as soon
    // as it is made.
    this.editor.setTransition(planId)
    this.history.push('/workout-plan-edit', 'pushFromBottomAnimation')
  }

  periodOf({ period: { startDate, endDate } }: WorkoutPlanListItem): string {
    return [startDate, endDate].map((day) => dayText(localDate(day)!, this.settings)).join(' – ')
  }

  private async read(): Promise<void> {
    try {
      this.planList = await this.plans.getPlanList()
    } catch (reason) {
      // When the first read fails, an empty list ends the waiting. When a later one fails, the
      // plans already shown stay.
      this.planList ??= []
      // Waited for, so a reload asked for by `DeleteMode` isn't over before the failure has been
      // told.
      await tellOfFailure(this.dialogs, reason, DisplayCode.PLAN_LIST, { otherwise: dialogOfReading })
    }
  }
}
