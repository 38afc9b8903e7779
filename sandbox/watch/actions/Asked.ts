import type { DateTime } from '@/base/dates'
import type { Model } from '@sandbox/watch/catalogue'
import type { Watch } from '@sandbox/watch/state'
import type { Transfer } from '@sandbox/watch/Transfer'

/** What an action of a watch knows, before its own arguments. */
export interface Asked {
  readonly watch: Watch
  readonly model: Model
  readonly transfer: Transfer
  /** The phone's clock. */
  readonly now: DateTime
}

/** Gives the last answer of the call: a record, or a bare value. Fails with a `LinkError`. */
export type Actions = Readonly<Record<string, (asked: Asked, ...args: never[]) => unknown>>

/** Firmware versions are decimal numbers: 1.4 is the same as 1.40. */
export const isBelow = ({ firmware }: Watch, version: number): boolean => Number(firmware.version) < version
