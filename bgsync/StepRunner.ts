/*
 * Takes a run through its stages one after another and sorts failures into those that end it and
 * those it outlives. runStep calls the service method that a stage names, turns the step's notices
 * into progress, and passes a tolerated failure on to the shell or the run's history entry. The
 * retry count and the flags belong to the runner and outlast a run, so the caller renews the count
 * and the sent mark for each background run.
 */
import { ProgressPromise } from '@/base/Deferred'
import type { StepNotice } from '@/domain/data/watch/RecordStep'
import { isStorageFull, isWebMaintenance } from '@/domain/entity/error/dialogOf'
import { layersOf } from '@/domain/entity/error/failureOf'
import type { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { isFatal, stopped } from './failures'
import { sendMessage } from './resultChannel'
import type { Stage, RunStep } from './steps/stages'
import type { TransferSteps } from './steps/TransferSteps'
import type { SyncRun } from './SyncRun'

const isWorthRetry = (errorCode: number | undefined): boolean =>
  isWebMaintenance(errorCode) || errorCode === WebErrorCode.TIME_OUT_ERROR || errorCode === WebErrorCode.GATEWAY_TIMEOUT

/** Takes a run through its steps, and decides which failures end it. */
export class StepRunner {
  /** How often the shell may still be asked to synchronise again later. */
  retryCount = 0
  /** Once is enough for each background run. */
  hasSentBackgroundSyncRetry = false
  /** The main page needn't hear of it again. */
  private isWebMaintenance = false

  constructor(private readonly steps: Pick<TransferSteps, 'all'>) {}

  async runSteps(run: SyncRun, stages: readonly Stage[]): Promise<void> {
    // Holds the answer of the latest stage only: after true, false, true the run still tells 100;
    // after true, false or with no stages it doesn't.
    let isComplete = false
    for (const stage of stages) isComplete = await this.runStep(run, stage)
    if (isComplete) run.tellProgress(100)
  }

  /** Answers whether the step counts as done. */
  async runStep(run: SyncRun, stage: Stage): Promise<boolean> {
    // Thrown outside the try, so a step that may fail can't swallow the stop.
    if (run.isStopRequested) throw stopped
    const { step, start } = stage
    run.status = step.status
    if (start) run.tellProgress(start)
    const service = this.steps.all[step.service] as unknown as Record<string, RunStep> & { cancel?(): void }
    run.cancelStep = () => service.cancel?.()
    try {
      const work = service[step.entry](run.userId, run.forcedFWUP)
      const hear = (notice: StepNotice) => this.hear(run, stage, notice)
      // The nulls let result and failure pass through; only the notices are picked up here.
      await (work instanceof ProgressPromise ? work.then(null, null, hear) : work)
      return true
    } catch (reason) {
      const failure = layersOf(reason)
      // A database or watch error ends the run even where the step may fail; a web error alone
      // doesn't.
      if (!failure || !step.mayFail || isFatal(failure)) throw failure
      // Whoever has stopped the run has broken that off.
      if (run.isStopRequested) return false
      if (step.isReported) run.tellError(failure)
      else this.checkOtherError(run, failure)
      run.noteUnsynchronized(failure)
      return Boolean(step.isCompleteAnyway)
    }
  }

  private hear(run: SyncRun, stage: Stage, { key, data }: StepNotice): void {
    const place = stage.progress[key]
    // From 10 with a share of 20, a notice of 33 gives 10 + floor(6.6) = 16.
    if (place) run.tellProgress(place.from + Math.floor(((data as number) * place.share) / 100))
    else stage.step.news?.[key]?.(data as never)
  }

  private checkOtherError(run: SyncRun, failure: SyncUsecaseError): void {
    const errorCode = failure.webError?.errorCode
    // Reads the flag before the next line sets it, or maintenance would never be told.
    if (isStorageFull(errorCode) || (isWebMaintenance(errorCode) && !this.isWebMaintenance)) run.tellError(failure)
    this.isWebMaintenance ||= isWebMaintenance(errorCode)
    if (isWorthRetry(errorCode)) this.sendBackgroundSyncRetry()
  }

  private sendBackgroundSyncRetry(): void {
    // Started with 3, the first failure worth a retry sends 2; further ones in that run send
    // nothing.
    if (!this.retryCount || this.hasSentBackgroundSyncRetry) return
    this.retryCount--
    this.hasSentBackgroundSyncRetry = true
    sendMessage('backgroundSyncRetry', { retryCount: this.retryCount })
  }
}
