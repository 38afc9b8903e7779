import type { DialogPattern } from './ErrorDialogPattern'

/** What is known of a failure; see `failureOf`. */
export interface Failure {
  /** Of one of our enumerations, which share no numbers. */
  readonly code?: number
  /** Of the web, for the people behind it. */
  readonly subCode?: number | null
  /** What to say, where that is settled already. */
  readonly dialog?: DialogPattern
  /** The user has wanted it so, and needn't hear of it. */
  readonly isCancel?: boolean
  /** What the layer reported that failed. */
  readonly error?: object
}

/** Errors that tell what they are. A new kind only has to extend this one, and everybody can deal with it. */
export abstract class KnownError {
  abstract toFailure(): Failure
}

/** For errors that keep their codes in decimals. */
export const numberIn = (code: string | null | undefined): number | undefined => (code ? Number(code) : undefined)
