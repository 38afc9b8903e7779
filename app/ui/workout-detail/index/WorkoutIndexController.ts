/*
 * Prepares the weather, the temperature and the counted figures of one workout for display. The
 * sport decides which figures are offered and in what order, and the detail decides which of them
 * are known. Values come formatted from the data service and the filters, while titles and the
 * temperature unit are translation keys. The getters compute anew on each read and store nothing,
 * so they follow the workout and detail they were given.
 */
import type { Component } from 'vue'
import Cloud from '~icons/tabler/cloud'
import Rain from '~icons/tabler/cloud-rain'
import Snow from '~icons/tabler/snowflake'
import Sun from '~icons/tabler/sun'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { TemperatureId } from '@/domain/entity/constant/settings'
import { Weather } from '@/domain/entity/constant/workoutEntry'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import workoutDetail from '@/domain/usecase/workout-detail/module'
import { partsOf, type Figure } from '@/domain/usecase/workout-detail/partsOfSport'
import type { WorkoutDetailDataUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailDataUseCaseServiceImplement'
import type { Filters } from '@/filter/Filters'

const titles: Readonly<Record<Figure, string>> = {
  calorie: 'STR_WORKOUT_DETAIL-059',
  steps: 'STR_WORKOUT_DETAIL-485',
  strokeRate: 'STR_WORKOUT_DETAIL-475',
  ascent: 'STR_WORKOUT_DETAIL-011',
  descent: 'STR_WORKOUT_DETAIL-013',
}

/**
 * Partial on purpose: a kind of weather without an entry gives no icon.
 */
const skies: { readonly [Sky in Weather]?: Component } = {
  [Weather.SUNNY]: Sun,
  [Weather.CLOUDY]: Cloud,
  [Weather.RAINY]: Rain,
  [Weather.SNOWY]: Snow,
}

export interface IndexBindings {
  readonly workout: WorkoutInformationData
  /**
   * Null when there is no detail; the figures are then an empty list.
   */
  readonly detail: WorkoutDetailInformationData | null
}

/** The weather, and what was counted over the whole workout. */
export class WorkoutIndexController {
  static readonly feature = workoutDetail
  /**
   * The names stand in the order of the first three constructor parameters. The bindings come
   * last, from whoever makes the controller, so a new service has to be added at the same place in
   * both.
   */
  static readonly inject = ['WorkoutDetailDataUseCaseService', 'ApplicationSettingCallService', 'filters'] as const

  constructor(
    private readonly data: WorkoutDetailDataUseCaseServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getTemperatureId'>,
    private readonly filters: Filters,
    private readonly given: IndexBindings,
  ) {}

  /** Nothing for a sport that has no such part. */
  get figures() {
    const { detail } = this.given
    const offered = partsOf(this.event)?.figures
    // Two kinds of nothing: undefined for a sport without figures, an empty list for a sport that
    // has them but no detail yet.
    if (!offered || !detail) return offered && []
    const units = this.data.getUnitData(this.event)
    const values = this.data.getPanelData(detail, this.event)
    // Calories of 0 are shown, steps of 0 are left out. Ascent and descent always stay and show
    // dashes when they were not measured.
    const isKnown: Readonly<Record<Figure, boolean>> = {
      calorie: typeof detail.calorie === 'number',
      steps: (detail.steps ?? 0) > 0,
      strokeRate: typeof detail.averagesStrokeRate === 'number',
      ascent: true,
      descent: true,
    }
    // `steps` comes after the spread, so that this text wins over one from the panel data.
    const texts = { ...values, steps: this.filters.steps(detail.steps, 'day', true) }
    return offered
      .filter((figure) => isKnown[figure])
      .map((figure) => ({
        title: titles[figure],
        value: texts[figure],
        // The title says it already.
        unit: figure === 'steps' ? undefined : units[figure],
      }))
  }

  /** Words of the user's own stand in place of a sign. */
  get weather(): { readonly icon?: Component; readonly text?: string } {
    const { weather, weatherText } = this.given.workout
    // An empty text counts as none and falls back to the sign. A missing weather is looked up as
    // `NONE`.
    return weatherText ? { text: weatherText } : { icon: skies[weather ?? Weather.NONE] }
  }

  get temperature(): { readonly text?: string; readonly value?: string; readonly unit?: string } {
    const { temperature, temperatureText } = this.given.workout
    // The user's words are returned alone, without value or unit.
    if (temperatureText) return { text: temperatureText }
    // Gives null for a missing temperature, which becomes a dash that still has its unit. A
    // temperature of 0 is a real value and goes on to the filter.
    const celsius = UnitConvertUtil.roundFractionDigits(temperature, 3)
    const scale = this.settings.getTemperatureId() === TemperatureId.CENT ? 'C' : 'F'
    const value = celsius === null ? '-' : this.filters.temperature(celsius, true)
    return { value, unit: `STR_WORKOUT_LIST-UNIT-TEMPERATURE-${scale}` }
  }

  private get event(): WorkoutEvent {
    // A workout without an event is treated as undefined sport, so the getters need no check of
    // their own.
    return this.given.workout.event ?? WorkoutEvent.UN_DEFINE
  }
}
