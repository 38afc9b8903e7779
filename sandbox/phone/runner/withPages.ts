import { join } from 'node:path'
import { afterEach, beforeEach } from 'vitest'
import { Registry, type Module } from '@/base/registry'
import { LoginInformationData } from '@/domain/entity/account/LoginInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { backgroundSyncManager } from '@/domain/manager/backgroundSync/module'
import { deviceManager } from '@/domain/manager/device/module'
import { ask, asPromise } from '@/gateway/ask'
import { gateway } from '@/gateway/module'
import type { TransferSteps } from '@bgsync/steps/TransferSteps'
import { Phone, type PhonePage } from '@sandbox/phone/Phone'
import { temporaryFolder } from '@sandbox/temporaryFolder'
import { hostBackgroundPage } from './hostBackgroundPage'

/**
 * Gives each test of a file a phone with both pages of the app, on which somebody is signed in who has a T-60. The phone's
 * runner loads the background page when it wants to. Only for files with a world of their own: the pages share it.
 */
export function withPages(mainModules: readonly Module[], steps?: TransferSteps['all']) {
  const its = {} as {
    phone: Phone
    main: PhonePage
    /** The last one that was loaded. */
    background?: PhonePage
    /** Of the main page. */
    services: Registry
  }

  async function loadMainPage(): Promise<void> {
    its.main = its.phone.openPage('main')
    hostBackgroundPage(its.phone, its.main, (page) => (its.background = page), steps)
    its.services = new Registry(gateway, deviceManager, backgroundSyncManager, ...mainModules)
    await its.main.run(() => ask(its.services.get('datastoreComponentService').initialize))
    await its.main.run(() => asPromise<void>((...heard) => its.services.get('deviceManager').initialize(...heard)))
  }

  /** As the pairing screen does. */
  async function pair(name: string): Promise<void> {
    const { pairingId, advertisedName } = its.phone.watches.choose(name)
    const manager = its.services.get('deviceManager')
    await its.main.run(() =>
      asPromise<DeviceInformationData>((...heard) => manager.connect(pairingId, advertisedName, ...heard)),
    )
    await its.main.run(() => asPromise<void>((...heard) => manager.savePairing(...heard)))
  }

  beforeEach(async () => {
    Object.assign(globalThis, { document: new EventTarget() })
    its.phone = new Phone({ database: join(temporaryFolder(), 'phone.sqlite'), platform: 'Android' })
    await loadMainPage()
    const login = Object.assign(new LoginInformationData(), { userId: 'runner' })
    await its.main.run(() => ask(its.services.get('datastoreComponentService').setLoginInfo, login))
    await its.main.run(() => asPromise<void>((...heard) => its.services.get('deviceManager').initialize(...heard)))
    await pair('T-60')
  })
  afterEach(() => its.phone.turnOff())
  return { its, loadMainPage, pair }
}
