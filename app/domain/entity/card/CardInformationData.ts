import type { CardDisplayStatus } from './CardDisplayStatus'

/** A card of the dashboard. */
export class CardInformationData {
  cardId?: number
  status?: CardDisplayStatus
  /** From 0. */
  order?: number
}
