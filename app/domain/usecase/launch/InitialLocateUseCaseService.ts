/*
 * Prepares the user's data, the watch connection and the version, and then puts one screen at the
 * root of the history. The checks in locate run from the most to the least urgent: login, profile
 * with height and weight, pairing, new features, campaign, and last the dashboard. Waits for the
 * web are mostly raced against Patience.START, so that a slow answer doesn't hold up somebody
 * whose data is already on the phone. What fails in the preparation rejects locate, and the caller
 * has to tell the user.
 */
import { Patience } from '@/base/requestSizes'
import { isPhone } from '@/base/shell'
import { delay } from '@/base/timers'
import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import { showBackgroundStatus } from '@/domain/manager/notification/showBackgroundStatus'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import { SeriesCampaign } from '@/domain/usecase/news/Campaign'
import type { CampaignUseCaseServiceImplement } from '@/domain/usecase/news/CampaignUseCaseServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { SettingBodyHeightUseCaseService } from '@/domain/usecase/settings/SettingBodyHeightUseCaseService'
import type { SettingBodyWeightUseCaseService } from '@/domain/usecase/settings/SettingBodyWeightUseCaseService'
import {
  Transition,
  type PairingSharedServiceImplement,
} from '@/domain/usecase/shared/connection/PairingSharedServiceImplement'
import { linkOuting } from '@/domain/usecase/shared/navigation/Outing'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { order } from '@/gateway/appControl/order'
import { ask, promised } from '@/gateway/ask'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { AppVersion } from './AppVersion'
import { versionConst } from './AppVersionComparison'
import { startError } from './startError'
import type { VersionServiceImplement } from './VersionServiceImplement'

/**
 * Adds this service to the registry's types only; it creates and registers nothing at run time.
 */
declare module '@/base/registry' {
  interface Services {
    initialLocateUseCaseService: InitialLocateUseCaseService
  }
}

/** Decides which screen comes first, at the start and after each step of a new user. Callers show why it failed. */
export class InitialLocateUseCaseService {
  /**
   * The names stand in the same order as the constructor's parameters, and both must change
   * together. Weight comes before height in both.
   */
  static readonly inject = [
    'PairingSharedService',
    'viewHistoryUseCaseService',
    'deviceManager',
    'appNotificationService',
    'ApplicationSettingCallService',
    'dataSyncUseCaseService',
    'loginSharedService',
    'settingBodyWeightUseCaseService',
    'settingBodyHeightUseCaseService',
    'VersionService',
    'campaignUseCaseService',
    'datastoreComponentService',
    'webManagerService',
    'browserStorageService',
  ] as const

  /** Whoever wants the user to pair a watch next sets it; it waits until a screen before that is done. */
  showPairing = false

  constructor(
    private readonly pairing: PairingSharedServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly deviceManager: DeviceManagerImplement,
    private readonly notifications: AppNotificationServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly dataSync: DataSyncUseCaseServiceImplement,
    private readonly login: LoginSharedService,
    private readonly bodyWeight: SettingBodyWeightUseCaseService,
    private readonly bodyHeight: SettingBodyHeightUseCaseService,
    private readonly version: VersionServiceImplement,
    private readonly campaigns: CampaignUseCaseServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly web: WebManagerServiceImplement,
    private readonly storage: BrowserStorageServiceImplement,
  ) {}

  /**
   * Each call sets one root route. Where height, weight or profile is missing it returns early:
   * showPairing keeps its value, and no data sync is asked for until a later call gets past that
   * point.
   */
  async locate(): Promise<void> {
    const isLoggedIn = await this.login.isLoggedIn()
    const isInitializeCompleted = await this.login.isInitializeCompleted()
    if (!isLoggedIn) {
      this.history.replaceRootRoute('/wizard-description1', 'noAnimation')
      return this.postProcess()
    }
    // Has to come first: the checks below read the settings, the stored height and weight, and the
    // version that it fetches.
    const userId = await this.prepare()
    if ((await this.lacksProfile()) || !(await this.hasWeightAndHeight(userId))) {
      return this.history.replaceRootRoute('/height-and-weight-input', 'pushFromBottomAnimation')
    }
    this.postProcess()
    this.dataSync.setNeedDataSync()
    // A web that takes longer keeps nobody from the app; the next start asks again.
    const noCampaign = delay(Patience.START).then(() => new SeriesCampaign())
    // An empty SeriesCampaign stands in when the time is up. The request itself isn't stopped; its
    // late answer is just not used here.
    const campaigns = await Promise.race([this.campaigns.getCampaigns(), noCampaign])
    if (this.showPairing || !isInitializeCompleted) {
      // Cleared before the route changes, so that one wish leads to the pairing screen once.
      this.showPairing = false
      this.pairing.setTransitionParameter(Transition.TRANS_LAUNCH)
      this.history.replaceRootRoute('/pairing', 'noAnimation')
    } else if (this.version.hasNewFeatureUpdated) {
      // Done before the user sees the introduction, because once the new version is stored as
      // seen, a later start no longer knows that the old one was before 3.1.0.
      await this.upgradeToAppVersion310()
      this.history.replaceRootRoute('/new-feature-introduction', 'noAnimation')
    } else if (campaigns.isShowCampaignRequired()) {
      // Put there before the route changes, so that it is in place when the campaign screen opens.
      this.campaigns.campaignCache = campaigns
      this.history.replaceRootRoute('/ad-campaign', 'noAnimation')
    } else {
      this.history.replaceRootRoute('/dashboard', 'noAnimation')
      // From there they went out to link another service, and the phone has closed the app behind the browser.
      const outing = linkOuting.recall(this.storage)
      // Without an outing the left side is undefined, which equals no user id, so this line covers
      // that case as well.
      if (outing?.userId !== userId || outing.isLedBack) return
      // The mark is stored before the screen is pushed. Later starts then stay on the dashboard,
      // while the rest of the outing remains readable.
      linkOuting.keep(this.storage, { ...outing, isLedBack: true })
      this.history.push('/link-application-setting')
    }
  }

  /**
   * Both must be in the phone's database. Weight isn't looked up when height is already missing.
   */
  async hasWeightAndHeight(userId: string): Promise<boolean> {
    return (await this.bodyHeight.hasBodyHeightInDB(userId)) && (await this.bodyWeight.hasBodyWeightInDB(userId))
  }

  deviceManagerInitialize(): Promise<void> {
    return promised(this.deviceManager).initialize().catch(startError)
  }

  /** The page keeps clear of the clock from now on. */
  postProcess(): void {
    if (isPhone('iOS')) order('StatusBar')('overlaysWebView', false)
  }

  /** Versions before 3.1.0 kept the goals of activity on the phone alone. The user needn't hear when it fails. */
  async upgradeToAppVersion310(): Promise<void> {
    const previous = new AppVersion(this.version.previousVersion)
    // A user who has seen no version counts as 0.0.1 and goes on; 3.1.0 itself returns here.
    if (!previous.isBefore(new AppVersion(versionConst.code.v3_1_0))) return
    const userId = this.settings.getUserId()
    try {
      // An empty list leaves goal undefined, and nothing is sent.
      const [goal] = await ask(this.datastore.getActivityGoalInfoList, userId, null, null)
      // Waits for the web no longer than START. The sending goes on after that, but a failure that
      // comes later is no longer logged.
      if (goal) await Promise.race([ask(this.web.setActivityGoal, userId, goal), delay(Patience.START)])
    } catch (error) {
      console.error('The goals of activity stay on this phone', error)
    }
  }

  /** Whether the user must still say who they are. What their country can decide is filled in. Without the web they come in. */
  private async lacksProfile(): Promise<boolean> {
    const { settings } = this
    const lacksUser = (setting: ServiceSetting) => setting.isSexEmpty() || setting.isDateOfBirthEmpty()
    const held = new ServiceSetting({
      userInfo: settings.getUserInformationData(),
      accountInfo: settings.getAccountInformationData(),
      appConfig: settings.getApplicationConfigData(),
    })
    // When the phone already holds everything, the web isn't asked at all.
    if (!held.isIncomplete() && !lacksUser(held)) return false
    const complete = async () => {
      const setting = new ServiceSetting(await settings.getApplicationSettings())
      if (setting.isIncomplete()) {
        setting.fillWithDafault(setting.countryCode!)
        // Saves what was filled in before answering. Only sex and date of birth decide the answer,
        // since no country can supply them.
        await settings.setApplicationSettings(setting.settingInfo())
      }
      return lacksUser(setting)
    }
    // Both a timeout and a failure answer false, which lets the user pass. After a timeout,
    // complete goes on in the background and may still save the settings.
    return Promise.race([complete(), delay(Patience.START).then(() => false)]).catch(() => false)
  }

  /** Answers who is signed in. */
  private async prepare(): Promise<string> {
    // The user id and the settings that lacksProfile reads are taken from this service afterwards,
    // so the update must be finished first.
    await this.settings.update()
    const userId = this.settings.getUserId()
    // allSettled never rejects, so this promise can be left alone when nobody waits for it. If a
    // sync fails and the values are still missing, the second check in locate leads to the input
    // screen.
    const fromWeb = Promise.allSettled([
      this.bodyHeight.syncBodyHeightFromWebToDB(userId),
      this.bodyWeight.syncLatestBodyWeightFromWebToDB(userId),
    ])
    // Only who isn't known here waits, and is asked for what the web can't tell.
    if (!(await this.hasWeightAndHeight(userId))) await fromWeb
    await this.deviceManagerInitialize()
    // Asked only after the device manager has been initialised.
    showBackgroundStatus(this.notifications, this.deviceManager.isSupportedPermanentConnection())
    // Without this, locate would judge new features by the placeholder versions that the version
    // service starts with.
    await this.version.fetchVersion()
    return userId
  }
}
