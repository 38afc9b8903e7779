import { DateTime } from '@/base/dates'
import { namesOfStatus } from '@/domain/entity/backgroundSync/namesOfStatus'
import { ProcessingStatus } from '@/domain/entity/backgroundSync/ProcessingStatus'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import type { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { getErrorCodeBySyncUsecaseError } from './failures'
import { sendMessage } from './resultChannel'
import { SyncKind } from './SyncKind'

export type RunningKind = Exclude<SyncKind, SyncKind.SYNC_NONE>

/** What the shell hears of each kind. */
export const messages = {
  [SyncKind.SYNC_BACKGROUND]: {
    notify: 'backgroundSyncNotify',
    progress: 'backgroundSyncProgress',
    error: 'backgroundSyncError',
    end: 'endBackgroundSync',
  },
  [SyncKind.SYNC_AUTO_AGPS]: {
    notify: 'autoAGPSSyncNotify',
    progress: 'autoAGPSSyncProgress',
    error: 'autoAGPSSyncError',
    end: 'endAGPSSync',
  },
  [SyncKind.SYNC_ACTIVITY]: {
    notify: 'activitySyncNotify',
    progress: 'activitySyncProgress',
    error: 'activitySyncError',
    end: 'endActivitySync',
  },
} as const

/** One synchronisation, from its start to its end. */
export class SyncRun {
  progress = 0
  status = ProcessingStatus.OTHER
  /** Whose data it is. */
  userId = ''
  /** Its entry in the user's history, until it stands there. */
  syncResultInfo: SyncResultInformationData | null = Object.assign(new SyncResultInformationData(), {
    syncStartDatetime: DateTime.now(),
  })
  /** Ends the step that is under way. */
  cancelStep?: () => void
  private readonly stopping = new AbortController()

  constructor(
    readonly kind: RunningKind,
    /** The watch's firmware is updated even if the user has not set that. */
    readonly forcedFWUP = false,
  ) {}

  get isStopRequested(): boolean {
    return this.stopSignal.aborted
  }

  get stopSignal(): AbortSignal {
    return this.stopping.signal
  }

  stop(): void {
    this.stopping.abort()
    this.cancelStep?.()
  }

  tellProgress(progress: number): void {
    this.progress = progress
    const { status, kind } = this
    sendMessage(messages[kind].notify, kind === SyncKind.SYNC_BACKGROUND ? { progress, status } : { progress })
  }

  tellError(error: SyncUsecaseError): void {
    sendMessage(messages[this.kind].error, error)
  }

  tellEnd(): void {
    sendMessage(messages[this.kind].end)
  }

  /** The history names the first step that left something behind. */
  noteUnsynchronized(failure: SyncUsecaseError): void {
    if (this.syncResultInfo?.syncResultCode !== SyncResultCode.SUCCESS) return
    Object.assign(this.syncResultInfo, {
      syncResultCode: SyncResultCode.UNSYNCHRONIZED,
      errorPhaseCode: namesOfStatus[this.status].phase,
      errorCode: getErrorCodeBySyncUsecaseError(failure),
    })
  }
}
