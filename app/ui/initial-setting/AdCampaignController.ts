import { openBrowser } from '@/base/browser'
import { listen } from '@/base/events'
import { request } from '@/base/http'
import { isPhone } from '@/base/shell'
import { delay } from '@/base/timers'
import { translate } from '@/base/translation'
import { StoreURL } from '@/domain/entity/constant/screens'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import type { Campaign } from '@/domain/usecase/news/Campaign'
import type { CampaignUseCaseServiceImplement } from '@/domain/usecase/news/CampaignUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** What the app's own browser adds to its events. */
interface BrowserEvent extends Event {
  /** A link has led out of it. */
  readonly clicked?: boolean
  /** The box stood ticked when it was closed. */
  readonly checked?: boolean
}

/** Milliseconds between two pages: opened at once, the second may freeze Android. */
const PAUSE = 1500

/** Shows the campaigns one after another in the app's own browser, then leads on. So does whatever goes wrong. */
export class AdCampaignController {
  static readonly inject = [
    'campaignUseCaseService',
    'googleAnalyticsUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  constructor(
    private readonly campaigns: CampaignUseCaseServiceImplement,
    private readonly analytics: Analytics,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    backKey.updateBackKeyDownAction(() => {})
    void this.showAll()
  }

  private async showAll(): Promise<void> {
    const due = this.campaigns.campaignCache?.campaigns.filter(({ isVisit }) => !isVisit) ?? []
    try {
      for (const [index, campaign] of due.entries()) {
        if (index > 0) await delay(PAUSE)
        await this.show(campaign)
      }
    } catch (error) {
      console.error('The campaigns end here', error)
    }
    this.history.replaceRootRoute('/dashboard', 'crossFade')
  }

  /** One that demands an update comes back until the app has been updated. */
  private async show(campaign: Campaign): Promise<void> {
    // The browser could only show that a page is missing.
    await request({ url: campaign.url })
    if (campaign.forceFlag) openBrowser(StoreURL[isPhone('iOS') ? 'iOS' : 'Android'], '_external_browser')
    const isNeverAgain = await this.browse(campaign)
    if (!campaign.forceFlag) return this.campaigns.setCampaignNeverShowAgain(campaign.id, isNeverAgain)
    await delay(PAUSE)
    return this.show(campaign)
  }

  /** Answers, once the user has closed the page, whether they never want to see it again. */
  private browse({ url, forceFlag }: Campaign): Promise<boolean> {
    const browser = openBrowser(url, '_blank', this.browserOptions(forceFlag))!
    return new Promise((resolve, reject) => {
      const end = (act: () => void): void => {
        listeners.forEach((stop) => stop())
        act()
      }
      const listeners = [
        listen<BrowserEvent>(browser, 'other', ({ clicked }) => clicked && this.analytics.sendScreenView(url)),
        listen<BrowserEvent>(browser, 'exit', ({ checked }) => end(() => resolve(checked === true))),
        listen(browser, 'loaderror', () =>
          end(() => {
            browser.close()
            reject(new Error(`${url} doesn't load`))
          }),
        ),
      ]
    })
  }

  private browserOptions(forceFlag: boolean): string {
    return Object.entries({
      location: 'no',
      hardwareback: 'no',
      clearcache: 'yes',
      clearsessioncache: 'yes',
      checkbox: 'yes',
      checkboxhidden: forceFlag ? 'yes' : 'no',
      closebuttoncaption: translate('STR_INITIAL_SETTINGS-1203'),
      checkboxcaption: translate('STR_INITIAL_SETTINGS-1202'),
      whitelisturl: this.campaigns.whiteListURL(),
    })
      .map((option) => option.join('='))
      .join(',')
  }
}
