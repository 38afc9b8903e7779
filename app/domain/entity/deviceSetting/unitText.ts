import { translate } from '@/base/translation'
import { converDataKeyStructure } from './dataKeys'
import { DataClass } from './DeviceSettingConst'
import type { SettingsModel } from './SettingsModel'

/** What a setting is measured in. */
export enum SettingUnitType {
  noUnit = 0,
  cm_inch = 10,
  m_yard = 11,
  km_mile = 12,
  kg_lb = 20,
  pace = 30,
  speed = 31,
  tempo = 40,
  /** These two are seconds. */
  mmss_time = -1,
  hhmm_time = -2,
}

const { key, index } = DataClass
const distanceUnit = converDataKeyStructure(key.system.distanceUnit)
const poolSizeUnit = converDataKeyStructure(key.Measurement.poolSizeUnit, index.poolswim.value)

const units: Readonly<Partial<Record<SettingUnitType, readonly [metric: string, imperial: string]>>> = {
  [SettingUnitType.cm_inch]: ['CENTI_METER', 'INCH'],
  [SettingUnitType.m_yard]: ['METER', 'YARD'],
  [SettingUnitType.km_mile]: ['KILO_METER', 'MILE'],
  [SettingUnitType.kg_lb]: ['KILO_GRAM', 'POUND'],
  [SettingUnitType.pace]: ['PER_KILO_METER', 'PER_MILE'],
  [SettingUnitType.speed]: ['KILO_METER_PER_HOUR', 'MILE_PER_HOUR'],
  [SettingUnitType.tempo]: ['BPM', 'BPM'],
}

/** In the units that the watch is set to, whatever the app shows elsewhere. Empty for what has none. */
export function unitText(model: Pick<SettingsModel, 'getValue'>, unitType: SettingUnitType): string {
  const texts = units[unitType]
  if (!texts) return ''
  const isImperial = Number(model.getValue(unitType === SettingUnitType.m_yard ? poolSizeUnit : distanceUnit)) === 1
  return translate(`STR_DEVSET_UNIT_${texts[isImperial ? 1 : 0]}`)
}
