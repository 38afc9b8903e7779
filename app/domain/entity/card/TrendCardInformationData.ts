import type { TrendsCardID } from '@/domain/entity/constant/screens'
import type { TrendCardDisplayStatus } from './TrendCardDisplayStatus'

/** A card of the trends. */
export class TrendCardInformationData {
  cardId?: TrendsCardID
  status?: TrendCardDisplayStatus
  /** From 0. */
  order?: number
}
