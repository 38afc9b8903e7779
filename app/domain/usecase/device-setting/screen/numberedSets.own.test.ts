/*
 * Tests the lists of records within lap, pace and interval settings on one watch model, through
 * the same calls that the screens make. Most tests begin with edit, which pairs the watch, loads
 * the groups for running and opens a screen; after that, getAddList and the calls that change a
 * list work on the open screen. What comes out is compared with the stored data, read by key and
 * record number. Some tests put their changes between startEditMode and endEditMode or
 * cancelEditMode, and check what is left after each.
 */
import { expect, test } from 'vitest'
import { dataClassUniqueKeyConvert, type SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import { withWatchSettings } from '@sandbox/withWatchSettings'

const { run, get, pair, agreeing, press } = withWatchSettings()
const screens = () => get('DeviceSettingsScreenUseCaseService')
const settings = () => get('DataClassDtoService')

const laps = 'root.measure.run.autoLap.list.setting1'
const paces = 'root.measure.run.target.targetPace.list.setting1'
const intervals = 'root.measure.run.target.interval.list.setting1'

/**
 * Points to one record of the first numbered set of running. The spread comes first, so that the
 * arrayIndex given here replaces the one from the converted key.
 */
const at = (key: string, arrayIndex = 0) => ({ ...dataClassUniqueKeyConvert(`${key}_index:runNo1`), arrayIndex })
const read = (key: string, arrayIndex?: number) => settings().getValue(at(key, arrayIndex))
/** One value for each record. */
const fill = (key: string, ...values: readonly SettingValue[]) =>
  values.forEach((value, arrayIndex) => settings().setValue(at(key, arrayIndex), value))
const list = () => screens().getAddList()!

async function edit(screen: string): Promise<void> {
  await pair('T-400')
  const session = get('DeviceSettingsUseCaseService')
  // The session is begun first, as the two groups of running are added to it.
  await run(() => session.startDeviceSettings(DeviceSettingType.workout))
  for (const type of [DeviceSettingType.run, DeviceSettingType.run_training]) {
    await run(() => session.addSettingData(type))
  }
  // Opened last, when its data is there. It stays the screen that list, add and the sorting calls
  // refer to.
  screens().getSettingScreen(screen)
}

test('records can be moved, added and deleted again and again, each time as they are shown', async () => {
  await edit(laps)
  // Type 2 is the programmable one, where the records of the list count and not a single distance.
  screens().setValue(`${laps}.type`, 2)
  fill('lap.distance', 1, 2, 3)
  const distances = () => list().map(({ value }) => value)
  expect(distances()).toEqual([1, 2, 3])

  // The page keeps its items while somebody drags them twice.
  const [one, two, three] = list()
  screens().setSortedAddList([three, one, two])
  // These items are from before the first move. Were their old places applied to the moved records
  // 3, 1, 2, the result would be 3, 2, 1 and not 1, 3, 2.
  screens().setSortedAddList([one, three, two])
  expect(distances()).toEqual([1, 3, 2])

  // The list is handed over in a new order, which has to be taken over along with the addition: 1,
  // 3, 2 becomes 2, 3, 1, and the new record follows with distance 1.
  screens().add(list().toReversed())
  expect(distances()).toEqual([2, 3, 1, 1])

  const [first, second, ...others] = list()
  second.isWillDeleteCell = true
  // The order handed in is 1, 1, 3, 2. Only the marked record with 3 goes, and the others stay in
  // this new order.
  screens().setDeleteAddList([...others, second, first])
  expect(distances()).toEqual([1, 1, 2])
})

test('who looks at the other kind of laps finds both as they were', async () => {
  await edit(laps)
  const type = (value: number) => screens().setValue(`${laps}.type`, value)
  // Both kinds of laps keep their distance under the same key, so a switch of type has to put one
  // value away and bring the other back.
  const now = () => [read('lap.type'), read('lap.distance'), settings().getAddedCount(at('add.autoLap'))]
  screens().setValue(`${laps}.distance`, 0.4)
  type(2)
  fill('lap.distance', 5)
  type(0)
  // The 0.4 is back although 5 was written to the same record in between.
  expect(now()).toEqual([0, 0.4, 3])
  type(2)
  expect(now()).toEqual([2, 5, 3])
})

test('only the first record is kept of a setting that isn’t programmable', async () => {
  await edit(paces)
  screens().startEditMode()
  // Only while this is 1 can the list grow to two records; setting it to 0 further down cuts it to
  // the first.
  screens().setValue(`${paces}.timing`, 1)
  screens().add(list())
  expect(list()).toHaveLength(2)
  screens().setValue(`${paces}.timing`, 0)
  expect(list()).toHaveLength(1)
  screens().endEditMode()
  // The number of records and the count stored beside them have to agree once the edit has ended.
  expect([settings().getAddedCount(at('add.targetPace')), read('targetPace.menuDataNumber')]).toEqual([1, 1])
})

test('steps that are run several times are edited once, and the watch has them as often as before', async () => {
  await edit(intervals)
  const [fast, slow] = [1, 2]
  const steps = [fast, fast, fast, slow, fast, fast]
  // One record is there from the start, so five additions make room for the six steps.
  for (const _ of steps.slice(1)) settings().add(at('add.interval'))
  // Without this, only the first record would count.
  settings().setValue(at('interval.timing'), 1)
  fill('interval.sprint.distance', ...steps)
  // The time of a step that goes by distance makes no difference.
  fill('interval.sprint.time', 60, 70)
  // Reads the stored records one by one, without the grouping that the list shows.
  const onWatch = () =>
    Array.from({ length: settings().getAddedCount(at('add.interval')) }, (_, place) =>
      read('interval.sprint.distance', place),
    )
  const groups = () => list().map(({ sprintValue, repeatCount }) => [sprintValue, repeatCount])

  screens().startEditMode()
  // Only neighbours are joined. The last two fast steps stay a group of their own, because a slow
  // one lies between them and the first three.
  expect(groups()).toEqual([
    [fast, 3],
    [slow, 1],
    [fast, 2],
  ])
  // Moves whole groups, and cancelling has to bring back all six single records in their old
  // order.
  screens().setSortedAddList(list().toReversed())
  screens().cancelEditMode()
  expect(onWatch()).toEqual(steps)

  screens().startEditMode()
  screens().setValue(`${intervals}.item.repeats`, 4, '', 0, 1)
  // Each item gets the mark, but it is true only for the third group, the last two fast steps.
  screens().setDeleteAddList(list().map((item, place) => Object.assign(item, { isWillDeleteCell: place === 2 })))
  screens().endEditMode()
  // Three fast steps and four slow ones: the groups are written out again as 3 + 4 = 7 records,
  // and the stored count follows.
  expect(onWatch()).toEqual([fast, fast, fast, slow, slow, slow, slow])
  expect(read('interval.menuDataNumber')).toBe(7)
})

test('whoever chooses too much gets the limit, and hears of it', async () => {
  await edit(intervals)
  await run(() => get('DeviceSettingsUseCaseService').addSettingData(DeviceSettingType.poolSwim))
  const pool = 'root.measure.poolswim.target'
  screens().getSettingScreen(pool)
  // 2500 is above the limit of 2000, which both the message and the stored value must then show.
  run(() => screens().setValue(`${pool}.length`, 2500, 'STR_DEVSET_LENGTH'))
  expect((await press('OK'))[0]).toContain('2000')
  const length = 'measure.individual.target.type.interval.swim.param2_index:poolswim'
  expect(settings().getValue(dataClassUniqueKeyConvert(length))).toBe(2000)
  // One pace above the range and one below it: 1830 falls to 1800, and 90 rises to 120.
  for (const [pace, right] of [
    [1830, 1800],
    [90, 120],
  ]) {
    run(() => screens().setValue(`${intervals}.item.sprint-pace`, pace))
    await press('OK')
    expect(read('interval.sprint.target.value.pace')).toBe(right)
  }
})

test('a new section has a zone before anybody chooses one, a new race warns by a distance that makes sense', async () => {
  await edit(intervals)
  const zone = screens()
    .getSettingScreen(`${intervals}.item`, 0)
    .cellList.find(({ key }) => key.endsWith('sprint-hr'))
  // Nothing has set either value before. The zone is taken from its row, the race distance
  // straight from the data.
  expect([zone?.value, read('race.alarm.value.distance')]).toEqual([0, 0.1])
})

test('what was left open in one lap setting doesn’t come up in another', async () => {
  await edit(laps)
  screens().startEditMode()
  screens().setValue(`${laps}.distance`, 7)
  screens().setValue(`${laps}.type`, 2)
  // The session ends while the edit is open, after both the distance and the type were changed.
  run(() => get('DeviceSettingsUseCaseService').endDeviceSettings())
  await edit(laps)
  screens().startEditMode()
  const before = read('lap.distance')
  screens().setValue(`${laps}.type`, 2)
  // The 7 mustn't turn up before the switch of type, nor after it, when the records of the other
  // kind are brought in.
  expect([before, read('lap.distance'), settings().getAddedCount(at('add.autoLap'))]).toEqual([1, 1, 3])
})

test('an edit that was left open ends with the visit', async () => {
  await edit(intervals)
  screens().startEditMode()
  run(() => get('DeviceSettingsUseCaseService').endDeviceSettings())
  await edit(intervals)
  settings().setValue(at('interval.name'), 'Hills')
  // The state to return to has to be taken here, as only now the name is 'Hills'. Had the first
  // edit still counted as open, cancelling could bring back an older name.
  screens().startEditMode()
  settings().setValue(at('interval.name'), 'Stairs')
  screens().cancelEditMode()
  expect(read('interval.name')).toBe('Hills')
})

// 'Lap 1' may stay because the open screen is that of the first setting, while 'Lap 2' belongs to
// another. The two long names lie on either side of the limit of 31 characters in checkName.
test.each<[name: string, isFree: boolean]>([
  ['Lap 1', true],
  ['Lap 2', false],
  ['lap 2', true],
  ['Lap 2 ', true],
  ['Été', false],
  ['', false],
  ['x'.repeat(31), true],
  ['x'.repeat(32), false],
])('a lap setting called "%s": %s', async (name, isFree) => {
  await edit(laps)
  expect(await agreeing(() => screens().addItemNameCheck(ScreenType.autoLap_edit_save, name))).toBe(isFree)
})

test('the screen of a record is called by its number where there are several', async () => {
  await edit(laps)
  screens().getSettingScreen(`${laps}.item`, 2)
  // Without a number there is no title of a record, and with one it is the plain name as long as
  // the list isn't programmable.
  expect([screens().getNavigationBarTitle(), screens().getNavigationBarTitle(2)]).toEqual([null, 'Auto lap'])
  settings().setValue(at('lap.timing'), 1)
  // Titles count from 1, so place 2 is 'Lap 3'. The place may also come as a text.
  expect(screens().getNavigationBarTitle('2')).toBe('Lap 3')
  screens().getSettingScreen(laps)
  // On the screen of the whole setting a number makes no difference.
  expect(screens().getNavigationBarTitle(2)).toBe(null)
})
