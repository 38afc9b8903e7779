import { expect, test } from 'vitest'
import { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import { withWatch } from '@sandbox/watch/withWatch'

const { its, watch, ask, pair, fault, asked } = withWatch()

const inHundredths = { dateOfBirthYear: 1910, weight: 6235, height: 17050 }
const whole = { dateOfBirthYear: 1910, weight: 62, height: 171 }

test.each([
  ['RK-200', 'setUserInfo', whole],
  ['RK-220', 'setUserInfo', whole],
  ['RK-400', 'setBioInfo', whole],
  ['RK-700', 'setBioInfo', whole],
  ['RK-750', 'setUserInfo', whole],
  ['T-20', 'setProfileInfo', inHundredths],
  ['T-447', 'setProfileInfo', inHundredths],
])('a %s keeps the profile in its own units, after a second attempt too', async (name, action, kept) => {
  await pair(name)
  fault({ action, effect: { fail: 4008 } })
  const mine = { dateOfBirthYear: 1905, weight: 62.345, height: 170.5 }
  const profile = Object.assign(new DeviceProfileInformationData(), mine)
  await ask((...callbacks) => watch.manager.setProfileInfo(profile, ...callbacks))
  expect(profile).toEqual(mine)
  expect(asked(action)[1].length).toBe(action === 'setUserInfo' ? 3 : 2)
  expect(its.phone.watches.chosen.watch.profile).toMatchObject(kept)
  const read = await ask<DeviceProfileInformationData>((...callbacks) => watch.manager.getProfileInfo(...callbacks))
  const back = kept === whole ? whole : { weight: 62.35, height: 170.5, isHeartRateMax: name !== 'T-20' }
  expect(read).toMatchObject(back)
})

const goals = { targetStep: 45_000, targetWeight: 61.5, targetAccumulateBurnCalorie: 2000, targetSettingYear: 2017 }

test.each([
  ['RK-620', goals, { ...goals, targetWeight: 62 }, { targetWeight: 62, isTargetWeight: false, isTargetStep: true }],
  [
    'RK-750',
    goals,
    { targetStep: 30_000, targetWeight: 6150, targetAccumulateBurnCalorie: 20_000, targetSettingYear: 17 },
    { ...goals, targetStep: 30_000, isTargetWeight: true, isTargetUpdateAt: false },
  ],
  ['RK-750', { targetStep: -1 }, { targetStep: 0 }, {}],
  [
    'T-60',
    goals,
    { targetStep: 30_000, targetWeight: 6150, targetAccumulateBurnCalorie: 20_000, targetSettingYear: 2017 },
    { ...goals, targetStep: 30_000, isTargetWeight: true, isTargetFloorCount: false },
  ],
  ['T-60', { targetStep: 0 }, { targetStep: 1000 }, {}],
  ['T-60', { targetStep: null as never }, { targetStep: null }, {}],
  ['T-20', goals, { targetWeight: 6150 }, { targetWeight: 61.5, isTargetWeight: false, isTargetStep: true }],
])('a %s keeps the goals %o in its own units', async (name, given, kept, back) => {
  await pair(name)
  fault({ action: 'setTarget', effect: { fail: 4008 } })
  const target = Object.assign(new DeviceTargetData(), given)
  await ask((...callbacks) => watch.manager.setTarget(target, ...callbacks))
  expect(its.phone.watches.chosen.watch.target).toMatchObject(kept)
  expect(await ask((...callbacks) => watch.manager.getTarget(...callbacks))).toMatchObject(back)
})

test.each([
  ['1.01', 'syncTimeInformation'],
  ['1.02', 'syncTimeInformationWithoutTimeAdjustmentMethod'],
])('a T-20 with firmware %s is given the time by the name it knows', async (version, action) => {
  its.phone.watches.choose('T-20')
  its.phone.watches.chosen.watch.firmware.version = version
  its.phone.watches.chosen.watch.secondsAhead = 600
  await pair('T-20')
  await ask((...callbacks) => watch.manager.syncTimeInformation(true, ...callbacks))
  expect([asked(action).length, its.phone.watches.chosen.watch.secondsAhead]).toEqual([1, 0])
})
