import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'

export type TakenKind = 'weight' | 'fat' | 'meal'
type Texts = Partial<Record<TakenKind, readonly string[]>>

const keyOf = (userId: string): string => `${BrowserStorageKeys.TakenOver}.${userId}`

/**
 * What the phone's health store gave the last time, which is as far back as it is asked the next time. The user may have
 * corrected or deleted it here since then, and the store doesn't hear of that.
 */
export class TakenOver {
  constructor(private readonly storage: BrowserStorageServiceImplement) {}

  get(userId: string, kind: TakenKind): ReadonlySet<string> {
    return new Set(this.read(userId)[kind])
  }

  set(userId: string, kind: TakenKind, texts: Iterable<string>): void {
    this.write(userId, { ...this.read(userId), [kind]: [...texts] })
  }

  forget(userId: string): void {
    this.write(userId, {})
  }

  private read(userId: string): Texts {
    return this.storage.getItem<Texts>(keyOf(userId)) ?? {}
  }

  private write(userId: string, texts: Texts): void {
    try {
      this.storage.setItem(keyOf(userId), texts)
    } catch (error) {
      console.warn('What the health store gave will be taken over again', error)
    }
  }
}
