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

interface Line {
  readonly text: string
  readonly tone?: string
}
const usual: Line = { text: 'STR_BACKGROUND_SYNC-001' }
const lines: Partial<Record<SyncResultCode, Line>> = {
  [SyncResultCode.SUCCESS]: { ...usual, tone: 'succeeded' },
  [SyncResultCode.ERROR]: { text: 'STR_BACKGROUND_SYNC-003', tone: 'failed' },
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

  /** How the last synchronisation went: the key of what goes before its date, and a class. */
  get lastUpdate() {
    const last = this.sync.getLastUpdate
    return last && { ...(lines[last.result] ?? usual), date: last.date }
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
