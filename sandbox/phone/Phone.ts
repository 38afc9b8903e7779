import { AsyncLocalStorage } from 'node:async_hooks'
import { DateTime } from '@/base/dates'
import type { Answer, AppInformation, NativeShell } from '@/base/shell'
import { version } from '../../package.json'
import { Watches } from '../watch/Watches'
import { AppLinks } from './AppLinks'
import { DatastoreService } from './database/DatastoreService'
import { HealthStore } from './health/HealthStore'
import { Media } from './media/Media'
import type { NativeCall, NativeService } from './NativeService'
import { Notifications } from './Notifications'
import { BackgroundRunner } from './runner/BackgroundRunner'

interface PhoneSettings {
  readonly database: string
  /** Milliseconds that the watch needs for a piece of data. */
  readonly pace?: number
  readonly now?: () => DateTime
  readonly platform?: 'iOS' | 'Android'
  readonly osVersion?: string
}

const app: AppInformation = {
  name: 'Orvanta',
  packageName: 'com.velmora.orvanta',
  versionNumber: version,
  versionCode: '1',
}

/** A phone with its native services and the pages that are open in it. */
export class Phone {
  readonly platform: string
  readonly osVersion: string
  readonly datastore: DatastoreService
  readonly runner: BackgroundRunner
  readonly watches: Watches
  readonly links = new AppLinks()
  readonly notifications = new Notifications()
  readonly health: HealthStore
  readonly media = new Media()
  /** Whether it hands over in one go what has come meanwhile, as a busy phone does. */
  answersTogether = false
  private readonly services: Readonly<Record<string, NativeService>>
  private readonly pages = new Map<string, PhonePage>()
  private readonly stored = new Map<string, string>()
  /** Of both pages, where they run in no browser. */
  readonly webStorage = {
    getItem: (key: string): string | null => this.stored.get(key) ?? null,
    setItem: (key: string, value: string): void => void this.stored.set(key, value),
  }

  constructor({ database, pace = 0, now = () => DateTime.local(), platform = 'iOS', osVersion }: PhoneSettings) {
    this.platform = platform
    this.osVersion = osVersion ?? (platform === 'iOS' ? '17.5' : '14')
    const versions = { applicationVersionName: version, osVersionName: `${platform} ${this.osVersion}` }
    this.datastore = new DatastoreService(database, { now, versions })
    this.watches = new Watches(`${database}.watches.json`, { pace, now, noteFailure: (code) => this.noteFailure(code) })
    this.health = new HealthStore(`${database}.health`)
    this.runner = new BackgroundRunner({
      isPaired: () => this.isPaired(),
      // On iOS the app itself does it.
      tellOfFirmware: (text) => platform === 'Android' && this.notifications.show('0', null, text),
    })
    this.watches.whenNew = () => this.runner.watchCalls()
    this.watches.link.connections.listeners.set('phone', { ...ownCall, report: () => this.runner.watchCalls() })
    this.services = {
      DatastoreComponent: this.datastore,
      DeviceComponent: this.watches.link,
      HealthComponent: this.health,
      BackgroundSync: this.runner,
      ResultChannel: this.runner.page,
      AppControlBridge: this.links,
      AppNotification: this.notifications,
      NotificationUtility: this.notifications,
      ApplicationUtility: this.notifications,
      PhotoLibrary: this.media,
      ShareSheet: this.media,
      Clipboard: this.media,
    }
  }

  /** A page that is loaded anew takes the place of the former one. */
  openPage(name: string): PhonePage {
    this.pages.get(name)?.giveWay()
    const page = new PhonePage(name, this, this.services)
    this.pages.set(name, page)
    return page
  }

  /** The app is as before its first start. Whatever was open is gone. */
  reinstallApp(): void {
    for (const page of this.pages.values()) page.close()
    this.links.call({ ...ownCall, action: 'AUTH_CLEAR_CALLBACK' })
    this.datastore.erase()
    this.health.forgetPermission()
    this.notifications.removeAll()
  }

  turnOff(): void {
    this.runner.turnOff()
    for (const page of this.pages.values()) page.close()
    this.datastore.close()
    this.watches.close()
    this.health.close()
  }

  /** The phone keeps what went wrong with a watch in its database, where the app looks for it. */
  private noteFailure(errorCode: number): void {
    this.ask('setBLEInternalErrorInfo', { errorCode, dataClassID: 0, phaseCode: 0 }).catch(() => {})
  }

  private async isPaired(): Promise<boolean> {
    const login = JSON.parse((await this.ask('getLoginInfo')) ?? 'null') as { userId?: string } | null
    return Boolean(login?.userId && (await this.ask('getPairingDeviceInfo', login.userId)))
  }

  private ask(action: string, ...args: unknown[]): Promise<string | null> {
    this.datastore.call({ ...ownCall, action: 'openDatabase' })
    return new Promise((resolve, reject) => {
      const succeed = (answer: unknown) => resolve(answer as string | null)
      this.datastore.call({ ...ownCall, action, args, succeed, fail: reject })
    })
  }
}

/** What the phone itself wants of its services. */
const ownCall: NativeCall = { page: 'phone', action: '', args: [], succeed() {}, fail() {}, report() {}, complain() {} }

const running = new AsyncLocalStorage<PhonePage>()
if (!('localStorage' in globalThis)) {
  const get = () => running.getStore()?.phone.webStorage
  Object.defineProperty(globalThis, 'localStorage', { configurable: true, get })
}

/** The shell as one page sees it. */
export class PhonePage implements NativeShell {
  readonly app = app
  /** The phone has room for one page of each name. */
  whenReplaced = (): void => {}
  readonly platform = this.phone.platform
  readonly osVersion = this.phone.osVersion
  private isOpen = true
  private readonly answers: (() => void)[] = []

  constructor(
    readonly name: string,
    readonly phone: Phone,
    private readonly services: Readonly<Record<string, NativeService>>,
  ) {}

  call(
    service: string,
    action: string,
    args: readonly unknown[],
    answer: (value: unknown, succeeded: boolean, more: boolean) => void,
  ): void {
    // A page of the same name may have taken its place, and would answer for what this one does.
    if (!this.isOpen) return
    const later = (succeeded: boolean, more: boolean) => (value?: unknown) => {
      this.handOver(() => answer(value, succeeded, more))
    }
    const call = {
      page: this.name,
      action,
      args,
      succeed: later(true, false),
      fail: later(false, false),
      report: later(true, true),
      complain: later(false, true),
    }
    if (Object.hasOwn(this.services, service)) this.services[service].call(call)
    else call.fail(`There is no native service "${service}"`)
  }

  private handOver(answer: () => void): void {
    this.answers.push(answer)
    const { answersTogether } = this.phone
    const hand = () => {
      for (const one of this.answers.splice(0, answersTogether ? Infinity : 1)) if (this.isOpen) one()
    }
    if (answersTogether) setTimeout(hand, 1)
    else setImmediate(hand)
  }

  exec(success: Answer, failure: Answer, service: string, action: string, args: readonly unknown[]): void {
    this.call(service, action, args, (value, succeeded) => this.run(() => (succeeded ? success : failure)(value)))
  }

  /** Runs code of the app as this page, in the phone's own process; what it sets in motion stays in the page. */
  run<Result>(act: () => Result): Result {
    Object.defineProperty(globalThis, 'nativeShell', { configurable: true, get: () => running.getStore() })
    return running.run(this, act)
  }

  giveWay(): void {
    if (!this.isOpen) return
    this.close()
    this.whenReplaced()
  }

  close(): void {
    if (!this.isOpen) return
    this.isOpen = false
    for (const service of Object.values(this.services)) service.pageGone?.(this.name)
  }
}
