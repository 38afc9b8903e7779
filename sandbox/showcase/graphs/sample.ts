/*
 * Holds what the graph samples share: their shape, a fixed day and time, and a repeatable
 * generator whose seed moves on with each number.
 */
import { DateTime } from '@/base/dates'
import { HalcyxDate } from '@/domain/entity/graph/forScreens'

export interface Sample {
  /** The measure whose colours it has. */
  readonly tone: string
  /** Pixels. */
  readonly height?: number
  readonly draw: (host: HTMLElement) => void
}
export type Samples = Readonly<Record<string, Sample>>

export const today = new HalcyxDate(DateTime.local().startOf('day'), true)
/**
 * 1122 minutes are 18 hours and 42 minutes after midnight.
 */
export const now = today.add(1122, 'minute')

/** Gives the same numbers every time. */
export const random =
  (seed: number) =>
  (size: number): number =>
    ((seed = (seed * 16_807) % 2_147_483_647) / 2_147_483_647) * size

export const list = <Item>(count: number, make: (index: number) => Item): Item[] =>
  Array.from({ length: count }, (_, index) => make(index))
