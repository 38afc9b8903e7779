/*
 * Holds two number fields for a distance range, whose unit, limits and messages come from a
 * strategy. typed pulls an entry into the limits, and findProblem runs when a button reads the
 * result. A field's value is null when it is empty and undefined when its text is no number; only
 * the second can be a problem among the two.
 */
import type { DistanceRange, DistanceRangeStrategy, InputDialog } from '@/domain/usecase/shared/dialog/inputDialogs'
import type { DialogButton } from '@/domain/usecase/shared/dialog/openDialog'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'

type End = keyof DistanceRange
type Data = DistanceRange & { readonly strategy: DistanceRangeStrategy }
export type DistanceRangeInput = InputDialog<Data, DistanceRange & { problem: string | null }>

export class InputDistanceRangeDialogController {
  readonly buttons: readonly DialogButton[]
  readonly fields: Readonly<Record<End, InputTypeNumberElementModel>>
  private readonly strategy: DistanceRangeStrategy

  constructor({ data, buttons }: DistanceRangeInput) {
    this.strategy = data.strategy
    this.fields = { minDistance: filled(data.minDistance), maxDistance: filled(data.maxDistance) }
    // The problem goes along with the values; nothing here holds them back.
    this.buttons = buttons(() => ({
      minDistance: this.fields.minDistance.value,
      maxDistance: this.fields.maxDistance.value,
      problem: this.findProblem(),
    }))
  }

  get unit(): string {
    return this.strategy.unitString()
  }

  /** What is typed never leaves the range that the unit allows. */
  typed(end: End): void {
    const field = this.fields[end]
    const { value } = field
    const { min, max } = this.strategy.valueRange()
    // Setting the value replaces the text too, 1500 becoming 999.999 under that maximum, so an
    // entry within the limits is left as typed.
    if (typeof value === 'number' && (value < min || value > max)) field.value = Math.min(Math.max(value, min), max)
  }

  clear(end: End): void {
    this.fields[end].value = null
  }

  private findProblem(): string | null {
    // minDistance was put in first, so its problem is told before that of maxDistance.
    for (const field of Object.values(this.fields)) {
      const { value, text } = field
      const problem = value === null ? null : this.strategy.validate(value, text)
      if (problem) return problem
    }
    return null
  }
}

function filled(value: number | null | undefined): InputTypeNumberElementModel {
  const field = new InputTypeNumberElementModel()
  field.value = value
  return field
}
