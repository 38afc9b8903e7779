import type { DateTime } from '@/base/dates'
import type { PFDateTimeFormat, TemperatureId, TimeStyle, UnitSystem } from '@/domain/entity/constant/settings'
import { TemperatureInputMethod, Weather } from '@/domain/entity/constant/workoutEntry'
import { EditType, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { WorkoutEditStrategy } from './WorkoutEditStrategy'

/** How the user wants to read and type. */
export interface DisplaySetting {
  readonly unitSystem: UnitSystem
  readonly tense: TimeStyle
  readonly dateTimeFormat: PFDateTimeFormat
  readonly temperatureId: TemperatureId
}

/** A workout, or a whole session, while it is edited. All screens of an edit read and change this one. */
export class WorkoutEditViewModel {
  name = ''
  event = WorkoutEvent.RUN
  type = WorkoutType.OTHER
  /** Only its day counts, and only hour and minute of the next one. */
  startDate: DateTime | null = null
  startTime: DateTime | null = null
  measurementTime: number | null = null
  /** Only a watch measures it. */
  measurementTimeCentisecond = 0
  meterDistance: number | null = null
  weather = Weather.NONE
  weatherText = ''
  temperatureInputMethod = TemperatureInputMethod.NUMBER
  celsiusTemperature: number | null = null
  temperatureText = ''
  rank: number | null = null
  note = ''
  isShared = false
  isMapShared = false
  isNewWorkout = false
  isCustomWorkout = true
  isMultiSportsSummary = false
  /** One leg of a session. */
  isMultiSportChild = false
  editType = EditType.ALL_EDIT
  readonly strategy: WorkoutEditStrategy = new WorkoutEditStrategy(this)

  constructor(readonly setting: DisplaySetting) {}
}
