import { modelNamed } from '@/domain/entity/device/models'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { SettingValue } from './dataKeys'
import { DeviceSettingType } from './DeviceSettingType'

/** What the files in `resource/device-setting/` describe: all classes; the classes, the cells and the screens of a watch. */
export enum SettingsFileType {
  structure = 0,
  dclsid = 1,
  uictrl = 2,
  uitrans = 3,
}

/** Watches that differ only in where they are sold have the same settings. */
export const convertModelName = (modelName: string): string => modelNamed(modelName)?.settings?.name ?? modelName

/** Empty where the watch, or its firmware, is none that we know. Versions are decimals: 1.10 is older than 1.9. */
export function getJSONFileName(fileType: SettingsFileType, modelName: string, firmwareVersion: string): string {
  if (fileType === SettingsFileType.structure) return 'DataStructure.json'
  const isOfScreens = fileType !== SettingsFileType.dclsid
  const files = modelNamed(modelName)?.settings?.files.find(
    ({ from, hasNoScreens }) => from <= Number(firmwareVersion) && !(isOfScreens && hasNoScreens),
  )
  const kind = SettingsFileType[fileType].toUpperCase()
  return files ? `${kind}_${convertModelName(modelName)}_${files.version}.json` : ''
}

/** Whether the watch tells which of its settings were changed, so that the others needn't be read again. */
export function isCacheSupported(modelName: string, firmwareVersion: string): boolean {
  const from = modelNamed(modelName)?.settings?.cachedFrom
  return from !== undefined && Number(firmwareVersion) >= from
}

const displayCodes: Readonly<Partial<Record<DeviceSettingType, DisplayCode>>> = {
  [DeviceSettingType.general]: DisplayCode.DEVICE_SETTING_GENERAL,
  [DeviceSettingType.workout]: DisplayCode.DEVICE_SETTING_WORKOUT,
  [DeviceSettingType.dailyActivity]: DisplayCode.DEVICE_SETTING_ACTIVITY,
  [DeviceSettingType.watchFace]: DisplayCode.DEVICE_SETTING_WATCH_FACE,
}
export const displayCode = (settingType: DeviceSettingType): DisplayCode =>
  displayCodes[settingType] ?? DisplayCode.DEVICE_SETTING

/** Whether the watch can show the name. */
export const isSettingTitleCompatibleCharacter = (value: SettingValue): boolean =>
  /^[A-Za-z0-9._ -]+$/.test(String(value))
