/*
 * Turns settings into the words that the screens show. Single rows and records of a list take
 * separate ways, but both choose by the kind of control and leave units, lap times and clock times
 * to the filters. Nothing is kept between calls, so a changed unit or language shows with the next
 * call.
 */
import { translate } from '@/base/translation'
import { ControllerType } from '@/domain/entity/deviceSetting/SettingForm'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import { IntervalTarget, type AddItem } from '@/domain/usecase/device-setting/screen/AddItem'
import type { SettingCellFormat } from '@/domain/usecase/device-setting/screen/settingScreens'
import type { DeviceSettingFilters } from '@/filter/DeviceSettingFilters'
import type { Filters } from '@/filter/Filters'

/** What stands beside the name of a row. */
export function valueText(cell: SettingCellFormat, filters: Filters, settingFilters: DeviceSettingFilters): string {
  // The value may come as text, so the numeric kinds use the converted number, while a choice is
  // matched against the value as it stands.
  const { tapAction, value, unitType, selectItemList } = cell
  const number = Number(value)
  switch (tapAction) {
    case ControllerType.navigation:
    case ControllerType.StringPicker: {
      // The comparison is strict: a value of another type than the list's finds no choice, and the
      // row then stays without text.
      const choice = selectItemList.find((one) => one.value === value)
      return choice ? String(settingFilters.deviceSettingUnit(translate(choice.name), unitType)) : ''
    }
    case ControllerType.integerPicker:
    case ControllerType.decimalPicker:
    case ControllerType.integerSplitDigitsPicker:
      return String(settingFilters.deviceSettingUnit(number, unitType))
    case ControllerType.mmssPicker:
      return filters.laptime(number, 'ms')
    case ControllerType.pacePicker:
      // The time is formatted first and the unit is put to the finished text; the target pace
      // below goes the same way.
      return settingFilters.deviceSettingUnit(filters.laptime(number, 'ms'), unitType)
    case ControllerType.timePicker:
      return settingFilters.deviceSettingTime(number)
    case ControllerType.timePicker24:
      return settingFilters.deviceSettingTime24(number)
    case ControllerType.hhmmPicker:
      return settingFilters.deviceSettingTimeMinute(number)
    // The only record of its list.
    case ControllerType.targetPaceItem: {
      // A row of this kind must carry its record, or this line throws.
      const { targetPace, paceUnit } = cell.targetPaceItem!
      return settingFilters.deviceSettingUnit(filters.laptime(targetPace, 'ms'), paceUnit)
    }
    case ControllerType.raceItem:
      return `${cell.raceItem!.raceSectionDistance} ${cell.raceItem!.raceSpeedBarometer}`
    // A kind without a case shows only its name.
    default:
      return ''
  }
}

/** What a record of a list says: how far or how long, and its goal. A sprint has its rest besides. */
export interface RecordTexts {
  readonly section: string
  readonly goal: string
  readonly rest?: { readonly section: string; readonly goal: string }
}

/**
 * Completes a key, so a search for the full key won't find its use: `TARGET_PACE_SECTION_NO_VALUE`
 * becomes `STR_DEVSET_MEASUREMENT_SETTINGS_TARGET_PACE_SECTION_NO_VALUE`.
 */
const setting = (name: string) => translate(`STR_DEVSET_MEASUREMENT_SETTINGS_${name}`)
/** "Off" would say that there is no sprint. */
const intervalGoal = (target: IntervalTarget, name: string, text: string) =>
  target === IntervalTarget.off ? translate('STR_DEVSET_NO_TARGET') : text || translate(name)

export function recordTexts(
  item: AddItem,
  isProgrammable: boolean,
  filters: Filters,
  settingFilters: DeviceSettingFilters,
): RecordTexts {
  // Method 1 makes the value a distance and any other method makes it a time. The same value 5 is
  // thus read as a distance with method 1 and as a lap time with method 0.
  const length = (method: number, value: number) =>
    method === 1
      ? String(settingFilters.deviceSettingUnit(value, SettingUnitType.km_mile))
      : filters.laptime(value, 'ms')
  switch (item.tapAction) {
    case ControllerType.targetPaceItem:
      // Only here does `isProgrammable` matter: otherwise the section is a fixed text, as the
      // record's own value has no meaning to show.
      return {
        section: isProgrammable ? length(item.delimitMethod, item.value) : setting('TARGET_PACE_SECTION_NO_VALUE'),
        goal: settingFilters.deviceSettingUnit(filters.laptime(item.targetPace, 'ms'), item.paceUnit),
      }
    case ControllerType.TargetSpeedItem:
      return { section: item.section, goal: item.targetSpeed }
    case ControllerType.raceItem:
      return { section: item.raceSectionDistance, goal: item.raceSpeedBarometer }
    case ControllerType.intervalItem:
    case ControllerType.intervalItem2:
      // Sprint and rest follow the same rules, each with its own fields. A goal that is off says
      // so even if a range is still in the record; a goal without a range falls back on its
      // translated name.
      return {
        section: length(item.sprintDelimitMethod, item.sprintValue),
        goal: intervalGoal(item.sprintTarget, item.sprintTargetName, item.sprintTargetBarometer),
        rest: {
          section: length(item.restDelimitMethod, item.restValue),
          goal: intervalGoal(item.restTarget, item.restTargetName, item.restTargetBarometer),
        },
      }
    default:
      // Such a record has no goal, and the empty text keeps `goal` a string for its readers.
      return { section: length(item.delimitMethod, item.value), goal: '' }
  }
}
