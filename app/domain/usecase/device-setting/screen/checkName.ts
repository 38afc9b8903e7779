import { isSettingTitleCompatibleCharacter } from '@/domain/entity/deviceSetting/DeviceSettingsUtility'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import { DeviceSettingsError, DeviceSettingsErrorCode as Code } from '@/domain/entity/error/DeviceSettingsError'

/** The watch ends a name with one character more. */
const MOST = 31
const settingName = 'STR_DEVSET_VALUE_SETTING_NAME'

/** What is wrong with a name that somebody gives a setting, or null. Capitals and blanks make another name. */
export function checkName(name: string, others: readonly string[]): DeviceSettingsError | null {
  if (!isSettingTitleCompatibleCharacter(name)) return new DeviceSettingsError(Code.ValidInputUnsupportCharactorError)
  if (name.length > MOST) {
    const info = { settingName, rangeMin: 1, rangeMax: MOST, unitType: SettingUnitType.noUnit }
    return new DeviceSettingsError(Code.ValidInputLengthOverError, info)
  }
  return others.includes(name) ? new DeviceSettingsError(Code.ValidDuplicateNameError) : null
}
