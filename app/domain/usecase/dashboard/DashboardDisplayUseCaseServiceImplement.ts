import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { CardData } from './CardData'
import type { DashboardCardDataUseCaseServiceImplement } from './DashboardCardDataUseCaseServiceImplement'
import type { DashboardCardDisplayTableUseCaseServiceImplement } from './DashboardCardDisplayTableUseCaseServiceImplement'
import type { DashboardCard } from './dashboardCards'

declare module '@/base/registry' {
  interface Services {
    dashboardDisplayUseCaseService: DashboardDisplayUseCaseServiceImplement
  }
}

/** Gives the dashboard its cards. */
export class DashboardDisplayUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'dashboardCardDisplayTableUseCaseService',
    'dashboardCardDataUseCaseService',
  ] as const
  private last: { readonly user: string; readonly cards: readonly CardData[] } | null = null

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly table: DashboardCardDisplayTableUseCaseServiceImplement,
    private readonly data: Pick<DashboardCardDataUseCaseServiceImplement, 'getDataSet'>,
  ) {}

  /** As the user has seen them last. They stand at once, until they are read anew. */
  getLastCards(): readonly CardData[] {
    return this.last?.user === this.settings.getUserId() ? this.last.cards : []
  }

  /** Those that the user wants to see, in their order. Where that can't be read, the usual ones. */
  async getCardData(): Promise<readonly CardData[]> {
    const user = this.settings.getUserId()
    const cards = await this.data.getDataSet(await this.findShown())
    this.last = { user, cards }
    return cards
  }

  /** The same with nothing on them. */
  async getDefaultCardData(): Promise<readonly CardData[]> {
    return (await this.findShown()).map((card) => ({ card }))
  }

  private async findShown(): Promise<DashboardCard[]> {
    const table = await this.table.getDisplayTable().catch((error: unknown) => {
      console.warn('The order of the cards is unknown', error)
      return this.table.getDefaultDisplayTable()
    })
    return table.filter(({ displays }) => displays).map(({ card }) => card)
  }
}
