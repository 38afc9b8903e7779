/*
 * Fits the shared settings services to one watch model, then loads the binary settings of that
 * watch into them. Preparation comes first: it turns what the model offers into formats, lists and
 * flags. Loading may follow several times for the same watch, each time adding classes to those
 * the dto already holds, and it relies on the lap flag and the list of day screens left by the
 * preparation. What loading fills in by itself is part of the baseline it returns, while screens
 * it removes still count as a change to be written.
 */
import { translate } from '@/base/translation'
import { CountryCode } from '@/domain/entity/constant/settings'
import { DeviceDestinationCode } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { modelNamed, type WatchSettings } from '@/domain/entity/device/models'
import { defaultEntitiy } from '@/domain/entity/deviceSetting/cellFormats'
import type { DataClassBinaryData, DataClassHeader } from '@/domain/entity/deviceSetting/DataClassBinaryData'
import { DataClassFormatVo } from '@/domain/entity/deviceSetting/DataClassFormatVo'
import { converDataKeyStructure } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass, workoutUiKey } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { watchSports } from '@/domain/entity/deviceSetting/watchSports'
import type { DataStoreServiceImplement } from '@/domain/usecase/device-setting/definitions/DataStoreServiceImplement'
import type { AddCellFormatServiceImplement } from '@/domain/usecase/device-setting/formats/AddCellFormatServiceImplement'
import {
  makeAutoLapCellFormat,
  makeDailyActivitySortKeyList,
  makeIntervalCellFormat,
  makeMeasurementScreenFormat,
  makeRaceCellFormat,
  makeTargetPaceCellFormat,
  makeTargetSpeedCellFormat,
  makeWatchScreenFormat,
  makeWaypointFormat,
  makeWorkoutPreviewSortKeyList,
} from '@/domain/usecase/device-setting/formats/builtInFormats'
import type { DeviceSettingsScreenFormatServiceImplement } from '@/domain/usecase/device-setting/formats/DeviceSettingsScreenFormatServiceImplement'
import type { MeasurementScreenFormatServiceImplement } from '@/domain/usecase/device-setting/formats/MeasurementScreenFormatServiceImplement'
import { DailyActivitySortIndex as Screen } from '@/domain/usecase/device-setting/special/dailyActivityScreens'
import type { DailyActivitySortFormatServiceImplement } from '@/domain/usecase/device-setting/special/DailyActivitySortFormatServiceImplement'
import type { DailyActivitySortUseCaseServiceImplement } from '@/domain/usecase/device-setting/special/DailyActivitySortUseCaseServiceImplement'
import type { DataClassDtoIntervalProgrammableRepeatServiceImplement } from '@/domain/usecase/device-setting/special/DataClassDtoIntervalProgrammableRepeatServiceImplement'
import type { HrZoneFormatServiceImplement } from '@/domain/usecase/device-setting/special/HrZoneFormatServiceImplement'
import type { WatchFaceScreenFormatServiceImplement } from '@/domain/usecase/device-setting/special/WatchFaceScreenFormatServiceImplement'
import type { WaypointFormatServiceImplement } from '@/domain/usecase/device-setting/special/WaypointFormatServiceImplement'
import type { WorkoutPreviewScreenFormatServiceImplement } from '@/domain/usecase/device-setting/special/WorkoutPreviewScreenFormatServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { DataClassDtoServiceImplement } from './DataClassDtoServiceImplement'

/**
 * Adds only the type of this entry to the registry; no instance is created here.
 */
declare module '@/base/registry' {
  interface Services {
    deviceSettingsSetUp: DeviceSettingsSetUp
  }
}

const { addKey, key } = DataClass
const { physical } = key
const { MaxCount } = addKey

/**
 * Both lists are shared by all calls, so screensOfDay spreads them into a new array each time.
 */
const everyDay = [Screen.stepAndDistance, Screen.calorie, Screen.exercise, Screen.sleep]
const summaries = [Screen.recovery, Screen.activitySummary, Screen.bodyConditionSummary]

/** Tells the services of the settings screens what the connected watch offers, and gives them its settings. */
export class DeviceSettingsSetUp {
  /**
   * These names stand in the order of the constructor parameters. A new dependency has to be put
   * at the same place in both.
   */
  static readonly inject = [
    'DataStoreService',
    'DataClassDtoService',
    'ApplicationSettingCallService',
    'DeviceSettingsScreenFormatService',
    'MeasurementScreenFormatService',
    'AddCellFormatService',
    'WaypointFormatService',
    'WorkoutPreviewScreenFormatService',
    'WatchFaceScreenFormatService',
    'HrZoneFormatService',
    'DailyActivitySortFormatService',
    'DailyActivitySortUseCaseService',
    'DataClassDtoIntervalProgrammableRepeatService',
  ] as const

  /** Its lap settings have names before anybody gives them one. */
  private hasLapNames = false

  constructor(
    private readonly definitions: DataStoreServiceImplement,
    private readonly dto: DataClassDtoServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getCountry'>,
    private readonly cells: DeviceSettingsScreenFormatServiceImplement,
    private readonly measurementScreens: MeasurementScreenFormatServiceImplement,
    private readonly lists: AddCellFormatServiceImplement,
    private readonly wayPoints: WaypointFormatServiceImplement,
    private readonly workouts: WorkoutPreviewScreenFormatServiceImplement,
    private readonly faces: WatchFaceScreenFormatServiceImplement,
    private readonly hrZones: HrZoneFormatServiceImplement,
    private readonly dayScreens: DailyActivitySortFormatServiceImplement,
    private readonly dayOrder: DailyActivitySortUseCaseServiceImplement,
    private readonly intervals: DataClassDtoIntervalProgrammableRepeatServiceImplement,
  ) {}

  /** Its definition files must be loaded. */
  prepareFor(watch: DeviceInformationData): void {
    const { definitions } = this
    // A model that isn't found, or has no settings, gives no sports and no offers. It is then
    // handled as a watch without multi-sport and quick start, and setTargetExist below gets 1.
    const { sports = [], ...offers }: Partial<WatchSettings> = modelNamed(watch.getDeviceName())?.settings ?? {}
    const isMultiSport = offers.isMultiSport === true
    // Set anew for each watch, because addClasses reads it later, when the offers are no longer at
    // hand.
    this.hasLapNames = isMultiSport
    // Keeps the order and length of sports, since the titles below are looked up by place. Each
    // sport of a model needs its entry in watchSports; the assertion only silences the compiler,
    // and a missing one would throw as soon as its value is read.
    const ownSports = sports.map((sport) => watchSports.find((one) => one.index === sport)!)
    this.workouts
      .setActivityList(ownSports.map(({ value }) => value))
      .setScreenLineKeyList(makeWorkoutPreviewSortKeyList())
    this.workouts.setEnableSort(isMultiSport).setQuickStart(offers.hasQuickStart === true)

    // One row for each sport, made of the defaults with its own key and title. Object.assign
    // writes into the object it is given, so the defaults must be a new object on each call;
    // otherwise all rows would end up with the last sport.
    const screensOfSports = sports.map((sport, place) =>
      Object.assign(defaultEntitiy.preferenceCellFormatInterface(), {
        uiKey: workoutUiKey(sport),
        title: ownSports[place].title,
      }),
    )
    // The rows of the sports come after those from the definition files.
    this.cells
      .setFormat([...definitions.getPreferenceCellFormatList(), ...screensOfSports])
      .overwriteChildCellList(definitions.getPreferenceNavigationList())
    this.measurementScreens.setFormat(
      makeMeasurementScreenFormat(),
      definitions.getMeasurementScreenSelectListOverwriteKeyList(),
      definitions.getMeasurementScreenSelectListOverwriteItemList(),
    )
    this.lists
      .setAutoLapFormat(makeAutoLapCellFormat(), MaxCount.autoLap)
      .setTargetPaceFormat(makeTargetPaceCellFormat(), MaxCount.targetPace)
      .setTargetSpeedFormat(makeTargetSpeedCellFormat(), MaxCount.targetSpeed)
      .setIntervalFormat(makeIntervalCellFormat(), MaxCount.interval)
      .setRaceFormat(makeRaceCellFormat(), MaxCount.race)
    this.wayPoints.setFormat(makeWaypointFormat())
    this.faces.setFormat(
      makeWatchScreenFormat(),
      definitions.getWatchFaceAllKeyList(),
      definitions.getWatchFaceAllSelectList(),
    )
    const { hrWarmingUpMax, hrFatBurningMin, hrFatBurningMax, hrAerobicMin, hrAerobicMax } = physical
    const { hrAnaerobicMin, hrAnaerobicMax, hrMaximumMin } = physical
    // The two lists match by place: place 1 holds hrFatBurningMin here and hrFatBurningMax in the
    // other. The lowest zone has no key for its minimum and the highest none for its maximum.
    // Their blank entries keep five places in both lists; without them the pairs would shift by
    // one.
    this.hrZones
      .setMinHrZoneKeyList(['', hrFatBurningMin, hrAerobicMin, hrAnaerobicMin, hrMaximumMin])
      .setMaxHrZoneKeyList([hrWarmingUpMax, hrFatBurningMax, hrAerobicMax, hrAnaerobicMax, ''])
    // dropForeignScreens later reads this select list back to decide which screens may stay.
    this.dayScreens
      .setSelectList(this.screensOfDay(watch, isMultiSport))
      .setScreenLineKeyList(makeDailyActivitySortKeyList())
    this.intervals.setTargetExist(offers.hasPlainIntervals ? 0 : 1)
  }

  /** Further classes of the watch, ready to be edited. Gives them back as they count as unchanged. */
  addClasses(binaries: readonly DataClassBinaryData[]): DataClassBinaryData[] {
    const { dto } = this
    const layoutsOf = (classes: readonly DataClassHeader[]) =>
      new DataClassFormatVo(this.definitions.getDataClassDtoFormatList(), classes)
    // Covers the classes of earlier calls as well as the new ones, so the loop below meets the
    // earlier ones again. That changes nothing where a list has a record and a lap setting has a
    // name.
    const formats = layoutsOf([...dto.formats.getAll(), ...binaries])
    dto.addDataClassSerialData(formats, binaries)
    // The field is renamed to list because the module's own addKey is needed for the comparison
    // with autoLap.
    for (const { classId, index, addKey: list } of formats.getAll()) {
      const records = { classId, index, arrayIndex: 0, key: list }
      // The screens have something to show in every list.
      if (list && dto.getAddedCount(records) === 0) dto.add(records)
      if (list === addKey.autoLap && this.hasLapNames) this.nameLaps(index)
    }
    // The place of this line matters. First records and lap names are already in, so they don't
    // count as edits; foreign screens are still there, so their removal does. Only the new classes
    // are given back: a fresh baseline for earlier ones would hide edits the user has made since.
    const unchanged = dto.getDataClassSerialData(layoutsOf(binaries))
    this.dropForeignScreens()
    dto.settle(binaries)
    return unchanged
  }

  /**
   * Fills in a translated default name for one auto lap setting. The binaries must have been added
   * before, or there would be no stored name to look at.
   */
  private nameLaps(index: number): void {
    const name = converDataKeyStructure(key.AutoLap.settingName, index)
    // Only the low byte of the index counts, and numbering starts at 1: index 0 gives SET1, and
    // 0x0102 gives 2 + 1, so SET3.
    const text = `STR_DEVSET_MEASUREMENT_SETTINGS_AUTO_LAP_SET${(index & 0xff) + 1}`
    // A name that is already there stays, whether it came from the watch or from an edit.
    if (this.dto.getValue(name) === '') this.dto.setValue(name, translate(text))
  }

  /** What the watch may show elsewhere, but not here, goes with the next settings that are written. */
  private dropForeignScreens(): void {
    const [all, offered] = [this.dayOrder.getSortList(), this.dayScreens.getSelectList()]
    // Filtering keeps the order of what remains. If sleep, mindBalance and hr are sorted but
    // mindBalance isn't offered, sleep and hr are left.
    const own = all.filter(({ value }) => offered.includes(value))
    // Sets the list only if something was dropped, so that an order that already fits causes no
    // change.
    if (own.length < all.length) this.dayOrder.setSortList(own)
  }

  /**
   * Gives the screens a watch may show for the day: nine without multi-sport. With it there are
   * also nine, or eight where mindBalance is left out. The altitude and pressure graphs are only
   * for the first kind, hr and mindBalance only for the second.
   */
  private screensOfDay(watch: DeviceInformationData, isMultiSport: boolean): Screen[] {
    if (!isMultiSport) return [...everyDay, ...summaries, Screen.altitudeAndGraph, Screen.pressureAndGraph]
    // Either sign is enough: the country set in the app, which may also be Canada, or the
    // destination of the watch. Without product information the country alone decides.
    const isAmerican =
      [CountryCode.US, CountryCode.CA].includes(this.settings.getCountry()) ||
      watch.productInfo?.getDestinationCode() === DeviceDestinationCode.US
    return [...everyDay, ...(isAmerican ? [] : [Screen.mindBalance]), Screen.hr, ...summaries]
  }
}
