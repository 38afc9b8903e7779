type Settled<Value, Result> = ((value: Value) => Result | PromiseLike<Result>) | null

/**
 * A promise that also reports how far it is: the third callback of `then` hears every notice, in order and before the
 * outcome. Notices run through a chain of promises like its outcome does; each callback's answer goes on to the next.
 */
export class ProgressPromise<Value, Notice = unknown> extends Promise<Value> {
  private followers?: ((notice: Notice) => void)[]

  override then<Next = Value, Rescued = never>(
    resolved?: Settled<Value, Next>,
    rejected?: Settled<unknown, Rescued>,
    notified?: ((notice: Notice) => unknown) | null,
  ): ProgressPromise<Next | Rescued, Notice> {
    const following = <Given, Result>(settle: Settled<Given, Result> | undefined) =>
      settle && ((given: Given) => next.follow(settle(given)))
    const next = super.then(following(resolved), following(rejected)) as ProgressPromise<Next | Rescued, Notice>
    ;(this.followers ??= []).push((notice) => next.notify((notified ? notified(notice) : notice) as Notice))
    return next
  }

  notify(notice: Notice): void {
    for (const follower of this.followers ?? []) {
      try {
        follower(notice)
      } catch (error) {
        console.error('A listener of progress notices failed', error)
      }
    }
  }

  /** Passes on the notices of a promise that decides the outcome of this one. */
  follow<Source>(source: Source): Source {
    if (source instanceof ProgressPromise) (source.followers ??= []).push((notice) => this.notify(notice))
    return source
  }
}

/** The sender's side of a `ProgressPromise`. */
export class Deferred<Value = void, Notice = unknown> {
  readonly promise: ProgressPromise<Value, Notice>
  private fulfil!: (value: Value | PromiseLike<Value>) => void
  private refuse!: (reason?: unknown) => void
  private settled = false

  constructor() {
    this.promise = new ProgressPromise<Value, Notice>((resolve, reject) => {
      this.fulfil = resolve
      this.refuse = reject
    })
  }

  resolve(value: Value | PromiseLike<Value>): void {
    if (this.settled) return
    this.settled = true
    this.fulfil(this.promise.follow(value))
  }

  reject(reason?: unknown): void {
    this.settled = true
    this.refuse(reason)
  }

  /**
   * Heard as soon as the running code has ended, so that whoever is only now being given the promise misses nothing. A
   * notice after the outcome reaches nobody.
   */
  notify(notice: Notice): void {
    if (!this.settled) queueMicrotask(() => this.promise.notify(notice))
  }
}

/** Work that tells how far it is while it goes on. */
export function reporting<Value, Notice>(
  work: (notify: (notice: Notice) => void) => Promise<Value>,
): ProgressPromise<Value, Notice> {
  const deferred = new Deferred<Value, Notice>()
  work((notice) => deferred.notify(notice)).then(
    (value) => deferred.resolve(value),
    (error) => deferred.reject(error),
  )
  return deferred.promise
}
