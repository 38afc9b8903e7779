/*
 * Turns the workouts that the watch hands over into rows that the user can tick, and uploads the
 * ticked ones. fetch gives the download a callback that adds a row per workout, so dataList grows
 * while the listing still runs, and upload may already begin. upload sends the ticked workouts,
 * drops the rows that come back as settled, and leaves the screen once no row is left. dataList is
 * replaced rather than changed in place, whereas the tick lives on the row itself.
 */
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { clockText } from '@/domain/usecase/settings/dateTexts'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import type { UploadConnectUseCaseServiceImplement } from '@/domain/usecase/upload/UploadConnectUseCaseServiceImplement'
import type { WatchWorkoutListDownloadUseCaseServiceImplement } from '@/domain/usecase/upload/WatchWorkoutListDownloadUseCaseServiceImplement'
import type { WatchWorkoutListUploadUseCaseServiceImplement } from '@/domain/usecase/upload/WatchWorkoutListUploadUseCaseServiceImplement'
import { newestFirst } from './newestFirst'
import { uploadTime } from './uploadTime'
import { WatchUploadController } from './WatchUploadController'

/**
 * The field initializers read this.workout, so the build has to assign the constructor's parameter
 * property before it runs them.
 */
class WorkoutUploadItem {
  checked = false
  readonly originDate = this.workout.getStartDateTime()
  /** Seconds. */
  readonly time = this.workout.getMeasurementTime()

  constructor(readonly workout: DeviceGPSMeasurementSplitLapData) {}
}

/** Here the user chooses what to upload of the workouts that the watch holds. */
export class WatchWorkoutListController extends WatchUploadController {
  /**
   * Stands in the order of the constructor's parameters; a change to one needs the same change to
   * the other.
   */
  static readonly inject = [
    'UploadConnectUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'BackgroundSyncUiManagementService',
    'WatchWorkoutListDownloadUseCaseService',
    'WatchWorkoutListUploadUseCaseService',
    'ApplicationSettingCallService',
    'googleAnalyticsUseCaseService',
  ] as const

  /** The newest first. */
  dataList: readonly WorkoutUploadItem[] = []

  constructor(
    connection: UploadConnectUseCaseServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    sync: BackgroundSyncUiManagementServiceImplement,
    private readonly list: WatchWorkoutListDownloadUseCaseServiceImplement,
    private readonly uploads: WatchWorkoutListUploadUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly analytics: Analytics,
  ) {
    super(connection, history, backKey, sync, DisplayCode.WORKOUT_UPLOAD)
  }

  /** Whether more workouts may come. */
  get isListing(): boolean {
    return this.list.getTransStatus()
  }

  /** Seconds that the upload is going to take. */
  get uploadCount(): number {
    return uploadTime(this.chosen.map(({ time }) => time))
  }

  clock({ originDate }: WorkoutUploadItem): string {
    return clockText(originDate, this.settings)
  }

  async upload(): Promise<void> {
    if (!this.chosen.length || !this.isFree) return
    await this.whileConnected(async () => {
      // Read inside the callback, so the ticks count as they are when it runs.
      const workouts = this.chosen.map(({ workout }) => workout)
      const settled = await this.uploads.requestUploadData(this.watch, workouts)
      this.analytics.sendGoogleAnalyticsOfBLEInternalError()
      // Filters the list as it is after the upload, so rows that came in meanwhile stay. settled
      // holds workout indexes, and a row that isn't among them keeps its tick for another try.
      this.dataList = this.dataList.filter(({ workout }) => !settled.includes(workout.index))
      if (!this.dataList.length) this.leave()
    })
  }

  protected fetch(): Promise<boolean> {
    return this.list.requestDownloadData((workout) => {
      // The existing rows are passed on as they are, so their ticks outlive the sorting.
      this.dataList = newestFirst(...this.dataList, new WorkoutUploadItem(workout))
    })
  }

  /** The user needn't wait for the whole list. */
  protected override get isFree(): boolean {
    return super.isFree || this.isListing
  }

  protected override leave(): void {
    // Not awaited, so leaving doesn't depend on when the cancel is through.
    void this.list.requestCancelDownloadData()
    super.leave()
  }

  private get chosen(): readonly WorkoutUploadItem[] {
    return this.dataList.filter(({ checked }) => checked)
  }
}
