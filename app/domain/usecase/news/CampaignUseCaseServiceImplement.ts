/*
 * Fetches the campaigns meant for this user, phone and watch, and adds to each whether the user
 * has turned it down, which the web stores as a custom setting. `getCampaigns` asks for the list
 * first and then for one setting per campaign; `setCampaignNeverShowAgain` writes the same setting
 * that is read there. A failure on the way to the list ends in an empty series, while a failed
 * write reaches the caller.
 */
import { LocaleUtility } from '@/base/LocaleUtility'
import { ServerSettings } from '@/base/ServerSettings'
import { isPhone } from '@/base/shell'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { promised } from '@/gateway/ask'
import type { AdvertisementInformationData } from '@/gateway/web/AdvertisementInformationData'
import { Campaign, SeriesCampaign } from './Campaign'

declare module '@/base/registry' {
  interface Services {
    campaignUseCaseService: CampaignUseCaseServiceImplement
  }
}

/** Under which the web keeps, for each campaign, whether the user wants to see it again. */
const NEVER_SHOW_AGAIN = 'advertisement-never-show-again'

/** The campaigns for this user, watch and app. What the user turned down stays so on other phones too. */
export class CampaignUseCaseServiceImplement {
  /**
   * In the order of the constructor's parameters; change both together.
   */
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'deviceManager'] as const

  /** Whoever leads to the campaigns' page leaves here what it shows. */
  campaignCache?: SeriesCampaign
  private readonly web
  private readonly watch

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId' | 'getLanguage' | 'getCountry'>,
    web: WebManagerServiceImplement,
    deviceManager: DeviceManagerImplement,
  ) {
    // Both managers answer through callbacks; wrapped, their methods can be awaited below.
    this.web = promised(web)
    this.watch = promised(deviceManager)
  }

  /** None when anything fails: nobody should wait for them. */
  async getCampaigns(): Promise<SeriesCampaign> {
    try {
      const campaigns: Campaign[] = []
      const advertisements = await this.getAdvertisementList()
      // Highest first, and a missing importance counts as 0. The sort is stable, so equals keep
      // the order in which the web sent them.
      for (const one of advertisements.toSorted((a, b) => importanceOf(b) - importanceOf(a))) {
        const id = String(one.id)
        // Asked one after the other, so the time grows with the number of campaigns, and one
        // failure discards those already collected.
        const isVisit = await this.isAdvertisementNeverShowAgain(id)
        campaigns.push(new Campaign(id, `${ServerSettings.Portal.PUBLIC}/${one.spURL}`, isVisit, !!one.forceFlag))
      }
      return new SeriesCampaign(campaigns)
    } catch (error) {
      console.error('There are no campaigns to be had', error)
      return new SeriesCampaign()
    }
  }

  async setCampaignNeverShowAgain(campaignId: string, isVisit: boolean): Promise<void> {
    // The value is kept as text, "true" or "false", and `isAdvertisementNeverShowAgain` compares
    // it with exactly "true".
    await this.web.setCustomSettings(
      this.settings.getUserId(),
      NEVER_SHOW_AGAIN,
      campaignId,
      null,
      null,
      String(isVisit),
    )
  }

  /** Pages that begin so stay in the app's own browser. */
  whiteListURL(): string {
    // An `spURL` of "popup/8" becomes an address that begins so; one that starts otherwise doesn't
    // match.
    return `${ServerSettings.Portal.PUBLIC}/popup`
  }

  private async getAdvertisementList(): Promise<AdvertisementInformationData[]> {
    const watch = await this.watch.getPairingInformation()
    const system = isPhone('iOS') ? 'iOS' : 'Android'
    // Passed on by position, so the order must stay that of the parameters of `getAdvertisements`
    // after the user. What isn't known, such as the name of a watch when none is paired, goes as
    // null.
    const audience = [
      LocaleUtility.languageCodeToWEBAPILanguageCode(this.settings.getLanguage()),
      this.settings.getCountry(),
      watch?.getDeviceName() ?? null,
      watch?.firmwareInfo?.version ?? null,
      system,
      nativeShell.osVersion ?? null,
      `Orvanta ${system}`,
      nativeShell.app?.versionNumber ?? null,
    ] as const
    console.log('CampaignUseCaseServiceImplement#getAdvertisementList', ...audience)
    return this.web.getAdvertisements(this.settings.getUserId(), ...audience, null)
  }

  private async isAdvertisementNeverShowAgain(advertisementId: string): Promise<boolean> {
    const userId = this.settings.getUserId()
    // Where nothing is stored the list is empty, `setting` is undefined, and the campaign counts
    // as not turned down.
    const [setting] = await this.web.getCustomSettings(userId, NEVER_SHOW_AGAIN, advertisementId, null, null)
    return setting?.value === 'true'
  }
}

/**
 * Stands below the class without harm, as it is first used when a method runs, after the module
 * has loaded.
 */
const importanceOf = ({ importance }: AdvertisementInformationData): number => importance ?? 0
