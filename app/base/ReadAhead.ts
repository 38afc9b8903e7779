import { drawAfter } from './redraw'

/** What the next screen shows first, read while it is on its way: a slow phone then draws one picture less. */
export class ReadAhead<Answer> {
  private last?: { found?: Answer }

  constructor(private readonly read: () => Promise<Answer>) {}

  /** Whoever finds nothing reads it anew, and tells of a failure. */
  begin(): void {
    const run: { found?: Answer } = (this.last = {})
    drawAfter(
      this.read().then(
        (found) => void (run.found = found),
        () => {},
      ),
    )
  }

  /** If it has come. What arrives later is old by the time that somebody comes back. */
  take(): Answer | undefined {
    const found = this.last?.found
    this.last = undefined
    return found
  }
}
