/*
 * Turns the shell's commands into synchronisation runs and tells the shell what becomes of them.
 * Each start builds a SyncRun and gives its work to conduct, which admits the run or refuses it,
 * reports a failure and sends the end. Within that work WatchAccess settles the user and the
 * watch, StepRunner goes through the stages, and SyncHistory stores the outcome. The `run` field
 * is the shared state: stopping, progress questions and late cancels compare against it to see
 * whether they still concern the run under way.
 */
import { Patience } from '@/base/requestSizes'
import { after } from '@/base/timers'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import type { Command } from '@/domain/entity/backgroundSync/messages'
import { namesOfStatus } from '@/domain/entity/backgroundSync/namesOfStatus'
import { ProcessingStatus } from '@/domain/entity/backgroundSync/ProcessingStatus'
import { SyncPhaseCode } from '@/domain/entity/backgroundSync/SyncPhaseCode'
import { BackgroundSyncError } from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import { layersOf } from '@/domain/entity/error/failureOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import type { ActivityAchievementNotificationServiceImplement } from './ActivityAchievementNotificationServiceImplement'
import { isCancel, refusal } from './failures'
import { onCommand } from './onCommand'
import { sendMessage } from './resultChannel'
import { StepRunner } from './StepRunner'
import { firmwareStage, stagesOf, type Stage } from './steps/stages'
import type { TransferSteps } from './steps/TransferSteps'
import { SyncHistory } from './SyncHistory'
import { SyncKind } from './SyncKind'
import { ActivitySyncRate, SyncRate } from './SyncRate'
import { messages, SyncRun, type RunningKind } from './SyncRun'
import { WatchAccess } from './WatchAccess'

declare module '@/base/registry' {
  interface Services {
    syncUsecaseService: SyncUsecaseServiceImplement
  }
}

const { SYNC_BACKGROUND, SYNC_AUTO_AGPS, SYNC_ACTIVITY } = SyncKind
const isAlwaysAllowed = ({ step }: Stage): boolean => step.isAlwaysAllowed ?? false

/** Synchronises with the watch when the shell says so: one run at a time, and an end for every start. */
export class SyncUsecaseServiceImplement {
  /**
   * Same order as the constructor's parameters; a name moved here has to move there too.
   */
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'healthPlatformUseCase',
    'transferSteps',
    'activityAchievementNotificationService',
    'webComponentService',
  ] as const

  /**
   * Undefined while nothing runs. Only conduct sets and clears it.
   */
  private run?: SyncRun
  private readonly access = new WatchAccess(this.deviceManager, this.datastore, this.health)
  private readonly history = new SyncHistory(this.datastore)
  private readonly runner = new StepRunner(this.steps)

  /**
   * Keyed by category and action, joined with a slash. A firmware update is a background run with
   * forcedFWUP set and no retries, which is why its stop command names SYNC_BACKGROUND.
   */
  private readonly commands: Readonly<Record<string, (args: NonNullable<Command['args']>) => unknown>> = {
    'sync/initializeSync': () => this.access.initializeSync(),
    'backgroundSync/startBackgroundSync': ({ retryCount }) => this.startBackgroundSync(false, retryCount ?? 0),
    'backgroundSync/stopBackgroundSync': () => this.stop(SYNC_BACKGROUND),
    'backgroundSync/getBackgroundSyncProgress': () => this.getBackgroundSyncProgress(),
    'autoAGPSSync/startAutoAGPSSync': () => this.startAutoAGPSSync(),
    'autoAGPSSync/stopAutoAGPSSync': () => this.stop(SYNC_AUTO_AGPS),
    'autoAGPSSync/getAutoAGPSSyncProgress': () => this.tellProgressOf(SYNC_AUTO_AGPS),
    'activitySync/startActivitySync': () => this.startActivitySync(),
    'activitySync/stopActivitySync': () => this.stop(SYNC_ACTIVITY),
    'activitySync/getActivitySyncProgress': () => this.tellProgressOf(SYNC_ACTIVITY),
    'fwUpdate/startFWUpdate': () => this.startBackgroundSync(true, 0),
    'fwUpdate/stopFWUpdate': () => this.stop(SYNC_BACKGROUND),
    'fwUpdate/getFWUpdateProgress': () => this.getFWUpdateProgress(),
  }

  constructor(
    private readonly deviceManager: DeviceManagerImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly health: HealthPlatformUseCaseImplement,
    private readonly steps: Pick<TransferSteps, 'all'>,
    private readonly notices: Pick<
      ActivityAchievementNotificationServiceImplement,
      'requestAchievementNotify' | 'requestStepProgressNotify'
    >,
    private readonly web: WebComponentServiceImplement,
  ) {
    onCommand(({ category, action, args }) => {
      const command = `${category}/${action}`
      // A command that isn't in the table is ignored. Missing args become an empty object, so that
      // startBackgroundSync can still unpack retryCount and fall back to 0.
      if (Object.hasOwn(this.commands, command)) this.commands[command](args ?? {})
    })
    // Sent only once the listener is in place, so a command that answers it finds somebody
    // listening.
    sendMessage('ready')
  }

  private async startBackgroundSync(forcedFWUP: boolean, retryCount: number): Promise<void> {
    this.runner.retryCount = retryCount
    const run = new SyncRun(SYNC_BACKGROUND, forcedFWUP)
    const isDone = await this.conduct(run, async () => {
      // Reset inside the work, so a start that is refused doesn't let the run under way ask for a
      // second retry.
      this.runner.hasSentBackgroundSyncRetry = false
      run.status = ProcessingStatus.STATUS_CONNECTING
      run.tellProgress(SyncRate.RATE_START_SYNC)
      await this.access.initializeDeviceIfNeeded()
      // Only a background run waits for the attempt to connect. If the attempt fails meanwhile,
      // the run ends with that failure.
      await this.access.waitForConnection()
      const stages = stagesOf(SYNC_BACKGROUND)
      // Without the watch's permission only the steps marked as always allowed are run. That path
      // goes round syncData, so it writes no history entry.
      if (await this.isPermitted(run)) await this.syncData(run, stages)
      else await this.runner.runSteps(run, stages.filter(isAlwaysAllowed))
    })
    // The shell has already heard the end by now, and another run may start while the notices are
    // prepared. They follow only a run that went through; the achievement goes first because the
    // progress notice stays silent on a day with a congratulation.
    if (!isDone) return
    await this.notices.requestAchievementNotify()
    await this.notices.requestStepProgressNotify()
  }

  private startAutoAGPSSync(): Promise<boolean> {
    const run = new SyncRun(SYNC_AUTO_AGPS)
    return this.conduct(run, async () => {
      await this.access.initializeDeviceIfNeeded()
      // This kind needs to know the user but checks neither the watch's owner nor its permission
      // to upload.
      run.userId = await this.access.getUserID()
      await this.runner.runSteps(run, stagesOf(SYNC_AUTO_AGPS))
    })
  }

  private startActivitySync(): Promise<boolean> {
    const run = new SyncRun(SYNC_ACTIVITY)
    return this.conduct(run, async () => {
      run.tellProgress(ActivitySyncRate.RATE_START_SYNC)
      await this.access.initializeDeviceIfNeeded()
      // Without permission nothing is transferred, yet the run counts as gone through and ends
      // without an error.
      if (await this.isPermitted(run)) await this.runner.runSteps(run, stagesOf(SYNC_ACTIVITY))
    })
  }

  /** Whatever becomes of a run, the shell hears once that it has ended. Answers whether it went through. */
  private async conduct(run: SyncRun, work: () => Promise<void>): Promise<boolean> {
    // The refused run reports under its own kind and leaves the one under way untouched.
    if (this.run) {
      run.tellError(refusal(BackgroundSyncError.SYNC_ALREADY_START))
      run.tellEnd()
      return false
    }
    // No await lies between the check above and this line, so two starts can't both get in.
    this.run = run
    // The web service gets this run's signal, so that stopping the run reaches it as well as the
    // step.
    this.web.stop = run.stopSignal
    // Until the first step the watch is only asked.
    run.cancelStep = () => this.deviceManager.cancel()
    let isDone = true
    try {
      await work()
    } catch (reason) {
      isDone = false
      const failure = layersOf(reason)
      // A stop arrives as null and a cut connection as a cancel: both make the answer false but
      // send no error.
      if (failure && !isCancel(failure)) run.tellError(failure)
    }
    // Cleared before the end is told, so a start sent in reply isn't refused.
    this.run = undefined
    run.tellEnd()
    return isDone
  }

  /** Whether the watch is the user's and lets its data be taken. */
  private async isPermitted(run: SyncRun): Promise<boolean> {
    // Stands outside the try: if nobody is signed in there is no user to write a history entry
    // for.
    run.userId = await this.access.getUserID()
    try {
      await this.access.checkUserID(run.userId)
    } catch (reason) {
      // The phase is given outright because no step has begun yet. Rethrowing afterwards lets
      // conduct tell the shell.
      await this.history.setFailure(run, SyncPhaseCode.CONNECT_DEVICE, layersOf(reason))
      throw reason
    }
    return this.access.isPermissionUpload()
  }

  private async syncData(run: SyncRun, stages: readonly Stage[]): Promise<void> {
    try {
      await this.runner.runSteps(run, stages)
      // Written before the firmware step, so that a failure there can't turn finished transfers
      // into a failed entry: setFailure then finds none left on the run.
      await this.history.setSyncResultInfo(run)
      // Not awaited, so the meals hold up neither the firmware nor the end of the run. It catches
      // its own errors, or a rejection would go unhandled.
      void this.syncMealWithHealthcare()
      await this.runner.runStep(run, firmwareStage)
    } catch (reason) {
      // runStep sets the status before its work, so this names the step that failed. A stop
      // between two steps is put down to the earlier one.
      await this.history.setFailure(run, namesOfStatus[run.status].phase, layersOf(reason))
      throw reason
    }
  }

  private async syncMealWithHealthcare(): Promise<void> {
    try {
      await this.health.importExternalCalorieConsumeWithLastSyncDatetime()
    } catch (error) {
      console.warn('The meals of the health store were not taken over', error)
    }
  }

  private stop(kind: RunningKind): void {
    // While the first attempt to connect is still open, the watch is cancelled whether or not a
    // run of this kind exists.
    if (this.access.isStarting) this.deviceManager.cancel()
    const { run } = this
    // With no such run the end is sent at once, so the shell still gets an answer to its stop.
    // Otherwise conduct sends it when the work has unwound.
    if (run?.kind !== kind) return sendMessage(messages[kind].end)
    // Compares with the run seen at the time of the stop. Once that has ended, a late answer or
    // the timer does nothing and can't cut off its successor.
    const cancelWatch = () => this.run === run && this.deviceManager.cancel()
    // A watch that is away would be waited for. The answer may come when another run has begun.
    this.deviceManager.isConnected((isConnected) => {
      if (!isConnected) cancelWatch()
    })
    run.stop()
    // Some questions to the watch aren't cut off. One that has fallen silent would be waited for as well.
    after(Patience.WATCH_CANCEL, cancelWatch)
  }

  /**
   * Tells -1 when no run of this kind is under way, which keeps that apart from a run still at 0.
   */
  private progressOf(kind: RunningKind): number {
    return this.run?.kind === kind ? this.run.progress : -1
  }

  private tellProgressOf(kind: RunningKind): void {
    sendMessage(messages[kind].progress, this.progressOf(kind))
  }

  private getBackgroundSyncProgress(): void {
    const forcedFWUP = this.run?.forcedFWUP ?? false
    // Answers with an object, where the other two kinds send the bare number.
    sendMessage(messages[SYNC_BACKGROUND].progress, { progress: this.progressOf(SYNC_BACKGROUND), forcedFWUP })
  }

  private getFWUpdateProgress(): void {
    // Asks the firmware step's service itself, not the run, so the answer doesn't depend on a run
    // being under way.
    sendMessage('fwUpdateProgress', this.steps.all.syncUpdateFirmwareSubUseCaseService.getCurrentProgress().data)
  }
}
