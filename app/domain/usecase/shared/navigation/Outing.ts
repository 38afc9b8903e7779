import type { AppUser } from '@/domain/entity/account/AppUser'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'

/** Milliseconds. Nobody is awaited longer. */
const LENGTH = 15 * 60_000

/**
 * Somebody who is out in the browser, as the app must know them to let them in. The phone may close the app behind the
 * browser, and the app then has forgotten everything else.
 */
class Outing<Known extends object> {
  constructor(private readonly key: string) {}

  keep(storage: BrowserStorageServiceImplement, known: Known): void {
    storage.setItem(this.key, { end: Date.now() + LENGTH, ...known })
  }

  recall(storage: BrowserStorageServiceImplement): Known | null {
    const outing = storage.getItem<Known & { end: number }>(this.key)
    if (!outing || outing.end > Date.now()) return outing
    this.forget(storage)
    return null
  }

  forget(storage: BrowserStorageServiceImplement): void {
    storage.removeItem(this.key)
  }
}

export const logInOuting = new Outing<{
  /** Went out with them, and comes back with nobody else. */
  readonly state: string
  readonly verifier: string | null
  /** What somebody new has told before. */
  readonly newUser: AppUser | null
}>('log-in-outing')

/** Lets another service have their workouts. */
export const linkOuting = new Outing<{
  readonly userId: string
  readonly uuid: string
  /** Of the service among those that can be linked. */
  readonly position: number
  /** The app has led them back once to the screen that they left. */
  readonly isLedBack?: boolean
}>('link-outing')
