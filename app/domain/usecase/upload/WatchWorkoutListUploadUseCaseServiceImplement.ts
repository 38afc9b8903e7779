import type { Verdicts } from '@/domain/data/watch/Verdicts'
import { DashboardDAOConstants } from '@/domain/data/workouts/DashboardDAOConstants'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { hasCode } from '@/domain/entity/error/failureOf'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { dialogOfWebError } from '@/domain/usecase/shared/connection/dialogOfWebError'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfBroken } from '@/domain/usecase/shared/dialog/tellOfBroken'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { asPromise } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { WatchWorkoutListDownloadUseCaseServiceImplement } from './WatchWorkoutListDownloadUseCaseServiceImplement'
import { WorkoutReconciliation } from './WorkoutReconciliation'

declare module '@/base/registry' {
  interface Services {
    WatchWorkoutListUploadUseCaseService: WatchWorkoutListUploadUseCaseServiceImplement
  }
}

type Workout = DeviceGPSMeasurementSplitLapData
/** As the web knows it. */
type Uploaded = { id: string; etag: string }

/** How much of a workout is done when the phone has it, and how much when the web has it too. */
const [READ, SENT] = [75, 95]

/** Takes workouts from the watch to the web, one after the other, while the user looks on. */
export class WatchWorkoutListUploadUseCaseServiceImplement extends WorkoutReconciliation {
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'webManagerService',
    'ApplicationSettingCallService',
    'verdicts',
    'WatchWorkoutListDownloadUseCaseService',
    'modalDialogService',
  ] as const

  /** False as soon as the user has had enough. */
  private isTransmitting = false
  /** A workout is on its way from the watch, or has failed to arrive. */
  private isBleDownload = false
  /** One was given up. */
  private isBroken = false

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    webManager: WebManagerServiceImplement,
    settings: { getUserId(): string },
    verdicts: Verdicts,
    private readonly list: WatchWorkoutListDownloadUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
  ) {
    super(deviceManager, datastore, webManager, settings, verdicts)
  }

  /** Ends when the user has seen what came of it, and answers the places on the watch of what is settled. */
  async requestUploadData(watch: DeviceInformationData, workouts: readonly Workout[]): Promise<readonly number[]> {
    this.isTransmitting = true
    this.isBroken = false
    this.uploadCompleteIndexList = []
    const [upload] = await Promise.allSettled([this.uploadEach(watch, workouts)])
    this.dialogs.progressDialogClose()
    if (upload.status === 'rejected') {
      // Everything else that the watch is asked for only settles what the web has already.
      const isUnread = this.isBleDownload || isShort(upload.reason)
      const ofWatch = isUnread ? undefined : ErrorDialogPattern.EDLG_WATCH_SET_UPLOAD_FLAG
      const words = { watch: ofWatch, web: dialogOfWebError }
      await tellOfFailure(this.dialogs, upload.reason, DisplayCode.WORKOUT_UPLOAD, words)
    }
    await tellOfBroken(this.dialogs, this.datastore, this.userId, DisplayCode.WORKOUT_UPLOAD)
    return this.uploadCompleteIndexList
  }

  private async uploadEach(watch: DeviceInformationData, workouts: readonly Workout[]): Promise<void> {
    const confirmed = this.openProgressDialog(workouts.length)
    // The watch may still be telling which workouts it has.
    await this.list.requestCancelDownloadData()
    let missing: unknown
    for (const [at, workout] of workouts.entries()) {
      if (!this.isTransmitting) return
      this.dialogs.setChangeProgressItem(at + 1)
      await this.uploadOneData(watch, workout).catch((error) => {
        if (!isShort(error)) throw error
        missing = error
      })
    }
    if (!this.isTransmitting) return
    if (missing) throw missing
    // Then not all are uploaded.
    if (this.isBroken) return
    this.dialogs.setChangeProgressValue(100)
    await confirmed
  }

  private async uploadOneData(watch: DeviceInformationData, workout: Workout): Promise<void> {
    const data = await this.getData(workout)
    if (!this.isTransmitting) return
    const recording = this.recordingOf(workout)
    let uploaded!: Uploaded
    const send = async () => void (uploaded = await this.uploadData(watch, data))
    const answer = await this.verdicts.judge(recording, send, this.forgetRead)
    if (answer === 'refused') return this.isTransmitting ? this.uploadOneData(watch, workout) : undefined
    if (answer instanceof WebManagerError) this.isBroken = true
    await (answer === 'taken' ? this.settle(workout, uploaded) : this.discardWorkout(workout))
  }

  /** The phone keeps what it has read of a workout, damaged or not. */
  private readonly forgetRead = async () => {
    await this.database.deleteWorkoutCache(this.userId)
    return true
  }

  private async settle(workout: Workout, uploaded: Uploaded): Promise<void> {
    await this.checkAndUpdateDBWorkout(workout, uploaded)
    await this.uploadNotify(workout).catch((error) => {
      if (this.isTransmitting) throw error
    })
  }

  private async getData(workout: Workout): Promise<ArrayBuffer> {
    const { GRAPH_INFO_LEVEL } = DashboardDAOConstants.WEB_ACCESS_DEFAULT
    let all = 0
    const sized = (size: number) => void (all = size)
    const read = (size: number) => this.showProgress(0, READ, size / all)
    this.isBleDownload = true
    const { byteData } = await this.watch.getDeviceGPSMeasurementData(workout, false, GRAPH_INFO_LEVEL, sized, read)
    this.isBleDownload = false
    return byteData!
  }

  private uploadData(watch: DeviceInformationData, data: ArrayBuffer): Promise<Uploaded> {
    const sent = (size: number, all: number) => this.showProgress(READ, SENT, size / all)
    return asPromise((success, failure) =>
      this.webManager.uploadWorkout(this.userId, watch, data, success, sent, failure),
    )
  }

  /** Answers when the user has seen that all is uploaded. */
  private openProgressDialog(count: number): Promise<void> {
    return new Promise((resolve) =>
      this.dialogs.progressDialogOpen(
        'PRG_UPLOAD',
        null,
        resolve,
        'EMSG_WORKOUT_UPLOAD_COMPLETE',
        'BTN_OK',
        'STR_DLG_000',
        this.requestCancelUploadData,
        [count, 1],
      ),
    )
  }

  private showProgress(from: number, to: number, share: number): void {
    // What is empty has no share.
    this.dialogs.setChangeProgressValue(from + Math.floor((to - from) * (share || 0)))
  }

  /** What is on its way to the web arrives there all the same, and is settled. */
  private readonly requestCancelUploadData = () => {
    this.isTransmitting = false
    this.dialogs.setChangeProgressStatusCancel(true)
    if (this.isBleDownload) this.deviceManager.cancel()
  }
}

/** The workout stays on the watch, and the others may still arrive whole. */
const isShort = (reason: unknown): boolean => hasCode(reason, DeviceComponentErrorCode.COMMAND_INSUFFICT_DATA)
