import { delay } from '@/base/timers'
import {
  dataClassUniqueKeyConvert,
  type DataKeyStructureInterface,
  type SettingValue,
} from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass, updateKey } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type { AddCellFormatServiceImplement } from '@/domain/usecase/device-setting/formats/AddCellFormatServiceImplement'
import type { DeviceSettingsScreenFormatServiceImplement } from '@/domain/usecase/device-setting/formats/DeviceSettingsScreenFormatServiceImplement'
import type { ListKind } from '@/domain/usecase/device-setting/formats/recordKeys'
import { RollbackPoint } from '@/domain/usecase/device-setting/rollbackPoints'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import type { DataClassValueValidateServiceImplement } from '@/domain/usecase/device-setting/session/DataClassValueValidateServiceImplement'
import type { DeviceSettingsAlertUseCaseServiceImplement } from '@/domain/usecase/device-setting/session/DeviceSettingsAlertUseCaseServiceImplement'
import type { DataClassDtoIntervalProgrammableRepeatServiceImplement } from '@/domain/usecase/device-setting/special/DataClassDtoIntervalProgrammableRepeatServiceImplement'
import type { TargetSpeedServiceImplement } from '@/domain/usecase/device-setting/special/TargetSpeedServiceImplement'
import type { GattServerCheckerServiceImplement } from '@/domain/usecase/initial-setting/pairing/GattServerCheckerServiceImplement'
import type { DeviceSettingFilters } from '@/filter/DeviceSettingFilters'
import type { Filters } from '@/filter/Filters'
import type { AddBaseItem, AddItem } from './AddItem'
import { addItems } from './addItems'
import { AutoLapTypeSwitch } from './AutoLapTypeSwitch'
import { barTitle } from './barTitle'
import { buildScreen, type ScreenFrame } from './buildScreen'
import { checkName } from './checkName'
import { kindOfScreen, numberedLists } from './numberedLists'
import type { SettingScreenFormat } from './settingScreens'

declare module '@/base/registry' {
  interface Services {
    DeviceSettingsScreenUseCaseService: DeviceSettingsScreenUseCaseServiceImplement
  }
}

const NAME_WAIT = 100

/**
 * The settings screens of the watch. One of them is the current one, the one that was asked for last: all operations are
 * about it. What is changed stands in the settings at once; whether it lasts is decided where the edit ends.
 */
export class DeviceSettingsScreenUseCaseServiceImplement {
  static readonly inject = [
    'DataClassDtoService',
    'DeviceSettingsScreenFormatService',
    'DataClassValueValidateService',
    'AddCellFormatService',
    'DeviceSettingsAlertUseCaseService',
    'DataClassDtoIntervalProgrammableRepeatService',
    'TargetSpeedService',
    'gattServerCheckerService',
    'filters',
    'deviceSettingFilters',
  ] as const

  private lapTypes = new AutoLapTypeSwitch()
  private readonly frame: ScreenFrame

  constructor(
    private readonly model: DataClassDtoServiceImplement,
    private readonly screens: DeviceSettingsScreenFormatServiceImplement,
    private readonly validation: DataClassValueValidateServiceImplement,
    lists: AddCellFormatServiceImplement,
    private readonly alerts: DeviceSettingsAlertUseCaseServiceImplement,
    private readonly repeats: DataClassDtoIntervalProgrammableRepeatServiceImplement,
    speeds: TargetSpeedServiceImplement,
    private readonly gattServer: GattServerCheckerServiceImplement,
    filters: Filters,
    settingFilters: DeviceSettingFilters,
  ) {
    this.frame = { model, screens, validation, lists, repeats, speeds, filters, settingFilters }
  }

  /** Makes it the current one. `arrayIndex` names the record of a list whose screen it is. */
  getSettingScreen(screenKey: string, arrayIndex?: number | string): SettingScreenFormat {
    this.screens.setScreenKey(screenKey)
    return buildScreen(this.frame, arrayIndex)
  }

  /** The records of the screen's list; nothing where it has none. */
  getAddList(): AddItem[] | undefined {
    const count = this.model.getAddedCount(this.addKey)
    const [cell] = this.screens.getAddCellList(Math.min(count, 1))
    return cell?.controller ? addItems(this.frame, cell, count) : undefined
  }

  /** A value outside its limits is put right, and the user hears of it. */
  setValue(
    cellKey: string,
    value: SettingValue,
    cellName = '',
    unitType = SettingUnitType.noUnit,
    arrayIndex: number | string = 0,
  ): void {
    const at = { ...dataClassUniqueKeyConvert(this.screens.getDataKey(cellKey)), arrayIndex: Number(arrayIndex) }
    this.validation.checkCell(at, value, cellName, unitType)
    if (this.kind === 'autoLap' && at.key === DataClass.key.AutoLap.type) this.lapTypes.turn(this.model, at, value)
    this.model.setValue(at, value)
  }

  /** Another record at the end of the list as it is shown. */
  add(shown: readonly AddBaseItem[]): void {
    this.setSortedAddList(shown)
    this.model.add(this.addKey)
  }

  /** Takes over the order in which the records are shown. Each then bears its new place, and can be moved again. */
  setSortedAddList(shown: readonly AddBaseItem[]): void {
    this.model.sortAddList(
      this.addKey,
      shown.map(({ arrayIndex }) => arrayIndex - 1),
    )
    shown.forEach((item, place) => (item.arrayIndex = place + 1))
  }

  /** Those that are marked go. */
  setDeleteAddList(shown: readonly AddBaseItem[]): void {
    this.setSortedAddList(shown.filter(({ isWillDeleteCell }) => !isWillDeleteCell))
  }

  /** Goes on where an edit is open already: what is opened from a screen belongs to its edit. */
  startEditMode(): void {
    if (this.model.isTransaction(RollbackPoint.edit)) return
    if (this.kind === 'interval') {
      this.model.startTransaction(RollbackPoint.intervalEdit)
      this.repeats.startTransaction(this.addKey)
    }
    this.model.startTransaction(RollbackPoint.edit)
    this.lapTypes = new AutoLapTypeSwitch()
  }

  /** Keeps the changes. */
  endEditMode(): void {
    if (!this.model.isTransaction(RollbackPoint.edit)) return
    this.model.comit(RollbackPoint.edit)
    const { kind, addKey } = this
    if (!kind) return
    if (kind === 'interval') {
      this.model.comit(RollbackPoint.intervalEdit)
      this.repeats.commit()
    }
    const { isProgrammable, count, isWristDeviceSetting } = numberedLists[kind]
    const set = (key: string, value: number) => this.model.setValue({ ...addKey, key }, value)
    const isOneRecord = isProgrammable && Number(this.model.getValue({ ...addKey, key: isProgrammable })) === 0
    if (isOneRecord) this.model.sortAddList(addKey, [0])
    set(count, this.model.getAddedCount(addKey))
    set(isWristDeviceSetting, 0)
  }

  /** Everything is as it was when the edit began. */
  cancelEditMode(): void {
    if (!this.model.isTransaction(RollbackPoint.edit)) return
    this.model.rollback(RollbackPoint.edit)
    if (this.kind === 'interval') {
      this.repeats.release()
      this.model.rollback(RollbackPoint.intervalEdit)
    }
  }

  isEditUpdate(): boolean {
    return this.model.isUpdate(RollbackPoint.edit)
  }

  startSortMode(): void {
    this.model.startTransaction(RollbackPoint.sort)
  }

  endSortMode(): void {
    this.model.comit(RollbackPoint.sort)
  }

  disposeSortMode(): void {
    this.model.rollback(RollbackPoint.sort)
  }

  /** Whether the setting may bear the name. The user has heard why not. */
  async addItemNameCheck(screenType: ScreenType, name: string): Promise<boolean> {
    const kind = kindOfScreen(screenType)
    const error = kind && checkName(name, this.otherNames(numberedLists[kind].name))
    if (error) await this.alerts.showValidationErrorAlert(error)
    else await delay(NAME_WAIT)
    return !error
  }

  /** Whether the user leaves without keeping the changes. */
  addItemDisposeCeck(): Promise<boolean> {
    return this.alerts.showConfirmAlert(
      'EMSG_DEVSET_MSG_CONFIRM_CANCEL_SETTINGS',
      'GMSG_DEVSET_MSG_CONFIRM_CANCEL_SETTINGS',
    )
  }

  /** Notices need a phone that the watch can hear. */
  checkAvailableNotify(screenType: ScreenType): void {
    if (screenType === ScreenType.notification_and_general_subset1) void this.gattServer.checkNotifyAvailable()
  }

  /** Whether anything differs from the watch. */
  isUpdate(): boolean {
    return this.model.isUpdate(updateKey)
  }

  /** The title of a record's screen; null elsewhere. */
  getNavigationBarTitle(arrayIndex?: number | string): string | null {
    return arrayIndex === undefined ? null : barTitle(this.model, this.screens, Number(arrayIndex))
  }

  isShowAlert(): boolean {
    return this.alerts.isShow()
  }

  /** Of the sets of the same kind and sport. */
  private otherNames(nameKey: string): string[] {
    const own = this.addKey
    return this.model
      .getAddIndexList({ ...own, index: own.index >> 8 })
      .filter((index) => index !== own.index)
      .map((index) => String(this.model.getValue({ ...own, index, key: nameKey })))
  }

  private get addKey(): DataKeyStructureInterface {
    return dataClassUniqueKeyConvert(this.screens.getAddKey())
  }

  /** What the screen edits, if that is one of the numbered sets. */
  private get kind(): ListKind | undefined {
    return kindOfScreen(this.screens.getScreenInfo().screenType)
  }
}
