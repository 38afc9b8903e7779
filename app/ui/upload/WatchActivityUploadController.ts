/*
 * Collects the days a watch offers and uploads them in one go, or has a watch with wellness data
 * upload straight away. The base class connects the watch, calls fetch() and leaves if that
 * answers false; otherwise the days wait here until upload() is called.
 */
import type { DeviceActivitySimpleData } from '@/domain/entity/device/DeviceActivitySimpleData'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import type { UploadConnectUseCaseServiceImplement } from '@/domain/usecase/upload/UploadConnectUseCaseServiceImplement'
import type { WatchActivityDownloadUseCaseServiceImplement } from '@/domain/usecase/upload/WatchActivityDownloadUseCaseServiceImplement'
import type { WatchActivityUploadUseCaseServiceImplement } from '@/domain/usecase/upload/WatchActivityUploadUseCaseServiceImplement'
import type { WatchWellnessUploadUseCaseServiceImplement } from '@/domain/usecase/upload/WatchWellnessUploadUseCaseServiceImplement'
import { newestFirst } from './newestFirst'
import { WatchUploadController } from './WatchUploadController'

class ActivityUploadItem {
  readonly originDate = this.day.getActivityDate()
  readonly step = this.sumOf('step')
  readonly calorie = this.sumOf('calorie')

  constructor(readonly day: DeviceActivitySimpleData) {}

  private sumOf(name: 'step' | 'calorie'): number {
    // A day without hourly data counts as 0; hours with 100, 250 and 0 steps give 350.
    return (this.day.activityHourData ?? []).reduce((sum, hour) => sum + hour[name], 0)
  }
}

/**
 * The days that the watch holds, to be uploaded together. A watch that measures all day long has too much to show: its
 * upload begins by itself.
 */
export class WatchActivityUploadController extends WatchUploadController {
  static readonly inject = [
    'UploadConnectUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'BackgroundSyncUiManagementService',
    'WatchActivityDownloadUseCaseService',
    'WatchActivityUploadUseCaseService',
    'WatchWellnessUploadUseCaseService',
  ] as const

  /** The newest first. */
  private items: readonly ActivityUploadItem[] = []

  constructor(
    connection: UploadConnectUseCaseServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    sync: BackgroundSyncUiManagementServiceImplement,
    private readonly list: WatchActivityDownloadUseCaseServiceImplement,
    private readonly uploads: WatchActivityUploadUseCaseServiceImplement,
    private readonly wellness: WatchWellnessUploadUseCaseServiceImplement,
  ) {
    // The base constructor already starts connecting, before the fields of this class are set.
    // That works because fetch() is called only after an await.
    super(connection, history, backKey, sync, DisplayCode.ACTIVITY_UPLOAD)
  }

  get isWorking(): boolean {
    return this.list.getTransStatus() || this.uploads.isTransmitting
  }

  /** A day that the watch has begun anew is uploaded twice; the user sees what came last. */
  get dataList(): readonly ActivityUploadItem[] {
    const dayOf = (item?: ActivityUploadItem) => item?.originDate.toMillis()
    // Keeps the last of neighbours with the same day, so equal days must stand next to each other:
    // 10, 9, 9, 8 loses its first 9. The final item has no successor and always stays.
    return this.items.filter((item, at) => dayOf(item) !== dayOf(this.items[at + 1]))
  }

  async upload(): Promise<void> {
    // A second tap during the upload, or after leaving, ends here.
    if (!this.isFree || !this.items.length) return
    // Takes `items` and not `dataList`, so both parts of a day begun anew are sent.
    const days = this.items.map(({ day }) => day)
    await this.whileConnected(() => this.uploads.requestUploadData(this.watch, days))
    // Also reached when the watch could not be connected again, as whileConnected() then simply
    // returns.
    this.leave()
  }

  protected async fetch(): Promise<boolean> {
    if (this.list.isWellnessActivityData()) {
      // Set before the request, since part of the data may have arrived even if it fails.
      this.hasSent = true
      await this.wellness.requestUploadActivity(this.watch)
      return false
    }
    return this.list.requestDownloadData((day) => {
      // Sorted again with each day that arrives, which keeps equal days together for `dataList`.
      this.items = newestFirst(...this.items, new ActivityUploadItem(day))
    })
  }
}
