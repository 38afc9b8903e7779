/*
 * Queues screen views and exceptions and sends them one at a time, while pairing and other events
 * go straight to the library and are lost if it isn't loaded. An added hit starts a run through
 * the queue, and a timer starts one every ten minutes for what was left over. Queued hits fail
 * until `setDataStoreComponentInitializeCompleted` has been called. After a run the unsent
 * exceptions are kept in the queue and in local storage, where the constructor finds them at the
 * next start.
 */
import { JSONConverter } from '@/base/JSONConverter'
import { ServerSettings } from '@/base/ServerSettings'
import { delay, every } from '@/base/timers'
import type { BLEInternalErrorInfo } from '@/domain/entity/backgroundSync/BLEInternalErrorInfo'
import { DeviceComponentServiceError } from '@/domain/entity/error/DeviceComponentServiceError'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorIdUtil } from '@/domain/entity/error/ErrorIdUtil'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { Analytics, EventFields } from './Analytics'
import { ANSWER_TIMEOUT, AnalyticsLibrary } from './AnalyticsLibrary'
import { ErrorDetail, GA_ERROR_CODE, step } from './ErrorDetail'
import { ErrorParam } from './ErrorParam'
import { inTime } from './inTime'
import { SendingData } from './SendingData'
import { getSendingData, saveSendingData } from './storedHits'

const NO_DEVICE_NAME = 'NOT_SPECIFIED'
const SKIP_SCREENS: ReadonlySet<string> = new Set(['/launch'])
const RETRY_INTERVAL = 10 * 60_000
const RETRY_DATA_LIMIT = 100
const PAUSE = 100

/** Reports to Google Analytics, one hit after the other. Exceptions wait for a connection, also through a restart. */
export class GoogleAnalyticsUseCaseServiceImplement implements Analytics {
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'healthGuidanceDataService',
    'ApplicationSettingCallService',
  ] as const

  private queue = new Map<string, SendingData>()
  /**
   * True for the length of a run, so that the timer and new hits don't start a second one over the
   * same queue.
   */
  private isSendingQueue = false
  private isDataStoreComponentInitializeCompleted = false
  /**
   * Whatever is not 'release' counts as debug, a missing setting included.
   */
  private readonly isDebug = ServerSettings.GA !== 'release'
  private readonly library: AnalyticsLibrary

  constructor(
    private readonly deviceManager: Pick<DeviceManagerImplement, 'getDeviceName'>,
    private readonly datastore: Pick<
      DatastoreComponentServiceImplement,
      'getBLEInternalErrorInfo' | 'clearBLEInternalErrorInfo'
    >,
    private readonly healthGuidance: { getProgramStatusCode(): unknown },
    private readonly settings: { getUserId(): string | null },
    build = ServerSettings.Analytics!,
  ) {
    this.library = new AnalyticsLibrary(build, this.isDebug)
    // Restored exceptions are not sent here: they go with the next added hit or the first tick of
    // the timer.
    this.keep(getSendingData())
    every(RETRY_INTERVAL, () => void this.sendQueue())
  }

  sendScreenView(screenName: string): void {
    if (!SKIP_SCREENS.has(screenName)) this.add(new SendingData(screenName))
  }

  sendException(error: ErrorParam): void {
    this.add(new SendingData(null, error))
  }

  sendGoogleAnalyticsOfBLEInternalError(): void {
    // Hits are queued only in the callback of the clearing, so what is reported has already been
    // taken off the phone's list.
    this.datastore.getBLEInternalErrorInfo((errors) =>
      this.datastore.clearBLEInternalErrorInfo(() => errors?.forEach((error) => this.sendBLEInternalError(error))),
    )
  }

  sendPairingSuccess(): void {
    const event = { hitType: 'event', eventCategory: 'Pairing', eventAction: 'Success', dimension3: this.getUserId() }
    this.library.useAtOnce((tracker) => tracker.send(event))
  }

  sendEvent(fields: EventFields): void {
    this.library.useAtOnce((tracker) => tracker.send('event', { ...fields }))
  }

  setDataStoreComponentInitializeCompleted(): void {
    this.isDataStoreComponentInitializeCompleted = true
  }

  private sendBLEInternalError({ errorCode, dataClassID, phaseCode }: BLEInternalErrorInfo): void {
    // Entries without a code are dropped, but a code of 0 is reported.
    if (errorCode === null || errorCode === undefined) return
    const code = DeviceComponentServiceError.convertBlePluginErrorCodeToDeviceComponentErrorCode(Number(errorCode))
    const id = ErrorIdUtil.create(code, DisplayCode.BLE_INTERNAL)
    this.sendException(new ErrorParam(id, DisplayCode.BLE_INTERNAL, dataClassID, Number(phaseCode)))
  }

  private add(hit: SendingData): void {
    this.queue.set(hit.id, hit)
    void this.sendQueue()
  }

  /** What is added on the way waits for the next time. */
  private async sendQueue(): Promise<void> {
    if (!this.queue.size || this.isSendingQueue) return
    this.isSendingQueue = true
    await delay(PAUSE)
    // Copied after the pause, so a burst of hits within those 100 ms goes out in one run.
    const waiting = [...this.queue.values()]
    for (const hit of waiting) {
      await delay(PAUSE)
      await this.sendGoogleAnalytics(hit)
    }
    // Reads the queue again instead of `waiting`, because hits added during the run would
    // otherwise be lost. Nothing is awaited from here to the end, so no hit can slip in before the
    // queue is replaced.
    const unsent = [...this.queue.values()].filter((hit) => !hit.hasSent)
    // Oldest first, then the last hundred: of 101 waiting hits the oldest is dropped. Screen views
    // added during the run take up places too.
    this.keep(unsent.sort((one, other) => +one.timeStamp - +other.timeStamp).slice(-RETRY_DATA_LIMIT))
    saveSendingData(this.queue.values())
    this.isSendingQueue = false
  }

  private keep(hits: readonly SendingData[]): void {
    this.queue = new Map(hits.map((hit) => [hit.id, hit]))
  }

  /**
   * Doesn't reject: a failure ends in the catch. Otherwise one bad hit would break off the loop in
   * `sendQueue` and leave `isSendingQueue` set, which would block later runs.
   */
  private async sendGoogleAnalytics(hit: SendingData): Promise<void> {
    try {
      // Thrown inside the try, so it counts as a failed attempt like any other.
      if (!this.isDataStoreComponentInitializeCompleted) throw new ErrorDetail(GA_ERROR_CODE.NOT_INITIALIZED)
      await this.library.prepare()
      // Only the sending gets its code here, as `prepare` gives its own steps theirs.
      await step(GA_ERROR_CODE.SENDING_ERROR, () => this.sendGa(hit))
      hit.hasSent = true
    } catch (error) {
      hit.retryCount++
      // Late screen views are worth nothing.
      hit.hasSent = !hit.isError
      if (this.isDebug) console.debug('Not reported:', hit, error)
    }
  }

  private async sendGa({ screenName, error }: SendingData): Promise<void> {
    await this.library.send({
      hitType: error ? 'exception' : 'screenview',
      screenName,
      exDescription: error && JSONConverter.toJSON(error),
      exFatal: (error?.errorCode ?? null) !== null,
      dimension1: await this.getDeviceName(),
      dimension3: this.getUserId(),
      dimension4: this.healthGuidance.getProgramStatusCode(),
    })
  }

  /** Asked each time: the user may have paired another watch. */
  private async getDeviceName(): Promise<string> {
    const answer = inTime<string | null>(ANSWER_TIMEOUT, (tell) => this.deviceManager.getDeviceName(tell))
    // A time-out, an error and a null name all end as `NOT_SPECIFIED`, so a silent watch delays a
    // hit by up to 30 seconds but doesn't fail it.
    return (await answer.catch(() => null)) ?? NO_DEVICE_NAME
  }

  private getUserId(): string {
    try {
      return this.settings.getUserId() ?? ''
    } catch {
      // Nobody is signed in.
      return ''
    }
  }
}
