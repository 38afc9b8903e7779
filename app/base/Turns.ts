/** One after the other. A failure reaches whoever asked for it, and holds up nobody. */
export class Turns {
  /** Ends, and never fails, with all that was asked for so far. */
  end: Promise<unknown> = Promise.resolve()

  take<Result>(act: () => Promise<Result>): Promise<Result> {
    const turn = this.end.then(act)
    this.end = turn.catch(() => {})
    return turn
  }
}
