import { Deferred } from '@/base/Deferred'

type Act = (answer: () => unknown) => unknown

export interface HeldAnswer {
  /** Settles once the servers have done what was asked. */
  readonly isReady: Promise<void>
  /** Without it the answer never comes. */
  readonly release: () => void
}

/** Troubles on order. Each strikes once: the next request whose "METHOD /path" contains the given text. */
export class Faults {
  private readonly ordered: { readonly on: string; readonly act: Act }[] = []

  /** Answers in place of the servers, which do nothing: with a `Refusal`, a `Reply`, or any JSON. */
  answer(on: string, answer: unknown): void {
    this.ordered.push({ on, act: () => answer })
  }

  hold(on: string): HeldAnswer {
    const [ready, released] = [new Deferred(), new Deferred()]
    const act: Act = async (answer) => {
      const held = answer()
      ready.resolve()
      await released.promise
      return held
    }
    this.ordered.push({ on, act })
    return { isReady: ready.promise, release: () => released.resolve() }
  }

  meet(asked: string, answer: () => unknown): unknown {
    const index = this.ordered.findIndex(({ on }) => asked.includes(on))
    return index < 0 ? answer() : this.ordered.splice(index, 1)[0].act(answer)
  }
}
