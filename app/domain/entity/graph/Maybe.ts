/** Callers may have nothing to give; only null and undefined count as that. */
export type Maybe<Type> = Type | null | undefined
export type MaybeList<Item> = Maybe<readonly Maybe<Item>[]>
