/*
 * Reads measurements and then sleep from the watch, index by index, sends each to the web and
 * flags it on the watch. requestUploadActivity opens the progress dialog, races uploadAll against
 * a cancel and turns the outcome into dialogs. For each index, settle consults the verdicts and
 * says whether it is done or has to be read again. The state of an upload lives in its Run and not
 * in the service, so a cancelled upload that is still finishing can't disturb the next one.
 */
import { Deferred } from '@/base/Deferred'
import type { Recording, Verdicts } from '@/domain/data/watch/Verdicts'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { bytesOf } from '@/domain/entity/wellness/pulseOf'
import { sleepOf } from '@/domain/entity/wellness/sleepOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { dialogOfWebError } from '@/domain/usecase/shared/connection/dialogOfWebError'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfBroken } from '@/domain/usecase/shared/dialog/tellOfBroken'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { asPromise, type Promised, promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    WatchWellnessUploadUseCaseService: WatchWellnessUploadUseCaseServiceImplement
  }
}

/** One upload. After a cancel its last request to the web may still be under way when the user begins the next one. */
class Run {
  /**
   * Never set back. The steps look at it after they have waited, and stop there.
   */
  isCancelled = false
  /** The watch is being told what the web has. */
  isWriteUploadFlg = false
  /** Something of it can't be read by the web. */
  isBroken = false
  /** The watch has nothing new. */
  isEmpty = false
  /** When nobody waits for it any more. */
  readonly left = new Deferred()
}

/** Takes to the web what the watch has measured all day long, and then the nights. */
export class WatchWellnessUploadUseCaseServiceImplement {
  static readonly inject = [
    'deviceManager',
    'webManagerService',
    'modalDialogService',
    'ApplicationSettingCallService',
    'datastoreComponentService',
    'verdicts',
  ] as const

  private readonly watch: Promised<DeviceManagerImplement>

  constructor(
    private readonly deviceManager: DeviceManagerImplement,
    private readonly webManager: WebManagerServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly settings: { getUserId(): string },
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly verdicts: Verdicts,
  ) {
    this.watch = promised(deviceManager)
  }

  private get userId(): string {
    return this.settings.getUserId()
  }

  /** Ends when the user knows what came of it, or has had enough. */
  async requestUploadActivity(watch: DeviceInformationData): Promise<void> {
    const run = new Run()
    // Resolves only when the user confirms, so it may be awaited only where that can still happen.
    const confirmed = this.openProgressDialog(run)
    // A cancel resolves left and ends the wait even while a web request is pending. uploadAll then
    // runs on until it sees isCancelled, and if it fails later, the race has already taken charge
    // of that rejection.
    const [upload] = await Promise.allSettled([Promise.race([this.uploadAll(run, watch), run.left.promise])])
    const isDone = upload.status === 'fulfilled'
    // Only a run in which everything went through leaves the dialog open for its OK. Any other
    // closes it at once.
    if (isDone && !run.isBroken && !run.isCancelled && !run.isEmpty) await confirmed
    this.dialogs.progressDialogClose()
    if (run.isCancelled) return
    await tellOfBroken(this.dialogs, this.datastore, this.userId, DisplayCode.ACTIVITY_UPLOAD)
    if (run.isEmpty) {
      await new Promise<void>((resolve) => this.dialogs.errorDialogOpen(ErrorDialogPattern.DLG_WATCH_NO_DATA, resolve))
    }
    // An empty run is fulfilled too and ends here, after its own dialog.
    if (isDone) return
    await tellOfFailure(this.dialogs, upload.reason, DisplayCode.ACTIVITY_UPLOAD, { web: dialogOfWebError })
  }

  private async uploadAll(run: Run, watch: DeviceInformationData): Promise<void> {
    const measurements = await this.watch.getMeasurementDataIndexTable()
    await this.uploadEach(run, measurements, (index) => this.syncUploadActivity(run, watch, index), 0, 90)
    if (run.isCancelled) return
    const nights = await this.watch.getSleepDataIndexTable()
    // Both tables have to be empty. With nights alone, the progress goes straight to 90 and the
    // upload carries on.
    run.isEmpty = !measurements.length && !nights.length
    if (run.isEmpty) return
    await this.uploadEach(run, nights, (index) => this.syncUploadSleep(run, index), 90, 100)
  }

  private async uploadEach(
    run: Run,
    indexes: readonly number[],
    upload: (index: number) => Promise<void>,
    from: number,
    to: number,
  ): Promise<void> {
    for (const [at, index] of indexes.entries()) {
      if (run.isCancelled) return
      // Shows the progress before the entry is sent: three measurements give 0, 30 and 60, and the
      // line after the loop gives 90. Four nights give 90, 92.5, 95 and 97.5, then 100.
      this.dialogs.setChangeProgressValue(from + ((to - from) * at) / indexes.length)
      await upload(index)
    }
    // After a cancel the dialog may be closed already, or belong to the next run.
    if (!run.isCancelled) this.dialogs.setChangeProgressValue(to)
  }

  private async syncUploadActivity(run: Run, watch: DeviceInformationData, index: number): Promise<void> {
    const summary = await this.watch.getMeasurementSummaryData(index)
    const log = await this.watch.getMeasurementLogData(index)
    if (run.isCancelled) return
    // The web could do nothing with measurements alone, and they would be lost.
    if (log.byteData?.byteLength && !summary.byteData?.byteLength) return
    // Taken once, so that the recording and the request name the same user.
    const { userId } = this
    const start = summary.getMeasurementStartDateTime()
    const recording: Recording = { userId, kind: 'pulse', watch: watch.hardwareInfo?.serialNumber, place: index, start }
    const data = bytesOf(summary, log)
    // Without any bytes the web is not asked; send then answers 0 and does not fail.
    const send = async () =>
      data.byteLength &&
      asPromise<null>((success, failure) =>
        this.webManager.uploadPulse(userId, watch, data, success, () => {}, failure),
      )
    // The flag method is handed over detached from its object, so it must work without its own
    // this.
    const isDone = await this.settle(run, recording, send, this.watch.updateMeasurementDataUploadFlag)
    // Each round reads the entry from the watch anew. The rounds end when it is settled, something
    // throws or the user cancels.
    if (!isDone && !run.isCancelled) await this.syncUploadActivity(run, watch, index)
  }

  private async syncUploadSleep(run: Run, index: number): Promise<void> {
    const sleep = sleepOf(await this.watch.getSleepData(index))
    if (run.isCancelled) return
    const { userId } = this
    const recording: Recording = { userId, kind: 'sleep', place: index, start: sleep.startDatetime! }
    const send = () => promised(this.webManager).setSleep(userId, sleep)
    const isDone = await this.settle(run, recording, send, this.watch.updateSleepDataUploadFlag)
    if (!isDone && !run.isCancelled) await this.syncUploadSleep(run, index)
  }

  /** Answers false when the watch is to be asked for it once more. */
  private async settle(
    run: Run,
    recording: Recording,
    send: () => Promise<unknown>,
    flag: (place: number, flag: UploadFlagDefine) => Promise<void>,
  ): Promise<boolean> {
    const { verdicts } = this
    // What was settled before but not flagged is not sent again; only the flag is made up for.
    if (!verdicts.is(recording, 'settled')) {
      // This class keeps no copy of what it has read, so the last argument has nothing to discard
      // and just answers true.
      const answer = await verdicts.judge(recording, send, async () => true)
      if (answer === 'refused') return false
      // Such an error comes as an answer and isn't thrown: the entry is still settled and flagged,
      // and the others follow.
      if (answer instanceof WebManagerError) run.isBroken = true
      // Noted before the watch is told, so that a failing flag does not lead to a second upload.
      verdicts.settle(recording)
    }
    // From here until the flag is written, a cancel leaves the watch alone.
    run.isWriteUploadFlg = true
    await verdicts.close(recording, flag(recording.place, UploadFlagDefine.UPLOADED))
    run.isWriteUploadFlg = false
    return true
  }

  /** Answers when the user has seen that all is uploaded. */
  private openProgressDialog(run: Run): Promise<void> {
    return new Promise((resolve) =>
      this.dialogs.progressDialogOpen(
        'PRG_UPLOAD',
        null,
        resolve,
        'EMSG_ACTIVITY_UPLOAD',
        'BTN_OK',
        'STR_DLG_000',
        () => this.requestCancelUploadWellnessData(run),
      ),
    )
  }

  private requestCancelUploadWellnessData(run: Run): void {
    // Set first, for both ways out. While a flag is being written, left stays unresolved, and the
    // run ends by itself once settle returns and uploadEach sees this.
    run.isCancelled = true
    // What the web has already, the watch shall not offer again.
    if (run.isWriteUploadFlg) return this.dialogs.setChangeProgressStatusCancel(true)
    this.deviceManager.cancel()
    run.left.resolve()
  }
}
