import { expect, test, vi } from 'vitest'
import { DeviceComponentErrorCode as Code } from '@/domain/entity/error/DeviceComponentServiceError'
import { withWatch } from '@sandbox/watch/withWatch'
import { DeviceManagerImplement } from './DeviceManagerImplement'

const { its, datastore, main, watch, ask, pair, connect, fault, asked } = withWatch()

const failure = (errorCode: number) => [null, expect.objectContaining({ errorCode })]
const keep = (manager = watch.manager) => ask((...callbacks) => manager.startPermanentConnection(...callbacks))
const isConnected = (manager = watch.manager) => ask<boolean>((...callbacks) => manager.isConnected(...callbacks))
async function comeBack(): Promise<void> {
  its.phone.watches.setInRange(true)
  while (!(await isConnected()));
}

test('a watch that is away is connected as soon as it comes back', async () => {
  await expect(keep()).rejects.toEqual(failure(Code.PERIPHERAL_NOT_CONNECTED))
  await connect('T-60')
  its.phone.watches.setInRange(false)
  await expect(keep()).rejects.toEqual(failure(Code.BLUETOOTH_CONNECTION_TIMEOUT))
  await comeBack()
})

test('a watch that can’t stay connected isn’t even sought', async () => {
  await pair('RK-200')
  its.phone.watches.setInRange(false)
  await expect(keep()).rejects.toEqual(failure(Code.COMMAND_INVALID_OPERATION))
})

test('a watch that says nothing for two minutes is given up', async () => {
  await pair('T-60')
  const before = asked('getFirmwareInformation').length
  fault({ action: 'getFirmwareInformation', times: 3, effect: 'silence' })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const answer = ask((...callbacks) => watch.manager.getDeviceFirmwareInformationData(...callbacks))
  const given = expect(answer).rejects.toEqual(failure(Code.CONNECTION_TIMEOUT))
  await vi.advanceTimersByTimeAsync(120_000)
  vi.useRealTimers()
  await given
  expect(asked('getFirmwareInformation')).toHaveLength(before + 1)
})

test('the other page follows when the user changes the watch, and when there is none any more', async () => {
  await pair('T-60')
  const other = new DeviceManagerImplement(datastore)
  const follow = () => ask((...callbacks) => other.restartPermanentConnectionIfNeeded(...callbacks))
  await ask((...callbacks) => other.initialize(...callbacks))
  await follow()
  await ask((...callbacks) => watch.manager.releasePairing(...callbacks))
  await pair('T-400')
  await ask((...callbacks) => watch.manager.disconnect(...callbacks))
  await follow()
  expect([await isConnected(), await isConnected(other)]).toEqual([true, true])
  await ask((...callbacks) => watch.manager.releasePairing(...callbacks))
  await expect(follow()).rejects.toEqual(failure(Code.PERIPHERAL_NOT_CONNECTED))
  expect([await isConnected(other), other.isSupportedPermanentConnection()]).toEqual([false, false])
})

test('only newer firmware on the watch is noticed, whichever way the watch comes back', async () => {
  const { manager } = watch
  const notices: (string | null)[] = []
  let heard = () => {}
  // The main page registers this when it starts, long before there is a watch.
  manager.destory()
  const notice = (version: string | null) => {
    notices.push(version)
    heard()
  }
  its.page.run(() => manager.setFWUpdateNotifyCallback(notice))
  await ask((...callbacks) => manager.initialize(...callbacks))
  await pair('T-60')
  await keep()
  const { firmware } = its.phone.watches.chosen.watch
  for (const version of ['1.08', '1.079', 'beta', '1.2']) {
    its.phone.watches.setInRange(false)
    firmware.version = version
    const noticed = version === '1.2' && new Promise<void>((resolve) => (heard = resolve))
    await comeBack()
    await noticed
  }
  expect(notices).toEqual(['1.2'])
  expect(await main(datastore.getPairingDeviceInfo, 'runner')).toMatchObject({ firmwareInfo: { version: '1.2' } })

  await ask((...callbacks) => manager.disconnect(...callbacks))
  firmware.version = '1.10'
  await keep()
  await ask((...callbacks) => manager.disconnect(...callbacks))
  firmware.version = '1.3'
  await keep()
  await ask((...callbacks) => manager.disconnect(...callbacks))
  fault({ action: 'getFirmwareInformation', times: 3, effect: { fail: 4008 } })
  await expect(keep()).rejects.toEqual(failure(Code.COMMAND_FLASH_LOCKED))
  expect(notices).toEqual(['1.2', '1.3', null])
})
