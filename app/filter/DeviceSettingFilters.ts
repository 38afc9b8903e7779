import { translate, writeDecimal } from '@/base/translation'
import { TIMEINTERVAL, TIMEPOINT } from '@/domain/entity/constant/limits'
import type { SettingsModel } from '@/domain/entity/deviceSetting/SettingsModel'
import { unitText, type SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type { Value } from './measure'
import { twoDigits, writeClock } from './timeFilters'

declare module '@/base/registry' {
  interface Services {
    deviceSettingFilters: DeviceSettingFilters
  }
}

/** Settings of the watch as they are shown, in its own units. They come with its screens, and so stand apart. */
export class DeviceSettingFilters {
  static readonly inject = ['DataClassDtoService'] as const

  constructor(private readonly model: SettingsModel) {}

  /** The unit alone for the empty text. */
  deviceSettingUnit<Shown extends string | number>(value: Shown, unitType: SettingUnitType): Shown | string {
    const unit = unitText(this.model, unitType)
    if (!unit) return value
    return (typeof value === 'number' ? writeDecimal(value) : value) + unit
  }

  /** A time of day, given as hour × 100 + minute. */
  deviceSettingTime(time: Value): string {
    return writeTime(time, true)
  }

  deviceSettingTime24(time: Value): string {
    return writeTime(time, false)
  }

  /** Seconds as hours and minutes, named by the greater of the two: "01:30 min" would be a minute and a half. */
  deviceSettingTimeMinute(seconds: Value): string {
    const [hours, minutes] =
      seconds === null || seconds === undefined
        ? [TIMEINTERVAL.NULLSTRING, TIMEINTERVAL.NULLSTRING]
        : [twoDigits(seconds / 3600), twoDigits((seconds % 3600) / 60)]
    return `${hours}${translate('STR_DEVSET_UNIT_COLON')}${minutes} ${translate('STR_DAILY_ACTIVITY-HOURS')}`
  }
}

const writeTime = (time: Value, is12Hours: boolean): string =>
  time === null || time === undefined
    ? TIMEPOINT.NULLSTRING
    : writeClock({ hour: Math.floor((time % 10_000) / 100), minute: time % 100 }, is12Hours)
