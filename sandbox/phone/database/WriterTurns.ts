/** Writers take turns on the one database file; readers never wait. A turn lasts a statement or a whole unit. */
export class WriterTurns {
  private holder?: string
  private isAdvancing = false
  private readonly waiting: { page: string; start: () => void; timer: NodeJS.Timeout }[] = []

  /** A page may hold a unit open while it asks the watch and the web, so the limit is far above one request's. */
  constructor(private readonly limit = 180_000) {}

  /** The page that has a unit open goes on at once. */
  forStatement(page: string, write: () => void, tooLate: () => void): void {
    if (this.holder === page) return write()
    const start = () => {
      try {
        write()
      } finally {
        this.release(page)
      }
    }
    this.take(page, start, tooLate)
  }

  /** A second unit of the same page waits for its first to end, too. */
  forUnit(page: string, begin: () => void, tooLate: () => void): void {
    this.take(page, begin, tooLate)
  }

  release(page: string): void {
    if (this.holder !== page) return
    this.holder = undefined
    this.advance()
  }

  /** Forgets what a closed page still waited for. */
  drop(page: string): void {
    for (const waiting of this.waiting.filter((other) => other.page === page)) this.remove(waiting)
  }

  private take(page: string, start: () => void, tooLate: () => void): void {
    if (this.holder === undefined) {
      this.holder = page
      return start()
    }
    const waiting = { page, start, timer: setTimeout(() => (this.remove(waiting), tooLate()), this.limit) }
    this.waiting.push(waiting)
  }

  /** A statement gives its turn back while it starts: a loop, since thousands may wait behind a long unit. */
  private advance(): void {
    if (this.isAdvancing) return
    this.isAdvancing = true
    while (this.holder === undefined && this.waiting.length) {
      const next = this.waiting.shift()!
      clearTimeout(next.timer)
      this.holder = next.page
      next.start()
    }
    this.isAdvancing = false
  }

  private remove(waiting: (typeof this.waiting)[number]): void {
    clearTimeout(waiting.timer)
    this.waiting.splice(this.waiting.indexOf(waiting), 1)
  }
}
