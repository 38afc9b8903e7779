import {
  BackgroundSyncEventType as Event,
  BackgroundSyncInitializeEventType as PageEvent,
  BackgroundSyncPermissionState as Permission,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import type { Command, Messages, Report } from '@/domain/entity/backgroundSync/messages'
import { BackgroundSyncError } from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import type { NativeCall, NativeService } from '@sandbox/phone/NativeService'
import { BackgroundPage } from './BackgroundPage'
import { kinds, ofEachKind, type Kind } from './kinds'

interface Surroundings {
  /** Somebody is signed in and has a watch. */
  isPaired(): Promise<boolean>
  tellOfFirmware(text: string): void
}

interface Run {
  readonly kind: Kind
  /** The page has taken up the start. */
  isUnderWay: boolean
}

const minute = 60_000
const backgroundInterval = 15 * minute
const agpsInterval = 60 * minute
const retryPause = 5 * minute
const reloadPause = 10_000
const usualRetries = 3
const initialization: Command = { category: 'sync', action: 'initializeSync' }
const noRun = '{"progress":-1,"forcedFWUP":false}'
const noFirmwareUpdate = '{"fwUpdatePhaseType":0,"progress":-1}'

/**
 * The phone's part in synchronising with the watch: keeps the background page alive, gives it one start at a time, and
 * tells the main page what becomes of it. Every start and every stop is followed by an end, also when the page dies.
 */
export class BackgroundRunner implements NativeService {
  readonly page = new BackgroundPage({
    ready: () => this.page.post(initialization),
    hear: (type, payload) => this.messages[type]?.(payload),
    lose: () => this.loseRun(),
  })
  /** Those of the main page. The last one to ask takes the place of the former. */
  private readonly listeners = new Map<string, NativeCall>()
  private readonly permissions = new Map<Kind, Permission>()
  /** The last event of the page's start. */
  private reached = 0
  /** The main page would grant both permissions again if it heard twice that the page is there. */
  private isPageKnown = false
  private run?: Run
  private waiting: { readonly kind: Kind; readonly command: Command }[] = []
  /** Somebody waits for their end. */
  private readonly stopped = new Set<Kind>()
  /** Their next end is that of a refused start, while the run goes on. */
  private readonly refused = new Set<Kind>()
  /** It has something new that the present run may have passed by. */
  private hasWatchCalled = false
  /** The page wants to try again later. */
  private retryCount?: number
  private retryClock?: NodeJS.Timeout
  private readonly clocks: NodeJS.Timeout[]

  private readonly actions: Readonly<Record<string, (call: NativeCall) => void>> = {
    initializeSync: (call) => this.initialize(call),
    startBackgroundSync: () => this.startBackgroundSync(usualRetries),
    startActivitySync: () => this.start('ActivitySync', { category: 'activitySync', action: 'startActivitySync' }),
    startFWUpdate: () => this.start('BackgroundSync', { category: 'fwUpdate', action: 'startFWUpdate' }),
    stopFWUpdate: () => this.stop('BackgroundSync', { category: 'fwUpdate', action: 'stopFWUpdate' }),
    setFWUpdateEventCallback: (call) => this.listeners.set('FWUpdate', call),
    getFWUpdateProgress: ({ succeed }) => {
      const question = { category: 'fwUpdate', action: 'getFWUpdateProgress' }
      this.page.ask(question, 'fwUpdateProgress', (payload) => succeed(payload ?? noFirmwareUpdate))
    },
    ...ofEachKind((kind, { category }) => ({
      [`stop${kind}`]: () => this.stop(kind, { category, action: `stop${kind}` }),
      [`set${kind}EventCallback`]: (call) => this.listeners.set(kind, call),
      [`set${kind}PermissionState`]: (call) => this.permit(kind, call),
      [`get${kind}Progress`]: ({ succeed }) =>
        this.askProgress(kind, (payload) =>
          succeed(kind === 'BackgroundSync' ? (payload ?? noRun) : Number(payload ?? -1)),
        ),
    })),
  }

  private readonly messages: Readonly<Record<string, (payload: string) => void>> = {
    initializeSync: (payload) => this.goOn(Number(payload)),
    fwUpdateNotify: (payload) => this.listeners.get('FWUpdate')?.report(payload),
    firmwareUpdateExists: (payload) => {
      this.surroundings.tellOfFirmware((JSON.parse(payload) as Messages['firmwareUpdateExists']).text)
      this.tell('BackgroundSync', { eventType: Event.SYNC_FIRMWARE_UPDATE_EXISTS })
    },
    backgroundSyncNotifyOfSavedWorkout: (payload) =>
      this.tell('BackgroundSync', {
        workoutData: (JSON.parse(payload) as Messages['backgroundSyncNotifyOfSavedWorkout']).workoutId,
      }),
    backgroundSyncRetry: (payload) => {
      this.retryCount = (JSON.parse(payload) as Messages['backgroundSyncRetry']).retryCount
    },
    ...ofEachKind((kind, { notify, error, end }) => ({
      [notify]: (payload) => {
        this.takeUp(kind)
        this.listeners.get(kind)?.report(payload)
      },
      [error]: (payload) => this.hearError(kind, payload),
      [end]: () => this.hearEnd(kind),
    })),
  }

  constructor(private readonly surroundings: Surroundings) {
    this.clocks = [
      setInterval(() => void this.startByItself('BackgroundSync'), backgroundInterval).unref(),
      setInterval(() => void this.startByItself('AutoAGPSSync'), agpsInterval).unref(),
    ]
  }

  turnOff(): void {
    this.clocks.forEach(clearInterval)
    this.forgetRetry()
  }

  call(call: NativeCall): void {
    if (!Object.hasOwn(this.actions, call.action)) return call.fail(`There is no action "${call.action}"`)
    this.actions[call.action](call)
    if (/^(start|stop)/.test(call.action)) call.succeed()
  }

  pageGone(page: string): void {
    for (const [name, call] of this.listeners) if (call.page === page) this.listeners.delete(name)
  }

  /** The watch has come back, or has something new. */
  watchCalls(): void {
    this.hasWatchCalled = Boolean(this.run)
    void this.startByItself('BackgroundSync')
  }

  private initialize(call: NativeCall): void {
    this.listeners.set('initializeSync', call)
    this.isPageKnown = false
    if (this.page.isReady) this.page.post(initialization)
    else this.page.load()
  }

  private goOn(event: PageEvent): void {
    this.reached = Math.max(this.reached, event)
    const isRepeated = event === PageEvent.PASE1_SUCCESS && this.isPageKnown
    if (!isRepeated) this.listeners.get('initializeSync')?.report(event)
    this.isPageKnown = true
    this.startNext()
  }

  private permit(kind: Kind, { args, succeed }: NativeCall): void {
    const permission = args[0] as Permission
    this.permissions.set(kind, permission)
    if (kind === 'BackgroundSync' && permission === Permission.SYNC_START_NG) this.forgetRetry()
    succeed()
  }

  private startBackgroundSync(retryCount: number): void {
    this.start('BackgroundSync', { category: 'backgroundSync', action: 'startBackgroundSync', args: { retryCount } })
  }

  /** The page refuses a start beside a run, and the main page would take that for a failure. So it waits. */
  private start(kind: Kind, command: Command): void {
    if (!this.waiting.some((one) => one.command.action === command.action)) this.waiting.push({ kind, command })
    this.startNext()
  }

  private startNext(): void {
    if (this.run || this.reached < PageEvent.COMPLETE) return
    const next = this.waiting.shift()
    if (!next) return
    this.run = { kind: next.kind, isUnderWay: false }
    this.page.post(next.command)
    // The first notice of such a run comes only at its end.
    if (next.kind === 'AutoAGPSSync') this.askProgress(next.kind, (payload) => payload && this.findRun(Number(payload)))
  }

  private findRun(progress: number): void {
    if (progress >= 0) return this.takeUp('AutoAGPSSync')
    this.run = undefined
    this.startNext()
  }

  private takeUp(kind: Kind): void {
    if (this.run?.kind === kind && this.run.isUnderWay) return
    this.run = { kind, isUnderWay: true }
    this.tell(kind, { eventType: Event.SYNC_START })
  }

  private stop(kind: Kind, command: Command): void {
    this.waiting = this.waiting.filter((one) => one.kind !== kind)
    if (kind === 'BackgroundSync') this.forgetRetry()
    if (!this.page.isReady) return this.tell(kind, { eventType: Event.SYNC_FINISH })
    if (this.run?.kind === kind && this.run.isUnderWay) this.tell(kind, { eventType: Event.SYNC_STOP })
    this.stopped.add(kind)
    this.page.post(command)
    // A page that doesn't even answer this is lost, and then the end is told all the same.
    this.askProgress(kind, () => {})
  }

  private hearError(kind: Kind, payload: string): void {
    const { syncError } = JSON.parse(payload) as Messages['activitySyncError']
    this.listeners.get(kind)?.complain(payload)
    if (syncError?.errorCode === BackgroundSyncError.SYNC_ALREADY_START) {
      if (this.run?.kind !== kind) return
      if (this.run.isUnderWay) this.refused.add(kind)
      else this.run.isUnderWay = true
      // It could not reach the database or the watch, and doesn't try again by itself.
    } else if (this.reached < PageEvent.COMPLETE) this.page.lose()
  }

  private hearEnd(kind: Kind): void {
    if (this.refused.delete(kind)) return
    this.stopped.delete(kind)
    // One that comes before the run has begun answers an earlier stop.
    if (this.run?.kind === kind && this.run.isUnderWay) this.run = undefined
    this.tell(kind, { eventType: Event.SYNC_FINISH })
    if (this.retryCount !== undefined && !this.run) this.waitForRetry(this.retryCount)
    this.startNext()
    if (this.hasWatchCalled && !this.run) this.watchCalls()
  }

  private loseRun(): void {
    const ended = new Set(this.stopped)
    if (this.run) ended.add(this.run.kind)
    this.run = undefined
    this.stopped.clear()
    this.refused.clear()
    for (const kind of ended) this.tell(kind, { eventType: Event.SYNC_FINISH })
    // One that never came up may not do so now either.
    const pause = this.reached < PageEvent.COMPLETE ? reloadPause : 0
    this.reached = 0
    setTimeout(() => this.page.isReady || this.page.load(), pause).unref()
  }

  private waitForRetry(retryCount: number): void {
    this.forgetRetry()
    this.retryClock = setTimeout(() => void this.startByItself('BackgroundSync', retryCount), retryPause).unref()
  }

  private forgetRetry(): void {
    clearTimeout(this.retryClock)
    this.retryCount = undefined
  }

  private async startByItself(kind: 'BackgroundSync' | 'AutoAGPSSync', retryCount = usualRetries): Promise<void> {
    const isAllowed = () =>
      this.permissions.get(kind) === Permission.SYNC_START_OK && this.reached >= PageEvent.COMPLETE && !this.run
    // While the phone looks for the watch somebody may have started or forbidden something.
    if (!isAllowed() || !(await this.surroundings.isPaired()) || !isAllowed()) return
    if (kind === 'BackgroundSync') this.startBackgroundSync(retryCount)
    else this.start(kind, { category: 'autoAGPSSync', action: 'startAutoAGPSSync' })
  }

  private askProgress(kind: Kind, answer: (payload: string | null) => void): void {
    this.page.ask({ category: kinds[kind].category, action: `get${kind}Progress` }, kinds[kind].progress, answer)
  }

  private tell(kind: Kind, report: Report): void {
    this.listeners.get(kind)?.report(JSON.stringify(report))
  }
}
