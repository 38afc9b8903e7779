/*
 * Shows the edit that the use case service holds, and writes what is entered back into it. The
 * constructor takes an edit that is already there or reads one first. The number fields hold what
 * the user sees, and the typed handlers convert it into the metres and degrees Celsius of the
 * edit. The screen is left through cancel, or through completeHandler, which validates, saves and
 * then leaves. Reading and saving both run in whileBusy, which shows the indicator and reports
 * failures.
 */
import { DateTime, formatDate, isoDay, localDate } from '@/base/dates'
import type { Parameters } from '@/base/location'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { CalendarModalUseCaseServiceImplement } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import workoutEdit from '@/domain/usecase/workout-edit/module'
import type { WorkoutEditStrategy } from '@/domain/usecase/workout-edit/WorkoutEditStrategy'
import type { WorkoutEditUseCaseServiceImplement } from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'
import type { WorkoutEditViewModel } from '@/domain/usecase/workout-edit/WorkoutEditViewModel'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'

/** Adds a workout, or changes one. All that is entered goes into the edit, which outlives the way to the memo and back. */
export class WorkoutEditController {
  static readonly feature = workoutEdit
  static readonly inject = [
    'workoutEditUseCaseService',
    'modalDialogService',
    'customPickerService',
    'calendarModalUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /** None before it is read. */
  workout: WorkoutEditViewModel | null = null
  showIndicator = false
  /**
   * These hold values in the units of the strategy, so they must be set anew when the edit or its
   * unit changes.
   */
  readonly distance = new InputTypeNumberElementModel()
  readonly temperature = new InputTypeNumberElementModel()
  readonly rank = new InputTypeNumberElementModel()

  constructor(
    private readonly edit: WorkoutEditUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly pickers: CustomPickerServiceImplement,
    private readonly calendar: CalendarModalUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKeys: BackKeyService,
    { memo }: Parameters,
  ) {
    // The condition holds the back key off while a save is under way.
    backKeys.updateBackKeyDownAction(this.cancel, () => !this.isSaving)
    // An edit is there already when the user returns from the memo. Reading again would replace
    // what has been entered.
    if (edit.workoutEditViewModel) this.show(edit.workoutEditViewModel)
    else void this.read(memo !== undefined)
  }

  /** What can be done with it. */
  get strategy(): WorkoutEditStrategy {
    // Needs a workout, so nothing may ask for it before show has run.
    return this.workout!.strategy
  }

  /** Nobody leaves meanwhile; whoever still waits for the workout may. */
  get isSaving(): boolean {
    // With no workout yet, the indicator belongs to the first read, which may be abandoned.
    return this.showIndicator && this.workout !== null
  }

  readonly cancel = () => {
    // A failed read also ends here, perhaps after the user has gone; a pop would then take away
    // some other screen.
    if (!this.history.isHere()) return
    void this.edit.cancel()
    this.leave()
  }

  readonly completeHandler = async () => {
    // Refuses a second tap during a save, and a tap during the first read, when there is no
    // strategy to validate with.
    if (this.showIndicator || !this.history.isHere()) return
    const problem = this.strategy.validate(this)
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    await this.whileBusy(async () => {
      // If this fails, leave is skipped and the screen stays with all that was entered.
      await this.edit.complete()
      this.leave()
    })
  }

  readonly openMemo = () => this.history.push('/workout-edit-text', 'pushFromBottomAnimation')

  /**
   * Takes just the members that were chosen. The metres stay as they are when the sport changes;
   * the number in the field is worked out from them again.
   */
  choose(chosen: Partial<Pick<WorkoutEditViewModel, 'event' | 'type' | 'weather' | 'temperatureInputMethod'>>): void {
    Object.assign(this.workout!, chosen)
    // Another sport may have another unit.
    if ('event' in chosen) this.showDistance()
  }

  readonly distanceTyped = () => {
    this.workout!.meterDistance = this.strategy.distance.meterValueFromValue(this.distance.value)
  }
  /**
   * The text counts only where the strategy wants words; otherwise the number is taken from the
   * field.
   */
  readonly temperatureTyped = (text: string) => {
    const { workout, strategy } = this
    if (strategy.temperatureIsText()) workout!.temperatureText = text
    else workout!.celsiusTemperature = strategy.numberTemperature.celsiusValueFromValue(this.temperature.value)
  }
  readonly rankTyped = () => {
    // An emptied field is kept as null, while a 0 stays 0.
    this.workout!.rank = this.rank.value ?? null
  }

  /** When it began and how long it took, each with the way to change it. */
  get times() {
    const { startDate, startTime, measurementTime } = this.workout!
    const { time } = this.strategy
    return [
      { title: 'STR_SLEEP_INPUT-003', text: time.dateString(startDate), pick: this.pickDate },
      { title: 'workoutEdit.start', text: time.startTimeString(startTime), pick: this.pickStartTime },
      { title: 'STR_WORKOUT_LIST-022', text: time.measurementTimeString(measurementTime), pick: this.pickDuration },
    ]
  }

  private readonly pickDate = () => {
    const workout = this.workout!
    const choose = (day: DateTime) => (workout.startDate = this.strategy.time.roundDate(day, DateTime.local()))
    this.calendar.openCalendarModal(choose, () => {}, workout.startDate)
  }

  private readonly pickStartTime = () => {
    const workout = this.workout!
    const [day, time] = [workout.startDate ?? DateTime.local(), workout.startTime ?? DateTime.local()]
    // The picker gives a time without a day, so it is joined to the start date, or to today where
    // none is set.
    const choose = (chosen: string) => (workout.startTime = localDate(`${isoDay(day)}T${chosen}`))
    this.pickers.timeOfDay(formatDate(time, 'HH:mm'), workout.setting.tense, choose)
  }

  private readonly pickDuration = () => {
    const workout = this.workout!
    this.strategy.time.showMeasurementTimePicker(this.pickers, workout.measurementTime, (measurementTime) =>
      Object.assign(workout, { measurementTime, measurementTimeCentisecond: 0 }),
    )
  }

  private showDistance(): void {
    this.distance.value = this.strategy.distance.valueFromMeterValue(this.workout!.meterDistance)
  }

  private show(workout: WorkoutEditViewModel): void {
    // Must come first, since the strategy used below is read from this field.
    this.workout = workout
    this.showDistance()
    this.temperature.value = this.strategy.numberTemperature.valueFromCelsiusValue(workout.celsiusTemperature)
    this.rank.value = workout.rank
  }

  /** Whoever wants the memo comes back from it to everything else. */
  private async read(isForMemo: boolean): Promise<void> {
    const isRead = await this.whileBusy(async () => this.show(await this.edit.getWorkoutEditViewModelAsync()))
    // whileBusy has dealt with the message, and without a workout there is nothing to stay for.
    if (!isRead) return this.cancel()
    if (!isForMemo || !this.history.isHere()) return
    // Puts the plain route in place of the one that asked for the memo, so the way back from the
    // memo ends at the form.
    this.history.replace('/workout-edit')
    this.history.visit().push('/workout-edit-text', 'noAnimation')
  }

  /** Answers whether it went well. If not, the user has been told. */
  private async whileBusy(work: () => Promise<void>): Promise<boolean> {
    this.showIndicator = true
    try {
      // Lowered as soon as the work settles, so the indicator is gone before a failure's dialog is
      // awaited.
      await work().finally(() => (this.showIndicator = false))
      return true
    } catch (reason) {
      // On a screen that has been left no dialog opens, but the answer is still false.
      if (this.history.isHere()) await tellOfFailure(this.dialogs, reason, DisplayCode.WORKOUT_EDIT)
      return false
    }
  }

  private leave(): void {
    this.history.pop('popToBottomAnimation')
  }
}
