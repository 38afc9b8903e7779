import { DateTime } from '@/base/dates'
import { errand, meanwhile } from '@/base/errand'
import type { NativeShell } from '@/base/shell'

/** Writes that hold together. Whoever works on them is on this errand. */
export class Unit {
  constructor(readonly before = errand) {}
}

/**
 * The phone takes whatever a page writes for a part of the unit that is open there. So units and other writes take
 * turns.
 */
class Turns {
  private unit?: Unit
  private readonly waiting: (() => void)[] = []

  /** What waits goes out as it is now: callers change their records afterwards. */
  write(args: unknown[], act: (args: unknown[]) => void): void {
    if (!this.unit || this.unit === errand) return act(args)
    const kept = args.map((value) => (DateTime.isDateTime(value) ? value : structuredClone(value)))
    this.wait(() => act(kept))
  }

  begin(unit: Unit, act: () => void): void {
    const start = () => {
      this.unit = unit
      act()
    }
    if (this.unit) this.wait(start)
    else start()
  }

  end(unit: Unit): void {
    if (this.unit !== unit) return
    this.unit = undefined
    while (!this.unit && this.waiting.length) this.waiting.shift()!()
  }

  private wait(act: () => void): void {
    const whose = errand
    this.waiting.push(() => meanwhile(whose, act))
  }
}

const ofShells = new WeakMap<NativeShell, Turns>()

/** Each page has a shell of its own, and what waits ends with it. */
export function turnsOfPage(): Turns {
  const turns = ofShells.get(nativeShell) ?? new Turns()
  ofShells.set(nativeShell, turns)
  return turns
}
