/*
 * Takes one update from connecting the watch through sending the data to telling the result, then
 * releases the connection and goes to '/watch'. isUpdating is set when the update starts and stays
 * set, so a controller runs a single update and ignores the back key from then on.
 */
import type { AgpsConnectUseCaseServiceImplement } from '@/domain/usecase/agps/AgpsConnectUseCaseServiceImplement'
import type { AgpsEphemerisUseCaseServiceImplement } from '@/domain/usecase/agps/AgpsEphemerisUseCaseServiceImplement'
import agps from '@/domain/usecase/agps/module'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** Refreshes the watch's satellite data. However that ends, it leads back to the watch. */
export class AgpsController {
  static readonly feature = agps
  static readonly inject = [
    'AgpsConnectUseCaseService',
    'AgpsEphemerisUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /** The data is on its way. */
  loadingFlag = false
  private isUpdating = false

  constructor(
    private readonly connection: AgpsConnectUseCaseServiceImplement,
    private readonly ephemeris: AgpsEphemerisUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    backKey.updateBackKeyDownAction(this.back)
  }

  readonly back = () => {
    // During an update onClickUpdate() does the leaving itself; going back here as well would
    // navigate twice.
    if (!this.isUpdating) this.backLocate()
  }

  async onClickUpdate(): Promise<void> {
    if (this.isUpdating) return
    this.isUpdating = true
    // Without a connection there is nothing to send, but the way back below is taken all the same.
    if (await this.connection.connectWatch()) await this.updateEphemeris()
    this.backLocate()
  }

  private async updateEphemeris(): Promise<void> {
    this.loadingFlag = true
    // allSettled turns a rejection into a value, so loadingFlag is cleared in both cases before
    // the user is told anything.
    const [update] = await Promise.allSettled([this.ephemeris.updateEphemeris()])
    this.loadingFlag = false
    await (update.status === 'rejected' ? this.ephemeris.tellOfFailure(update.reason) : this.ephemeris.tellOfUpdate())
  }

  private backLocate(): void {
    void this.connection.bluetoothConnectCancel()
    this.history.push('/watch', 'popAnimation')
  }
}
