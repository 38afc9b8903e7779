/*
 * Builds lists of choices, and the screens that refer to them by key, for the watch and the sports
 * that it has. The references let several lines share one list, so a key written into a screen
 * must also be the key of a list in the same result. Which choices appear depends on the sport's
 * goals, on whether it is done outdoors or on foot, and on whether the watch is a multisport one.
 */
import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import { screenSettingsUiKey } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { measurementItems } from '@/domain/usecase/device-setting/formats/measurementItems'
import {
  MeasurementScreenNumber,
  type MeasurementScreenKeyGroup,
  type SelectListGroup,
} from '@/domain/usecase/device-setting/formats/measurementScreens'
import { choices } from './rows'
import { anySport, sportSettings, type Sport, type Watch } from './watches'

// What can be chosen on the measurement screens and on the watch face.

const layouts = ({ goals, isOnFoot, isOutdoors }: Sport, { isMultiSport }: Watch, isFirst: boolean): Option[] =>
  choices({
    ...(!isFirst && { 0: 'Off' }),
    1: 'One line',
    2: 'Two lines',
    3: 'Three lines',
    ...(isOnFoot && { 4: 'Pace and graph' }),
    5: 'Heart rate and graph',
    7: 'Lap',
    ...(goals.includes('pace') && !isMultiSport && { 8: 'Target pace' }),
    ...(isOutdoors && { 11: 'Waypoint' }),
    ...(goals.includes('speed') && isMultiSport && { 12: 'Speed and graph' }),
  })
/**
 * Outdoor sports get all the items, indoor ones lose those marked as outdoors; the order stays
 * that of `measurementItems`.
 */
const items = (isOutdoors: boolean): Option[] =>
  measurementItems.filter((item) => isOutdoors || !item.isOutdoors).map(({ value, title }) => ({ value, name: title }))

const lines = {
  items: ['screenLine1_1', 'screenLine2_1', 'screenLine2_2', 'screenLine3_1', 'screenLine3_2', 'screenLine3_3'],
  lapItems: ['lapLine1_1', 'lapLine2_1', 'lapLine2_2'],
  graph: ['paceAndGraph_1', 'hrAndGraph_1', 'speedAndGraph_1'],
} as const
/**
 * From 'lapLine1_1' and 'indoors' comes { lapLine1_1SelectListKey: 'indoors' }.
 */
const keys = (names: readonly string[], list: string) =>
  Object.fromEntries(names.map((name) => [`${name}SelectListKey`, list]))

export function measurementScreensOf(watch: Watch) {
  // A watch that names no sports still gets one set of screens, made from `anySport`.
  const all = watch.sports.length
    ? watch.sports.map((name) => ({ name, sport: sportSettings[name] }))
    : [{ name: undefined, sport: anySport }]
  const MeasurementScreen: MeasurementScreenKeyGroup[] = []
  const MeasurementScreenSelectList: SelectListGroup[] = [
    { key: 'outdoors', selectList: items(true) },
    { key: 'indoors', selectList: items(false) },
    { key: 'graph', selectList: choices('Ten seconds', 'One minute', 'Lap') },
    { key: 'lap', selectList: choices({ 1: 'One line', 2: 'Two lines' }) },
  ]
  // A sport without goals gets neither screens nor layout lists.
  for (const { name, sport } of all.filter((one) => one.sport.goals.length)) {
    const uiKey = screenSettingsUiKey(name)
    const list = sport.isOutdoors ? 'outdoors' : 'indoors'
    // The first screen has a list without 'Off', so it can't be switched off; the other three
    // share one that offers it.
    MeasurementScreenSelectList.push(
      { key: `${uiKey}.first`, selectList: layouts(sport, watch, true) },
      { key: `${uiKey}.other`, selectList: layouts(sport, watch, false) },
    )
    const { screen1, screen2, screen3, screen4, lap } = MeasurementScreenNumber
    const screenKeyList = [screen1, screen2, screen3, screen4].map((screenNumber) => {
      const layout = `${uiKey}.${screenNumber === screen1 ? 'first' : 'other'}`
      // Each screen gets the keys for all line layouts and graphs, whichever layout is chosen
      // later.
      const ofLines = { ...keys(lines.items, list), ...keys(lines.graph, 'graph') }
      return Object.assign({ screenNumber, screenDisplayTypeSelectListKey: layout }, ofLines)
    })
    MeasurementScreen.push({
      uiKey,
      screenKeyList: [
        ...screenKeyList,
        { screenNumber: lap, screenDisplayTypeSelectListKey: 'lap', ...keys(lines.lapItems, list) },
      ],
    })
  }
  return { MeasurementScreen, MeasurementScreenSelectList }
}

const digital = choices({ 1: 'With seconds', 2: 'Without seconds' })
const digitalAndAnalogue = choices({ 1: 'Digital', 2: 'Analogue', 4: 'Large', 5: 'Sport' })
/**
 * Without a face the result is falsy, and spreading it into the members of a definition file adds
 * nothing.
 */
export const watchFacesOf = ({ hasFace, isMultiSport }: Watch) =>
  hasFace && {
    WatchFace: [
      {
        uiKey: 'root.watchFace.screenSettings',
        displayTypeListKey: 'faces',
        activityItemTypeListKey: 'activity',
      },
    ],
    WatchFaceSelectList: [
      { key: 'faces', selectList: isMultiSport ? digitalAndAnalogue : digital },
      { key: 'activity', selectList: choices({ 1: 'Steps', 2: 'Distance', 3: 'Calories', 4: 'Heart rate' }) },
    ],
  }
