import { writeDecimal } from '@/base/translation'

/** What stands in a field for a number. The text stays as it is typed, since its length and decimals are judged too. */
export class InputTypeNumberElementModel {
  typed = ''

  /** The text with plain digits and a point, whatever the keyboard writes. */
  get text(): string {
    return this.typed.trim().normalize('NFKC').replace(',', '.')
  }

  /** Null for an empty field, absent for text that is no number. */
  get value(): number | null | undefined {
    if (!this.text) return null
    return /^-?(\d+\.?\d*|\.\d+)$/.test(this.text) ? Number(this.text) : undefined
  }

  set value(value: number | null | undefined) {
    this.typed = writeDecimal(value ?? '')
  }

  get isNull(): boolean {
    return this.value === null
  }

  get isNaN(): boolean {
    return this.value === undefined
  }

  get isEmpty(): boolean {
    return this.isNull || this.isNaN
  }
}
