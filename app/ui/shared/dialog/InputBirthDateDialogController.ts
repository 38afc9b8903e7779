import { DateTime } from '@/base/dates'
import { translate } from '@/base/translation'
import { DateOfBirthRelated } from '@/domain/entity/constant/settings'
import type { BirthDate, InputDialog } from '@/domain/usecase/shared/dialog/InputDialogs'
import type { DialogButton } from '@/domain/usecase/shared/dialog/openDialog'

interface Choice {
  readonly label: string
  readonly value: number | null
}

const list = (length: number, choice: (index: number) => Choice): readonly Choice[] => [
  { label: '-', value: null },
  ...Array.from({ length }, (_, index) => choice(index)),
]
const number = (value: number): Choice => ({ label: String(value), value })

export class InputBirthDateDialogController {
  readonly buttons: readonly DialogButton[]
  readonly choices: Readonly<Record<keyof BirthDate, readonly Choice[]>>
  private birthDate: BirthDate

  constructor({ data, buttons }: InputDialog<BirthDate | null, BirthDate>) {
    this.birthDate = { ...(data ?? { year: null, month: null, date: null }) }
    this.buttons = buttons(() => this.birthDate)
    const [newest, oldest] = [DateTime.local().year, parseInt(DateOfBirthRelated.MIN_DATE)]
    this.choices = {
      year: list(newest - oldest + 1, (index) => number(newest - index)),
      month: list(12, (index) => ({ label: translate(`common.month.label.${index + 1}`), value: index })),
      date: list(31, (index) => number(index + 1)),
    }
  }

  indexOf(part: keyof BirthDate): number {
    const index = this.choices[part].findIndex(({ value }) => value === this.birthDate[part])
    return Math.max(index, 0)
  }

  choose(part: keyof BirthDate, index: number): void {
    this.birthDate = { ...this.birthDate, [part]: this.choices[part][index].value }
  }
}
