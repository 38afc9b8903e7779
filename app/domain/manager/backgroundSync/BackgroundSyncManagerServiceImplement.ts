/*
 * Puts one queue in front of the background runner. Each wrapped request, those for progress
 * included, enters `commandQueue`, and `runNext` empties it from the front once `isInitialized` is
 * set, so later requests pass straight through. `initializeSync` opens the queue and `reset`
 * closes it. The wrappers return nothing, so answers come only through the callbacks handed in.
 */
import {
  BackgroundSyncInitializeEventType,
  type BackgroundSyncPermissionState,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import type { BackgroundSyncComponentServiceImplement } from '@/gateway/backgroundSync/BackgroundSyncComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    backgroundSyncManagerService: BackgroundSyncManagerServiceImplement
  }
}

/** Keeps what the main page asks of the background runner until there is a background page, and then its order. */
export class BackgroundSyncManagerServiceImplement {
  static readonly inject = ['backgroundSyncComponentService'] as const

  private commandQueue: (() => void)[] = []
  private isInitialized = false
  private backgroundSyncPermissionState?: BackgroundSyncPermissionState

  constructor(private readonly backgroundSyncComponentService: BackgroundSyncComponentServiceImplement) {}

  /**
   * `queued` reads the service only when a wrapper is called, so these fields may be set up before
   * the constructor has stored it.
   */
  readonly startBackgroundSync = this.queued('startBackgroundSync')
  readonly stopBackgroundSync = this.queued('stopBackgroundSync')
  readonly stopAutoAGPSSync = this.queued('stopAutoAGPSSync')
  readonly startActivitySync = this.queued('startActivitySync')
  readonly stopActivitySync = this.queued('stopActivitySync')
  readonly startFWUpdate = this.queued('startFWUpdate')
  readonly stopFWUpdate = this.queued('stopFWUpdate')
  readonly setBackgroundSyncEventCallback = this.queued('setBackgroundSyncEventCallback')
  readonly setAutoAGPSSyncEventCallback = this.queued('setAutoAGPSSyncEventCallback')
  readonly setActivitySyncEventCallback = this.queued('setActivitySyncEventCallback')
  readonly setFWUpdateEventCallback = this.queued('setFWUpdateEventCallback')
  readonly getBackgroundSyncProgress = this.queued('getBackgroundSyncProgress')
  readonly getAutoAGPSSyncProgress = this.queued('getAutoAGPSSyncProgress')
  readonly getActivitySyncProgress = this.queued('getActivitySyncProgress')
  readonly getFWUpdateProgress = this.queued('getFWUpdateProgress')
  readonly setAutoAGPSSyncPermissionState = this.queued('setAutoAGPSSyncPermissionState')
  private readonly setPermissionState = this.queued('setBackgroundSyncPermissionState')

  setBackgroundSyncPermissionState(permissionState: BackgroundSyncPermissionState, successCallback: () => void): void {
    // The state is noted only on the runner's confirmation, and before the caller's callback,
    // which can thus read it already.
    this.setPermissionState(permissionState, () => {
      this.backgroundSyncPermissionState = permissionState
      successCallback()
    })
  }

  /** As the runner has last confirmed it. */
  getBackgroundSyncPermissionState(): BackgroundSyncPermissionState | undefined {
    return this.backgroundSyncPermissionState
  }

  /** Hears each step of the background page's start, or once of nothing when it was there already. */
  initializeSync(successCallback: (event?: BackgroundSyncInitializeEventType) => void): void {
    if (this.isInitialized) return successCallback()
    this.backgroundSyncComponentService.initializeSync((event) => {
      if (event === BackgroundSyncInitializeEventType.PASE1_SUCCESS) {
        this.isInitialized = true
        // The waiting requests are handed over before the page hears of the success.
        this.runNext()
      }
      successCallback(event)
    })
  }

  /** What still waits is never asked. */
  reset(): void {
    // The last confirmed permission state is kept.
    this.isInitialized = false
    this.commandQueue = []
  }

  private queued<Name extends Command>(name: Name): Runner[Name] {
    return (...args: unknown[]) => {
      // The function is called without its object, so it mustn't rely on `this`.
      const ask = this.backgroundSyncComponentService[name] as (...given: unknown[]) => void
      this.commandQueue.push(() => ask(...args))
      this.runNext()
    }
  }

  private runNext(): void {
    // A request leaves the queue before it runs, so it can't run twice when it adds another or
    // throws. The flag is read anew each round, since a request may reset the manager.
    while (this.isInitialized && this.commandQueue.length) this.commandQueue.shift()!()
  }
}

type Runner = BackgroundSyncComponentServiceImplement
/**
 * `initializeSync` has to go around the queue, or it would wait for the event that it brings
 * about.
 */
type Command = Exclude<keyof Runner, 'initializeSync' | 'parseJsonDataToBackgroundSyncServiceError'>
