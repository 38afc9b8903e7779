/*
 * Turns the list that belongs to a settings screen into records ready for display. The controller
 * of the pattern cell picks a builder; the builder asks frame.lists for the keys of the records,
 * reads the settings through them and hands back just the members its kind uses. addItems then
 * lays these over the defaults and numbers the records. The records are snapshots: a setting
 * changed later shows once the list is built again. raceSection also serves a single race outside
 * a list.
 */
import { translate } from '@/base/translation'
import type { PreferenceCellFormat } from '@/domain/entity/deviceSetting/cellFormats'
import type { DataKeyStructureInterface } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ControllerType } from '@/domain/entity/deviceSetting/SettingForm'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type {
  AddCellFormatServiceImplement,
  KeyStruct,
} from '@/domain/usecase/device-setting/formats/AddCellFormatServiceImplement'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import type { DataClassDtoIntervalProgrammableRepeatServiceImplement } from '@/domain/usecase/device-setting/special/DataClassDtoIntervalProgrammableRepeatServiceImplement'
import type { TargetSpeedServiceImplement } from '@/domain/usecase/device-setting/special/TargetSpeedServiceImplement'
import type { DeviceSettingFilters } from '@/filter/DeviceSettingFilters'
import type { Filters } from '@/filter/Filters'
import { IntervalTarget, makeDefaultAddItem, type AddItem } from './AddItem'

export interface Frame {
  readonly model: DataClassDtoServiceImplement
  readonly lists: AddCellFormatServiceImplement
  readonly repeats: DataClassDtoIntervalProgrammableRepeatServiceImplement
  readonly speeds: TargetSpeedServiceImplement
  readonly filters: Filters
  readonly settingFilters: DeviceSettingFilters
}
/**
 * A member that is left out keeps its default from makeDefaultAddItem. One set to undefined would
 * overwrite that default, so a builder has to leave out what it doesn't use.
 */
type Own = Partial<AddItem>
/** The records of a list, or nothing where the watch has no such list. */
type Builder = (frame: Frame, cell: PreferenceCellFormat, count: number) => Own[] | undefined

const { AutoLap, TargetPace, targetSpeed, Interval } = DataClass.key
const PROGRAMMABLE = 2

const number = ({ model }: Frame, key: DataKeyStructureInterface) => Number(model.getValue(key))
/**
 * `near` may be any key of the same set, as its key and arrayIndex are replaced. The flag is read
 * at arrayIndex 0 whichever record `near` points to.
 */
const isOn = (frame: Frame, near: DataKeyStructureInterface, key: string) =>
  number(frame, { ...near, arrayIndex: 0, key }) === 1
/** A setting that isn't programmable only has its first record. */
const inForce = (items: Own[], isProgrammable: boolean) => (isProgrammable ? items : items.slice(0, 1))

/**
 * Method 1 is a distance, everything else counts as a time. A time gets no delimitUnit, so its
 * record keeps noUnit.
 */
function sectionOf(frame: Frame, keys: KeyStruct<'autoLap'>): Own {
  const delimitMethod = number(frame, keys.delimitMethodKey)
  return delimitMethod === 1
    ? { delimitMethod, value: number(frame, keys.delimitDistanceKey), delimitUnit: SettingUnitType.km_mile }
    : { delimitMethod, value: number(frame, keys.delimitTimeKey) }
}

const laps: Builder = (frame, { uiKey }, count) => {
  const keys = frame.lists.getAutoLapKeyStruct(uiKey)
  if (!keys) return undefined
  const items = keys.slice(0, count).map((one) => sectionOf(frame, one))
  // The first record's key leads to the settings of the whole set, so `keys` must not be empty,
  // even when count is 0.
  const [{ delimitMethodKey: near }] = keys
  const type = { ...near, key: AutoLap.type }
  // Where the type key exists it alone decides: type 2 shows the list, any other type gives an
  // empty one, which is not the undefined of a missing list. Without that key, isProgrammable
  // chooses between all records and the first.
  if (frame.model.isExistKey(type)) return number(frame, type) === PROGRAMMABLE ? items : []
  return inForce(items, isOn(frame, near, AutoLap.isProgrammable))
}

const paces: Builder = (frame, { uiKey }, count) => {
  const keys = frame.lists.getTargetPaceKeyStruct(uiKey)
  if (!keys) return undefined
  const items = keys.slice(0, count).map((one) => {
    const pace = { targetPace: number(frame, one.targetPaceKey), paceUnit: SettingUnitType.pace }
    return Object.assign(sectionOf(frame, one), pace)
  })
  return inForce(items, isOn(frame, keys[0].targetPaceKey, TargetPace.isProgrammable))
}

/**
 * Unlike the other builders this one ignores count and doesn't call inForce: getDisplayList is
 * given the flag and returns the records.
 */
const speeds: Builder = (frame, { uiKey }) => {
  const keys = frame.lists.getTargetSpeedKeyStruct(uiKey)
  if (!keys) return undefined
  const isProgrammable = isOn(frame, keys[0].targetSpeedKey, targetSpeed.isProgrammable)
  return frame.speeds.getDisplayList(uiKey, isProgrammable)
}

/** A distance, and the time or the pace in which to cover it. */
export function raceSection(
  frame: Frame,
  keys: KeyStruct<'race'>,
): Pick<AddItem, 'raceSectionDistance' | 'raceSpeedBarometer'> {
  const { filters, settingFilters } = frame
  // Method 1 shows the time and 2 the pace; any other leaves the speed text empty while the
  // distance is still filled in.
  const method = number(frame, keys.methodKey)
  return {
    raceSectionDistance: String(
      settingFilters.deviceSettingUnit(number(frame, keys.distanceKey), SettingUnitType.km_mile),
    ),
    raceSpeedBarometer:
      method === 1
        ? filters.laptime(number(frame, keys.timeKey), 'ms')
        : method === 2
          ? paceText(frame, keys.paceKey)
          : '',
  }
}
const paceText = (frame: Frame, key: DataKeyStructureInterface): string =>
  frame.settingFilters.deviceSettingUnit(frame.filters.laptime(number(frame, key), 'ms'), SettingUnitType.pace)

const races: Builder = (frame, { uiKey }, count) =>
  frame.lists
    .getRaceFormat(uiKey)
    ?.slice(0, count)
    .map((keys) => raceSection(frame, keys))

const targetNames: Readonly<Record<IntervalTarget, string>> = {
  [IntervalTarget.notExsit]: '',
  [IntervalTarget.off]: 'STR_DEVSET_DATA_TYPE_OFF',
  [IntervalTarget.hr]: 'STR_DEVSET_MEASUREMENT_SETTINGS_HR_ALARM_ZONE',
  [IntervalTarget.pace]: 'STR_DEVSET_MEASUREMENT_SETTINGS_INTERVAL_TARGET_PACE',
}
/** Some watches call their zones by how hard they are. */
const zoneName = (controller: ControllerType, zone: number): string => {
  // Zones count from 0 but their names from 1, so zone 2 gives a name ending in ZONE3 or ZONE_3.
  // The negated range also catches NaN, which `zone < 0 || zone > 4` would let through.
  if (!(zone >= 0 && zone <= 4)) return ''
  return translate(
    controller === ControllerType.intervalItem2
      ? `STR_DEVSET_GENERAL_SETTINGS_HR_CUSTOM_ZONE_ZONE${zone + 1}`
      : `STR_DEVSET_MEASUREMENT_SETTINGS_HR_ALARM_ZONE_${zone + 1}`,
  )
}

/** A sprint or the rest behind it. */
function phase(frame: Frame, controller: ControllerType, keys: KeyStruct<'interval'>, part: 'sprint' | 'rest') {
  const method = number(frame, keys[`${part}DelimitMethodKey`])
  const value = number(frame, method === 1 ? keys[`${part}DelimitDistanceKey`] : keys[`${part}DelimitTimeKey`])
  // Leaves before any target key is used. The -1 of notExsit then gets an empty name from
  // targetNames.
  if (!frame.repeats.getTargetExist()) return { method, value, target: IntervalTarget.notExsit, text: '' }
  const [type, zone] = [keys[`${part}TargetTypeKey`], keys[`${part}ZoneKey`]]
  // Watches without such a choice always go by the heart rate.
  const target: IntervalTarget = frame.model.isExistKey(type) ? number(frame, type) : IntervalTarget.hr
  // Whichever key is used must yield a zone from 0 to 4, or the text stays empty.
  const zoneKey = frame.model.isExistKey(zone) ? zone : keys[`${part}TargetHrValueKey`]
  const text =
    target === IntervalTarget.hr
      ? zoneName(controller, number(frame, zoneKey))
      : target === IntervalTarget.pace
        ? paceText(frame, keys[`${part}TargetPaceValueKey`])
        : ''
  return { method, value, target, text }
}

const intervals: Builder = (frame, { uiKey, controller }, count) => {
  const keys = frame.lists.getIntervalKeyStruct(uiKey)
  if (!keys) return undefined
  const near = keys[0].repeatCountKey
  const isProgrammable = isOn(frame, near, Interval.isProgrammable)
  const items = keys.slice(0, count).map((one) => {
    const [sprint, rest] = (['sprint', 'rest'] as const).map((part) => phase(frame, controller, one, part))
    // Without the programmable flag the repeat count is a single setting under Interval.repeat,
    // not the one in the record.
    const repeats = isProgrammable ? one.repeatCountKey : { ...near, key: Interval.repeat }
    // This tapAction replaces the one from addItems, because a builder's members are assigned
    // last. The zone names were already chosen in phase by the cell's own controller, so
    // intervalItem2 keeps its style of names even where its records get intervalItem. The fallback
    // to '' covers a target number outside the enum.
    return {
      tapAction: frame.repeats.getTargetExist() ? ControllerType.intervalItem : controller,
      sprintDelimitMethod: sprint.method,
      sprintValue: sprint.value,
      sprintTarget: sprint.target,
      sprintTargetName: targetNames[sprint.target] ?? '',
      sprintTargetBarometer: sprint.text,
      restDelimitMethod: rest.method,
      restValue: rest.value,
      restTarget: rest.target,
      restTargetName: targetNames[rest.target] ?? '',
      restTargetBarometer: rest.text,
      repeatCount: Number(frame.model.getRawValue(repeats)),
      delimitUnit: SettingUnitType.km_mile,
      paceUnit: SettingUnitType.pace,
    }
  })
  return inForce(items, isProgrammable)
}

const builders: Readonly<Partial<Record<ControllerType, Builder>>> = {
  [ControllerType.autoLapItem]: laps,
  [ControllerType.intervalItem]: intervals,
  [ControllerType.intervalItem2]: intervals,
  [ControllerType.targetPaceItem]: paces,
  [ControllerType.raceItem]: races,
  [ControllerType.TargetSpeedItem]: speeds,
}

/** The records of a list, as its screen shows them. `cell` is their pattern. */
export function addItems(frame: Frame, cell: PreferenceCellFormat, count: number): AddItem[] | undefined {
  const builder = builders[cell.controller as ControllerType]
  // A controller without a builder gives an empty list, while a builder's undefined is passed on
  // as it is.
  const items = builder ? builder(frame, cell, count) : []
  return items?.map((own, place) => {
    const common = { key: cell.uiKey, tapAction: cell.controller, arrayIndex: place + 1 }
    // Later arguments win: defaults, then common, then the builder's members. Each record needs
    // its own default object, since setSortedAddList later rewrites arrayIndex in place.
    return Object.assign(makeDefaultAddItem(), common, own)
  })
}
