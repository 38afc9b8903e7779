import { request } from '@/base/http'
import { installScript } from '@/base/installScript'
import type { AnalyticsSettings } from '@/base/ServerSettings'
import { delay } from '@/base/timers'
import { GA_ERROR_CODE, step } from './ErrorDetail'
import { inTime } from './inTime'

const GOOGLE_ANALYTICS_ELEMENT_ID = 'google-analytics-script'
const COOKIE_DOMAIN = 'com.velmora.orvanta'
const CLIENT_ID_KEY = 'gaClientIdKeyForLocalStorage'
const GA_SEND_TIMEOUT = 3000
/** Of everything else outside: one question that nobody answers would end all reports. */
export const ANSWER_TIMEOUT = 30_000

type Fields = Readonly<Record<string, unknown>>
interface Tracker {
  get(name: string): string
  set(fields: Fields): void
  send(fields: Fields): void
  send(type: 'event', fields: Fields): void
}
interface Commands {
  (command: 'create', fields: Fields): void
  (ready: (tracker?: Tracker) => void): void
}
declare global {
  /** The library's own names. */
  var ga: Commands | undefined
  var ga_debug: { trace: boolean } | undefined
}

/** The analytics service's client library. It is fetched with the first hit and stays as long as the page. */
export class AnalyticsLibrary {
  private hasLoaded = false
  private hasBeenCreated = false
  private hasSetupCompleted = false

  constructor(
    private readonly settings: AnalyticsSettings,
    private readonly isDebug: boolean,
  ) {}

  /** A step that failed is tried again with the next hit. */
  async prepare(): Promise<void> {
    if (!this.hasLoaded) await step(GA_ERROR_CODE.LOADING_ERROR, () => this.loadGoogleAnalytics())
    if (!this.hasBeenCreated) await step(GA_ERROR_CODE.CREATING_ERROR, () => this.createGoogleAnalyticsObject())
    if (!this.hasSetupCompleted) await step(GA_ERROR_CODE.SETTING_UP_ERROR, () => this.setupGoogleAnalytics())
  }

  /** Ends when the service has the hit. */
  async send(fields: Fields): Promise<void> {
    const tracker = await this.getTracker()
    // The library itself never tells that there is no connection.
    await request({ url: `${this.settings.SERVER_PATH}/r/collect?${Date.now()}`, timeout: ANSWER_TIMEOUT })
    await inTime(GA_SEND_TIMEOUT, (hitCallback) => tracker.send({ ...fields, hitCallback }))
  }

  /** Does nothing while there is no library. */
  useAtOnce(act: (tracker: Tracker) => void): void {
    try {
      globalThis.ga?.((tracker) => tracker && act(tracker))
    } catch (error) {
      console.debug('Not reported:', error)
    }
  }

  private async loadGoogleAnalytics(): Promise<void> {
    const { LIBRARY, LIBRARY_DIGEST } = this.settings
    const address = this.isDebug ? `${LIBRARY}?${Date.now()}` : LIBRARY
    await installScript(GOOGLE_ANALYTICS_ELEMENT_ID, address, LIBRARY_DIGEST, ANSWER_TIMEOUT)
    this.hasLoaded = true
    await delay(100)
  }

  private createGoogleAnalyticsObject(): void {
    if (this.isDebug) globalThis.ga_debug = { trace: true }
    const clientId = localStorage.getItem(CLIENT_ID_KEY)
    ga!('create', { trackingId: this.settings.TRACKING_ID, cookieDomain: COOKIE_DOMAIN, clientId })
    this.hasBeenCreated = true
  }

  private async setupGoogleAnalytics(): Promise<void> {
    const tracker = await this.getTracker()
    if (!localStorage.getItem(CLIENT_ID_KEY)) localStorage.setItem(CLIENT_ID_KEY, tracker.get('clientId'))
    const { name, packageName, versionNumber, versionCode } = nativeShell.app ?? {}
    if (!(name && packageName && versionNumber && versionCode)) throw new Error('The shell does not say what app it is')
    tracker.set({
      // There are no web pages and no cookies here.
      checkProtocolTask: null,
      checkStorageTask: null,
      historyImportTask: null,
      forceSSL: true,
      appName: name,
      appId: packageName,
      appVersion: versionNumber,
      dimension2: versionCode,
    })
    this.hasSetupCompleted = true
  }

  private async getTracker(): Promise<Tracker> {
    const tracker = await inTime<Tracker | undefined>(ANSWER_TIMEOUT, (ready) => ga!(ready))
    if (!tracker) throw new Error('No tracker available.')
    return tracker
  }
}
