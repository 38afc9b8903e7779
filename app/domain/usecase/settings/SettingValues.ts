/*
 * Groups personal data, units and display formats in one mutable record. Its fields are all
 * optional, so a new instance is valid while empty, and readers must expect undefined in each.
 */
import type { DateTime } from '@/base/dates'
import type {
  LanguageCode,
  PFDateTimeFormat,
  PressureId,
  SexId,
  TemperatureId,
  TimeStyle,
  Timezone,
  UnitSystem,
  WeekdayId,
} from '@/domain/entity/constant/settings'

/** What a user can set, apart from the country. */
export class SettingValues {
  dateOfBirth?: DateTime
  sex?: SexId
  /** Centimetres. */
  height?: number
  /** Kilograms. */
  weight?: number
  language?: LanguageCode
  weekdayId?: WeekdayId
  dateTimeFormat?: PFDateTimeFormat
  unitSystem?: UnitSystem
  temperatureId?: TemperatureId
  pressureId?: PressureId
  timeZone?: Timezone
  timeStyle?: TimeStyle
}
