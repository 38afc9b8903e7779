import type { DataKeyStructureInterface, SettingValue } from './dataKeys'

/** What conversions and limits ask of the settings that are being edited. */
export interface SettingsModel {
  /** In the unit and form of the screens; the empty text where there is none. */
  getValue(dataKey: DataKeyStructureInterface): SettingValue
  setValue(dataKey: DataKeyStructureInterface, value: SettingValue): void
  getRawValue(dataKey: DataKeyStructureInterface): SettingValue
  /** How many records a list has. */
  getAddedCount(addKey: DataKeyStructureInterface): number
}
