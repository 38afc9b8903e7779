/*
 * Lets the user switch cards on and off and reorder them in a list held in memory. The rows are
 * read on construction, changed in place, and stored only when Done is pressed; leaving by the
 * back key drops the changes. Clicking, moving and storing need the rows to be there already.
 */
import { dialogOfWriting } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type {
  ChosenCard,
  DashboardCardDisplayTableUseCaseServiceImplement,
} from '@/domain/usecase/dashboard/DashboardCardDisplayTableUseCaseServiceImplement'
import dashboard from '@/domain/usecase/dashboard/module'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** Which cards the dashboard shows, and in which order. */
export class DashboardEditController {
  static readonly feature = dashboard
  static readonly inject = [
    'dashboardCardDisplayTableUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /** None until they are read. */
  displayInformation?: ChosenCard[]

  constructor(
    private readonly table: DashboardCardDisplayTableUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // A failed read isn't told: the default table takes its place, so there is something to edit.
    const read = table.getDisplayTable().catch(() => table.getDefaultDisplayTable())
    void read.then((cards) => (this.displayInformation = cards))
    backKey.updateBackKeyDownAction(this.leave)
  }

  readonly onClickItem = (place: number) => {
    const row = this.displayInformation![place]
    row.displays = !row.displays
  }

  /**
   * The inner splice runs first, so "to" counts in the list without the moved row: with a, b, c,
   * move(0, 2) gives b, c, a.
   */
  readonly move = (from: number, to: number) => {
    this.displayInformation!.splice(to, 0, ...this.displayInformation!.splice(from, 1))
  }

  /** Whatever becomes of it, the screen goes. */
  readonly onDonePressed = async () => {
    const stored = this.table.setDisplayTable(this.displayInformation!)
    // The failure becomes a plain value, null on success, so that a rejection can't keep the
    // screen from leaving.
    const failure: unknown = await stored.then(
      () => null,
      (error: unknown) => error,
    )
    this.leave()
    await tellOfFailure(this.dialogs, failure, DisplayCode.DASHBOARD, { otherwise: dialogOfWriting })
  }

  readonly leave = () => this.history.pop('popToBottomAnimation')
}
