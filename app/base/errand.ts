/**
 * What the running code is at work on; null when that is nothing in particular. A page does many things at once, and
 * their steps mix. But each goes on when something comes in that it has asked for, and all of that comes in through
 * doors, which know who went out by them.
 */
export let errand: object | null = null

/** From here on, until something else comes in. */
export function goOnWith(whose: typeof errand): void {
  errand = whose
}

/** For what somebody else has to do in between, and for what nobody is to wait for. */
export function meanwhile<Result>(whose: typeof errand, act: () => Result): Result {
  const mine = errand
  errand = whose
  try {
    return act()
  } finally {
    errand = mine
  }
}
