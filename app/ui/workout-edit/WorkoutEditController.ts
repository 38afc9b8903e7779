import { DateTime, formatDate, isoDay, localDate } from '@/base/dates'
import type { Parameters } from '@/base/location'
import type { TemperatureInputMethod, Weather } from '@/domain/entity/constant/workoutEntry'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import type { CalendarModalUseCaseServiceImplement } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import workoutEdit from '@/domain/usecase/workout-edit/module'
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
  workout = this.edit.workoutEditViewModel
  showIndicator = false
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
    backKeys.updateBackKeyDownAction(this.cancel, () => !this.showIndicator)
    if (this.workout) this.showNumbers(this.workout)
    else void this.read(memo !== undefined)
  }

  readonly cancel = () => {
    void this.edit.cancel()
    this.leave()
  }

  readonly completeHandler = async () => {
    if (this.showIndicator) return
    const problem = this.workout!.strategy.validate(this)
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    await this.whileBusy(async () => {
      await this.edit.complete()
      this.leave()
    })
  }

  readonly openMemo = () => this.history.push('/workout-edit-text', 'pushFromBottomAnimation')

  readonly chooseEvent = (event: WorkoutEvent) => this.choose({ event })
  readonly chooseType = (type: WorkoutType) => this.choose({ type })
  readonly chooseWeather = (weather: Weather) => this.choose({ weather })
  readonly chooseTemperatureInputMethod = (temperatureInputMethod: TemperatureInputMethod) =>
    this.choose({ temperatureInputMethod })

  readonly distanceTyped = () => {
    const { workout } = this
    workout!.meterDistance = workout!.strategy.distance.meterValueFromValue(this.distance.value)
  }
  readonly temperatureTyped = (text: string) => {
    const { workout } = this
    const { numberTemperature } = workout!.strategy
    if (workout!.strategy.temperatureIsText()) workout!.temperatureText = text
    else workout!.celsiusTemperature = numberTemperature.celsiusValueFromValue(this.temperature.value)
  }
  readonly rankTyped = () => {
    this.workout!.rank = this.rank.value ?? null
  }

  /** When it began and how long it took, each with the way to change it. */
  get times() {
    const { strategy, startDate, startTime, measurementTime } = this.workout!
    const { time } = strategy
    return [
      { title: 'STR_SLEEP_INPUT-003', text: time.dateString(startDate), pick: this.pickDate },
      { title: 'workoutEdit.start', text: time.startTimeString(startTime), pick: this.pickStartTime },
      { title: 'STR_WORKOUT_LIST-022', text: time.measurementTimeString(measurementTime), pick: this.pickDuration },
    ]
  }

  private readonly pickDate = () => {
    const workout = this.workout!
    const choose = (day: DateTime) => (workout.startDate = workout.strategy.time.roundDate(day, DateTime.local()))
    this.calendar.openCalendarModal(choose, () => {}, workout.startDate)
  }

  private readonly pickStartTime = () => {
    const workout = this.workout!
    const [day, time] = [workout.startDate ?? DateTime.local(), workout.startTime ?? DateTime.local()]
    const choose = (chosen: string) => (workout.startTime = localDate(`${isoDay(day)}T${chosen}`))
    this.pickers.timeOfDay(formatDate(time, 'HH:mm'), workout.setting.tense, choose)
  }

  private readonly pickDuration = () => {
    const workout = this.workout!
    workout.strategy.time.showMeasurementTimePicker(this.pickers, workout.measurementTime, (measurementTime) =>
      Object.assign(workout, { measurementTime, measurementTimeCentisecond: 0 }),
    )
  }

  /** A sport may have another unit. */
  private choose(chosen: Partial<WorkoutEditViewModel>): void {
    this.showNumbers(Object.assign(this.workout!, chosen))
  }

  private showNumbers({ strategy, meterDistance, celsiusTemperature, rank }: WorkoutEditViewModel): void {
    this.distance.value = strategy.distance.valueFromMeterValue(meterDistance)
    this.temperature.value = strategy.numberTemperature.valueFromCelsiusValue(celsiusTemperature)
    this.rank.value = rank
  }

  /** Whoever wants the memo comes back from it to everything else. */
  private async read(isForMemo: boolean): Promise<void> {
    const isRead = await this.whileBusy(async () => {
      this.workout = await this.edit.getWorkoutEditViewModelAsync()
      this.showNumbers(this.workout)
    })
    if (!isRead) return this.cancel()
    if (!isForMemo) return
    this.history.replace('/workout-edit')
    this.history.push('/workout-edit-text', 'noAnimation')
  }

  /** Answers whether it went well. If not, the user has been told. */
  private async whileBusy(work: () => Promise<void>): Promise<boolean> {
    this.showIndicator = true
    try {
      await work()
      return true
    } catch (reason) {
      this.showIndicator = false
      await tellOfFailure(this.dialogs, reason, DisplayCode.WORKOUT_EDIT)
      return false
    } finally {
      this.showIndicator = false
    }
  }

  private leave(): void {
    this.history.pop('popToBottomAnimation')
  }
}
