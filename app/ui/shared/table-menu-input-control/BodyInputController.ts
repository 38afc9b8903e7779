import { UnitSystem } from '@/domain/entity/constant/settings'
import type { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'

/** What the page around a body input binds. Values are metric, whatever the fields show. */
export interface BodyInputBindings {
  readonly in: number | null
  readonly unitSystem: UnitSystem
  /** Hears of every entry. While there is a message it must not be used. */
  readonly outAction: (value: number | null) => void
  /** The message for what is wrong with the entry, or null. */
  readonly showResult: (message: string | null) => void
}

export interface BodyField {
  readonly id: string
  readonly model: InputTypeNumberElementModel
  readonly unit: string
  readonly placeholder: string
  readonly typed: () => void
}

/** A measure of the body, entered in the user's units and kept in metric ones. */
export abstract class BodyInputController {
  protected model: number | null = null
  /** Something is entered, but it can't be used. */
  isWrong = false

  constructor(private readonly bindings: BodyInputBindings) {}

  abstract get fields(): readonly BodyField[]

  get isUnitSystemMetric(): boolean {
    return this.bindings.unitSystem !== UnitSystem.YARDPOND
  }

  inChanged(): void {
    this.model = this.bindings.in
    this.unitSystemChanged()
  }

  unitSystemChanged(): void {
    this.updateInputElement()
    this.updateValidateResult()
  }

  protected edited(model: number | null): void {
    this.model = model
    this.updateValidateResult()
    this.bindings.outAction(model)
  }

  protected abstract updateInputElement(): void
  protected abstract validate(): string | null

  private updateValidateResult(): void {
    const problem = this.validate()
    this.isWrong = problem !== null && this.fields.some(({ model }) => !model.isNull)
    this.bindings.showResult(problem)
  }
}
