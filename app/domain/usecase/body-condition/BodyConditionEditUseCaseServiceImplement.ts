/*
 * Reads and writes which cards a user's trends show, and where. A list from the datastore is
 * completed if it has just four cards, checked as a whole and then sorted by place. A list to be
 * written passes through the same check. One that fails it is replaced by the usual order as a
 * whole, not mended card by card.
 */
import { TrendCardDisplayStatus } from '@/domain/entity/card/TrendCardDisplayStatus'
import type { TrendCardInformationData } from '@/domain/entity/card/TrendCardInformationData'
import { TrendsCardID } from '@/domain/entity/constant/screens'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    bodyConditionEditUseCaseService: BodyConditionEditUseCaseServiceImplement
  }
}

/** A card of the trends, at its place. */
export type TrendCard = Readonly<Required<TrendCardInformationData>>

const activityCards = [
  TrendsCardID.ACTIVITY_STEPS,
  TrendsCardID.ACTIVITY_EXERCISES,
  TrendsCardID.ACTIVITY_CALORIES,
  TrendsCardID.ACTIVITY_SLEEPS,
  TrendsCardID.ACTIVITY_MINDS,
]
const usualOrder = [TrendsCardID.WEIGHT, TrendsCardID.FAT, ...activityCards, TrendsCardID.VO2MAX, TrendsCardID.SUMMARY]
/** Older versions have stored only those that don't show activity. */
const TREND_CARD_LENGTH_LEGACY = 4

const shownFrom = (place: number, ids: readonly TrendsCardID[]): TrendCard[] =>
  ids.map((cardId, index) => ({ cardId, status: TrendCardDisplayStatus.DISPLAY_ON, order: place + index }))

/**
 * 0 is a proper card, place and status, so only null and undefined count as missing.
 */
const isComplete = (card: TrendCardInformationData | null): card is TrendCard =>
  [card?.cardId, card?.order, card?.status].every((value) => value !== undefined && value !== null)

/**
 * Nine complete cards, none of them twice and at least one visible; places may coincide.
 * Completeness is checked before the status is looked at, which would throw on a null card.
 */
function isValidTrendConfig(cards: readonly (TrendCardInformationData | null)[]): cards is readonly TrendCard[] {
  return (
    cards.length === usualOrder.length &&
    cards.every(isComplete) &&
    cards.some(({ status }) => status !== TrendCardDisplayStatus.DISPLAY_OFF) &&
    new Set(cards.map(({ cardId }) => cardId)).size === cards.length
  )
}

/** Which cards the trends show, and in which order. What can't be used, read or written is never worth an error. */
export class BodyConditionEditUseCaseServiceImplement {
  static readonly inject = ['datastoreComponentService', 'ApplicationSettingCallService'] as const

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
  ) {}

  /** All of them, also those that are hidden. */
  async getTrendCardDisplayConfigList(): Promise<TrendCard[]> {
    // After a failure the handler leaves undefined, which goes on as an empty list and so ends in
    // the usual order.
    const stored = await ask(this.datastore.getTrendCardDisplayConfigList, this.settings.getUserId()).catch(
      (error: unknown) => console.info('The order of the trends is unknown', error),
    )
    const cards: readonly TrendCardInformationData[] = stored ?? []
    // The five cards of activity are added at places 4 to 8, all visible. So four stored cards
    // pass the check even if each of them is hidden.
    const isOld = cards.length === TREND_CARD_LENGTH_LEGACY
    const all: readonly TrendCardInformationData[] = isOld
      ? [...cards, ...shownFrom(TREND_CARD_LENGTH_LEGACY, activityCards)]
      : cards
    const usable: readonly TrendCard[] = isValidTrendConfig(all) ? all : shownFrom(0, usualOrder)
    // Sorts a copy. Where two places are equal the card's number decides, so the order of storage
    // has no influence.
    return usable.toSorted((one, other) => one.order - other.order || one.cardId - other.cardId)
  }

  async setTrendCardDisplayConfigList(cards: readonly TrendCard[]): Promise<void> {
    // Four cards aren't completed here as they are in reading: they too give way to the usual
    // nine.
    const usable = isValidTrendConfig(cards) ? cards : shownFrom(0, usualOrder)
    await ask(this.datastore.setTrendCardDisplayConfigList, this.settings.getUserId(), usable).catch((error: unknown) =>
      console.info('The order of the trends isn’t kept', error),
    )
  }
}
