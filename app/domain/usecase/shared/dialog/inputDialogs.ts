import type { DateTime } from '@/base/dates'
import { nextTick } from '@/base/timers'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import type { MessageDialogs } from './MessageDialogs'
import { dialogButton, openDialog, type Action, type DialogButton } from './openDialog'

export interface DateRange {
  customStartDate?: DateTime
  customEndDate?: DateTime
}

/** In the unit of the caller's strategy. Null sets no bound; absent is text that is no number. */
export interface DistanceRange {
  minDistance?: number | null
  maxDistance?: number | null
}

export interface DistanceRangeStrategy {
  /** The key of the unit's name. */
  unitString(): string
  valueRange(): { readonly min: number; readonly max: number }
  /** The message for what is wrong with the value or with the text as it was typed, or null. */
  validate(value: number | undefined, fieldText: string): string | null
}

/** Whole seconds. */
export interface TimeRange {
  minTime?: number
  maxTime?: number
}

export interface TimeRangeStrategy {
  measurementTimeString(seconds: number): string
  showMeasurementTimePicker(
    pickers: CustomPickerServiceImplement,
    seconds: number | undefined,
    callback: (seconds: number) => void,
  ): void
}

export interface BirthDate {
  readonly year: number | null
  /** From 0 for January. */
  readonly month: number | null
  readonly date: number | null
}

/** What the page of an input dialog is given. */
export interface InputDialog<Data, Result> {
  readonly data: Data
  /** They read the result when they are tapped. */
  readonly buttons: (read: () => Result) => DialogButton[]
}

type InputArguments<Data, Result> = [
  data: Data,
  cancelAction: Action,
  cancelButtonTitle: string,
  confirmAction: (result: Result) => void,
  confirmButtonTitle: string,
]

type DistanceArguments = InputArguments<DistanceRange & { strategy: DistanceRangeStrategy }, DistanceRange>

/** Small forms that hand back what was entered and store nothing. */
export const inputDialogs = (dialogs: MessageDialogs) => ({
  inputDateRangeDialogOpen: (...given: InputArguments<DateRange, DateRange>) =>
    openInput('input-date-range-dialog', given),

  inputDistanceRangeDialogOpen: (...given: DistanceArguments) => inputDistanceRangeDialogOpen(dialogs, ...given),

  inputTimeRangeDialogOpen: (...given: InputArguments<TimeRange & { strategy: TimeRangeStrategy }, TimeRange>) =>
    openInput('input-time-range-dialog', given),

  /** Whether there is such a day is for the caller to judge. */
  inputBirthDateDialogOpen: (...given: InputArguments<BirthDate | null, BirthDate>) =>
    openInput('input-birth-date-dialog', given, true),
})

/** A wrong entry is explained, then the dialog returns with what was entered. */
function inputDistanceRangeDialogOpen(dialogs: MessageDialogs, ...given: DistanceArguments): void {
  const [data, cancelAction, cancelTitle, confirmAction, confirmTitle] = given
  const confirm = ({ problem, ...range }: DistanceRange & { problem: string | null }): void => {
    if (!problem) return confirmAction(range)
    const entered = { ...data, ...range }
    const reopen = (): void =>
      inputDistanceRangeDialogOpen(dialogs, entered, cancelAction, cancelTitle, confirmAction, confirmTitle)
    dialogs.validationErrorDialogOpen(problem, () => nextTick(reopen))
  }
  openInput('input-distance-range-dialog', [data, cancelAction, cancelTitle, confirm, confirmTitle])
}

function openInput<Data, Result>(
  page: string,
  [data, cancelAction, cancelTitle, confirmAction, confirmTitle]: InputArguments<Data, Result>,
  staysWhileConfirming = false,
): void {
  openDialog<InputDialog<Data, Result>>(page, ({ end, endAfter }) => ({
    data,
    buttons(read) {
      const confirm = (): void => confirmAction(read())
      return [
        dialogButton(confirmTitle, staysWhileConfirming ? endAfter(confirm) : end(confirm)),
        dialogButton(cancelTitle, end(cancelAction), 'refuse'),
      ]
    },
  }))
}
