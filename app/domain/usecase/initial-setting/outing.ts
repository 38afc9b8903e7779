import type { AppUser } from '@/domain/entity/account/AppUser'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import { proofKey } from '@/gateway/web/proofKey'

/** Somebody who is out in the browser, as the app must know them to let them in. */
interface Outing {
  /** Went out with them, and comes back with nobody else. */
  readonly state: string
  readonly verifier: string | null
  /** What somebody new has told before. */
  readonly newUser: AppUser | null
  /** In milliseconds; nobody is awaited longer. */
  readonly end: number
}

const KEY = 'log-in-outing'
const LENGTH = 15 * 60_000

/** The phone may close the app behind the browser, and the app then has forgotten everything else. */
export const keepOuting = (storage: BrowserStorageServiceImplement, state: string, newUser: AppUser | null): void =>
  storage.setItem(KEY, { state, verifier: proofKey.verifier, newUser, end: Date.now() + LENGTH } satisfies Outing)

export function recallOuting(storage: BrowserStorageServiceImplement): Outing | null {
  const outing = storage.getItem<Outing>(KEY)
  if (!outing || outing.end > Date.now()) return outing
  forgetOuting(storage)
  return null
}

export const forgetOuting = (storage: BrowserStorageServiceImplement): void => storage.removeItem(KEY)
