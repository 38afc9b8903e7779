import { translate } from '@/base/translation'
import type {
  InputDialog,
  TimeDelimiters,
  TimeRange,
  TimeRangeStrategy,
} from '@/domain/usecase/shared/dialog/InputDialogs'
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
  private readonly delimiters: TimeDelimiters = {
    hour: translate('STR_WORKOUT-DATA-TIME-DELIMITER-HOURS'),
    minute: translate('STR_WORKOUT-DATA-TIME-DELIMITER-MINUTES'),
    second: translate('STR_WORKOUT-DATA-TIME-DELIMITER-SECONDS'),
  }

  constructor(
    private readonly picker: CustomPickerServiceImplement,
    { data, buttons }: TimeRangeInput,
  ) {
    const { strategy, minTime, maxTime } = data
    this.strategy = strategy
    this.range = { minTime, maxTime }
    this.buttons = buttons(() => ({ ...this.range }))
  }

  text(end: End): string {
    const seconds = this.range[end]
    return seconds === undefined ? '' : this.strategy.measurementTimeString(seconds, this.delimiters)
  }

  choose(end: End): void {
    this.picker.custom(
      this.strategy.configOfMeasurementTimePickerForCustomPickerService(this.range[end], this.delimiters),
      (result) => {
        this.range[end] = this.strategy.resultValueOfMeasurementTimePickerForCustomPickerService(result)
      },
      { leftPad: 1, rightPad: 1 },
    )
  }

  clear(end: End): void {
    this.range[end] = undefined
  }
}
