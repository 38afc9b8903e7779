/*
 * Runs a settings screen from opening to leaving: it loads the screen, offers its cells and texts,
 * stores what is changed and decides where a tap, a save or the back key leads. Changes go through
 * store of the base class, and except for typed text a reload follows, so that the cells show what
 * the service holds. Opening a further screen may first need data from the session, as neededData
 * tells. A save screen is left by ending or cancelling its edit mode, and leaving a root ends the
 * whole session.
 */
import type { Parameters } from '@/base/location'
import { isPhone } from '@/base/shell'
import { after } from '@/base/timers'
import { translate } from '@/base/translation'
import type { SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { ControllerType, ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import deviceSetting from '@/domain/usecase/device-setting/module'
import type { AddItem } from '@/domain/usecase/device-setting/screen/AddItem'
import type { DeviceSettingsScreenUseCaseServiceImplement } from '@/domain/usecase/device-setting/screen/DeviceSettingsScreenUseCaseServiceImplement'
import type { SettingCellFormat, SettingScreenFormat } from '@/domain/usecase/device-setting/screen/settingScreens'
import type { DeviceSettingsAlertUseCaseServiceImplement } from '@/domain/usecase/device-setting/session/DeviceSettingsAlertUseCaseServiceImplement'
import type { DeviceSettingsUseCaseServiceImplement } from '@/domain/usecase/device-setting/session/DeviceSettingsUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import type { DeviceSettingFilters } from '@/filter/DeviceSettingFilters'
import type { Filters } from '@/filter/Filters'
import type { ItemOrderController } from './ItemOrderController'
import { SettingScreenController } from './SettingScreenController'
import { recordTexts, valueText, type RecordTexts } from './settingTexts'
import { valuePickers } from './valuePickers'

const NOTICE_CHECK_WAIT = 500

/** From here one goes back to the watch. */
const roots: ReadonlySet<string> = new Set(['root.activity', 'root.watchFace', 'root.measure', 'root.general'])

/** Why a screen can't be left yet. */
const obstacles = [
  ['isShowAlertSleepTimeEqual', 'EMSG_DEVSET_DAILY_ACTIVITY_SETTINGS_SLEEP_SAME_TIME_ERROR'],
  ['isShowAlertNoIntervalItem', 'EMSG_DEVSET_MSG_CREATE_AT_LEAST_ONE_SETTING_INTERVAL'],
  ['isShowAlertNoRaceItem', 'EMSG_DEVSET_MSG_CREATE_AT_LEAST_ONE_SETTING_RACE'],
  ['isShowAlertNoTargetPaceItem', 'EMSG_DEVSET_MSG_CREATE_AT_LEAST_ONE_SETTING_TARGET_PACE'],
  ['isShowAlertNoTargetSpeedItem', 'EMSG_DEVSET_MSG_CREATE_AT_LEAST_ONE_SETTING_TARGET_SPEED'],
] as const

/**
 * Only lists have such a text; on other screens allNoDataMessage stays null.
 */
const emptyLists: Readonly<Partial<Record<ScreenType, string>>> = {
  [ScreenType.autoLap_list]: 'STR_DEVSET_MSG_AUTO_LAP_NO_DATA',
  [ScreenType.targetPace_list]: 'STR_DEVSET_MSG_TARGET_PACE_NO_DATA',
  [ScreenType.targetSpeed_list]: 'STR_DEVSET_MSG_TARGET_SPEED_NO_DATA',
  [ScreenType.interval_list]: 'STR_DEVSET_MSG_INTERVAL_NO_DATA',
  [ScreenType.race_list]: 'STR_DEVSET_MSG_RACE_NO_DATA',
}

const { run, bike, indoorrun } = DataClass.index
const trainings: Readonly<Partial<Record<number, DeviceSettingType>>> = {
  [run.value]: DeviceSettingType.run_training,
  [bike.value]: DeviceSettingType.bike_training,
  [indoorrun.value]: DeviceSettingType.indoorrun_training,
}
/**
 * A workout without an entry gives unknown, not undefined, so navigate still asks the session for
 * data before it opens the screen.
 */
const trainingOf = ({ workoutIndex }: SettingScreenFormat) => trainings[workoutIndex] ?? DeviceSettingType.unknown

/** What has to be read from the watch before a screen can open. */
const neededData: Readonly<Partial<Record<ScreenType, (screen: SettingScreenFormat) => DeviceSettingType>>> = {
  // The entries are functions because the training type depends on the workout of the screen being
  // opened; the general ones ignore their argument.
  [ScreenType.notification_and_general_subset1]: () => DeviceSettingType.general_subset1,
  [ScreenType.general_subset1]: () => DeviceSettingType.general_subset1,
  [ScreenType.general_subset2]: () => DeviceSettingType.general_subset2,
  [ScreenType.target_select]: trainingOf,
  [ScreenType.target_select_no_alert]: trainingOf,
}
/**
 * Before one of these opens, navigate awaits askForNotices, ahead of any reading of data.
 */
const withNotices: ReadonlySet<ScreenType> = new Set([
  ScreenType.notification,
  ScreenType.notification_and_general_subset1,
])

/** Every screen of the watch's settings: what it shows and does is up to the definitions of the watch. */
export class SettingSubController extends SettingScreenController {
  static readonly feature = deviceSetting
  static readonly inject = [
    'DeviceSettingsScreenUseCaseService',
    'DeviceSettingsUseCaseService',
    'DeviceSettingsAlertUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'customPickerService',
    'deviceSettingFilters',
    'filters',
    'appNotificationService',
  ] as const

  readonly ended: () => void

  constructor(
    screen: DeviceSettingsScreenUseCaseServiceImplement,
    private readonly session: DeviceSettingsUseCaseServiceImplement,
    private readonly alerts: DeviceSettingsAlertUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly wheels: CustomPickerServiceImplement,
    private readonly settingFilters: DeviceSettingFilters,
    private readonly filters: Filters,
    private readonly notifications: AppNotificationServiceImplement,
    parameters: Parameters,
    private readonly order: ItemOrderController,
  ) {
    // The base constructor sets the key and index that loadCellState reads, so the load has to
    // follow it. After that format is filled and the getters can be used.
    super(screen, parameters)
    this.loadCellState()
    backKey.updateBackKeyDownAction(() => void this.onClickBack())
    // The screen type is looked up when the check runs, not when it is scheduled.
    this.ended = after(NOTICE_CHECK_WAIT, () => screen.checkAvailableNotify(this.screenType))
  }

  get cells(): readonly SettingCellFormat[] {
    // Notification access is an Android matter, so its cell is left out on other phones. Cells
    // with a falsy dependency are left out too, but stay in settingInfoList, so places in the two
    // lists can differ.
    const hidden = (kind: ControllerType) => kind === ControllerType.AndroidNotificationAccess && !isPhone('Android')
    return this.settingInfoList.filter(({ dependency, tapAction }) => dependency && !hidden(tapAction))
  }

  /** What a list without any named entry says. */
  get allNoDataMessage(): string | null {
    const nothing = translate('STR_DEVSET_DATA_TYPE_NO_DATA')
    // The comparison is between translated texts, not keys. A screen without cells passes as well,
    // since every holds for an empty list.
    return this.settingInfoList.every(({ name }) => translate(name) === nothing)
      ? (emptyLists[this.screenType] ?? null)
      : null
  }

  get isShowWriteDeviceSetting(): boolean {
    return this.format.isShowWriteDeviceSetting
  }

  get isAnyChanged(): boolean {
    return this.screen.isUpdate()
  }

  textOf(cell: SettingCellFormat): string {
    return valueText(cell, this.filters, this.settingFilters)
  }

  textsOf(item: AddItem): RecordTexts {
    return recordTexts(item, this.isProgrammable, this.filters, this.settingFilters)
  }

  switched(cell: SettingCellFormat): void {
    // Any value that counts as a number other than 0 turns into 0. Zero, and text that isn't a
    // number, turn into 1.
    this.change(cell, Number(cell.value) ? 0 : 1)
  }

  change(cell: SettingCellFormat, value: SettingValue, unitType?: SettingUnitType): void {
    // A disabled cell is left as it is, without a store or a reload.
    if (!cell.isEnable) return
    this.store(cell, value, unitType)
    this.loadCellState()
  }

  type(cell: SettingCellFormat, text: string): void {
    // The text is set on the cell directly, without a reload. On a save screen it is stored by
    // setSaveButtonDisplayFlag, which takes the first cell, so the typed cell has to be that one.
    cell.value = text
    if (this.isSaveScreen) this.setSaveButtonDisplayFlag()
    else this.store(cell, text)
  }

  pick(cell: SettingCellFormat): void {
    const picker = valuePickers[cell.tapAction]
    // A cell whose action has no picker does nothing when tapped.
    if (!picker || !cell.isEnable) return
    const unit = this.settingFilters.deviceSettingUnit('', cell.unitType).trim()
    // A picker can bring a unit type of its own, which is then stored with the value; without one,
    // change falls back to that of the cell.
    picker.open(this.wheels, cell, unit, (value) => this.change(cell, value, picker.unitType))
  }

  /** The screens below that of a record are about the same record, and have all they need. */
  async navigate({ key, isEnable }: SettingCellFormat): Promise<void> {
    if (!isEnable) return
    if (this.dataArrayIndex !== undefined) return this.navigateAddItem(key, this.dataArrayIndex)
    const target = this.screen.getSettingScreen(key)
    // What the call resolves to isn't looked at, so the screen can open whatever the answer was.
    if (withNotices.has(target.screenType)) await this.session.askForNotices()
    const type = neededData[target.screenType]?.(target)
    // A screen that needs no data opens at once. Otherwise it opens only if the session reports
    // success; if not, the present screen is loaded again.
    if (type === undefined || (await this.session.addSettingData(type))) this.history.push(`/device-settings/${key}`)
    else this.loadCellState()
  }

  navigateAddItem(key: string, arrayIndex: number | string): void {
    this.history.push(`/device-settings/${key}/${arrayIndex}`)
  }

  navigateWaypoint({ isEnable }: SettingCellFormat): void {
    if (isEnable) this.history.push('/way-point-list')
  }

  showNotificationSetting(): void {
    this.notifications.showNotificationSetting()
  }

  async tapSave(): Promise<void> {
    // The first row holds the name, and an empty one stops the saving of a changed set.
    const [{ value }] = this.settingInfoList
    const isChanged = this.screen.isEditUpdate()
    // An auto lap screen without changes is simply closed, with no check of the name. Any other
    // screen without changes ignores the tap.
    if (!isChanged && this.format.isAutoLapTypeEnable) return this.keep()
    if (!isChanged || !value) return
    const isNamed = await this.screen.addItemNameCheck(this.screenType, String(value))
    // A second tap may have kept it meanwhile.
    if (isNamed && this.screen.isEditUpdate()) this.keep()
  }

  async dataWriting(): Promise<void> {
    // The settings are left only after sending has succeeded; otherwise the user stays on the
    // screen with the changes.
    if (this.isAnyChanged && (await this.session.sendSettings())) this.endSettings()
  }

  async onClickBack(): Promise<void> {
    // The order of these checks decides what back means, as the first that applies ends the
    // method. An open alert or modal blocks it altogether.
    if (this.screen.isShowAlert() || this.session.isShowModal()) return
    // On an auto lap screen back first leaves sorting and stays on the screen; only the next press
    // leaves the screen itself.
    if (this.format.isAutoLapTypeEnable && this.isEditable) return this.cancel()
    if (this.isSaveScreen) return this.leaveEdit()
    // If several flags are set, the message is that of the first one in the table.
    const obstacle = obstacles.find(([name]) => this.format[name])
    if (obstacle) return this.alerts.showAlert(obstacle[1])
    // A list being reordered is closed before the screen is, except on activity_edit_write, where
    // back goes on to the next check.
    if (this.order.sortList && this.screenType !== ScreenType.activity_edit_write) return this.order.cancel()
    if (!roots.has(this.dataNavigationKey)) return this.history.pop()
    // Reached only at a root. Changes not yet sent need the user's consent before the session
    // ends, and a refusal changes nothing.
    if (!this.isAnyChanged || (await this.screen.addItemDisposeCeck())) this.endSettings()
  }

  private keep(): void {
    // Ending edit mode keeps the changes, whereas leaveEdit cancels it; both do so before the
    // history moves back.
    this.screen.endEditMode()
    this.history.pop()
  }

  private async leaveEdit(): Promise<void> {
    // Consent is asked for only if something was changed. After it, an open sort mode is disposed
    // of before the edit mode around it is cancelled.
    if (this.screen.isEditUpdate() && !(await this.screen.addItemDisposeCeck())) return
    if (this.isEditable) this.screen.disposeSortMode()
    this.screen.cancelEditMode()
    this.history.pop()
  }

  private endSettings(): void {
    // The session is ended first, then the watch page takes the place of the root route.
    this.session.endDeviceSettings()
    this.history.replaceRootRoute('/watch', 'popAnimation')
  }
}
