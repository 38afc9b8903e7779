/**
 * For what is read from a slow web and changed there: whoever changes it has the last word. Nobody reads it before the
 * changes so far have ended, and an answer that a change has overtaken is asked for anew.
 */
export class LastWord {
  private last: Promise<unknown> = Promise.resolve()

  async read<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
    const { last } = this
    await last
    const answer = await ask()
    return last === this.last ? answer : this.read(ask)
  }

  change<Answer>(send: () => Promise<Answer>): Promise<Answer> {
    const change = this.last.then(send)
    this.last = change.catch(() => {})
    return change
  }
}
