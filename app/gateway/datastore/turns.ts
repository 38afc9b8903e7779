import { DateTime } from '@/base/dates'
import type { NativeShell } from '@/base/shell'

/** Writes that hold together: those whose operations are called in its name. */
export class Unit {}

/** The database for the steps of a new unit. Only what is written through this belongs to it; anything else waits. */
export function unitOf<Database extends object>(database: Database): Database {
  const unit = new Unit()
  return new Proxy(database, {
    get: (all, name) => (all[name as keyof Database] as (...given: unknown[]) => unknown).bind(unit),
  })
}

/**
 * The phone takes whatever a page writes for a part of the unit that is open there. So units and other writes take
 * turns.
 */
class Turns {
  private unit?: Unit
  private readonly waiting: (() => void)[] = []

  /** What waits goes out as it is now: callers change their records afterwards. */
  write(caller: unknown, args: unknown[], act: (args: unknown[]) => void): void {
    if (!this.unit || this.unit === caller) return act(args)
    const kept = args.map((value) => (DateTime.isDateTime(value) ? value : structuredClone(value)))
    this.waiting.push(() => act(kept))
  }

  begin(unit: Unit, act: () => void): void {
    const start = () => {
      this.unit = unit
      act()
    }
    if (this.unit) this.waiting.push(start)
    else start()
  }

  isOpen(unit: Unit): boolean {
    return this.unit === unit
  }

  end(): void {
    this.unit = undefined
    while (!this.unit && this.waiting.length) this.waiting.shift()!()
  }
}

const ofShells = new WeakMap<NativeShell, Turns>()

/** Each page has a shell of its own, and what waits ends with it. */
export function turnsOfPage(): Turns {
  const turns = ofShells.get(nativeShell) ?? new Turns()
  ofShells.set(nativeShell, turns)
  return turns
}
