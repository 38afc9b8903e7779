/*
 * Holds a birth date while it is picked from lists of years, months and days. Each list has one
 * empty entry; indexOf tells where a list stands and choose takes over the entry at an index. The
 * buttons get a function instead of a value, because choose replaces the date object.
 */
import { DateTime } from '@/base/dates'
import { translate } from '@/base/translation'
import { DateOfBirthRelated } from '@/domain/entity/constant/settings'
import type { BirthDate, InputDialog } from '@/domain/usecase/shared/dialog/inputDialogs'
import type { DialogButton } from '@/domain/usecase/shared/dialog/openDialog'

interface Choice {
  readonly label: string
  readonly value: number | null
}

/** Whoever hasn't chosen yet begins where most people find theirs near. */
const USUAL_AGE = 35

/** Nothing chosen stands at that place. */
const list = (length: number, choice: (index: number) => Choice, nothingAt = 0): readonly Choice[] =>
  Array.from({ length }, (_, index) => choice(index)).toSpliced(nothingAt, 0, { label: '-', value: null })
const number = (value: number): Choice => ({ label: String(value), value })

export class InputBirthDateDialogController {
  readonly buttons: readonly DialogButton[]
  readonly choices: Readonly<Record<keyof BirthDate, readonly Choice[]>>
  private birthDate: BirthDate

  constructor({ data, buttons }: InputDialog<BirthDate | null, BirthDate>) {
    // A copy, so the caller's data stays as it was.
    this.birthDate = { ...(data ?? { year: null, month: null, date: null }) }
    this.buttons = buttons(() => this.birthDate)
    // parseInt stops at the first character that is no digit, which leaves the year of the minimum
    // date.
    const [newest, oldest] = [DateTime.local().year, parseInt(DateOfBirthRelated.MIN_DATE)]
    // Without a year the empty entry sits at index 35, behind 35 years; with one it is on top.
    // Month values count from 0, their labels from 1.
    this.choices = {
      year: list(newest - oldest + 1, (index) => number(newest - index), data?.year ? 0 : USUAL_AGE),
      month: list(12, (index) => ({ label: translate(`common.month.label.${index + 1}`), value: index })),
      date: list(31, (index) => number(index + 1)),
    }
  }

  indexOf(part: keyof BirthDate): number {
    const find = (wanted: number | null): number => this.choices[part].findIndex(({ value }) => value === wanted)
    const index = find(this.birthDate[part])
    // A value that its list lacks shows as the empty entry, while birthDate keeps it.
    return index < 0 ? find(null) : index
  }

  choose(part: keyof BirthDate, index: number): void {
    this.birthDate = { ...this.birthDate, [part]: this.choices[part][index].value }
  }
}
