/*
 * Backs the screen of the watch: it gathers state from the use case, the firmware service and the
 * background sync, and keeps a few flags of its own. The constructor starts init() without
 * waiting, and until the use case has loaded, getDisplayStatue() answers 'init'. Menu rows go
 * through getValue() and hasNews() for what stands beside them. Taps on the rows and on the other
 * tabs end in onClickItem().
 */
import type { Scope } from '@/base/Scope'
import { isPhone } from '@/base/shell'
import { after } from '@/base/timers'
import { translate } from '@/base/translation'
import myWatch from '@/domain/usecase/my-watch/module'
import { categoryList, type MenuCategory, type MenuItem, type SettingsItem } from '@/domain/usecase/my-watch/watchMenu'
import type { WatchUseCaseServiceImplement } from '@/domain/usecase/my-watch/WatchUseCaseServiceImplement'
import type { FirmwareUpdateServiceImplement } from '@/domain/usecase/shared/firmware/FirmwareUpdateServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { TabItem } from '@/domain/usecase/shared/navigation/tabs'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import { deviceName } from '@/filter/textFilters'

/** Old phones need that long to let go of a watch. */
const ANDROID4_WAIT_TIME = 5000

export class WatchController {
  static readonly feature = myWatch
  static readonly inject = [
    'watchUseCaseService',
    'firmwareUpdateService',
    'BackgroundSyncUiManagementService',
    'backKeyService',
  ] as const

  readonly categories = categoryList
  /** On its way to another screen. */
  isViewLeaving = false
  private isInitialized = false
  /**
   * True during the wait of waitForLink(); isTransmitting() joins it with the state of the use
   * case.
   */
  private loadingFlg = false
  /** What the watch has told since the screen appeared. */
  private tmpVersion: string | null = null

  constructor(
    private readonly useCase: WatchUseCaseServiceImplement,
    private readonly firmware: FirmwareUpdateServiceImplement,
    private readonly sync: BackgroundSyncUiManagementServiceImplement,
    private readonly backKey: BackKeyService,
    scope: Scope,
  ) {
    firmware.getFirmwareUpdateFlagChecked()
    // An event without a version keeps the one told before, since ?? passes over null and
    // undefined.
    scope.on('is-update-firmware', (version) => (this.tmpVersion = version ?? this.tmpVersion))
    void this.init()
  }

  /** Whether there is a watch. Until that is known neither view stands there. */
  getDisplayStatue(): 'init' | 'pairing' | 'unpair' {
    if (!this.isInitialized) return 'init'
    return this.useCase.isPairing() ? 'pairing' : 'unpair'
  }

  isTransmitting(): boolean {
    return this.loadingFlg || this.useCase.isTransmitting()
  }

  get syncProgress(): number | null {
    return this.sync.progress
  }

  getSettingsMenu(): readonly SettingsItem[] {
    return this.useCase.enumerateSettingsMenu()
  }

  getMenu(category: MenuCategory): readonly MenuItem[] {
    return this.useCase.enumerateMenu(category)
  }

  /** What stands beside the caption. */
  getValue({ view }: MenuItem): string | null {
    // What an event has told wins: with '2.00' in tmpVersion and '1.08' in the use case the row
    // shows '2.00'.
    if (view === 'firmware') return this.tmpVersion ?? this.useCase.firmwareVersion
    if (view === 'syncactivitydata') return this.useCase.isUploadingActivity() ? translate('PRG_SYNC') : null
    return view === 'cancelpairing' ? deviceName(this.useCase.modelName) : null
  }

  hasNews({ view }: MenuItem): boolean {
    return view === 'firmware' && this.firmware.updateNoticeFlag
  }

  onClickItem(view: string): void {
    // Written anew at each tap, so a view that locate() answers false for sets the flag back.
    this.isViewLeaving = this.useCase.locate(view)
  }

  currentTab(): TabItem {
    return TabItem.MY_DEVICE
  }
  readonly dashboardTabClickedAction = () => this.onClickItem('dashboard')
  readonly calendarTabClickedAction = () => this.onClickItem('calendar')
  readonly bodyConditionTabClickedAction = () => this.onClickItem('body-condition')
  readonly dietaryRecordTabClickedAction = () => this.onClickItem('dietary-record')
  readonly targetSettingsTabClickedAction = () => this.onClickItem('target-settings')
  /** The user is there. */
  readonly myDeviceTabClickedAction = () => {}

  private async init(): Promise<void> {
    await this.useCase.init()
    // Set after the await, so that the display doesn't ask isPairing() before the use case has
    // loaded.
    this.isInitialized = true
    const isOldPhone = isPhone('Android') && !isPhone('Android', 5)
    if (isOldPhone && this.useCase.isPairing() && !this.useCase.isSupportedPermanentConnection()) this.waitForLink()
  }

  private waitForLink(): void {
    this.loadingFlg = true
    // The empty action keeps the back key from doing anything while loadingFlg is true. Both are
    // undone together after 5000 ms.
    this.backKey.updateBackKeyDownAction(() => {})
    after(ANDROID4_WAIT_TIME, () => {
      this.loadingFlg = false
      this.backKey.updateBackKeyDownAction(null)
    })
  }
}
