/*
 * Builds the tables of names that tie cells of the settings screens to data keys: workout screens,
 * watch face, waypoints and the numbered sets of the lists. The keys are put together from a base
 * name and a suffix for sport and set, so a changed pattern changes the keys of every sport at
 * once. `listsOf` takes the base names from `recordKeys` and serves the five kinds of lists, while
 * the other makers write theirs out.
 */
import { DataClass, screenSettingsUiKey, type SportName } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { MeasurementScreenNumber, type MeasurementScreenFormat } from './measurementScreens'
import { recordKeys, type AddCellFormat, type ListKind } from './recordKeys'

// What is the same for every watch. Its definition files decide which of it the watch has. Each call makes new records.

export const makeMeasurementScreenFormat = (): MeasurementScreenFormat[] =>
  ([undefined, ...sportsWithScreens] as const).map((sport) => {
    // For `bike`, `screen1.top` becomes `measure.individual.screen1.top_index:bike`. The screens
    // without a sport get no suffix.
    const at = (key: string) => `measure.individual.${key}${sport ? `_index:${sport}` : ''}`
    const { screen1, screen2, screen3, screen4, lap } = MeasurementScreenNumber
    const screens = [screen1, screen2, screen3, screen4].map((screenNumber) => {
      // The numbers count from 0 but the names from 1: number 0 is `screen1`.
      const name = `screen${screenNumber + 1}`
      return {
        screenNumber,
        screenUniqueDataKey: at(`${name}.display`),
        screen_1UniqueDataKey: at(`${name}.top`),
        screen_2UniqueDataKey: at(`${name}.middle`),
        screen_3UniqueDataKey: at(`${name}.bottom`),
        paceAndGraphKey: at('paceGraph'),
        hrAndGraphKey: at('hrGraph'),
        speedAndGraphKey: sport === 'bike' ? at('speedGraph') : null,
      }
    })
    // The lower lap line is in the second key, where `MeasurementScreenFormatServiceImplement`
    // looks for it. The null keys are places that this screen doesn't have.
    const endOfLap = {
      screenNumber: lap,
      screenUniqueDataKey: at('lap.display'),
      screen_1UniqueDataKey: at('lap.top'),
      screen_2UniqueDataKey: at('lap.bottom'),
      screen_3UniqueDataKey: null,
      paceAndGraphKey: null,
      hrAndGraphKey: null,
      speedAndGraphKey: null,
    }
    return { uiKey: screenSettingsUiKey(sport), screenList: [...screens, endOfLap] }
  })
/**
 * Used only inside functions, so it may stand below the first of them. It also decides which
 * sports have auto lap sets of their own.
 */
const sportsWithScreens: readonly SportName[] = [
  ...(['run', 'walk', 'bike', 'treadmill', 'indoorrun', 'indoorbike', 'poolswim'] as const),
  ...(['ows', 'trailrun', 'other1', 'other2'] as const),
]

export const makeWatchScreenFormat = () => [
  {
    uiKey: 'root.watchFace.screenSettings',
    watchFaceSelectList: null,
    watchFaceActivitySelectList: null,
    watchFaceKey: 'watchFace.design',
    watchFaceActivityKey: 'watchFace.customize',
  },
]

export type WaypointFormat = ReturnType<typeof makeWaypointFormat>[number]
export const makeWaypointFormat = () =>
  Array.from({ length: DataClass.key.WayPoint.count }, (_, place) => {
    // Counts from 0, so the first is `waypoint0`, unlike the sets of the lists, which count from
    // 1.
    const uiKey = `waypoint${place}`
    return {
      uiKey,
      nameKey: `${uiKey}.name`,
      settingDeviceKey: `${uiKey}.setting.method`,
      isSettingEnableKey: `${uiKey}.setting.state.waypoint`,
      isAltitudeEnableKey: `${uiKey}.setting.state.altitude`,
      altitudeKey: `${uiKey}.altitude`,
      latitudeKey: `${uiKey}.latitude`,
      longitudeKey: `${uiKey}.longitude`,
      settingYearKey: `${uiKey}.date.year`,
      settingMonthKey: `${uiKey}.date.month`,
      settingDayKey: `${uiKey}.date.day`,
      settingHourKey: `${uiKey}.date.hour`,
      settingMinuteKey: `${uiKey}.date.minute`,
      settingSecondKey: `${uiKey}.date.second`,
    }
  })

/** One for each numbered set: first those for all sports, then three for each sport that has its own. */
function listsOf<Kind extends ListKind>(
  kind: Kind,
  common: number,
  sports: readonly SportName[],
  under = `.target.${kind}`,
): AddCellFormat<Kind>[] {
  const list = (home: string, sport: SportName | '', count: number) =>
    Array.from({ length: count }, (_, place) => {
      // The first set of `run` ends its keys in `_index:runNo1`. A set for all sports has nothing
      // between the colon and `No`, as in `_index:No1`.
      const keys = Object.entries(recordKeys[kind]).map(([name, key]) => [name, `${key}_index:${sport}No${place + 1}`])
      return { uiKey: `${home}.list.setting${place + 1}.item`, ...Object.fromEntries(keys) } as AddCellFormat<Kind>
    })
  return [
    ...list(`root.measure.${kind}`, '', common),
    ...sports.flatMap((sport) => list(`root.measure.${sport}${under}`, sport, 3)),
  ]
}

const runs = ['run', 'indoorrun', 'trailrun'] as const
/**
 * 5 common sets and 3 for each of the 11 sports make 38. Its cells lie under `.autoLap` and not
 * under `.target.autoLap`, hence the last argument.
 */
export const makeAutoLapCellFormat = () => listsOf('autoLap', 5, sportsWithScreens, '.autoLap')
export const makeTargetPaceCellFormat = () => listsOf('targetPace', 3, runs)
/**
 * With 0 common sets there are only the 3 of `bike`.
 */
export const makeTargetSpeedCellFormat = () => listsOf('targetSpeed', 0, ['bike'])
export const makeIntervalCellFormat = () => listsOf('interval', 3, runs)
export const makeRaceCellFormat = () => listsOf('race', 0, runs)

/** The places of a list that the watch shows in this order. */
const places = (name: string, count: number) => Array.from({ length: count }, (_, place) => `${name}.screen${place}`)
/**
 * The places run from `screen0` to `screen29`.
 */
export const makeDailyActivitySortKeyList = () => places('watchFace.order.upButon', 30)
export const makeWorkoutPreviewSortKeyList = () => places('watchFace.order.downButon', 20)
