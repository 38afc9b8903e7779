/** What goes wrong, and when. A call uses the first rule that fits it, so that another attempt can succeed. */
export interface Fault {
  readonly action: string
  /** How many calls pass unharmed before. */
  skip?: number
  /** How many calls it strikes; one when absent. */
  times?: number
  /** At once when absent. */
  readonly after?: { readonly replies: number } | { readonly bytes: number }
  readonly effect: Effect
}

export type Effect =
  /** A code of the phone's own. A lost connection (3101) is really lost. */
  | { readonly fail: number }
  /** Any answer at all, readable or not. */
  | { readonly answer: unknown; readonly succeeded: boolean }
  /** Nothing comes any more until the call is stopped. */
  | 'silence'
  /** A cancel comes too late. */
  | 'deafness'

/** An answer that no watch should give. */
export class OddAnswer extends Error {
  constructor(
    readonly answer: unknown,
    readonly succeeded: boolean,
  ) {
    super('An odd answer')
  }
}

export function takeFault(faults: Fault[], action: string): Fault | undefined {
  const fault = faults.find((one) => one.action === action)
  if (!fault) return undefined
  if (fault.skip) {
    fault.skip--
    return undefined
  }
  fault.times = (fault.times ?? 1) - 1
  if (fault.times === 0) faults.splice(faults.indexOf(fault), 1)
  return fault
}
