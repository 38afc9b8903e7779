import { Deferred } from '@/base/Deferred'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { hasCode } from '@/domain/entity/error/failureOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { bytesOf } from '@/domain/entity/wellness/pulseOf'
import { sleepOf } from '@/domain/entity/wellness/sleepOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { markUploaded } from '@/domain/manager/device/markUploaded'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { dialogOfWebError } from '@/domain/usecase/shared/connection/dialogOfWebError'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { asPromise, type Promised, promised } from '@/gateway/ask'

declare module '@/base/registry' {
  interface Services {
    WatchWellnessUploadUseCaseService: WatchWellnessUploadUseCaseServiceImplement
  }
}

/** One upload. After a cancel its last request to the web may still be under way when the user begins the next one. */
class Run {
  isCancelled = false
  /** The watch is being told what the web has. */
  isWriteUploadFlg = false
  /** Something of it can't be read by the web. */
  isBroken = false
  /** When nobody waits for it any more. */
  readonly left = new Deferred()
}

const { UPLOADED } = UploadFlagDefine

/** Takes to the web what the watch has measured all day long, and then the nights. */
export class WatchWellnessUploadUseCaseServiceImplement {
  static readonly inject = [
    'deviceManager',
    'webManagerService',
    'modalDialogService',
    'ApplicationSettingCallService',
  ] as const

  private readonly watch: Promised<DeviceManagerImplement>

  constructor(
    private readonly deviceManager: DeviceManagerImplement,
    private readonly webManager: WebManagerServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly settings: { getUserId(): string },
  ) {
    this.watch = promised(deviceManager)
  }

  /** Ends when the user knows what came of it, or has had enough. */
  async requestUploadActivity(watch: DeviceInformationData): Promise<void> {
    const run = new Run()
    const confirmed = this.openProgressDialog(run)
    const [upload] = await Promise.allSettled([Promise.race([this.uploadAll(run, watch), run.left.promise])])
    const isDone = upload.status === 'fulfilled'
    if (isDone && !run.isBroken && !run.isCancelled) await confirmed
    this.dialogs.progressDialogClose()
    if (run.isCancelled) return
    if (run.isBroken) await this.tellOfBrokenActivity()
    if (isDone) return
    await tellOfFailure(this.dialogs, upload.reason, DisplayCode.ACTIVITY_UPLOAD, { web: dialogOfWebError })
  }

  private tellOfBrokenActivity(): Promise<void> {
    const { EDLG_ACTIVITY_UPLOAD_DATA_BROKEN } = ErrorDialogPattern
    return new Promise((resolve) =>
      this.dialogs.errorDialogOpen(EDLG_ACTIVITY_UPLOAD_DATA_BROKEN, resolve, null, DisplayCode.ACTIVITY_UPLOAD),
    )
  }

  private async uploadAll(run: Run, watch: DeviceInformationData): Promise<void> {
    const measurements = await this.watch.getMeasurementDataIndexTable()
    await this.uploadEach(run, measurements, (index) => this.syncUploadActivity(run, watch, index), 0, 90)
    if (run.isCancelled) return
    const nights = await this.watch.getSleepDataIndexTable()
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
      this.dialogs.setChangeProgressValue(from + ((to - from) * at) / indexes.length)
      await upload(index)
    }
    if (!run.isCancelled) this.dialogs.setChangeProgressValue(to)
  }

  private async syncUploadActivity(
    run: Run,
    watch: DeviceInformationData,
    index: number,
    isAnew = false,
  ): Promise<void> {
    const summary = await this.watch.getMeasurementSummaryData(index)
    const log = await this.watch.getMeasurementLogData(index)
    if (run.isCancelled) return
    // The web could do nothing with measurements alone, and they would be lost.
    if (log.byteData?.byteLength && !summary.byteData?.byteLength) return
    const data = bytesOf(summary, log)
    const isTaken = !data.byteLength || (await this.uploadPulse(watch, data))
    // Bytes are damaged on their way too. Only what is refused again is broken on the watch, which needn't offer it again.
    if (!isTaken && !isAnew) return run.isCancelled ? undefined : this.syncUploadActivity(run, watch, index, true)
    run.isBroken ||= !isTaken
    await this.mark(run, () => this.watch.updateMeasurementDataUploadFlag(index, UPLOADED))
  }

  private async syncUploadSleep(run: Run, index: number): Promise<void> {
    const summary = await this.watch.getSleepData(index)
    if (run.isCancelled) return
    await promised(this.webManager).setSleep(this.settings.getUserId(), sleepOf(summary))
    await this.mark(run, () => this.watch.updateSleepDataUploadFlag(index, UPLOADED))
  }

  /** Answers whether the web can read it. */
  private async uploadPulse(watch: DeviceInformationData, data: ArrayBuffer): Promise<boolean> {
    try {
      await asPromise<null>((success, failure) =>
        this.webManager.uploadPulse(this.settings.getUserId(), watch, data, success, () => {}, failure),
      )
      return true
    } catch (error) {
      if (!hasCode(error, WebErrorCode.POST_PULSES_PARSE_ERROR)) throw error
      return false
    }
  }

  private async mark(run: Run, write: () => Promise<void>): Promise<void> {
    run.isWriteUploadFlg = true
    await markUploaded(write())
    run.isWriteUploadFlg = false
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
    run.isCancelled = true
    // What the web has already, the watch shall not offer again.
    if (run.isWriteUploadFlg) return this.dialogs.setChangeProgressStatusCancel(true)
    this.deviceManager.cancel()
    run.left.resolve()
  }
}
