/*
 * Asks for a birth date in a loop: the entry is judged, and a wrong one is explained and offered
 * again. The promise stays open through all rounds and settles on a possible date or on cancel.
 */
import { DateTime, localDate } from '@/base/dates'
import { after } from '@/base/timers'
import { translate } from '@/base/translation'
import { DateOfBirthRelated } from '@/domain/entity/constant/settings'
import type { BirthDate } from './inputDialogs'
import type { ModalDialogServiceImplement } from './ModalDialogServiceImplement'

type Dialogs = Pick<ModalDialogServiceImplement, 'inputBirthDateDialogOpen' | 'validationErrorDialogOpen'>

/** Until the message has gone and the wheels may come again. */
const DIALOG_WAIT = 500

/** Asks until it is a day on which somebody can have been born. Null when the user turns it down. */
export function askBirthDate(dialogs: Dialogs, known: DateTime | null | undefined): Promise<DateTime | null> {
  return new Promise((resolve) => {
    const ask = (preset: BirthDate | null): void =>
      dialogs.inputBirthDateDialogOpen(preset, () => resolve(null), 'BTN_CANCEL', judge, 'BTN_OK')
    const judge = (entered: BirthDate): void => {
      const date = dateOf(entered)
      const problem = date ? problemOf(date) : 'EMSG_VALIDATION_INVALID_DATE'
      if (!problem) return resolve(date)
      // The form returns with what was entered, so the user corrects it instead of starting anew.
      dialogs.validationErrorDialogOpen(translate(problem), () => after(DIALOG_WAIT, () => ask(entered)))
    }
    // The dialog counts months from 0, DateTime from 1: March is 3 here and goes in as 2.
    ask(known ? { year: known.year, month: known.month - 1, date: known.day } : null)
  })
}

function dateOf({ year, month, date }: BirthDate): DateTime | null {
  if (year === null || month === null || date === null) return null
  // Year 2001, month 1, date 31 would be 31 February, which is invalid and gives null.
  const day = DateTime.local(year, month + 1, date)
  return day.isValid ? day : null
}

function problemOf(date: DateTime): string | null {
  const isPossible = date >= localDate(DateOfBirthRelated.MIN_DATE)! && date <= DateTime.local()
  return isPossible ? null : 'EMSG_VALIDATION_DATE_RANGE'
}
