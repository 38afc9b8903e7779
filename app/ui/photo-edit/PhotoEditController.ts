/*
 * Runs the screen on which a workout's figures are laid over a photo and the result is shared.
 * Mounting builds the canvas, then starts loading the frames and asking for a photo, neither
 * waiting for the other. While a photo is awaited, isLoading holds back another choice of photo or
 * frame, posting and the back key. A running number tells the latest choice of a photo from
 * outdated ones. Posting needs a photo that has been shown, and may end in a request for a review.
 */
import { isPhone, onShellEvent } from '@/base/shell'
import { after } from '@/base/timers'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { Frame } from '@/domain/usecase/photo-edit/frames'
import photoEdit from '@/domain/usecase/photo-edit/module'
import type { PhotoEditUseCaseServiceImplement } from '@/domain/usecase/photo-edit/PhotoEditUseCaseServiceImplement'
import type { ReviewPrompterUseCaseServiceImplement } from '@/domain/usecase/review-prompt/ReviewPrompterUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { EVENT_CATEGORY } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import type { WorkoutEditUseCaseServiceImplement } from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'
import { PhotoCanvas } from './PhotoCanvas'

/** The phone may never say that nobody chose a photo. */
const PHOTO_SELECTION_TIMEOUT = 10_000
/** Who comes back sooner has hardly posted anything. */
const LEAST_POSTING = 30_000

/** A photo with the figures of a workout, to show to others. It asks for a photo first. */
export class PhotoEditController {
  static readonly feature = photoEdit
  static readonly inject = [
    'photoEditUseCaseService',
    'workoutEditUseCaseService',
    'reviewPrompterUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  frames: readonly Frame[] = []
  frame?: Frame
  /** Without one there is nothing to stay for. */
  hasPhoto = false
  isLoading = false
  private canvas?: PhotoCanvas
  /** What becomes of an earlier choice is for nobody. */
  private choice = 0
  private stopWaiting?: () => void
  private stopListening?: () => void

  constructor(
    private readonly useCase: PhotoEditUseCaseServiceImplement,
    private readonly editing: Pick<WorkoutEditUseCaseServiceImplement, 'isMultiSportsSummary' | 'cancel'>,
    private readonly reviews: Pick<ReviewPrompterUseCaseServiceImplement, 'requestReview'>,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    /** For the photo, and for the frame over it. */
    private readonly layers: () => [HTMLElement, HTMLCanvasElement],
  ) {
    // Class fields are set before the constructor's body runs, so back exists by now, and as an
    // arrow function it keeps its this.
    backKey.updateBackKeyDownAction(this.back)
  }

  mounted(): void {
    this.canvas = new PhotoCanvas(...this.layers())
    void this.loadFrames()
    void this.changePhoto()
  }

  /**
   * Raising the number outdates a choice still under way, so an address that arrives later isn't
   * handed to the closed canvas.
   */
  ended(): void {
    this.choice++
    this.stopWaiting?.()
    this.stopListening?.()
    this.canvas?.close()
  }

  readonly back = (): void => {
    if (!this.isLoading) this.leave()
  }

  changeFrame(frame: Frame): void {
    if (this.isLoading || frame === this.frame) return
    this.frame = frame
    void this.canvas?.showFrame(frame)
  }

  async changePhoto(): Promise<void> {
    if (this.isLoading) return
    const choice = ++this.choice
    this.isLoading = true
    // When time is up only the lock opens; the choice stays valid. A photo that comes after 12
    // seconds is still shown, unless a newer choice or leaving has raised the number.
    this.stopWaiting = after(PHOTO_SELECTION_TIMEOUT, () => (this.isLoading = false))
    try {
      const address = await this.useCase.requestGetLocalImage()
      // An outdated choice must touch neither the timer nor isLoading, which may belong to a newer
      // one. If choice 1 runs out of time and choice 2 begins, 1 finds 1 !== 2 on its return and
      // ends here.
      if (choice !== this.choice) return
      this.stopWaiting()
      // The timer may have opened the lock already, so it is closed again while the photo is put
      // on the canvas.
      this.isLoading = true
      await this.canvas!.showPhoto(address)
      this.hasPhoto = true
    } catch (error) {
      if (choice !== this.choice) return
      this.stopWaiting()
      // Leaving waits until the failure has been told. With an earlier photo on the canvas the
      // user stays.
      await this.tell(error)
      if (!this.hasPhoto) this.leave()
    }
    this.isLoading = false
  }

  async post(): Promise<void> {
    if (this.isLoading || !this.hasPhoto) return
    // Has to come before sharing: the time counts from here, and on Android the listener must be
    // in place before the app comes back.
    const askForReview = this.prepareReview()
    try {
      const isDone = await this.useCase.sharePhoto(this.canvas!.compose())
      if (isDone && isPhone('iOS')) askForReview()
    } catch (error) {
      void this.tell(error)
    }
  }

  private async loadFrames(): Promise<void> {
    const category = this.editing.isMultiSportsSummary() ? EVENT_CATEGORY.MULTI_SPORTS_ALL : EVENT_CATEGORY.OTHER
    try {
      this.frames = await this.useCase.createFrames(category)
      // The first frame is the one chosen at the start. An empty list leaves frame undefined, and
      // nothing is drawn.
      this.frame = this.frames[0]
      if (this.frame) await this.canvas!.showFrame(this.frame)
    } catch (error) {
      void this.tell(error)
    }
  }

  /** Android only tells that its sheet has opened; there somebody has posted when the app comes back. */
  private prepareReview(): () => void {
    const posted = Date.now()
    const ask = (): void => {
      if (Date.now() - posted >= LEAST_POSTING) void this.reviews.requestReview()
    }
    if (isPhone('Android')) {
      // Only the listener of the latest posting remains; otherwise one return to the app could ask
      // several times.
      this.stopListening?.()
      this.stopListening = onShellEvent('resume', () => {
        // The first return ends the listening, whether it asks or not: after 12 seconds it
        // doesn't, after 45 it does.
        this.stopListening?.()
        ask()
      })
    }
    return ask
  }

  private leave(): void {
    this.choice++
    void this.editing.cancel()
    this.history.pop('popToBottomAnimation')
  }

  private tell(error: unknown): Promise<void> {
    return tellOfFailure(this.dialogs, error, DisplayCode.PHOTO_EDIT)
  }
}
