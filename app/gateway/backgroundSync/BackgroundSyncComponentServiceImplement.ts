/*
 * Passes orders and listeners to the phone's background runner, and turns the text it answers with
 * into typed callbacks. Every request ends in `call`, which hands the shell one callback for
 * answers and one for failures. Listeners and the questions with structured answers go through
 * `listen`, which parses the JSON before the matching callback is chosen; the plain progress
 * questions pass the answer on unparsed. Failures arrive as JSON too and are split into database,
 * device, web and synchronisation errors, in that order.
 */
import { JSONConverter } from '@/base/JSONConverter'
import { exec } from '@/base/shell'
import type {
  BackgroundSyncEventType,
  BackgroundSyncFwUpdateEventType,
  BackgroundSyncFwUpdatePhaseType,
  BackgroundSyncInitializeEventType,
  BackgroundSyncPermissionState,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import type { ProgressReport, Report } from '@/domain/entity/backgroundSync/messages'
import { BackgroundSyncComponentServiceError } from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DeviceComponentServiceError } from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError, type SyncFailure } from '@/domain/entity/error/SyncUsecaseError'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'

declare module '@/base/registry' {
  interface Services {
    backgroundSyncComponentService: BackgroundSyncComponentServiceImplement
  }
}

export type FirmwareProgress = (
  /** Percent, or -1 while no firmware is updated. */
  progress: number,
  phase: BackgroundSyncFwUpdatePhaseType,
  event?: BackgroundSyncFwUpdateEventType,
) => void
type ProgressCallback = ((progress: number) => void) | null
type EventTypeCallback = ((event: BackgroundSyncEventType) => void) | null

const ignore = (): void => {}
/**
 * Tests for null and undefined rather than truth, because 0 is a valid progress and a valid
 * firmware phase.
 */
const isGiven = <Value>(value: Value | null | undefined): value is Value => value !== null && value !== undefined

/**
 * The main page's way to the phone's background runner, which holds the background page. Progress is in percent, and -1
 * while nothing of that kind goes on. A registered listener takes the place of the former one of its kind.
 */
export class BackgroundSyncComponentServiceImplement {
  /** Heard at each step of the background page's start. */
  readonly initializeSync = (successCallback: (event: BackgroundSyncInitializeEventType) => void): void =>
    this.call('initializeSync', [], (event) => successCallback(event as BackgroundSyncInitializeEventType))

  readonly startBackgroundSync = (): void => this.call('startBackgroundSync')
  /** Each stop is followed by `SYNC_FINISH` of its kind, also when nothing was under way. */
  readonly stopBackgroundSync = (): void => this.call('stopBackgroundSync')
  readonly stopAutoAGPSSync = (): void => this.call('stopAutoAGPSSync')
  readonly startActivitySync = (): void => this.call('startActivitySync')
  readonly stopActivitySync = (): void => this.call('stopActivitySync')
  /** A background synchronisation that updates the watch's firmware at its end, whatever the user has set. */
  readonly startFWUpdate = (): void => this.call('startFWUpdate')
  readonly stopFWUpdate = (): void => this.call('stopFWUpdate')

  /**
   * Unlike the other listeners, this one goes by whether the key is there, not by its value.
   * `{"progress":null}` still reaches the progress callback, with null, and
   * `{"progress":40,"status":2,"eventType":2}` is told as progress alone. A report with neither
   * key, such as one with only `workoutData`, is dropped without an error.
   */
  readonly setBackgroundSyncEventCallback = (
    progressCallback: ((report: ProgressReport) => void) | null,
    eventTypeCallback: EventTypeCallback,
    errorCallback: SyncFailure | null,
  ): void =>
    this.listen('setBackgroundSyncEventCallback', errorCallback, (report) => {
      const { progress, status, eventType } = report
      if ('progress' in report) progressCallback?.({ progress: progress!, status })
      else if ('eventType' in report) eventTypeCallback?.(eventType!)
    })
  /**
   * These fields are filled while the object is being built, so `listener` and its like have to
   * stay methods of the prototype; as arrow fields further down they would not exist yet.
   */
  readonly setAutoAGPSSyncEventCallback = this.listener('setAutoAGPSSyncEventCallback')
  readonly setActivitySyncEventCallback = this.listener('setActivitySyncEventCallback')
  readonly setFWUpdateEventCallback = this.firmwareListener('setFWUpdateEventCallback')

  /**
   * Uses `listen` because two values come back in one JSON text. The exclamation marks only
   * satisfy the compiler: a value missing from the text reaches the callback as undefined.
   */
  readonly getBackgroundSyncProgress = (
    successCallback: (progress: number, forcedFWUP: boolean) => void,
    errorCallback: SyncFailure,
  ): void =>
    this.listen('getBackgroundSyncProgress', errorCallback, ({ progress, forcedFWUP }) =>
      successCallback(progress!, forcedFWUP!),
    )
  readonly getAutoAGPSSyncProgress = this.question('getAutoAGPSSyncProgress')
  readonly getActivitySyncProgress = this.question('getActivitySyncProgress')
  /**
   * Answers by the same rule as the listener above: if progress or phase is missing from the
   * answer, neither callback is called.
   */
  readonly getFWUpdateProgress = this.firmwareListener('getFWUpdateProgress')

  readonly setBackgroundSyncPermissionState = this.permission('setBackgroundSyncPermissionState')
  readonly setAutoAGPSSyncPermissionState = this.permission('setAutoAGPSSyncPermissionState')

  /** Text that can't be read is a failure all the same, of which nothing is known. */
  parseJsonDataToBackgroundSyncServiceError(json: string): SyncUsecaseError {
    // Serves both as the target of the conversion and as the answer when the conversion throws or
    // yields nothing. The error callback then still runs, with null for all four layers.
    const error = new SyncUsecaseError(null, null, null, null)
    const layers = {
      datastoreError: new DatastoreComponentServiceError(),
      deviceError: new DeviceComponentServiceError(0),
      webError: new WebManagerError(null, null),
      syncError: new BackgroundSyncComponentServiceError(),
    }
    try {
      return JSONConverter.toObject(error, json, undefined, [], layers) ?? error
    } catch {
      return error
    }
  }

  private listener(action: string) {
    return (
      progressCallback: ProgressCallback,
      eventTypeCallback: EventTypeCallback,
      errorCallback: SyncFailure | null,
    ): void =>
      this.listen(action, errorCallback, ({ progress, eventType }) => {
        // Progress goes first and the two are never both told: `{"progress":0}` is progress 0,
        // whereas `{"progress":null,"eventType":2}` is event 2.
        if (isGiven(progress)) progressCallback?.(progress)
        else if (isGiven(eventType)) eventTypeCallback?.(eventType)
      })
  }

  private firmwareListener(action: string) {
    return (progressCallback: FirmwareProgress | null, errorCallback: SyncFailure | null): void =>
      this.listen(action, errorCallback, ({ progress, fwUpdatePhaseType, fwUpdateEventType }) => {
        // A percentage means nothing without its phase, so both are needed: `{"progress":50}` is
        // ignored, while phase 0 with progress -1 is passed on. The event type may be missing and
        // is then undefined.
        if (isGiven(progress) && isGiven(fwUpdatePhaseType)) {
          progressCallback?.(progress, fwUpdatePhaseType, fwUpdateEventType)
        }
      })
  }

  /**
   * The answer is handed over as it comes, without `JSON.parse`; the cast converts nothing.
   */
  private question(action: string) {
    return (successCallback: (progress: number) => void, errorCallback: SyncFailure): void =>
      this.call(action, [], (progress) => successCallback(progress as number), errorCallback)
  }

  /**
   * The callback runs on success only. A failure isn't passed to the caller, who has no error
   * callback to give.
   */
  private permission(action: string) {
    return (permissionState: BackgroundSyncPermissionState, successCallback: () => void): void =>
      this.call(action, [permissionState], () => successCallback())
  }

  /**
   * The error callback is reached in two ways: by a failure from the runner, with its layers, and
   * by a report that is unreadable or the JSON value null, with four nulls. `tell` runs outside
   * the `try` of `readReport`, so an exception in a listener isn't mistaken for unreadable text.
   */
  private listen(action: string, errorCallback: SyncFailure | null, tell: (report: Report) => void): void {
    const hear = (text: unknown) => {
      const report = readReport(text as string)
      if (report) tell(report)
      else errorCallback?.(null, null, null, null)
    }
    this.call(action, [], hear, errorCallback)
  }

  /**
   * Without an `errorCallback` the failure is still parsed and then dropped, so orders such as
   * `startBackgroundSync` tell their caller nothing either way.
   */
  private call(
    action: string,
    args: unknown[] = [],
    hear: (answer: unknown) => void = ignore,
    errorCallback?: SyncFailure | null,
  ): void {
    const fail = (text: unknown) => {
      const { datastoreError, deviceError, webError, syncError } = this.parseJsonDataToBackgroundSyncServiceError(
        text as string,
      )
      errorCallback?.(datastoreError, deviceError, webError, syncError)
    }
    exec(hear, fail, 'BackgroundSync', action, args)
  }
}

function readReport(text: string): Report | null {
  try {
    return JSON.parse(text) as Report | null
  } catch (error) {
    console.error('A report of the background runner can’t be read', error)
    return null
  }
}
