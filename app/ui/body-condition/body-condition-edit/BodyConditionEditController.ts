/*
 * Lets the user switch trend cards on and off, reorder them and store the result. show() splits
 * the stored list into visible rows and, in some countries, one hidden row; the rows getter joins
 * them again for checking and saving. Nothing is stored before onDonePressed().
 */
import { TrendCardDisplayStatus } from '@/domain/entity/card/TrendCardDisplayStatus'
import { TrendsCardID } from '@/domain/entity/constant/screens'
import { withoutMind } from '@/domain/entity/constant/settings'
import type {
  BodyConditionEditUseCaseServiceImplement,
  TrendCard,
} from '@/domain/usecase/body-condition/BodyConditionEditUseCaseServiceImplement'
import bodyCondition from '@/domain/usecase/body-condition/module'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

interface Row {
  readonly cardId: TrendsCardID
  displays: boolean
}

/** Which cards the trends show, and in which order. */
export class BodyConditionEditController {
  static readonly feature = bodyCondition
  static readonly inject = [
    'bodyConditionEditUseCaseService',
    'ApplicationSettingCallService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /** None until they are read. */
  displayInformation?: Row[]
  /** Where nothing is said of somebody's mind its card stays as it is. */
  private hidden?: { readonly row: Row; readonly place: number }

  constructor(
    private readonly cards: BodyConditionEditUseCaseServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getCountry'>,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    void cards.getTrendCardDisplayConfigList().then((list) => this.show(list))
    // The back key leaves without storing, so changes made so far are dropped.
    backKey.updateBackKeyDownAction(this.leave)
  }

  get isChecked(): boolean {
    // False until the list has been read, as there are no rows yet.
    return this.rows.some(({ displays }) => displays)
  }

  readonly onClickItem = (place: number) => {
    // The place counts visible rows only, and the list must have been read.
    const row = this.displayInformation![place]
    row.displays = !row.displays
  }

  readonly move = (from: number, to: number) => {
    // The inner splice runs first, so 'to' is a place in the list without the moved row. With A,
    // B, C, D, move(0, 2) leaves B, C, D and then gives B, C, A, D: the row ends exactly at 'to'.
    this.displayInformation!.splice(to, 0, ...this.displayInformation!.splice(from, 1))
  }

  readonly onDonePressed = async () => {
    const { DISPLAY_ON, DISPLAY_OFF } = TrendCardDisplayStatus
    // The order is the index among all rows, including the hidden one. Storing is awaited, so the
    // screen closes only once it has succeeded.
    await this.cards.setTrendCardDisplayConfigList(
      this.rows.map(({ cardId, displays }, order) => ({ cardId, status: displays ? DISPLAY_ON : DISPLAY_OFF, order })),
    )
    this.leave()
  }

  readonly leave = () => this.history.pop('popToRightAnimation')

  private get rows(): Row[] {
    // A copy, because inserting the hidden row into displayInformation itself would make it
    // visible.
    const rows = [...(this.displayInformation ?? [])]
    // Goes back to its old index whatever the others did. From A, M, B with M hidden at place 1,
    // the user sees A, B; swapped to B, A they are stored as B, M, A.
    if (this.hidden) rows.splice(this.hidden.place, 0, this.hidden.row)
    return rows
  }

  private show(list: readonly TrendCard[]): void {
    const rows = list.map(({ cardId, status }) => ({ cardId, displays: status === TrendCardDisplayStatus.DISPLAY_ON }))
    if (withoutMind.has(this.settings.getCountry())) {
      const place = rows.findIndex(({ cardId }) => cardId === TrendsCardID.ACTIVITY_MINDS)
      this.hidden = { row: rows.splice(place, 1)[0], place }
    }
    this.displayInformation = rows
  }
}
