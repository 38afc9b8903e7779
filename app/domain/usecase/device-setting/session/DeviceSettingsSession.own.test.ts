import { expect, test, vi } from 'vitest'
import type { Services } from '@/base/registry'
import { dataClassUniqueKeyConvert, type SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { promised } from '@/gateway/ask'
import { changeSetting, settingsOn } from '@sandbox/watch/settingsMemory'
import { withApp } from '@sandbox/withApp'

const { its, of, press, shown } = withApp()
const { general, workout, dailyActivity, watchFace, run: running, run_training, general_subset2 } = DeviceSettingType

const run = <Result>(act: () => Result): Result => its.page.run(act)
const get = <Name extends keyof Services>(name: Name): Services[Name] => run(() => of.registry.get(name))
const session = () => get('DeviceSettingsUseCaseService')

async function pair(name: string): Promise<void> {
  const { pairingId, advertisedName } = its.phone.watches.choose(name)
  const watch = promised(get('deviceManager'))
  await run(() => watch.connect(pairingId, advertisedName))
  await run(() => watch.savePairing())
}

const open = (type: DeviceSettingType) => run(() => session().startDeviceSettings(type))
const at = dataClassUniqueKeyConvert
const read = (key: string) => get('DataClassDtoService').getValue(at(key))
const edit = (key: string, value: SettingValue) => get('DataClassDtoService').setValue(at(key), value)
const onWatch = (key: string) => settingsOn(its.phone.watches.chosen).getValue(at(key))
const changeOnWatch = (key: string, value: SettingValue) => changeSetting(its.phone.watches.chosen, key, value)

/** Presses OK in whatever dialogs come, and answers whether the watch has the settings now. */
async function write(): Promise<boolean> {
  let isDone = false
  const done = run(() => session().sendSettings()).finally(() => (isDone = true))
  while (!isDone) {
    if (shown().some(({ buttons }) => buttons[0]?.title === 'OK')) await press('OK')
    await new Promise(setImmediate)
  }
  return done
}

/** The classes that the app has asked the watch for since the last time, or has written. */
function calls(action: 'getBinaryData' | 'setBinaryData'): string[] {
  const { journal } = its.phone.watches.link
  const found = journal.filter((call) => call.action === action)
  journal.length = 0
  return found.map(({ args }) => (args.slice(action === 'getBinaryData' ? 1 : 2) as number[]).map((one) => one.toString(16)).join('/'))
}

const clock = 'systemSetting.time12or24'

test('what was changed goes to the watch, and nothing else', async () => {
  await pair('T-400')
  expect(await open(general)).toBe(true)
  expect([read(clock), session().isUpdate()]).toEqual([1, false])
  edit(clock, 0)
  expect(session().isUpdate()).toBe(true)
  calls('setBinaryData')
  expect(await write()).toBe(true)
  expect([onWatch(clock), calls('setBinaryData')]).toEqual([0, ['2000/0', '2805/0']])
})
