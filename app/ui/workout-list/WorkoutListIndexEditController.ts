/*
 * Lets the user tick and reorder the columns of one sport's list. The sport is taken from the
 * state service when the controller is made, its columns are then fetched, and `tick` and `move`
 * change that fetched array in place. Only `onDonePressed` hands the array back to be saved;
 * `exitView`, which is also the back key's action, just leaves.
 */
import { translate } from '@/base/translation'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { IndexInformation } from '@/domain/usecase/workout-list/IndexInformation'
import workoutList from '@/domain/usecase/workout-list/module'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'

/** Which columns the list of a sport shows, and in which order. */
export class WorkoutListIndexEditController {
  static readonly feature = workoutList
  static readonly inject = [
    'workoutListUseCaseService',
    'workoutListStateService',
    'ApplicationSettingCallService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /**
   * Field initialisers use the constructor's parameter properties here, so TypeScript has to
   * assign those first. With native class fields `this.state` would still be undefined at this
   * point.
   */
  readonly initialEvent = this.state.getInitialEvent() ?? WorkoutEvent.UN_DEFINE
  /** None until it is read. */
  indexInformationList?: IndexInformation[]
  private readonly unitSystem = this.settings.getUnitSystem()

  constructor(
    private readonly workouts: WorkoutListUseCaseServiceImplement,
    private readonly state: WorkoutListStateServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKeys: BackKeyService,
  ) {
    void workouts.getIndexInformationList(this.initialEvent).then((list) => (this.indexInformationList = list))
    // `exitView` is an arrow field, set before the constructor body runs, so it can be handed over
    // without binding.
    backKeys.updateBackKeyDownAction(this.exitView)
  }

  readonly nameOf = (column: IndexInformation) => translate(column.info(this.initialEvent, this.unitSystem).title)
  readonly unitOf = (column: IndexInformation) => translate(column.info(this.initialEvent, this.unitSystem).unit).trim()

  /**
   * `place` is an index in the full list, hidden columns included, and the list must have been
   * read.
   */
  readonly tick = (place: number) => {
    const column = this.indexInformationList![place]
    column.isDisplay = !column.isDisplay
  }

  /**
   * The inner `splice` runs first, so `to` counts in the list without the moved column: `move(0,
   * 2)` on A, B, C leaves B, C and then gives B, C, A.
   */
  readonly move = (from: number, to: number) => {
    this.indexInformationList!.splice(to, 0, ...this.indexInformationList!.splice(from, 1))
  }

  readonly onDonePressed = async () => {
    // Done pressed before the columns are read just leaves, so nothing stored is overwritten. If
    // saving fails, `exitView` isn't reached and the screen stays.
    if (this.indexInformationList) {
      await this.workouts.setIndexInformationList(this.initialEvent, this.indexInformationList)
    }
    this.exitView()
  }

  readonly exitView = () => this.history.pop('popToBottomAnimation')
}
