/*
 * Keeps the state of one settings screen and of the records being edited on it. The centre is
 * loadCellState, which asks the service for the screen's format and derives the title, cells, save
 * button and records from it; operations that alter the service's data call it afterwards. The
 * constructor only notes which screen is meant, so a subclass has to call loadCellState before
 * anything reads format. Sorting runs from edit to either done or cancel, and move and tick work
 * on the loaded list in place.
 */
import type { Parameters } from '@/base/location'
import type { SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ControllerType, ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import type { AddItem } from '@/domain/usecase/device-setting/screen/AddItem'
import type { DeviceSettingsScreenUseCaseServiceImplement } from '@/domain/usecase/device-setting/screen/DeviceSettingsScreenUseCaseServiceImplement'
import type { SettingCellFormat, SettingScreenFormat } from '@/domain/usecase/device-setting/screen/settingScreens'

/**
 * For a screen in this set, loadCellState starts edit mode and takes the first ordinary cell as
 * the name, so such a screen needs at least one ordinary cell.
 */
const saveScreens: ReadonlySet<ScreenType> = new Set([
  ScreenType.save,
  ScreenType.autoLap_edit_save,
  ScreenType.autoLap_save,
  ScreenType.targetPace_edit_save,
  ScreenType.targetPace_save,
  ScreenType.interval_edit_save,
  ScreenType.interval_save,
  ScreenType.race_edit_save,
  ScreenType.targetSpeed_edit_save,
])
/** They have a component of their own. */
const specialCells: ReadonlySet<ControllerType> = new Set([
  ControllerType.measurementScreen,
  ControllerType.measurementScreenHighResolution,
  ControllerType.watchPreviewItem,
  ControllerType.watchFace,
  ControllerType.watchFaceDigitalAnalog,
  ControllerType.WatchPreviewItemActivity,
])

const { MaxCount } = DataClass.addKey
const setting = (name: string) => `STR_DEVSET_MEASUREMENT_SETTINGS_${name}`
interface EditedList {
  readonly most: number
  /** What the bar says while the list is being edited. */
  readonly title?: string
  /** What its columns show. */
  readonly columns: readonly string[]
}
/**
 * A screen without an entry has no columns and a limit of 0, so nothing can be added to it. An
 * entry without a title, as for race, leaves the bar's title as it was when editing starts.
 */
const editedLists: Readonly<Partial<Record<ScreenType, EditedList>>> = {
  [ScreenType.autoLap_edit_save]: {
    most: MaxCount.autoLap,
    title: setting('AUTO_LAP_PROGRAM_EDIT'),
    columns: [setting('AUTO_LAP_LAP_NUM'), setting('AUTO_LAP_TIME_OR_DISTANCE')],
  },
  [ScreenType.targetPace_edit_save]: {
    most: MaxCount.targetPace,
    title: setting('TARGET_PACE'),
    columns: [setting('TARGET_PACE_SECTION'), setting('TARGET_PACE')],
  },
  [ScreenType.targetSpeed_edit_save]: {
    most: MaxCount.targetSpeed,
    title: setting('TARGET_SPEED'),
    columns: [setting('TARGET_PACE_SECTION'), setting('TARGET_SPEED')],
  },
  [ScreenType.interval_edit_save]: {
    most: MaxCount.interval,
    title: setting('INTERVAL'),
    columns: [setting('INTERVAL_LIST')],
  },
  [ScreenType.race_edit_save]: { most: MaxCount.race, columns: [setting('RACE_SECTION'), setting('RACE_PACE')] },
}

const { indoorbikeNo1, indoorbikeNo2, indoorbikeNo3 } = DataClass.index
/**
 * Holds the plain index values, because workoutIndex is compared as a number.
 */
const indoorBike: ReadonlySet<number> = new Set([indoorbikeNo1, indoorbikeNo2, indoorbikeNo3].map(({ value }) => value))

/** What a settings screen shows, and the list of records that some of them have. */
export class SettingScreenController {
  title = ''
  screenType = ScreenType.none
  settingInfoList: readonly SettingCellFormat[] = []
  specialCell?: SettingCellFormat
  addSettingInfoList?: AddItem[]
  /** The list is being sorted, and its records can be ticked and deleted. */
  isEditable = false
  isDisplaySaveButton = false
  /**
   * Unset until the first loadCellState; isProgrammable and customDescription fail before that.
   */
  protected format!: SettingScreenFormat
  protected readonly dataNavigationKey: string
  /**
   * Undefined on a screen that isn't about a single record.
   */
  protected readonly dataArrayIndex?: string

  constructor(
    protected readonly screen: DeviceSettingsScreenUseCaseServiceImplement,
    { navigationKey, arrayIndex }: Parameters,
  ) {
    this.dataNavigationKey = navigationKey!
    this.dataArrayIndex = arrayIndex
  }

  get isSaveScreen(): boolean {
    return saveScreens.has(this.screenType)
  }

  /** Whether the records can be sorted at all. */
  get isProgrammable(): boolean {
    return this.format.isProgramable
  }

  get columns(): readonly string[] {
    return this.editedList?.columns ?? []
  }

  get isEnableAdd(): boolean {
    const items = this.addSettingInfoList ?? []
    // Intervals are counted with their repeats: two items repeated 3 and 5 times use up 8 of the
    // limit, not 2. On other screens each record counts once.
    const count =
      this.screenType === ScreenType.interval_edit_save
        ? items.reduce((sum, { repeatCount }) => sum + repeatCount, 0)
        : items.length
    return count < (this.editedList?.most ?? 0)
  }

  /** At least one record stays. */
  get canDelete(): boolean {
    // With three records, one or two marks allow deletion, but three don't. Without a list the
    // count is 0, and the second test is never reached.
    const marked = this.addSettingInfoList?.filter(({ isWillDeleteCell }) => isWillDeleteCell).length ?? 0
    return marked > 0 && marked < this.addSettingInfoList!.length
  }

  get customDescription(): string | null {
    const { isAutoLapTypeEnable, isProgramable, workoutIndex } = this.format
    if (!isAutoLapTypeEnable) return null
    // The first text is for programmable laps, the second for plain ones; an indoor bike has its
    // own pair. A programmable indoor bike thus ends in AUTO_LAP_PROGRAMMABLE_DESCRIPTION2.
    const [programmable, plain] = indoorBike.has(workoutIndex)
      ? ['PROGRAMMABLE_DESCRIPTION2', 'TIME_DESCRIPTION']
      : ['PROGRAMMABLE_DESCRIPTION', 'DISTANCE_TIME_DESCRIPTION']
    return setting(`AUTO_LAP_${isProgramable ? programmable : plain}`)
  }

  edit(): void {
    // Sort mode is opened in the service here, so each successful call has to be matched by done
    // or cancel, which close it again.
    if (!this.isProgrammable) return
    this.isEditable = true
    this.title = this.editedList?.title ?? this.title
    this.screen.startSortMode()
  }

  move(from: number, to: number): void {
    const list = this.addSettingInfoList!
    // The target place counts in the list after the item has been taken out: moving 2 to 0 in A,
    // B, C gives C, A, B.
    list.splice(to, 0, ...list.splice(from, 1))
  }

  tick(place: number): void {
    const item = this.addSettingInfoList![place]
    // Only marks the record; it stays in the list until deleteLap passes the marks to the service.
    item.isWillDeleteCell = !item.isWillDeleteCell
  }

  add(): void {
    // The service gets the list as it stands here, and the reload then replaces it with the
    // service's own.
    this.screen.add(this.addSettingInfoList!)
    this.loadCellState()
  }

  deleteLap(): void {
    this.screen.setDeleteAddList(this.addSettingInfoList!)
    this.loadCellState()
  }

  /** Keeps what was done to the list. */
  done(): void {
    // Has to be cleared before the reload, or loadCellState would keep the title of the editing
    // bar. The order is handed over while sort mode is still open, and only then is the mode
    // ended.
    this.isEditable = false
    this.screen.setSortedAddList(this.addSettingInfoList!)
    this.screen.endSortMode()
    this.loadCellState()
  }

  cancel(): void {
    // Unlike done, this hands no list over: the service disposes of its sort mode, and the reload
    // fetches the records from it again.
    this.isEditable = false
    this.screen.disposeSortMode()
    this.loadCellState()
  }

  /** Makes this the screen that all operations are about, and shows its values as they are now. */
  protected loadCellState(): void {
    const { dataNavigationKey, dataArrayIndex, screen } = this
    this.format = screen.getSettingScreen(dataNavigationKey, dataArrayIndex)
    const { title, screenType, cellList } = this.format
    // During editing the title set by edit survives a reload. A navigation bar title from the
    // service replaces it below in either case.
    if (!this.isEditable) this.title = title
    this.screenType = screenType
    // Only the first special cell is kept, and all of them are taken out of the ordinary list, so
    // a second one wouldn't appear in either field.
    this.specialCell = cellList.find(({ tapAction }) => specialCells.has(tapAction))
    this.settingInfoList = cellList.filter(({ tapAction }) => !specialCells.has(tapAction))
    this.title = screen.getNavigationBarTitle(dataArrayIndex) ?? this.title
    if (this.isSaveScreen) {
      // Happens on each load of a save screen, not just the first. It comes before the name is
      // stored and before the records are read.
      screen.startEditMode()
      this.setSaveButtonDisplayFlag()
    }
    this.addSettingInfoList = screen.getAddList()
  }

  /** The name of a set, its first row, is kept as it is typed. */
  protected setSaveButtonDisplayFlag(): void {
    const [name] = this.settingInfoList
    // Storing comes before the question whether anything was updated, so that the answer can take
    // the typed name into account. A missing name is stored as an empty text.
    this.store(name, name.value ?? '')
    // A name is needed in every case. Auto lap then shows the button at once, other screens only
    // after an update.
    this.isDisplaySaveButton = !!name.value && (this.format.isAutoLapTypeEnable || this.screen.isEditUpdate())
  }

  /**
   * Leaving out unitType, or passing undefined, uses the unit of the cell itself.
   */
  protected store(cell: SettingCellFormat, value: SettingValue, unitType = cell.unitType): void {
    this.screen.setValue(cell.key, value, cell.name, unitType, this.dataArrayIndex)
  }

  private get editedList(): EditedList | undefined {
    return editedLists[this.screenType]
  }
}
