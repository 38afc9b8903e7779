/*
 * Keeps the switches for sharing a workout and its map beside the values last saved. save copies
 * the switches into stored after a second; post and cancel both hand over stored, so an unsaved
 * change is left out.
 */
import { after } from '@/base/timers'
import type { SharePrompt } from '@/domain/usecase/shared/dialog/promptDialogs'

/** What of a workout is public. A change counts once it is saved. */
export class SnsDialogController {
  isWorkoutShared: boolean
  isMapShared: boolean
  isSaving = false
  /**
   * Spread into confirm and cancel, so the order counts.
   */
  private stored: readonly [isWorkoutShared: boolean, isMapShared: boolean]

  constructor(private readonly prompt: SharePrompt) {
    this.isWorkoutShared = prompt.isWorkoutShared
    this.isMapShared = prompt.isMapShared
    this.stored = [this.isWorkoutShared, this.isMapShared]
  }

  get isChanged(): boolean {
    return this.stored[0] !== this.isWorkoutShared || this.stored[1] !== this.isMapShared
  }

  get canPost(): boolean {
    // Goes by the saved value: a switch just turned on isn't enough.
    return !this.isSaving && this.stored[0]
  }

  /** There is no map without its workout. */
  shareWorkout(isShared: boolean): void {
    this.isWorkoutShared = isShared
    // Sharing the workout again doesn't bring the map back.
    if (!isShared) this.isMapShared = false
  }

  save(): void {
    this.isSaving = true
    after(1000, () => {
      this.stored = [this.isWorkoutShared, this.isMapShared]
      this.isSaving = false
    })
  }

  post(): void {
    this.prompt.confirm(...this.stored)
  }

  cancel(): void {
    this.prompt.cancel(...this.stored)
  }
}
