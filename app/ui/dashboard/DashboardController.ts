import { after } from '@/base/timers'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import type { SettingsUseCaseServiceImplement } from '@/domain/usecase/dashboard/SettingsUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { TabDestination, TabItem } from '@/domain/usecase/shared/navigation/tabs'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUseCaseServiceImplement'

/** Until the screen has come in. */
const ENTRY_WAIT = 500

const tones: Partial<Record<SyncResultCode, string>> = {
  [SyncResultCode.SUCCESS]: 'succeeded',
  [SyncResultCode.ERROR]: 'failed',
}

/** The home screen, from which synchronisation starts and the menu leads everywhere. */
export class DashboardController {
  static readonly inject = [
    'BackgroundSyncUiManagementService',
    'backgroundSyncUseCaseService',
    'settingsUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  isMenuDispFlag = false
  private readonly stopWaiting: () => void

  constructor(
    readonly sync: BackgroundSyncUiManagementServiceImplement,
    backgroundSync: BackgroundSyncUseCaseServiceImplement,
    readonly outside: SettingsUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly backKey: BackKeyService,
  ) {
    history.replaceRootRoute('/dashboard')
    backgroundSync.initializeSync(() => sync.modelDecision('#container_dashboard', () => {}, true))
    this.stopWaiting = after(ENTRY_WAIT, () => sync.start())
  }

  ended(): void {
    this.stopWaiting()
    this.sync.setPostSyncAction(null)
  }

  /** How the last synchronisation went, as a class. */
  get lastUpdateTone(): string | undefined {
    return this.sync.getLastUpdate ? tones[this.sync.getLastUpdate.result] : undefined
  }

  readonly menu = () => {
    this.isMenuDispFlag = !this.isMenuDispFlag
    this.backKey.updateBackKeyDownAction(this.isMenuDispFlag ? this.menu : null)
  }

  /** The back key belongs to the question as long as it stands. */
  readonly questionMenuAction = () => {
    this.backKey.updateBackKeyDownAction(() => {})
    this.outside.openQuestion(() => this.backKey.updateBackKeyDownAction(this.menu))
  }

  readonly open = (route: string) => () => this.history.push(route)

  currentTab(): TabItem {
    return TabItem.DASHBOARD
  }
  /** The user is there. */
  readonly dashboardTabClickedAction = () => {}
  readonly calendarTabClickedAction = () => this.history.replace(TabDestination.CALENDAR)
  readonly bodyConditionTabClickedAction = () => this.history.replace(TabDestination.TREND)
  readonly dietaryRecordTabClickedAction = () => this.history.replace(TabDestination.DIETARY_RECORD)
  readonly targetSettingsTabClickedAction = () => this.history.replace(TabDestination.TARGET_SETTINGS)
  readonly myDeviceTabClickedAction = () => this.history.replace(TabDestination.MY_DEVICE)
}
