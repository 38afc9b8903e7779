/*
 * Gathers the filters of this folder in one object that can be injected. Most fields hold the
 * function that a factory returns when it is given the settings service; the rest need no settings
 * and are taken over as they are. The factories run once, when the object is built, but the length
 * filters ask for the unit system at each call, so a changed setting shows in the next text
 * without a new object.
 */
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { altitudeFilter, distanceFilter, pooldistanceFilter, poolsizeFilter } from './lengthFilters'
import {
  bodyfatFilter,
  calorieFilter,
  durationFilter,
  heartrateFilter,
  pitchFilter,
  remaindaysFilter,
  speedFilter,
  stepsFilter,
  strideFilter,
  strokecountFilter,
  strokerateFilter,
  swolfFilter,
  temperatureFilter,
  trainingEffectFilter,
  vo2maxFilter,
  weightFilter,
} from './measureFilters'
import { averagepaceFilter, averagepoolpaceFilter, paceFilter, poolpaceFilter } from './paceFilters'
import { deviceName, leftpad, pairingDevice } from './textFilters'
import { dayFilter, laptimeFilter, timeinterval, timepointFilter } from './timeFilters'

declare module '@/base/registry' {
  interface Services {
    filters: Filters
  }
}

/** From stored values to what is shown, in the user's units and language. Pages have them as `$filters`. */
export class Filters {
  /**
   * The one name stands for the one constructor parameter; a further parameter needs its name here
   * at the same position.
   */
  static readonly inject = ['ApplicationSettingCallService'] as const

  /**
   * The initializers rely on the settings parameter being assigned before they run. With
   * useDefineForClassFields and native class fields the order is the reverse, and this.settings
   * would still be undefined here.
   */
  readonly laptime = laptimeFilter(this.settings)
  readonly leftpad = leftpad
  readonly distance = distanceFilter(this.settings)
  readonly altitude = altitudeFilter(this.settings)
  readonly pace = paceFilter(this.settings)
  readonly averagepace = averagepaceFilter(this.settings)
  readonly speed = speedFilter(this.settings)
  readonly stride = strideFilter(this.settings)
  readonly temperature = temperatureFilter(this.settings)
  readonly weight = weightFilter(this.settings)
  readonly deviceName = deviceName
  readonly pairingDevice = pairingDevice
  readonly calorie = calorieFilter(this.settings)
  readonly steps = stepsFilter(this.settings)
  readonly pooldistance = pooldistanceFilter(this.settings)
  readonly poolpace = poolpaceFilter(this.settings)
  readonly strokerate = strokerateFilter(this.settings)
  readonly strokecount = strokecountFilter(this.settings)
  readonly swolf = swolfFilter(this.settings)
  readonly vo2max = vo2maxFilter(this.settings)
  readonly bodyfat = bodyfatFilter(this.settings)
  readonly heartrate = heartrateFilter(this.settings)
  readonly remaindays = remaindaysFilter(this.settings)
  readonly pitch = pitchFilter(this.settings)
  readonly duration = durationFilter(this.settings)
  /**
   * No call here: this is the filter itself and not a factory, as with leftpad, deviceName and
   * pairingDevice.
   */
  readonly timeinterval = timeinterval
  readonly timepoint = timepointFilter(this.settings)
  readonly day = dayFilter(this.settings)
  readonly averagepoolpace = averagepoolpaceFilter(this.settings)
  readonly poolsize = poolsizeFilter(this.settings)
  readonly trainingEffect = trainingEffectFilter(this.settings)

  constructor(private readonly settings: ApplicationSettingCallServiceImplement) {}
}
