/*
 * Completes a run's history entry and writes it to the datastore. setFailure fills in the outcome
 * and then goes through setSyncResultInfo, which takes the entry off the run. Whichever is called
 * first therefore settles the entry, and later calls do nothing.
 */
import { DateTime } from '@/base/dates'
import type { SyncPhaseCode } from '@/domain/entity/backgroundSync/SyncPhaseCode'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { isIgnorableSyncResult } from '@/domain/entity/error/isIgnorableSyncResult'
import type { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { getErrorCodeBySyncUsecaseError } from './failures'
import type { SyncRun } from './SyncRun'

/** What the user can read about past synchronisations. Each run gets at most one entry. */
export class SyncHistory {
  private readonly database = promised(this.datastore)

  constructor(private readonly datastore: DatastoreComponentServiceImplement) {}

  async setSyncResultInfo(run: SyncRun): Promise<void> {
    const { userId, syncResultInfo } = run
    // Cleared before the write is awaited, so neither a second call nor a failed write leads to
    // another entry.
    run.syncResultInfo = null
    if (!syncResultInfo || isIgnorableSyncResult(syncResultInfo, Boolean(globalThis.android))) return
    await this.database.setSyncResultInfo(userId, Object.assign(syncResultInfo, { syncEndDatetime: DateTime.now() }))
  }

  /** Without a failure it was stopped. Nobody hears when even that can't be written. */
  async setFailure(run: SyncRun, errorPhaseCode: SyncPhaseCode, failure: SyncUsecaseError | null): Promise<void> {
    if (!run.syncResultInfo) return
    Object.assign(run.syncResultInfo, {
      syncResultCode: failure ? SyncResultCode.ERROR : SyncResultCode.CANCEL,
      errorPhaseCode,
      errorCode: getErrorCodeBySyncUsecaseError(failure),
    })
    // Swallowed so that the caller can rethrow the failure that ended the run, not one from the
    // datastore.
    await this.setSyncResultInfo(run).catch(() => {})
  }
}
