import type { DateTime } from '@/base/dates'
import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'

export type TakenKind = 'weight' | 'fat' | 'meal'
type Texts = Partial<Record<TakenKind, readonly string[]>>

const keyOf = (userId: string): string => `${BrowserStorageKeys.TakenOver}.${userId}`

/** As far back as whoever links the store is given what it has. */
export const linkedSince = (now: DateTime): DateTime => now.minus({ months: 12 })
/** What is older isn't told again, in whichever offset. */
export const takenSince = (now: DateTime): DateTime => linkedSince(now).minus({ days: 2 })

/**
 * What the phone's health store has given. The user may have corrected or deleted it here since then, and the store,
 * which doesn't hear of that, tells it again: with each synchronisation, and a whole year when it is linked anew.
 */
export class TakenOver {
  constructor(private readonly storage: BrowserStorageServiceImplement) {}

  get(userId: string, kind: TakenKind): readonly string[] {
    return this.read(userId)[kind] ?? []
  }

  set(userId: string, kind: TakenKind, texts: readonly string[]): void {
    this.storage.setItem(keyOf(userId), { ...this.read(userId), [kind]: texts })
  }

  private read(userId: string): Texts {
    return this.storage.getItem<Texts>(keyOf(userId)) ?? {}
  }
}
