/*
 * Goes through the settings screens of a dozen watch models as a user would, from the root screens
 * down. The first test visits all rows that can be reached and checks their texts and values, in
 * both units, without causing a change. The second sets one row of each kind, sends the settings,
 * ends the session and reads them again from the watch. Both need a paired watch and then open,
 * which loads the groups of settings that the screens draw on.
 */
import { expect, test } from 'vitest'
import { translate } from '@/base/translation'
import { watchUpdatedDataClass } from '@/domain/entity/deviceSetting/changeMarks'
import { dataClassUniqueKeyConvert, type SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { isCacheSupported } from '@/domain/entity/deviceSetting/DeviceSettingsUtility'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { ControllerType } from '@/domain/entity/deviceSetting/SettingForm'
import { watchSports } from '@/domain/entity/deviceSetting/watchSports'
import { withWatchSettings } from '@sandbox/withWatchSettings'
import type { SettingCellFormat } from './settingScreens'

const { its, run, get, pair, agreeing } = withWatchSettings()
const screens = () => get('DeviceSettingsScreenUseCaseService')
const session = () => get('DeviceSettingsUseCaseService')

/** With all groups of settings. */
async function open(): Promise<void> {
  // The session has to be started with one group before others can be added to it.
  expect(await run(() => session().startDeviceSettings(DeviceSettingType.general))).toBe(true)
  // Object.values of an enum with numbers gives its names too, so only the numbers are kept.
  const types = Object.values(DeviceSettingType).filter((type) => typeof type === 'number')
  for (const type of types) expect(await run(() => session().addSettingData(type))).toBe(true)
}

const sportsOfWatch = () =>
  get('WorkoutPreviewScreenFormatService')
    .getActivityList()
    .map((value) => `root.measure.${watchSports.find((sport) => sport.value === value)!.index}`)

/** Every row that somebody can come to. */
function everyRow(): SettingCellFormat[] {
  // Goes down recursively: the rows of this screen, then those of the pages it leads to, then
  // those of its first record.
  const visit = (screen: string, arrayIndex?: number): SettingCellFormat[] => {
    const { cellList } = screens().getSettingScreen(screen, arrayIndex)
    // getAddList takes no screen and speaks of the one opened last. It has to be asked before the
    // pages below are visited, since each of them opens another screen.
    const [record] = screens().getAddList() ?? []
    const pages = cellList.filter(({ tapAction }) => tapAction === ControllerType.navigation)
    // One record stands for all of its list, so the list is entered at place 0 only.
    return [...cellList, ...pages.flatMap(({ key }) => visit(key)), ...(record ? visit(record.key, 0) : [])]
  }
  const roots = ['root.activity', 'root.measure', 'root.watchFace', 'root.general', ...sportsOfWatch()]
  return roots.flatMap((root) => visit(root))
}

const models = 'RK-200 RK-220 RK-400 RK-500 RK-600 RK-620 RK-700 RK-750 T-20 T-60 T-400 T-447'.split(' ')

test.each(models)('every row of a %s has a text and a value, and none changes by being looked at', async (name) => {
  await pair(name)
  await open()
  const settings = get('DataClassDtoService')
  for (const unit of ['kilometres', 'miles']) {
    screens().setValue('root.general.unit', unit === 'miles' ? 1 : 0)
    // The transaction starts after the unit is set, so isUpdate at the end of the loop tells only
    // of what the visit itself changed.
    settings.startTransaction(unit)
    const rows = run(everyRow)
    // A row whose data key comes out empty stores nothing and is passed over. Any other must have
    // its key among the settings that were read.
    const lacksValue = ({ key }: SettingCellFormat) => {
      const at = dataClassUniqueKeyConvert(get('DeviceSettingsScreenFormatService').getDataKey(key))
      return at.key && !settings.isExistKey(at)
    }
    const texts = rows.flatMap((row) => [row.name, ...row.selectItemList.map((one) => one.name)])
    // Without this, a visit that found no rows would pass the checks below, which expect empty
    // lists.
    expect(rows.length).toBeGreaterThan(100)
    expect(rows.filter(lacksValue).map(({ key }) => key)).toEqual([])
    // What still begins with STR_ after translating counts as a missing text. Names of choices are
    // held to this as well as names of rows.
    expect(texts.filter((text) => translate(text).startsWith('STR_'))).toEqual([])
    expect(settings.isUpdate(unit)).toBe(false)
  }
})

/** One of each kind. A row is named after its screen; the number is that of a record. */
type Edit = readonly [row: string, value: SettingValue, arrayIndex?: number]
function edits(): Edit[] {
  const sports = sportsOfWatch()
  const home = sports[0] ?? 'root.measure'
  // With sports, the targets lie one level deeper, as in root.measure.run.target.interval; without
  // them they hang directly on root.measure.
  const sets = sports[0] ? `${home}.target` : home
  const companion: Edit[] = [
    ['root.activity.sleep.start', 2315],
    ['root.watchFace.colour', 2],
  ]
  const swimming: Edit[] = [
    ['root.measure.poolswim.target.type', 10],
    ['root.measure.poolswim.target.swim', 1550],
  ]
  const shared: Edit[] = [
    ['root.measure.autoLap.list.setting5.name', 'Hill'],
    ['root.measure.lapSet', 4],
  ]
  return [
    ['root.measure.pause', 0],
    [`${home}.autoLap.list.setting2.name`, 'Track'],
    [`${home}.autoLap.list.setting2.distance`, 0.4],
    [`${home}.metronome`, 1],
    [`${home}.tempo`, 174],
    [`${home}.target.type`, 3],
    [`${home}.target.time`, 5400],
    [`${sets}.targetPace.list.setting2.item.pace`, 395, 0],
    [`${sets}.interval.list.setting1.item.sprint-method`, 0, 0],
    [`${sets}.interval.list.setting1.item.sprint-time`, 45, 0],
    // All workouts of a watch without sports have more of them to choose from.
    ...(sports.length ? [] : shared),
    ...(its.phone.watches.chosen.model.abilities.includes('companion') ? companion : []),
    ...(sports.includes('root.measure.poolswim') ? swimming : []),
  ]
}

test.each(models)('whatever is set on a %s comes back from it', async (name) => {
  await pair(name)
  await open()
  const all = edits()
  // The screen is the row's key up to its last dot: root.activity.sleep.start is looked up on
  // root.activity.sleep.
  const rowsOf = (row: string, arrayIndex?: number) =>
    screens().getSettingScreen(row.slice(0, row.lastIndexOf('.')), arrayIndex).cellList
  // Opens each screen afresh. A row that isn't there gives undefined, which fails the comparison
  // with the wanted values.
  const now = () => all.map(([row, , arrayIndex]) => rowsOf(row, arrayIndex).find(({ key }) => key === row)?.value)
  for (const [row, value, arrayIndex] of all) {
    // The result isn't used: the call makes the row's screen, with its record, the open one before
    // the value is set.
    rowsOf(row, arrayIndex)
    screens().setValue(row, value, '', 0, arrayIndex)
  }
  const wanted = all.map(([, value]) => value)
  // Compared once before sending, so that a value lost on the screen can be told from one lost on
  // the way to the watch.
  expect(now()).toEqual(wanted)
  expect(await agreeing(() => session().sendSettings())).toBe(true)
  run(() => session().endDeviceSettings())
  const { link, chosen } = its.phone.watches
  // Emptied between the two visits, so that the journal holds only the calls of the second one.
  link.journal.length = 0
  await open()
  expect(now()).toEqual(wanted)
  // The second argument of getBinaryData is the class that was read. With a cache, the class of
  // changes must be the only one read, although open asks for all groups again.
  const read = link.journal.flatMap(({ action, args }) => (action === 'getBinaryData' ? [args[1]] : []))
  // Some watches tell what was changed on them.
  if (isCacheSupported(name, chosen.watch.firmware.version)) expect(read).toEqual([watchUpdatedDataClass.classId])
  else expect(read).not.toContain(watchUpdatedDataClass.classId)
  // Reading the settings back mustn't count as a change.
  expect(get('DeviceSettingsScreenUseCaseService').isUpdate()).toBe(false)
})
