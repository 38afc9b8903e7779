import type { DateTime } from '@/base/dates'

/** What the watch tells comes in its own order. */
export const newestFirst = <Item extends { readonly originDate: DateTime }>(...items: readonly Item[]): Item[] =>
  items.toSorted((one, other) => other.originDate.toMillis() - one.originDate.toMillis())
