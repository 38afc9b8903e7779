/*
 * Edits a copy of the note and writes it into the shared edit once it is valid. The edit screen
 * holds the same edit through the use case service, so it finds the new note there when this
 * screen is popped.
 */
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import workoutEdit from '@/domain/usecase/workout-edit/module'
import type { WorkoutEditUseCaseServiceImplement } from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'

/** The memo of the workout under edit. It is saved with all the rest. */
export class WorkoutEditTextController {
  static readonly feature = workoutEdit
  static readonly inject = [
    'workoutEditUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  text: string
  /**
   * Needs an edit that has been read already: the constructor takes the note from it at once.
   */
  private readonly workout = this.edit.workoutEditViewModel!

  constructor(
    private readonly edit: WorkoutEditUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKeys: BackKeyService,
  ) {
    this.text = this.workout.note
    backKeys.updateBackKeyDownAction(this.cancel)
  }

  readonly complete = () => {
    const problem = this.workout.strategy.validateNote(this.text)
    // The edit keeps its old note and the screen stays, with the text as typed.
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    this.workout.note = this.text
    // Only closes the screen; the note has been handed over by now.
    this.cancel()
  }

  readonly cancel = () => this.history.pop('popToBottomAnimation')
}
