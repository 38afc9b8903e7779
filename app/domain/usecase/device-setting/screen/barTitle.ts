/*
 * Works out the title of a record's screen. The controller of the current screen selects a row of
 * titles, and the programmable flag of the set then decides between the numbered text and the one
 * for a lone record.
 */
import { translate } from '@/base/translation'
import { dataClassUniqueKeyConvert } from '@/domain/entity/deviceSetting/dataKeys'
import { ControllerType } from '@/domain/entity/deviceSetting/SettingForm'
import type { DeviceSettingsScreenFormatServiceImplement } from '@/domain/usecase/device-setting/formats/DeviceSettingsScreenFormatServiceImplement'
import type { ListKind } from '@/domain/usecase/device-setting/formats/recordKeys'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import { numberedLists } from './numberedLists'

const text = (name: string) => `STR_DEVSET_MEASUREMENT_SETTINGS_${name}`

/** What the screen of a record is called: by its number where there are several, else by what it is. */
const titles: Readonly<Partial<Record<number, readonly [kind: ListKind, numbered: string, alone: string]>>> = {
  [ControllerType.autoLapItem]: ['autoLap', text('AUTO_LAP_LAP_NUM'), text('AUTO_LAP_INPUT')],
  [ControllerType.targetPaceItem]: ['targetPace', text('TARGET_PACE_SECTION'), text('TARGET_PACE_INPUT')],
  [ControllerType.TargetSpeedItem]: ['targetSpeed', text('TARGET_PACE_SECTION'), text('TARGET_SPEED_INPUT')],
  [ControllerType.intervalItem]: ['interval', text('INTERVAL_SECTION'), text('INTERVAL_INPUT')],
  [ControllerType.intervalItem2]: ['interval', text('INTERVAL_SECTION'), text('INTERVAL_INPUT')],
  [ControllerType.raceItem]: ['race', text('RACE_SECTION'), ''],
}

/** Null for a screen that isn't one of a record. */
export function barTitle(
  model: DataClassDtoServiceImplement,
  screens: DeviceSettingsScreenFormatServiceImplement,
  arrayIndex: number,
): string | null {
  const title = titles[screens.getScreenInfo().controller]
  const keys = screens.getPreferenceCellFormatList().map(({ key }) => dataClassUniqueKeyConvert(key))
  if (!title || !keys.length) return null
  const [kind, numbered, alone] = title
  const { isProgrammable } = numberedLists[kind]
  // Prefers a cell that really edits a setting, since its key leads to the set whose flag is read
  // next.
  const at = keys.find(({ key }) => key) ?? keys[0]
  // A kind without such a flag skips this test and is always numbered.
  if (isProgrammable && Number(model.getValue({ ...at, arrayIndex: 0, key: isProgrammable })) !== 1) {
    return translate(alone)
  }
  // arrayIndex counts from 0 here, unlike the arrayIndex of an AddItem: 2 gives a title ending in
  // 3. Auto lap alone puts a space before the number.
  return `${translate(numbered)}${kind === 'autoLap' ? ' ' : ''}${arrayIndex + 1}`
}
