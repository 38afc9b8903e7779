import { join } from 'node:path'
import { DateTime } from '@/base/dates'
import { ProgressPromise } from '@/base/Deferred'
import { Registry } from '@/base/registry'
import { ServerSettings } from '@/base/ServerSettings'
import type { StepNotice } from '@/domain/data/watch/RecordStep'
import { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import { LoginInformationData } from '@/domain/entity/account/LoginInformationData'
import { deviceManager } from '@/domain/manager/device/module'
import { promised } from '@/gateway/ask'
import { gateway } from '@/gateway/module'
import { steps } from '@bgsync/steps/module'
import { steps as rows, type StepName, type RunStep } from '@bgsync/steps/stages'
import type { Cloud } from '@sandbox/cloud/Cloud'
import { serveCloud } from '@sandbox/cloud/serveCloud'
import { localServerSettings } from '@sandbox/cloud/serverSettings'
import { Phone, type PhonePage } from '@sandbox/phone/Phone'
import { decideOnCloud, decideOnPage, type Decide, type Fate } from './fates'

/**
 * Somebody who is signed in and has a watch: her phone, the watch and the servers, all kept in one folder, and the steps
 * of the background page that move her data between them.
 */
export class TransferWorld {
  readonly phone = new Phone({ database: join(this.folder, 'phone.sqlite') })
  page!: PhonePage
  services!: Registry
  /** Has a say in every call that the app makes to the phone and to the servers. */
  decide: Decide = () => {}

  private constructor(
    private readonly folder: string,
    readonly cloud: Cloud,
    readonly address: string,
    private readonly stopCloud: () => Promise<void>,
    readonly userId: string,
  ) {}

  /** An empty folder gets a new user, with a watch that has nothing recorded yet. */
  static async open(folder: string, watch = 'T-60'): Promise<TransferWorld> {
    const { cloud, address, stop } = await serveCloud(join(folder, 'cloud.sqlite'))
    const userId = cloud.addPerson('runner@example.com', 'long-way-up')
    const world = new TransferWorld(folder, cloud, address, stop, userId)
    decideOnCloud(cloud, (call) => world.decide(call))
    await world.startApp()
    if (!(await world.run(() => world.database.getLoginInfo()))) await world.signIn(watch)
    await world.connect()
    return world
  }

  get database() {
    return promised(this.services.get('datastoreComponentService'))
  }
  private get watch() {
    return promised(this.services.get('deviceManager'))
  }

  /** As after the phone has killed it: nothing is left but what was kept. */
  async startApp(): Promise<void> {
    this.page = this.phone.openPage('background')
    decideOnPage(this.page, (call) => this.decide(call))
    const { ...usual } = ServerSettings
    // Services take them when they are made.
    Object.assign(ServerSettings, localServerSettings(this.address))
    this.services = new Registry(gateway, deviceManager, steps)
    this.services.get('transferSteps')
    Object.assign(ServerSettings, usual)
    await this.run(() => this.database.initialize())
  }

  async connect(): Promise<void> {
    await this.run(() => this.watch.initialize())
    await this.run(() => this.watch.startPermanentConnection())
  }

  run<Result>(act: () => Result): Result {
    return this.page.run(act)
  }

  /** Decides on the nth call that has this in its name, and on no other. */
  decideOn(action: string, fate: Fate, nth = 1): void {
    let count = 0
    this.decide = ({ name }) => (name.includes(action) && ++count === nth ? fate : undefined)
  }

  /** What the app itself finds in the phone's database. */
  ask<Result>(question: (database: TransferWorld['database'], userId: string) => Result): Result {
    return this.run(() => question(this.database, this.userId))
  }

  /** Runs a step as the background page does, and answers its notices. */
  async move(name: StepName, hear: (notice: StepNotice) => void = () => {}): Promise<StepNotice[]> {
    const notices: StepNotice[] = []
    const { entry } = rows.find(({ service }) => service === name)!
    const step = this.services.get(name) as unknown as Record<string, RunStep>
    const note = (notice: StepNotice) => {
      notices.push(notice)
      hear(notice)
    }
    const work = this.run(() => step[entry](this.userId, false))
    await (work instanceof ProgressPromise ? work.then(null, null, note) : work)
    return notices
  }

  async close(): Promise<void> {
    this.phone.turnOff()
    await this.stopCloud()
  }

  private signIn(watch: string): Promise<void> {
    const { database, userId } = this
    const token = { userId, accessToken: this.cloud.issueToken(userId), issueDate: DateTime.now(), expiresIn: 3600 }
    return this.run(async () => {
      await database.setAccessTokenInfo(Object.assign(new AccessTokenInformationData(), token))
      await database.setLoginInfo(Object.assign(new LoginInformationData(), { userId }))
      await database.setLastLoginUserId(userId)
      await this.services.get('healthComponentService').beginCooperation(true)
      await database.setHealthCooperationStatus(userId, true)
      await this.watch.initialize()
      const { pairingId, advertisedName } = this.phone.watches.choose(watch)
      await this.watch.connect(pairingId, advertisedName)
      await this.watch.savePairing()
    })
  }
}
