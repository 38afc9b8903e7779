import { pageLocation } from '@/base/location'
import { rootScope } from '@/base/Scope'
import { onShellEvent } from '@/base/shell'
import { nextTick } from '@/base/timers'
import { translate } from '@/base/translation'
import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { CardData } from '@/domain/usecase/dashboard/CardData'
import type { DashboardActivityAchievementUseCaseServiceImplement } from '@/domain/usecase/dashboard/DashboardActivityAchievementUseCaseServiceImplement'
import type { DashboardBluetoothUseCaseServiceImplement } from '@/domain/usecase/dashboard/DashboardBluetoothUseCaseServiceImplement'
import { DashboardCardID } from '@/domain/usecase/dashboard/dashboardCards'
import type { DashboardDisplayUseCaseServiceImplement } from '@/domain/usecase/dashboard/DashboardDisplayUseCaseServiceImplement'
import type { DashboardNewsUseCaseServiceImplement } from '@/domain/usecase/dashboard/DashboardNewsUseCaseServiceImplement'
import type { DashboardNoticeUseCaseServiceImplement } from '@/domain/usecase/dashboard/DashboardNoticeUseCaseServiceImplement'
import type { DashboardViewUseCaseServiceImplement } from '@/domain/usecase/dashboard/DashboardViewUseCaseServiceImplement'
import dashboard from '@/domain/usecase/dashboard/module'
import type { SettingsUseCaseServiceImplement } from '@/domain/usecase/dashboard/SettingsUseCaseServiceImplement'
import type { ReviewPrompterUseCaseServiceImplement } from '@/domain/usecase/review-prompt/ReviewPrompterUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { TabItem } from '@/domain/usecase/shared/navigation/tabs'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BackgroundSyncUiManagementServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUiManagementServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUseCaseServiceImplement'
import { MainScreen } from '@/ui/shared/tab-control/MainScreen'

interface Line {
  readonly text: string
  readonly tone?: string
}
const usual: Line = { text: 'STR_BACKGROUND_SYNC-001' }
const lines: Partial<Record<SyncResultCode, Line>> = {
  [SyncResultCode.SUCCESS]: { ...usual, tone: 'succeeded' },
  [SyncResultCode.ERROR]: { text: 'STR_BACKGROUND_SYNC-003', tone: 'failed' },
}

/** However one came here, every way back ends at home. */
function rootOf(history: ViewHistoryUseCaseServiceImplement): ViewHistoryUseCaseServiceImplement {
  history.replaceRootRoute('/dashboard', pageLocation.transitionAnimation)
  return history.visit()
}

/** The home screen: what the phone knows stands at once, and what the web has to say follows. */
export class DashboardController extends MainScreen {
  static readonly feature = dashboard
  static readonly inject = [
    'BackgroundSyncUiManagementService',
    'backgroundSyncUseCaseService',
    'dataSyncUseCaseService',
    'dashboardDisplayUseCaseService',
    'dashboardViewUseCaseService',
    'dashboardNewsUseCaseService',
    'dashboardNoticeUseCaseService',
    'dashboardActivityAchievementUseCaseService',
    'dashboardBluetoothUseCaseService',
    'reviewPrompterUseCaseService',
    'modalDialogService',
    'settingsUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  isMenuDispFlag = false
  /** Everything of somebody who is new on this phone is coming. */
  isLoading = false
  cards = this.display.getLastCards()
  /** Until then, what stands below the cards would be pushed away from under the finger. */
  areCardsKnown = this.cards.length > 0
  private readonly isBack = pageLocation.transitionAnimation.startsWith('pop')
  /** A slow phone shows the first card much sooner than all of them. Whoever comes back to a place below needs it whole. */
  private isWhole = this.isBack && this.view.place > 0
  private reads = 0
  private readonly stopListening = [
    // Somebody may have switched it on or off outside the app.
    ...(['resume', 'active'] as const).map((event) => onShellEvent(event, () => this.checkBluetooth())),
    // Once another screen stands, the place is expensive to measure.
    rootScope.on('locationChangeStart', () => (this.view.place = this.scroller().scrollTop)),
    ...(['pull-to-refresh', 'dashboard-sync-event'] as const).map((event) =>
      rootScope.on(event, () => this.checkBluetooth()),
    ),
    rootScope.on('pull-to-refresh', () => void this.hearNews()),
    onShellEvent('resume', () => this.comeBack()),
  ]

  constructor(
    readonly sync: BackgroundSyncUiManagementServiceImplement,
    backgroundSync: BackgroundSyncUseCaseServiceImplement,
    private readonly webData: DataSyncUseCaseServiceImplement,
    private readonly display: DashboardDisplayUseCaseServiceImplement,
    readonly view: DashboardViewUseCaseServiceImplement,
    private readonly news: DashboardNewsUseCaseServiceImplement,
    readonly notices: DashboardNoticeUseCaseServiceImplement,
    private readonly achievements: DashboardActivityAchievementUseCaseServiceImplement,
    readonly bluetooth: DashboardBluetoothUseCaseServiceImplement,
    review: ReviewPrompterUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    readonly outside: SettingsUseCaseServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    private readonly backKey: BackKeyService,
    private readonly scroller: () => Element,
  ) {
    super(rootOf(history))
    void this.loadView()
    backgroundSync.initializeSync(() => sync.modelDecision('#container_dashboard', () => this.refresh(), true))
    this.checkBluetooth()
    review.requestReviewFromCalendar()
  }

  /** Whoever comes back finds the cards where they were. */
  mounted(): void {
    nextTick(() => (this.isWhole = true))
    if (!this.isWhole) return
    const { place } = this.view
    const restore = () => void (this.scroller().scrollTop = place)
    restore()
    // The foot takes its room a moment later, and the very end lies behind it.
    nextTick(restore)
  }

  ended(): void {
    this.stopListening.forEach((stop) => stop())
    this.sync.setPostSyncAction(null)
    this.achievements.closeCards()
  }

  get loadingMessage(): string {
    const { progress } = this.sync
    return translate('PRG_SYNC') + (progress === null ? '' : `(${Math.round(progress * 100)}%)`)
  }

  get shownCards(): readonly CardData[] {
    return this.isWhole ? this.cards : this.cards.slice(0, 1)
  }

  /** How the last synchronisation went: the key of what goes before its date, and a class. */
  get lastUpdate(): (Line & { readonly date?: string }) | null {
    if (this.bluetooth.isShowBtMessage) return { text: 'STR_DASHBOARD-110', tone: 'warned' }
    const last = this.sync.getLastUpdate
    return last && { ...(lines[last.result] ?? usual), date: last.date }
  }

  readonly onUpdateInformationPressed = () => {
    if (this.bluetooth.isShowBtMessage) void this.bluetooth.requestBluetooth()
    else this.history.push('/sync-info')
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

  readonly open = (route: string, transition?: string) => () => this.history.push(route, transition)

  currentTab(): TabItem {
    return TabItem.DASHBOARD
  }

  /** What was "now" and "today" when the app was left may be long ago. */
  private comeBack(): void {
    this.sync.setLastUpdate()
    if (!this.isLoading) void this.displayCards()
  }

  private checkBluetooth(): void {
    void this.bluetooth.bluetoothSettingCheck()
  }

  /** A new user waits until everything has come, and the web is asked for news meanwhile. */
  private async loadView(): Promise<void> {
    const mayAskWeb = await this.webData.getCanIos13WebSync()
    const isNew = mayAskWeb && this.webData.requiresInitialSync()
    if (!isNew) await this.displayCards()
    const news = this.news.load(() => void this.tellNews(false))
    if (isNew) await this.loadDataForeground()
    // The watch brings something at any time, also while a dialog waits and while the web isn't asked.
    if (this.history.isHere()) this.sync.setPostSyncAction((hasChanged) => this.hearOfSync(hasChanged))
    await news
    void this.webData.fetchHealthGuidanceData()
    await this.tellNews(true)
    if (mayAskWeb) this.view.startSynchronisation()
  }

  private async loadDataForeground(): Promise<void> {
    this.isLoading = true
    this.cards = await this.display.getDefaultCardData()
    const failure = await this.sync.startWebSync().finally(() => (this.isLoading = false))
    await this.displayCards()
    await tellOfFailure(this.dialogs, failure, DisplayCode.DASHBOARD)
  }

  /** Null means that the watch is busy with something else now. */
  private hearOfSync(hasChanged: boolean | null): void {
    const hasToday = this.cards.some(({ card }) => card.id === DashboardCardID.DAILY_ACTIVITY)
    if (hasChanged || (hasChanged === false && hasToday)) this.refresh()
  }

  private refresh(): void {
    void this.displayCards()
    void this.hearNews()
  }

  private async hearNews(): Promise<void> {
    await this.news.load(() => void this.tellNews(false))
    await this.tellNews(false)
  }

  /** Until they are read the former ones stay, and so they do when they can't be read. */
  private async displayCards(): Promise<void> {
    const read = ++this.reads
    try {
      const cards = await this.display.getCardData()
      if (read === this.reads) this.cards = cards
    } catch (error) {
      if (this.history.isHere())
        void tellOfFailure(this.dialogs, error, DisplayCode.DASHBOARD, { otherwise: dialogOfReading })
    }
    this.areCardsKnown = true
  }

  private tellNews(isEntry: boolean): Promise<void> {
    const listener = { isThere: () => this.history.isHere(), whenMedalsKept: () => void this.displayCards() }
    return this.news.tell(listener, isEntry)
  }
}
