import type { AppEvents } from './AppEvents'

type Name = keyof AppEvents
type Listener = (...values: never) => void

/**
 * `AppEvents` go along the tree of what is shown: `emit` from the sender up to the page, `broadcast` from the sender down to
 * everything inside it. Both deliver before they return.
 */
export class Scope {
  private readonly listeners = new Map<Name, Listener[]>()
  private readonly children = new Set<Scope>()

  constructor(private parent?: Scope) {
    parent?.children.add(this)
  }

  on<Event extends Name>(event: Event, act: (...values: AppEvents[Event]) => void): () => void {
    const listeners = this.listeners.get(event) ?? []
    this.listeners.set(event, [...listeners, act])
    return () =>
      this.listeners.set(
        event,
        (this.listeners.get(event) ?? []).filter((other) => other !== act),
      )
  }

  emit<Event extends Name>(event: Event, ...values: AppEvents[Event]): void {
    this.deliver(event, values)
    this.parent?.emit(event, ...values)
  }

  broadcast<Event extends Name>(event: Event, ...values: AppEvents[Event]): void {
    this.deliver(event, values)
    for (const child of this.children) child.broadcast(event, ...values)
  }

  /** Nothing that happens later reaches a screen that has gone, and nothing comes from it. */
  end(): void {
    this.parent?.children.delete(this)
    this.parent = undefined
    this.children.clear()
    this.listeners.clear()
  }

  private deliver(event: Name, values: unknown[]): void {
    for (const act of this.listeners.get(event) ?? []) {
      try {
        act(...(values as never))
      } catch (error) {
        console.error(`A listener of "${event}" failed`, error)
      }
    }
  }
}

/** The scope of the whole page. */
export const rootScope = new Scope()
