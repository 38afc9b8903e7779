/*
 * This base class runs the work of a copying screen and keeps the user on it meanwhile. A subclass
 * passes its work to attempt(), which covers the screen, and tells of a failure in a dialog. While
 * the cover or a message is shown, the two flags hold off the back key.
 */
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { WorkoutDataCopyOtherUseCaseServiceImplement } from '@/domain/usecase/export-data/WorkoutDataCopyOtherUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** What the screens have in common that show how far a copy is. */
export abstract class CopyScreen {
  /** The screen covers itself. */
  showIndicator = false
  isShowMessage = false

  constructor(
    protected readonly copies: WorkoutDataCopyOtherUseCaseServiceImplement,
    protected readonly dialogs: ModalDialogServiceImplement,
    protected readonly history: ViewHistoryUseCaseServiceImplement,
    backKeys: BackKeyService,
    private readonly displayCode: DisplayCode,
  ) {
    // Fields are set before this body runs, so back exists already. The condition is a function
    // because the flags change later.
    backKeys.updateBackKeyDownAction(this.back, () => !this.showIndicator && !this.isShowMessage)
  }

  readonly back = () => this.history.pop()

  /**
   * A failure of act ends here and doesn't reject, so callers have to react through afterFailure.
   */
  protected async attempt(act: () => Promise<unknown>, afterFailure?: () => void): Promise<void> {
    this.showIndicator = true
    try {
      await act()
      this.showIndicator = false
    } catch (reason) {
      this.showIndicator = false
      // If the user is elsewhere by now, no message appears and afterFailure isn't called.
      if (!this.history.isHere()) return
      this.isShowMessage = true
      await tellOfFailure(this.dialogs, reason, this.displayCode)
      this.isShowMessage = false
      afterFailure?.()
    }
  }

  /** For a dialog of this screen: what its buttons do closes it. */
  protected closing(act?: () => void): () => void {
    // The flag is set as soon as closing() is called, not when the button is pressed, so call it
    // while opening the dialog.
    this.isShowMessage = true
    return () => {
      this.isShowMessage = false
      act?.()
    }
  }
}
