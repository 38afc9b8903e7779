/*
 * Plays visits to the settings against a simulated watch, from opening and editing through writing
 * to the next visit. read and edit work on the app's store, while onWatch and changeOnWatch go
 * straight to the memory of the watch, so a test can tell what was sent from what wasn't. The link
 * keeps a journal of its calls and takes faults, which lets the tests list transfers and break
 * chosen ones. Whether resetDeviceUpdateInfo is called between visits decides if the watch is
 * asked again.
 */
import { expect, test, vi } from 'vitest'
import { dataClassUniqueKeyConvert, type SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { changeSetting, firstSettings, fitsClass, settingsOn } from '@sandbox/watch/settingsMemory'
import { withWatchSettings } from '@sandbox/withWatchSettings'

const { its, run, get, pair, agreeing, press, datastore, main, web } = withWatchSettings()
const { general, general_subset2, workout, dailyActivity, run: running, run_training } = DeviceSettingType
const session = () => get('DeviceSettingsUseCaseService')

const open = (type: DeviceSettingType) => run(() => session().startDeviceSettings(type))
const at = dataClassUniqueKeyConvert
const read = (key: string) => get('DataClassDtoService').getValue(at(key))
const edit = (key: string, value: SettingValue) => get('DataClassDtoService').setValue(at(key), value)
const onWatch = (key: string) => settingsOn(its.phone.watches.chosen).getValue(at(key))
const changeOnWatch = (key: string, value: SettingValue) => changeSetting(its.phone.watches.chosen, key, value)

/** What the Write button asks. */
const canWrite = () => get('DeviceSettingsScreenUseCaseService').isUpdate()
/** Answers whether the watch has the settings now. */
const write = () => agreeing(() => session().sendSettings())

/** The classes that the app has asked the watch for since the last time, or has written. */
function calls(action: 'getBinaryData' | 'setBinaryData'): string[] {
  const { journal } = its.phone.watches.link
  const found = journal.filter((call) => call.action === action)
  // Emptied in place, because the link goes on filling this same array; found is a separate one.
  journal.length = 0
  // Leading arguments are dropped, one for a read and two for a write, and the rest is written in
  // hex, such as 2805/0.
  return found.map(({ args }) =>
    (args.slice(action === 'getBinaryData' ? 1 : 2) as number[]).map((one) => one.toString(16)).join('/'),
  )
}

const clock = 'systemSetting.time12or24'

const lost = { fail: 3101 } as const
const fault = (one: (typeof its.phone.watches.link.faults)[number]) => its.phone.watches.link.faults.push(one)

test('what was changed goes to the watch, and nothing else', async () => {
  await pair('T-400')
  expect(await open(general)).toBe(true)
  expect([read(clock), canWrite()]).toEqual([1, false])
  edit(clock, 0)
  expect(canWrite()).toBe(true)
  calls('setBinaryData')
  expect(await write()).toBe(true)
  // 2000/0, the class of the marks, goes out ahead of the class that holds the clock setting.
  expect([onWatch(clock), calls('setBinaryData')]).toEqual([0, ['2000/0', '2805/0']])
})

test('what somebody else changes while the settings lie open stays, and what belongs together goes as one', async () => {
  await pair('T-400')
  await open(general)
  await run(() => session().addSettingData(general_subset2))
  edit('display.lightTiming.button', 0)
  edit('wakeUpAlarm1.time', 530)

  changeOnWatch(clock, 0)
  changeOnWatch('display.lightTiming.wristTurn', 0)
  changeOnWatch('wakeUpAlarm1.date.sunday', 1)
  changeOnWatch('wakeUpAlarm2.time', 615)
  const { settings } = its.phone.watches.chosen.watch
  // The watch's memory is keyed by the decimal class number, here 10245/0.
  const display = `${0x2805}/0`
  const ofNewFirmware = [7, 8]
  // Two bytes are hung on the end of the class, and the write has to leave them there.
  settings[display] = Buffer.concat([Buffer.from(settings[display], 'base64'), Buffer.from(ofNewFirmware)]).toString(
    'base64',
  )
  expect(await write()).toBe(true)
  expect([...Buffer.from(settings[display], 'base64').subarray(-2)]).toEqual(ofNewFirmware)
  expect([clock, 'display.lightTiming.wristTurn', 'display.lightTiming.button'].map(onWatch)).toEqual([0, 0, 0])
  // Editing the time claims the whole first alarm, so its Sunday goes back to 0, while the second
  // alarm, which wasn't edited in the app, keeps 615.
  expect(['wakeUpAlarm1.time', 'wakeUpAlarm1.date.sunday', 'wakeUpAlarm2.time'].map(onWatch)).toEqual([530, 0, 615])
  // The copies that the next visit opens with are what the watch has.
  run(() => session().endDeviceSettings())
  await open(general)
  expect(read(clock)).toBe(0)
})

test('a setting of the clock leaves the time alone', async () => {
  await pair('T-400')
  await open(general)
  edit('systemSetting.summerTime.onOff', 1)
  await write()
  // 65,535 is the year that getDataClassSerialData puts into what it writes, in place of the one
  // it holds.
  expect(['systemSetting.summerTime.onOff', 'time.utc.year'].map(onWatch)).toEqual([1, 65_535])
})

test('a list keeps its distances to the metre when somebody names it, or adds to it, while miles are shown', async () => {
  await pair('T-400')
  const [unit, lap, name] = ['systemSetting.unit.distance', 'lap.distance_index:runNo1', 'lap.name_index:runNo1']
  await open(running)
  edit(lap, 5)
  await write()
  run(() => session().endDeviceSettings())

  changeOnWatch(unit, 1)
  await open(general)
  await run(() => session().addSettingData(running))
  // 5 km are 3.107 miles and show as 3.11. Converting that back would give about 5.005 km, so the
  // write has to use the stored value and not the shown one.
  expect(read(lap)).toBe(3.11)
  edit(name, 'Stairs')
  await write()
  get('DataClassDtoService').add(at('add.autoLap_index:runNo1'))
  await write()
  changeOnWatch(unit, 0)
  expect([name, lap].map(onWatch)).toEqual(['Stairs', 5])
})

test('a second visit reads only what was changed on the watch', async () => {
  await pair('T-400')
  await open(general)
  // The first visit reads five classes and no marks, as there are no copies yet to compare.
  expect(calls('getBinaryData')).toEqual(['2805/0', '2012/0', '2013/0', '2120/0', '2820/0'])
  run(() => session().endDeviceSettings())

  changeOnWatch('physicalInfo.hrWarmingUp.max', 99)
  // Makes the app ask for the marks again. They are read once for isReadDevice and open together,
  // and lead to class 2120 alone.
  run(() => session().resetDeviceUpdateInfo())
  expect(await run(() => session().isReadDevice(general))).toBe(true)
  await open(general)
  expect(calls('getBinaryData')).toEqual(['2000/0', '2120/0'])
  expect([read('physicalInfo.hrWarmingUp.max'), canWrite()]).toEqual([99, false])
  run(() => session().endDeviceSettings())

  expect(await run(() => session().isReadDevice(general))).toBe(false)
  // Without a reset there is no read at all, and the store has 99 although the settings weren't
  // opened again.
  expect([read('physicalInfo.hrWarmingUp.max'), calls('getBinaryData')]).toEqual([99, []])
})

test('what somebody changes on the watch while it is being read shows at the next visit', async () => {
  await pair('T-400')
  const manager = get('deviceManager')
  const { getBinaryData } = manager
  vi.spyOn(manager, 'getBinaryData').mockImplementation((classId, ...rest) => {
    // Class 2805 with the clock setting has been read by now, so this change comes too late for
    // the visit, and the copy just made is already out of date.
    if (classId === 0x2120) changeOnWatch(clock, 0)
    getBinaryData(classId, ...rest)
  })
  await open(general)
  expect(read(clock)).toBe(1)
  run(() => session().endDeviceSettings())
  run(() => session().resetDeviceUpdateInfo())
  await open(general)
  expect(read(clock)).toBe(0)
})

test.each<[first: string, act: () => unknown]>([
  // The next synchronisation takes it for the user's again.
  ['its settings', () => (its.phone.watches.chosen.watch.userID = 'runner')],
  [
    'its workouts',
    async () => {
      await main(datastore.setUserInfo, { userId: web.user })
      await run(() => get('pairingInitializeUseCaseService').initializeConnectedDevice('upload'))
    },
  ],
])(
  'a watch that was reset while it was paired shows the settings that it has now, whoever opens %s first',
  async (_, act) => {
    await pair('T-400')
    await open(general)
    edit(clock, 0)
    await write()
    run(() => session().endDeviceSettings())
    its.phone.watches.fill('new')
    await act()
    run(() => session().resetDeviceUpdateInfo())
    await open(general)
    expect(read(clock)).toBe(1)
  },
)

test('settings that arrive cut short are not taken for zeros', async () => {
  await pair('T-400')
  for (const answer of ['AXg=', '']) {
    // In the first round three reads pass and the fourth, 2120/0, gets this answer. It is reported
    // as succeeded, so its length has to give it away.
    fault({ action: 'getBinaryData', skip: 3, effect: { answer, succeeded: true } })
    expect(await agreeing(() => session().startDeviceSettings(general))).toBe(false)
  }
  expect(await open(general)).toBe(true)
  expect(read('physicalInfo.hrWarmingUp.max')).toBe(100)
})

test('a list that arrives without its end isn’t taken for a shorter one', async () => {
  await pair('T-400')
  await open(running)
  const list = at('add.autoLap_index:runNo1')
  get('DataClassDtoService').add(list)
  get('DataClassDtoService').add(list)
  edit('lap.menuDataNumber_index:runNo1', 3)
  await write()
  const { settings } = its.phone.watches.chosen.watch
  const laps = `${0x7122}/0`
  const whole = Buffer.from(settings[laps], 'base64')
  const size = 7
  // Three records of 7 bytes lose a single byte, one record, one record and two bytes, then
  // everything. Losing exactly one record is the hard case, since the rest still looks like a
  // list. The uncut list comes last and must open.
  for (const missing of [1, size, size + 2, 3 * size, 0]) {
    settings[laps] = whole.subarray(0, whole.length - missing).toString('base64')
    run(() => session().endDeviceSettings())
    get('CacheDataStroeService').allRemove()
    expect([missing, await agreeing(() => session().startDeviceSettings(running))]).toEqual([missing, missing === 0])
  }
  expect(get('DataClassDtoService').getAddedCount(list)).toBe(3)
})

test.each([2, 255])('settings open whatever the watch has in them, be it %i everywhere', async (byte) => {
  await pair('T-400')
  const { watch } = its.phone.watches.chosen
  for (const [name, body] of Object.entries(firstSettings(its.phone.watches.chosen))) {
    // A class with an empty body starts from 300 bytes. The length is then lowered until it fits
    // the class, so that the values are put to the test and not the length.
    let size = Buffer.from(body, 'base64').length || 300
    while (!fitsClass(Number.parseInt(name), size)) size--
    const bytes = Buffer.alloc(size, byte)
    // A list that said so of itself would be cut short.
    if (!body) bytes.writeUInt16LE(0, 1)
    watch.settings[name] = bytes.toString('base64')
  }
  expect(await agreeing(() => session().startDeviceSettings(general))).toBe(true)
  // types is declared further down, which works because this body runs after the module has been
  // evaluated.
  for (const type of types) expect([type, await agreeing(() => session().addSettingData(type))]).toEqual([type, true])
  expect(read('interval.timing_index:runNo1')).toBe(1)
})

test('marks that can’t be read make no copy good', async () => {
  await pair('T-400')
  await open(general)
  run(() => session().endDeviceSettings())
  changeOnWatch(clock, 0)
  run(() => session().resetDeviceUpdateInfo())
  // The first read after the reset is the one of the marks, so the fault hits them and not a class
  // of settings.
  fault({ action: 'getBinaryData', effect: { answer: '', succeeded: true } })
  await open(general)
  expect(read(clock)).toBe(0)
})

test('wherever the link breaks, another write brings the watch what the screen says', async () => {
  await pair('T-400')
  const [hr, light] = ['physicalInfo.hrWarmingUp.max', 'display.lightTiming.button']
  for (const skip of [0, 1, 2]) {
    expect(await open(general)).toBe(true)
    const [oldClock, oldHr] = [Number(read(clock)), Number(read(hr))]
    edit(clock, 1 - oldClock)
    edit(hr, oldHr - 1)
    // Only the marks can be done without, and the manager asks thrice.
    fault({ action: 'setBinaryData', skip, times: 3, effect: { fail: 4006 } })
    // A write whose marks fail still succeeds; one that breaks at either class of settings
    // doesn't.
    expect([skip, await write()]).toEqual([skip, skip === 0])
    if (skip > 0) {
      // The watch may have taken it before the link broke.
      edit(clock, oldClock)
      edit(hr, oldHr)
      // Both values are back where they were, yet there is something to write, because the watch
      // may hold either. isUpdate answers so once doubt has taken the classes out of the point.
      expect(canWrite()).toBe(true)
      edit(light, 0)
      expect(await write()).toBe(true)
    }
    expect([clock, hr, light].map(onWatch)).toEqual([clock, hr, light].map(read))
    run(() => session().endDeviceSettings())
    run(() => session().resetDeviceUpdateInfo())
  }
})

test('a lost connection is made again for the next write', async () => {
  await pair('T-400')
  await open(general)
  edit(clock, 0)
  fault({ action: 'setBinaryData', skip: 1, effect: lost })
  expect(await write()).toBe(false)
  const light = 'display.lightTiming.wristTurn'
  // Changed between the two writes, so the second has to look at the watch again or it would
  // overwrite this with an older value.
  changeOnWatch(light, 0)
  expect(await write()).toBe(true)
  expect([onWatch(clock), onWatch(light), canWrite()]).toEqual([0, 0, false])
})

test('further settings come without touching the edits, which can still be taken back', async () => {
  await pair('T-400')
  await open(workout)
  edit('measure.common.autoPause', 0)
  expect(await run(() => session().addSettingData(running))).toBe(true)
  expect(await run(() => session().addSettingData(run_training))).toBe(true)
  expect([read('measure.common.autoPause'), canWrite()]).toEqual([0, true])
  expect([1, 2, 3].map((set) => read(`lap.name_index:runNo${set}`))).toEqual(['Lap 1', 'Lap 2', 'Lap 3'])
  // Back at its old value the edit is gone, and the classes added meanwhile don't count as
  // changes.
  edit('measure.common.autoPause', 1)
  expect(canWrite()).toBe(false)
})

test('a storage that is full leaves no old copy that counts as good', async () => {
  await pair('T-400')
  await open(general)
  run(() => session().endDeviceSettings())
  changeOnWatch(clock, 0)
  run(() => session().resetDeviceUpdateInfo())
  // Kept before the spy goes in; calling localStorage.setItem inside the mock would call the mock
  // itself.
  const setItem = localStorage.setItem.bind(localStorage)
  vi.spyOn(localStorage, 'setItem').mockImplementation((key: string, value: string) => {
    if (key.endsWith('device-settings-cache')) throw new DOMException('full', 'QuotaExceededError')
    setItem(key, value)
  })
  await open(general)
  run(() => session().endDeviceSettings())
  // The copy couldn't be replaced, so the old one must not count and the watch has to be read
  // again.
  expect(await run(() => session().isReadDevice(general))).toBe(true)
  await open(general)
  expect(read(clock)).toBe(0)
})

test('a read that is cancelled leaves nothing open, and says so', async () => {
  await pair('T-400')
  fault({ action: 'getBinaryData', skip: 2, effect: 'silence' })
  // The third read gets no answer, so this can't be awaited before Cancel has been pressed.
  const reading = open(general)
  const { journal } = its.phone.watches.link
  await vi.waitUntil(() => journal.filter(({ action }) => action === 'getBinaryData').length === 3)
  await press('Cancel')
  expect(await press('OK')).toEqual(['The settings weren’t read'])
  // The '' from read means that the store has no such key: what had been read before the cancel
  // wasn't kept in it.
  expect([await reading, session().isShowModal(), read(clock)]).toEqual([false, false, ''])
  expect(await open(dailyActivity)).toBe(true)
})

const types = [0, 1, 2, 3, ...Array.from({ length: 13 }, (_, sport) => 100 + sport), 200, 201, 202, 301, 302]
const models = [
  'RK-200',
  'RK-220',
  'RK-500',
  'RK-600',
  'RK-620',
  'RK-700',
  'RK-750',
  'T-20',
  'T-27',
  'T-60',
  'T-400',
  'T-447',
]
test.each(models)('all settings of a %s open unchanged, and one of them comes back as it was set', async (name) => {
  await pair(name)
  expect(await open(general)).toBe(true)
  for (const type of types) expect([type, await run(() => session().addSettingData(type))]).toEqual([type, true])
  // Loading all types, with whatever reading puts right in them, must not look like an edit.
  expect(canWrite()).toBe(false)
  edit(clock, 0)
  expect(await write()).toBe(true)
  run(() => session().endDeviceSettings())
  await open(general)
  expect([onWatch(clock), read(clock)]).toEqual([0, 0])
})
