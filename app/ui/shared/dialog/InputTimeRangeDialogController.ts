/*
 * Holds a shortest and a longest time in seconds, either of which may be open. The strategy turns
 * seconds into text and opens the picker, whose callback writes straight into the range. The
 * buttons read a copy of the range when they ask for it.
 */
import type { InputDialog, TimeRange, TimeRangeStrategy } from '@/domain/usecase/shared/dialog/inputDialogs'
import type { DialogButton } from '@/domain/usecase/shared/dialog/openDialog'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import pickers from '@/domain/usecase/shared/picker/module'

type End = keyof TimeRange
export type TimeRangeInput = InputDialog<TimeRange & { readonly strategy: TimeRangeStrategy }, TimeRange>

export class InputTimeRangeDialogController {
  static readonly feature = pickers
  static readonly inject = ['customPickerService'] as const
  readonly buttons: readonly DialogButton[]
  private readonly range: TimeRange
  private readonly strategy: TimeRangeStrategy

  constructor(
    private readonly picker: CustomPickerServiceImplement,
    { data, buttons }: TimeRangeInput,
  ) {
    // The strategy is kept apart from the range, so that it isn't handed over with the result.
    const { strategy, minTime, maxTime } = data
    this.strategy = strategy
    this.range = { minTime, maxTime }
    this.buttons = buttons(() => ({ ...this.range }))
  }

  text(end: End): string {
    const seconds = this.range[end]
    // Compared with undefined, since 0 seconds is a time and has to show.
    return seconds === undefined ? '' : this.strategy.measurementTimeString(seconds)
  }

  choose(end: End): void {
    this.strategy.showMeasurementTimePicker(this.picker, this.range[end], (seconds) => (this.range[end] = seconds))
  }

  clear(end: End): void {
    this.range[end] = undefined
  }
}
