import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import upload from '@/domain/usecase/upload/module'
import type { UploadConnectUseCaseServiceImplement } from '@/domain/usecase/upload/UploadConnectUseCaseServiceImplement'

/** A screen that connects the watch as it opens, and lets it go when it leads back to it. */
export abstract class WatchUploadController {
  static readonly feature = upload
  private busy = 0
  /** Known once it is connected. */
  protected watch!: DeviceInformationData
  /** The web may have got something, however that ended. */
  protected hasSent = false

  constructor(
    private readonly connection: UploadConnectUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly sync: Pick<BackgroundSyncUiManagementServiceImplement, 'fetchNews'>,
    displayCode: DisplayCode,
  ) {
    backKey.updateBackKeyDownAction(this.back)
    void this.whileBusy(() => this.open(displayCode))
  }

  /** Takes over what the watch offers. Answers whether there is something for the user to do then. */
  protected abstract fetch(): Promise<boolean>

  /** Nothing is under way that the user must not walk away from. */
  protected get isFree(): boolean {
    return this.busy === 0
  }

  readonly back = () => {
    if (this.isFree) this.leave()
  }

  protected leave(): void {
    // Once is enough.
    this.busy++
    void this.connection.bluetoothConnectCancel()
    this.history.push('/watch', 'popAnimation')
    // What is uploaded here comes to the phone's database only from the web.
    if (this.hasSent) this.sync.fetchNews()
  }

  protected async whileBusy(act: () => Promise<void>): Promise<void> {
    this.busy++
    try {
      await act()
    } finally {
      this.busy--
    }
  }

  /** For an upload. Without the watch nothing happens, and the user knows why. */
  protected whileConnected(act: () => Promise<void>): Promise<void> {
    return this.whileBusy(async () => {
      if (!(await this.connection.connectAgain())) return
      this.hasSent = true
      await act()
    })
  }

  private async open(displayCode: DisplayCode): Promise<void> {
    const watch = await this.connection.dialogDownloadStart(displayCode)
    if (watch) this.watch = watch
    if (!watch || !(await this.fetch())) this.leave()
  }
}
