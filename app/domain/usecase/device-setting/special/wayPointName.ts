import { converDataKeyStructure } from '@/domain/entity/deviceSetting/dataKeys'
import type { SettingsModel } from '@/domain/entity/deviceSetting/SettingsModel'
import type { WaypointFormat } from '@/domain/usecase/device-setting/formats/builtInFormats'

/** A point that was made on the watch has no name. The watch shows when it was made, as in "07.03_09.05". */
export function wayPointName(model: Pick<SettingsModel, 'getValue'>, keys: WaypointFormat): string {
  const read = (key: string) => String(model.getValue(converDataKeyStructure(key)))
  const { settingMonthKey, settingDayKey, settingHourKey, settingMinuteKey } = keys
  const [month, day, hour, minute] = [settingMonthKey, settingDayKey, settingHourKey, settingMinuteKey].map((key) =>
    read(key).slice(-2).padStart(2, '0'),
  )
  return read(keys.nameKey) || `${month}.${day}_${hour}.${minute}`
}
