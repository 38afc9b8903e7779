import { Turns } from './Turns'

/**
 * For what is read from a slow web and changed there: whoever changes it has the last word. Nobody reads it before the
 * changes so far have ended, and an answer that a change has overtaken is asked for anew.
 */
export class LastWord {
  private readonly changes = new Turns()

  async read<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
    const { end } = this.changes
    await end
    const answer = await ask()
    return end === this.changes.end ? answer : this.read(ask)
  }

  change<Answer>(send: () => Promise<Answer>): Promise<Answer> {
    return this.changes.take(send)
  }
}
