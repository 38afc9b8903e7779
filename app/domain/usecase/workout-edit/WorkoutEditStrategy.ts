/*
 * Answers what the edit screens ask about one view model: which fields can be changed, which
 * sports and types can be chosen, and what is wrong with the entries. It keeps nothing but the
 * model and works out an answer afresh on a call, so a change of sport or weather shows in the
 * next one. Validation builds on the other answers, and passes over a name or a text that isn't in
 * use.
 */
import { TemperatureInputMethod, Weather } from '@/domain/entity/constant/workoutEntry'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { EditType, WorkoutEvent, type WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { SettingOption } from '@/domain/usecase/settings/ApplicationSettingOptions'
import { DistanceStrategy } from './DistanceStrategy'
import { numberMessage, textMessage, type NumberEntry } from './entryMessages'
import { NumberTemperatureStrategy } from './NumberTemperatureStrategy'
import { TimeStrategy } from './TimeStrategy'
import { WorkoutEditOptions } from './WorkoutEditOptions'
import type { WorkoutEditViewModel } from './WorkoutEditViewModel'

/** What of a workout can be changed, and into what. The answers go by what is chosen for it at the moment. */
export class WorkoutEditStrategy {
  /**
   * The model creates this while its own fields are still being set, so only the reference is kept
   * here and read later.
   */
  constructor(private readonly workout: WorkoutEditViewModel) {}

  get distance(): DistanceStrategy {
    const { event, editType, setting } = this.workout
    return DistanceStrategy.create(event, setting.unitSystem, isSwimBasedEvent(event), editType)
  }

  get time(): TimeStrategy {
    const { dateTimeFormat, tense } = this.workout.setting
    return TimeStrategy.create(dateTimeFormat, tense)
  }

  get numberTemperature(): NumberTemperatureStrategy {
    return new NumberTemperatureStrategy(this.workout.setting.temperatureId)
  }

  /** A leg goes by the name of its session. */
  isNameEditable(): boolean {
    return !this.workout.isMultiSportChild
  }

  isEventEditable(): boolean {
    return !this.workout.isMultiSportsSummary
  }

  /**
   * Of what a watch recorded, a run or a whole session passes, a leg doesn't.
   */
  isTypeEditable(): boolean {
    return !this.workout.isCustomWorkout && !this.workout.isMultiSportChild
  }

  /** When it began, and how long it took. */
  isTimeEditable(): boolean {
    return this.workout.editType === EditType.ALL_EDIT
  }

  isRace(): boolean {
    return WorkoutInformationData.isRace(this.workout.type)
  }

  weatherIsText(): boolean {
    return this.workout.weather === Weather.TEXT
  }

  temperatureIsText(): boolean {
    return this.workout.temperatureInputMethod === TemperatureInputMethod.TEXT
  }

  /** What was recorded in the water stays there. */
  eventSelectOption(): readonly SettingOption<WorkoutEvent>[] {
    // The order counts: a new workout gets the full list even when it is a swim, as nothing is
    // recorded yet. A stored swim that is a leg ends at
    // `EVENT_FOR_MULTISPORTS_CHILD_SWIMMING_BASED`.
    const { event, isNewWorkout, isMultiSportChild, isMultiSportsSummary } = this.workout
    if (isNewWorkout) return WorkoutEditOptions.EVENT_FOR_WORKOUT_ADD
    if (isMultiSportsSummary) return WorkoutEditOptions.EVENT_FOR_MULTISPORTS_SUMMARY
    const kind = isMultiSportChild ? 'EVENT_FOR_MULTISPORTS_CHILD' : 'EVENT'
    return WorkoutEditOptions[isSwimBasedEvent(event) ? (`${kind}_SWIMMING_BASED` as const) : kind]
  }

  typeSelectOption(): readonly SettingOption<WorkoutType>[] {
    return WorkoutEditOptions[this.workout.isMultiSportsSummary ? 'TYPE_FOR_MULTISPORTS_SUMMARY' : 'TYPE']
  }

  /** A key, if there is anything to say to who chooses. */
  typeDescription(): string | null {
    // A leg or a workout by hand leaves here, so the hint for a run is only given where the type
    // can be changed.
    if (!this.isTypeEditable()) return null
    if (this.workout.isMultiSportsSummary) return 'STR_EDITWORKOUTADD-004'
    return this.workout.event === WorkoutEvent.RUN ? 'STR_EDITWORKOUTADD-003' : null
  }

  /** The first thing that is wrong, or null. */
  validate(typed: Readonly<Record<'distance' | 'temperature' | 'rank', NumberEntry>>): string | null {
    // `??` stops at the first message, so the order below is the order in which faults are told.
    // An empty text counts as no entry, which is why '' stands in for a name or weather text that
    // isn't asked for: a leg called 'X' passes, though two characters are the least.
    const { name, weatherText, temperatureText, note } = this.workout
    const temperature = 'STR_WORKOUT_LIST-030'
    return (
      textMessage('STR_WORKOUT_LIST-020', this.isNameEditable() ? name : '', 50, 2) ??
      this.distance.validate(typed.distance.value, typed.distance.text) ??
      textMessage('STR_WORKOUT_LIST-029', this.weatherIsText() ? weatherText : '', 100) ??
      (this.temperatureIsText()
        ? textMessage(temperature, temperatureText, 100)
        : numberMessage(temperature, typed.temperature, this.numberTemperature.valueRange())) ??
      numberMessage('STR_WORKOUT_LIST-031', typed.rank, { min: 1, max: 99_999, digits: 0 }) ??
      this.validateNote(note)
    )
  }

  validateNote(note: string): string | null {
    return textMessage('STR_WORKOUT_LIST-032', note, 1000)
  }
}
