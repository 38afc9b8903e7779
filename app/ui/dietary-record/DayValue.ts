import type { DateTime } from '@/base/dates'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'
import { checkNumberField, type NumberLimits } from '@/ui/shared/table-menu-input-control/checkNumberField'

/** How one kind of value is shown, judged and kept. */
interface Ways<Stored> {
  /** The key of its name. */
  readonly title: string
  readonly limits: () => NumberLimits
  readonly get: (userId: string, day: DateTime) => Promise<Stored | null>
  readonly set: (userId: string, value: Stored) => Promise<Stored>
  readonly remove: (userId: string, value: Stored) => Promise<void>
  /** As the user reads it. */
  readonly shown: (value: Stored | null) => number | null
  readonly stored: (shown: number) => Partial<Stored>
}

/** What somebody measures once a day: the number in its field, and what is stored. */
export class DayValue<Stored extends { date?: string | null }> {
  readonly model = new InputTypeNumberElementModel()
  private known: Stored | null = null

  constructor(private readonly ways: Ways<Stored>) {}

  get isChanged(): boolean {
    return this.model.value !== this.ways.shown(this.known)
  }

  /** Only of what was entered; an empty field means that nothing shall be stored. */
  get problem(): string | null {
    return this.model.isNull || !this.isChanged
      ? null
      : checkNumberField(this.model, this.ways.title, this.ways.limits())
  }

  /** Shows it when what is returned is called, unless somebody was quicker to type. */
  async read(userId: string, day: DateTime): Promise<() => void> {
    const { typed } = this.model
    const known = await this.ways.get(userId, day)
    return () => {
      this.known = known
      if (this.model.typed === typed) this.reset()
    }
  }

  reset(): void {
    this.model.value = this.ways.shown(this.known)
  }

  /** Another phone may have changed meanwhile what nobody has touched here. */
  async save(userId: string, date: string): Promise<void> {
    if (!this.isChanged) return
    const { ways, known } = this
    const { value } = this.model
    if (typeof value === 'number') {
      this.known = await ways.set(userId, { ...(known ?? { date }), ...ways.stored(value) } as Stored)
    } else if (known) {
      await ways.remove(userId, known)
      this.known = null
    }
  }
}
