/*
 * Tries the use cases for special device settings on a paired sample watch: the order of workouts
 * and day screens, heart-rate zones, layouts of workout screens, and way points. Each test first
 * opens a session with `edit`, then changes something through a use case and reads the result back
 * through it. `read` and `write` go straight to the settings by key, to check what is stored or to
 * play what the watch itself has left there.
 */
import { expect, test } from 'vitest'
import { dataClassUniqueKeyConvert, type SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import {
  MeasurementScreenDisplayType as Layout,
  MeasurementScreenNumber as Screen,
} from '@/domain/usecase/device-setting/formats/measurementScreens'
import { withWatchSettings } from '@sandbox/withWatchSettings'

const { run, get, pair, agreeing } = withWatchSettings()
const settings = () => get('DataClassDtoService')
const read = (key: string) => settings().getValue(dataClassUniqueKeyConvert(key))
const write = (key: string, value: SettingValue) => settings().setValue(dataClassUniqueKeyConvert(key), value)

/**
 * Pairing comes first, then the first type opens the session and the others are added to it. Each
 * step is awaited, because `addSettingData` needs a session that has started.
 */
async function edit(...types: readonly DeviceSettingType[]): Promise<void> {
  await pair('T-400')
  const session = get('DeviceSettingsUseCaseService')
  await run(() => session.startDeviceSettings(types[0]))
  for (const type of types.slice(1)) await run(() => session.addSettingData(type))
}

test('the workouts of the watch are shown in its order, and one at least stays', async () => {
  await edit(DeviceSettingType.workout)
  const workouts = get('WorkoutPreviewScreenUseCaseService')
  const shown = () => workouts.getActivityList().map(({ value }) => value)
  // Shown sports come before hidden ones in this list, so `first` and `second` are the first two
  // that the watch shows.
  const [first, second, ...others] = workouts.getSortList()
  const before = shown()
  workouts.setSortList([second, Object.assign(first, { isDisplay: false }), ...others])
  // Three sports were shown before. Hiding the first leaves the second and third, and quick start
  // moves to the new first row.
  expect(shown()).toEqual([before[1], before[2]])
  expect(workouts.getActivityList().map(({ isQuickStart }) => isQuickStart)).toEqual([true, false])
  // A hidden sport is no longer stored, but it comes back as a hidden row because the watch still
  // offers it.
  expect(workouts.getSortList()).toContainEqual(first)

  // Hiding every sport is ignored, so the two from before remain.
  workouts.setSortList(workouts.getSortList().map((item) => Object.assign(item, { isDisplay: false })))
  expect(shown()).toEqual([before[1], before[2]])
})

test('the watch may show no screen of the day at all', async () => {
  await edit(DeviceSettingType.watchFace)
  const day = get('DailyActivitySortUseCaseService')
  const all = day.getSortList()
  day.setSortList(all.map((item) => Object.assign(item, { isDisplay: true })).toReversed())
  expect(day.getDisplayList().map(({ value }) => value)).toEqual(all.map(({ value }) => value).toReversed())
  // Unlike the list of workouts, this one accepts being empty.
  day.setSortList([])
  expect(day.getDisplayList()).toEqual([])
})

test('the heart-rate zones follow each other without a gap', async () => {
  await edit(DeviceSettingType.general)
  const zones = get('HrZoneUseCaseService')
  const limits = () => zones.getHrList().map(({ lowerLimit, upperLimit }) => [lowerLimit, upperLimit])
  // Zone 0 now ends at 110, which moves the start of zone 1 to 111. In the next call zone 3 starts
  // at 150, which moves the end of zone 2 to 149.
  zones.setHrMax(110, 0)
  zones.setHrMin(150, 3)
  expect(limits()).toEqual([
    [30, 110],
    [111, 120],
    [121, 149],
    [150, 160],
    [161, 240],
  ])
  // A watch may have left one.
  write('physical.hrZone.aerobic.min', 130)
  // The stored 130 would leave 121 to 129 in no zone. The list still starts this zone right after
  // the 120 of the one before.
  expect(limits()[2]).toEqual([121, 149])
  const { minLowerLimit, maxLowerLimit, minUpperLimit, maxUpperLimit } = zones.getHrList()[2]
  // Each zone keeps at least two values. A start at 113 leaves 111 and 112 to the zone before, and
  // an end at 158 leaves 159 and 160 to the next. Within the zone itself, 148 to 149 and 121 to
  // 122 are the narrowest.
  expect([minLowerLimit, maxLowerLimit, minUpperLimit, maxUpperLimit]).toEqual([113, 148, 122, 158])
})

test('a screen of the workout gets its layout first, then its lines', async () => {
  await edit(DeviceSettingType.workout, DeviceSettingType.run)
  const screens = get('MeasurementScreenUseCaseService')
  const key = 'root.measure.run.screenSettings'
  const shown = (screen: Screen) => screens.getSettingScreen(key, screen)!
  // The change is laid over the screen as it stands, so a test names just what differs.
  const save = (screen: Screen, change: object) =>
    screens.saveScreenSetValue(key, screen, { ...shown(screen), ...change })

  save(Screen.screen1, { screenType: Layout.oneLine })
  save(Screen.screen1, { line1: 2 })
  save(Screen.screen1, { screenType: Layout.threeLine, line1: 9 })
  // One line stands in the middle.
  expect(shown(Screen.screen1)).toMatchObject({ screenType: Layout.threeLine, line2: 2 })
  save(Screen.screen1, { screenType: Layout.hrAndGraph })
  save(Screen.screen1, { line1: 1 })
  save(Screen.screen1, { screenType: Layout.oneLine })
  // The 1 was given to the graph layout and doesn't reach the single line, which has its 2 again.
  // Lines that this layout lacks read 0.
  expect(shown(Screen.screen1)).toEqual({ screenType: Layout.oneLine, line1: 2, line2: 0, line3: 0 })

  save(Screen.lap, { screenType: Layout.twoLine })
  expect([shown(Screen.lap).screenType, read('measure.individual.lap.display_index:run')]).toEqual([Layout.twoLine, 1])
  for (const screen of [Screen.screen1, Screen.lap]) {
    const offered = screens.getScreenSelectList(key, screen).map(({ value }) => value)
    expect(offered).toContain(shown(screen).screenType)
  }
  // A key that belongs to no screen gives null and doesn't throw.
  expect(screens.getSettingScreen('root.measure.nothing', Screen.lap)).toBe(null)
})

test('a way point has a name, also one that was made on the watch', async () => {
  await edit(DeviceSettingType.workout, DeviceSettingType.run)
  const points = get('WayPointUseCaseService')
  const names = () => points.getWayPointList().map(({ name }) => name)
  // Single digits are padded, so 7, 3, 9 and 5 become "07.03_09.05".
  for (const [part, value] of Object.entries({ month: 7, day: 3, hour: 9, minute: 5 }))
    write(`waypoint1.date.${part}`, value)
  write('waypoint1.setting.state.waypoint', 1)
  expect(names().slice(0, 3)).toEqual(['', '07.03_09.05', ''])

  const [home] = points.getWayPointList()
  points.startEditMode(0)
  expect(points.isDisplaySaveButton()).toBe(false)
  points.updateLocation(35.5, 139.25)
  // Point 1 already shows this name, though it is only made from its date, so the check turns it
  // down.
  home.name = '07.03_09.05'
  expect(await agreeing(() => points.checkSettingName())).toBe(false)
  home.name = 'Home'
  points.updateAltitudeEnable(true)
  // 9999 is too high and is saved as 9000.
  await agreeing(async () => points.updateAltitude(9999))
  expect([await points.checkSettingName(), points.isDisplaySaveButton()]).toEqual([true, true])
  points.endEditMode()
  expect(points.getWayPointList()[0]).toMatchObject({
    name: 'Home',
    altitude: 9000,
    isAltitudeEnable: true,
    isEnable: true,
  })

  // Cancelling brings back the place that the first edit has saved, not an empty one.
  points.startEditMode(0)
  points.updateLocation(0, 0)
  points.cancelEditMode()
  expect([read('waypoint0.latitude'), read('waypoint0.longitude')]).toEqual([35.5, 139.25])
})
