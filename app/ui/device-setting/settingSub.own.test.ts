/*
 * Plays through the settings screens as a user would, against a simulated watch. The hooks pair a
 * watch and read its workout settings before each test, and `open` then pushes a route and builds
 * the controllers for it. Tests look at the route, at the rows and at what a newly opened screen
 * shows, so they also cover what was really kept.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { pageLocation } from '@/base/location'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { withWatchSettings } from '@sandbox/withWatchSettings'
import { ItemOrderController } from './ItemOrderController'
import { SettingSubController } from './SettingSubController'

const { of, run, get, pair, press } = withWatchSettings()

beforeEach(() => {
  // A bare EventTarget takes listeners and sends events, but has no elements to query.
  vi.stubGlobal('document', new EventTarget())
  // The page's address stays untouched; the route is read from the history service instead.
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
})

const orderOf = (navigationKey: string) => of.registry.make(ItemOrderController, navigationKey === 'root.measure')
function open(navigationKey: string, arrayIndex?: string): SettingSubController {
  get('viewHistoryUseCaseService').push(`/device-settings/${navigationKey}`)
  return run(() => {
    const order = orderOf(navigationKey)
    return of.registry.make(SettingSubController, { navigationKey, arrayIndex }, order)
  })
}

const lapSettings = 'root.measure.run.autoLap.list'
const route = () => get('viewHistoryUseCaseService').currentRouteName()

// Runs after the hook above, whose stubs it needs. The settings for running are added to a session
// that has already started.
beforeEach(async () => {
  await pair('T-400')
  const session = get('DeviceSettingsUseCaseService')
  await run(() => session.startDeviceSettings(DeviceSettingType.workout))
  await run(() => session.addSettingData(DeviceSettingType.run))
})

test.each([
  ['T-400', true],
  ['T-60', false],
])('whether the workouts of a %s can be put in order: %s', async (name, canEdit) => {
  await pair(name)
  await run(() => get('DeviceSettingsUseCaseService').startDeviceSettings(DeviceSettingType.workout))
  expect(['root.measure', 'root.activity'].map((key) => orderOf(key).canEdit)).toEqual([canEdit, true])
})

test('whoever taps Save twice leaves one screen', async () => {
  open('root.measure.run')
  open(lapSettings)
  const screen = open(`${lapSettings}.setting1`)
  screen.type(screen.cells[0], 'Track')
  // Both taps begin before either has finished. Going back twice would end at `root.measure.run`
  // instead of the list.
  await run(() => Promise.all([screen.tapSave(), screen.tapSave()]))
  expect([route(), open(lapSettings).cells[0].name]).toEqual([`/device-settings/${lapSettings}`, 'Track'])
})

test('whoever leaves a list that is being edited finds it as it was', async () => {
  open(lapSettings)
  const screen = open(`${lapSettings}.setting1`)
  const before = screen.cells.map(({ value }) => value)
  screen.change(screen.cells[1], 2)
  screen.edit()
  screen.add()
  screen.cancel()
  // Cancel drops the added record, while done keeps the deletion: 3 less the ticked one is 2.
  expect(screen.addSettingInfoList).toHaveLength(3)
  screen.edit()
  screen.tick(0)
  screen.deleteLap()
  screen.done()
  expect(screen.addSettingInfoList).toHaveLength(2)

  // Not awaited yet: leaving waits for the answer that the next line gives, so awaiting here would
  // never end.
  const leaving = run(() => screen.onClickBack())
  expect(await press('OK')).toContain('Leave without keeping your changes?')
  await leaving
  expect(open(`${lapSettings}.setting1`).cells.map(({ value }) => value)).toEqual(before)
})

test('the target that is chosen for a sport can be set up there', async () => {
  await run(() => get('DeviceSettingsUseCaseService').addSettingData(DeviceSettingType.bike))
  const screen = open('root.measure.bike.target')
  const canChange = () => screen.cells.filter(({ isEnable }) => isEnable).map(({ name }) => name)
  // Only the choice itself and the one target that belongs to it may stay enabled; the rows of the
  // other targets are locked.
  screen.change(screen.cells[0], 8)
  expect(canChange()).toEqual(['STR_DEVSET_TARGET', 'STR_DEVSET_MEASUREMENT_SETTINGS_TARGET_SPEED'])
})
