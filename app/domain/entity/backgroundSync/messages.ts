import type { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type {
  BackgroundSyncEventType,
  BackgroundSyncFwUpdateEventType,
  BackgroundSyncFwUpdatePhaseType,
  BackgroundSyncInitializeEventType,
} from './BackgroundDefine'
import type { ProcessingStatus } from './ProcessingStatus'

// The background page talks to the phone's runner, which hands most of it on to the main page as it stands.

/** How far a synchronisation is, in percent; -1 while none of its kind goes on. */
export interface ProgressReport {
  readonly progress: number
  /** What a synchronisation with everything is busy with. */
  readonly status?: ProcessingStatus
}

export interface FirmwareReport {
  /** Percent, or -1 while no firmware is updated. */
  readonly progress: number
  readonly fwUpdatePhaseType: BackgroundSyncFwUpdatePhaseType
  readonly fwUpdateEventType?: BackgroundSyncFwUpdateEventType
}

interface RunReport extends ProgressReport {
  /** The watch's firmware is updated even if the user has not set that. */
  readonly forcedFWUP: boolean
}

/** What the main page hears: any part of this, each in a report of its own. */
export type Report = Partial<RunReport & FirmwareReport & RunnerReport>
interface RunnerReport {
  readonly eventType: BackgroundSyncEventType
  /** The number of one that was just stored. */
  readonly workoutData: number
}

/** What the background page says, with what belongs to it. */
export interface Messages {
  readonly ready: void
  readonly initializeSync: BackgroundSyncInitializeEventType
  readonly backgroundSyncNotify: ProgressReport
  readonly autoAGPSSyncNotify: ProgressReport
  readonly activitySyncNotify: ProgressReport
  readonly backgroundSyncError: SyncUsecaseError | null
  readonly autoAGPSSyncError: SyncUsecaseError
  readonly activitySyncError: SyncUsecaseError
  readonly endBackgroundSync: void
  readonly endAGPSSync: void
  readonly endActivitySync: void
  /** Answers. */
  readonly backgroundSyncProgress: RunReport
  readonly autoAGPSSyncProgress: number
  readonly activitySyncProgress: number
  readonly fwUpdateProgress: FirmwareReport
  readonly fwUpdateNotify: FirmwareReport
  /** The text is for the user. */
  readonly firmwareUpdateExists: { readonly text: string }
  readonly backgroundSyncNotifyOfSavedWorkout: { readonly workoutId: number }
  /** The runner may synchronise again later, so many times. */
  readonly backgroundSyncRetry: { readonly retryCount: number }
}

/** What the background page is told to do. */
export interface Command {
  readonly category: string
  readonly action: string
  readonly args?: { readonly retryCount?: number | null }
}
