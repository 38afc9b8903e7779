import { CardDisplayStatus } from '@/domain/entity/card/CardDisplayStatus'
import type { CardDisplayConfigListDAOServiceImplement } from './CardDisplayConfigListDAOServiceImplement'
import { dashboardCards, type DashboardCard } from './dashboardCards'

declare module '@/base/registry' {
  interface Services {
    dashboardCardDisplayTableUseCaseService: DashboardCardDisplayTableUseCaseServiceImplement
  }
}

/** A card at its place, whether it is shown or not. */
export interface ChosenCard {
  readonly card: DashboardCard
  displays: boolean
}

/** Which cards the user wants on the dashboard, and in which order. */
export class DashboardCardDisplayTableUseCaseServiceImplement {
  static readonly inject = ['cardDisplayConfigListDAOService'] as const

  constructor(private readonly list: Pick<CardDisplayConfigListDAOServiceImplement, 'getList' | 'setList'>) {}

  getDefaultDisplayTable(): ChosenCard[] {
    return dashboardCards.map((card) => ({ card, displays: Boolean(card.isUsual) }))
  }

  /** All cards. Those that are newer than the user's choice come last, in their usual order. */
  async getDisplayTable(): Promise<ChosenCard[]> {
    const stored = (await this.list.getList()).toSorted((one, other) => (one.order ?? 0) - (other.order ?? 0))
    const known = stored.flatMap(({ cardId, status }): ChosenCard[] => {
      const card = dashboardCards.find(({ id }) => id === cardId)
      return card ? [{ card, displays: status === CardDisplayStatus.DISPLAY_ON }] : []
    })
    // Of two for one card the later counts.
    const chosen = known.filter(({ card }, place) => known.findLastIndex((other) => other.card === card) === place)
    const others = this.getDefaultDisplayTable().filter(({ card }) => !chosen.some((one) => one.card === card))
    return [...chosen, ...others]
  }

  async setDisplayTable(table: readonly ChosenCard[]): Promise<void> {
    const { DISPLAY_ON, DISPLAY_OFF } = CardDisplayStatus
    await this.list.setList(
      table.map(({ card, displays }, order) => ({
        cardId: card.id,
        status: displays ? DISPLAY_ON : DISPLAY_OFF,
        order,
      })),
    )
  }
}
