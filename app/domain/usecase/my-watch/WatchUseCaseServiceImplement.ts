import { isPhone } from '@/base/shell'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import {
  Transition,
  type PairingSharedServiceImplement,
} from '@/domain/usecase/shared/connection/PairingSharedServiceImplement'
import { TabDestination } from '@/domain/usecase/shared/navigation/tabs'
import { WatchHandover } from './WatchHandover'
import { settingsMenuList, type MenuCategory, type MenuItem, type SettingsItem } from './watchMenu'

declare module '@/base/registry' {
  interface Services {
    watchUseCaseService: WatchUseCaseServiceImplement
  }
}

const tabs: Readonly<Record<string, TabDestination>> = {
  dashboard: TabDestination.DASHBOARD,
  calendar: TabDestination.CALENDAR,
  'body-condition': TabDestination.TREND,
  'target-settings': TabDestination.TARGET_SETTINGS,
  'dietary-record': TabDestination.DIETARY_RECORD,
}

/** The paired watch, what the user can do with it, and where that leads. */
export class WatchUseCaseServiceImplement extends WatchHandover {
  static readonly inject = [
    'PairingSharedService',
    'deviceManager',
    'backgroundSyncUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'appNotificationService',
    'BackgroundSyncUiManagementService',
    'firmwareUpdateService',
    'CacheDataStroeService',
    'DeviceSettingsUseCaseService',
    'dataSyncUseCaseService',
  ] as const

  modelName: string | null = null
  firmwareVersion: string | null = null
  /** Whether the next editor finds out anew what was changed on the watch. */
  private isCheckDeviceSettingsUpdatedNextTime = true
  /** The user has gone to pair a watch, which has told nothing yet. */
  private isWatchNew = false

  constructor(
    private readonly pairing: PairingSharedServiceImplement,
    ...handover: ConstructorParameters<typeof WatchHandover>
  ) {
    super(...handover)
  }

  /** For a screen that appears. Ends when it is known which watch there is, or that nobody knows. */
  async init(): Promise<void> {
    this.bUploadingActivity = false
    try {
      await this.getPairingInformation()
    } catch (error) {
      return this.showError(error, dialogOfReading)
    }
    if (this.bPairing && this.isSupportedPermanentConnection()) {
      this.permitBackgroundSync()
      if (this.isWatchNew) this.sync.start()
    }
    this.isWatchNew = false
  }

  async getPairingInformation(): Promise<void> {
    this.bPairing = false
    const device = await this.watch.getPairingInformation()
    this.bPairing = device !== null
    this.modelName = device?.getDeviceName() ?? null
    this.firmwareVersion = device?.firmwareInfo?.version ?? null
  }

  isPairing(): boolean {
    return this.bPairing
  }

  enumerateSettingsMenu(): readonly SettingsItem[] {
    return settingsMenuList.filter(this.isOffered)
  }

  enumerateMenu({ menuList }: MenuCategory): readonly MenuItem[] {
    return menuList.filter(this.isOffered)
  }

  /** Answers whether the screen is being left. */
  locate(view: string): boolean {
    const settings = settingsMenuList.find((item) => item.view === view)
    if (settings) {
      void this.openSettings(settings)
      return true
    }
    if (view in tabs) {
      this.isCheckDeviceSettingsUpdatedNextTime = true
      this.history.replace(tabs[view])
      return true
    }
    switch (view) {
      case 'syncactivitydata':
        return this.openActivityData()
      case 'syncworkoutdata':
        return this.leaveFor('/watch-workout-list', true)
      case 'agps':
        return this.leaveFor('/agps', true)
      case 'firmware':
        return this.leaveFor('/firmware-information', false)
      case 'pairing':
        this.isWatchNew = true
        this.pairing.setTransitionParameter(Transition.TRANS_MYDEVICE)
        return this.leaveFor('/pairing-select-Model', false)
      case 'cancelpairing':
        this.askToUnpair()
        return false
      default:
        return false
    }
  }

  private readonly isOffered = ({ isOffered }: MenuItem): boolean => isOffered?.(this.deviceManager) ?? true

  private leaveFor(screen: string, bNeedAbortBgSync: boolean): true {
    void this.screenTransitionPush(screen, bNeedAbortBgSync)
    return true
  }

  private async openSettings({ type, root }: SettingsItem): Promise<void> {
    if (this.isCheckDeviceSettingsUpdatedNextTime) this.deviceSettings.resetDeviceUpdateInfo()
    this.isCheckDeviceSettingsUpdatedNextTime = false
    const mustRead = await this.deviceSettings.isReadDevice(type)
    this.leaveFor(mustRead ? `/wrist-device-communication/${type}` : `/device-settings/${root}`, true)
  }

  /** A watch that stays connected is asked by the background page, and the screen stays. */
  private openActivityData(): boolean {
    if (!this.isSupportedPermanentConnection()) return this.leaveFor('/watch-activity-upload', false)
    // Asking twice would cut off the first run.
    if (!this.bUploadingActivity) void this.autoUploadActivityData()
    return false
  }

  private askToUnpair(): void {
    const unpair = () => {
      this.isCheckDeviceSettingsUpdatedNextTime = true
      void this.releasePairing()
    }
    // Only iPhones have a list of their own from which the watch should go too.
    const more = isPhone('Android') ? [] : ['GMSG_UNPAIR']
    this.dialogs.dialogOpen(null, 'MSG_CONFIRM_UNPAIR', () => {}, 'BTN_CANCEL', unpair, 'BTN_OK', null, null, more)
  }
}
