import { beforeEach } from 'vitest'
import { LoginInformationData } from '@/domain/entity/account/LoginInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import type { Fault } from './faults'

/** Gives each test of a file a phone on which somebody is signed in, its watches, and the app's manager of them. */
export function withWatch() {
  const { its, datastore, main, background, run: ask } = withDatastore()
  const watch = {} as { manager: DeviceManagerImplement }

  /** Lays the watch beside the phone and connects it. */
  async function connect(name: string) {
    const { pairingId, advertisedName } = its.phone.watches.choose(name)
    return ask<DeviceInformationData>((...callbacks) => watch.manager.connect(pairingId, advertisedName, ...callbacks))
  }
  async function pair(name: string): Promise<void> {
    await connect(name)
    await ask((...callbacks) => watch.manager.savePairing(...callbacks))
  }
  const fault = (one: Fault) => its.phone.watches.link.faults.push(one)
  /** What was asked of the watch link under this name. */
  const asked = (action: string) =>
    its.phone.watches.link.journal.filter((call) => call.action === action).map(({ args }) => args)

  beforeEach(async () => {
    await main(datastore.setLoginInfo, Object.assign(new LoginInformationData(), { userId: 'runner' }))
    watch.manager = new DeviceManagerImplement(datastore)
    await ask((...callbacks) => watch.manager.initialize(...callbacks))
  })
  return { its, datastore, main, background, watch, ask, connect, pair, fault, asked }
}
