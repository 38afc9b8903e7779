/*
 * Assembles what a settings screen shows from its cell formats and the present settings.
 * buildScreen points the formats at one record if asked, lets uiDependencyFix adjust them, turns
 * each into a cell with its value and limits, and adds flags for the screen as a whole. It is not
 * a pure read: buildCell may replace a value in the model that is no longer among the choices. The
 * flags are therefore worked out after the cells.
 */
import type { PreferenceCellFormat } from '@/domain/entity/deviceSetting/cellFormats'
import {
  converDataKeyStructure,
  dataClassUniqueKeyAddArrayIndex,
  dataClassUniqueKeyConvert,
  type DataKeyStructureInterface,
} from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ControllerType, ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type { DeviceSettingsScreenFormatServiceImplement } from '@/domain/usecase/device-setting/formats/DeviceSettingsScreenFormatServiceImplement'
import { recordKeys, type ListKind } from '@/domain/usecase/device-setting/formats/recordKeys'
import type { DataClassValueValidateServiceImplement } from '@/domain/usecase/device-setting/session/DataClassValueValidateServiceImplement'
import { raceSection, type Frame } from './addItems'
import { namedSets } from './dependentChoices'
import { kindOfScreen, numberedLists } from './numberedLists'
import type { SettingCellFormat, SettingScreenFormat, TargetPaceItem } from './settingScreens'
import { uiDependencyFix } from './uiDependencyFix'

export interface ScreenFrame extends Frame {
  readonly screens: DeviceSettingsScreenFormatServiceImplement
  readonly validation: DataClassValueValidateServiceImplement
}

type Model = Frame['model']
const { AutoLap, DailyActivity, Measurement } = DataClass.key
const COMMON_ICON = 1

/** The current screen, as the settings are now. */
export function buildScreen(frame: ScreenFrame, arrayIndex?: number | string): SettingScreenFormat {
  const { model, screens } = frame
  const formats = screens.getPreferenceCellFormatList()
  if (arrayIndex !== undefined) {
    // The index is written into the format itself, so that uiDependencyFix, buildCell and `keys`
    // all address the same record. It has to happen before any of them runs.
    for (const cell of formats) cell.key = dataClassUniqueKeyAddArrayIndex(cell.key, Number(arrayIndex))
  }
  const cells = uiDependencyFix(model, formats).map((cell) => buildCell(frame, cell))
  const keys = formats.map(({ key }) => dataClassUniqueKeyConvert(key))
  const { title, addKey, screenType } = screens.getScreenInfo()
  const list = dataClassUniqueKeyConvert(addKey)
  // workoutIndex is taken from the last key whose index isn't 0: indexes 0, 5, 0 give 5, and all
  // zeros or no keys give 0. A screen without cells gets false for the programmable, lap type and
  // write flags.
  return {
    title,
    addKey,
    screenType,
    cellList: cells,
    workoutIndex: keys.findLast(({ index }) => index !== 0)?.index ?? 0,
    isProgramable: cells.length > 0 && isProgrammable(model, screenType, list),
    isAutoLapTypeEnable:
      cells.length > 0 &&
      screenType === ScreenType.autoLap_edit_save &&
      model.isExistKey({ ...list, key: AutoLap.type }),
    isShowWriteDeviceSetting: cells.length > 0 && writing.has(screenType),
    isShowAlertSleepTimeEqual: screenType === ScreenType.activity_sleep && isSleepTimeEqual(model),
    ...missingSets(model, screenType, keys),
  }
}

/** Whether people see all records of the screen's list, and can change their order. */
function isProgrammable(model: Model, screenType: ScreenType, list: DataKeyStructureInterface): boolean {
  const kind = kindOfScreen(screenType)
  // Just the first screen of a kind shows its list, so the kind's other screens answer false
  // whatever the flag says.
  if (!kind || numberedLists[kind].screens[0] !== screenType) return false
  const key = numberedLists[kind].isProgrammable
  // A kind that has no flag always counts as programmable.
  return !key || Number(model.getValue({ ...list, key })) === 1
}

function isSleepTimeEqual(model: Model): boolean {
  const { sleepOnOff, sleepStartTime, sleepEndTime } = DailyActivity
  const [isOn, start, end] = [sleepOnOff, sleepStartTime, sleepEndTime].map((key) =>
    model.getValue(converDataKeyStructure(key)),
  )
  return Number(isOn) === 1 && start === end
}

/** A target that is one of the numbered sets needs at least one of them. */
function missingSets(model: Model, screenType: ScreenType, keys: readonly DataKeyStructureInterface[]) {
  // Without a row for the target type the last key supplies the index, which is enough because the
  // target key is built anew from it.
  const row = keys.find(({ key }) => key === Measurement.targetType) ?? keys.at(-1)
  const target = converDataKeyStructure(Measurement.targetType, row?.index)
  // With target type 5 and no interval sets, isShowAlertNoIntervalItem alone is true. The type
  // equals one number at most, so two of these alerts never come together, and off the
  // target_select screen all four are false.
  const lacks = (type: number, kind: ListKind) =>
    screenType === ScreenType.target_select &&
    Number(model.getValue(target)) === type &&
    !namedSets(kind)(model, target).length
  return {
    isShowAlertNoTargetPaceItem: lacks(2, 'targetPace'),
    isShowAlertNoTargetSpeedItem: lacks(8, 'targetSpeed'),
    isShowAlertNoIntervalItem: lacks(5, 'interval'),
    isShowAlertNoRaceItem: lacks(7, 'race'),
  }
}

const writing: ReadonlySet<ScreenType> = new Set([
  ScreenType.write,
  ScreenType.activity_edit_write,
  ScreenType.measure_edit_write,
])

function buildCell(frame: ScreenFrame, cell: PreferenceCellFormat): SettingCellFormat {
  const { model, validation } = frame
  const key = dataClassUniqueKeyConvert(cell.key)
  const { min, max, step } = validation.getValidateFormat(key)
  const { dynamicValidateTypeId } = validation.getValidDataConvertFormat(key)
  let value = model.getValue(key)
  // What can't be chosen any more isn't what the watch should have.
  const [first] = cell.selectList
  // With choices 1, 2 and 3 and a stored 5, the value becomes 1 and is written to the model at
  // once, without the user touching the cell. An empty list leaves the value alone, as there is
  // nothing to replace it with.
  if (
    cell.controller === ControllerType.StringPicker &&
    first &&
    !cell.selectList.some((choice) => choice.value === Number(value))
  ) {
    value = first.value
    model.setValue(key, value)
  }
  // A type id that SettingUnitType doesn't contain becomes noUnit. The last two members exist just
  // on cells of their controller, because spreading false adds nothing.
  return {
    key: cell.uiKey,
    name: cell.title,
    subTitle: cell.subtitle,
    placeholder: cell.placeholder,
    tapAction: cell.controller,
    selectItemList: cell.selectList,
    value,
    unitType: dynamicValidateTypeId in SettingUnitType ? dynamicValidateTypeId : SettingUnitType.noUnit,
    min,
    max,
    step,
    isEnable: cell.isEnable,
    dependency: cell.isDisplay,
    isShowCommonIcon: cell.imageType === COMMON_ICON,
    ...(cell.controller === ControllerType.targetPaceItem && { targetPaceItem: firstPace(model) }),
    ...(cell.controller === ControllerType.raceItem && { raceItem: raceSection(frame, firstRace) }),
  }
}

/**
 * The keys are built from their names alone, so the cell's own key and the screen's arrayIndex
 * have no influence. Unlike raceSection it returns plain numbers with their units beside them, not
 * finished text.
 */
function firstPace(model: Model): TargetPaceItem {
  const read = (key: string) => Number(model.getValue(converDataKeyStructure(key)))
  const { targetPaceKey, delimitMethodKey, delimitTimeKey, delimitDistanceKey } = recordKeys.targetPace
  return {
    targetPace: read(targetPaceKey),
    delimitMethod: read(delimitMethodKey),
    delimitTime: read(delimitTimeKey),
    delimitDistance: read(delimitDistanceKey),
    delimitUnit: SettingUnitType.km_mile,
    paceUnit: SettingUnitType.pace,
  }
}
const { distanceKey, methodKey, timeKey, paceKey } = recordKeys.race
/**
 * Has the shape of the race keys that raceSection expects. It can be built once and shared by all
 * calls, since the keys depend on no screen or record.
 */
const firstRace = {
  distanceKey: converDataKeyStructure(distanceKey),
  methodKey: converDataKeyStructure(methodKey),
  timeKey: converDataKeyStructure(timeKey),
  paceKey: converDataKeyStructure(paceKey),
}
