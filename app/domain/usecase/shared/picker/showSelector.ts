import { openDialog } from '@/domain/usecase/shared/dialog/openDialog'

/** One entry of a column. */
export interface Row<Value = unknown> {
  readonly text: string
  readonly value: Value
}

/** What the wheel selector is told. */
export interface SelectorRequest {
  /** The columns from left to right; each is a list around its one list of rows. */
  readonly items: readonly (readonly [rows: readonly Row[]])[]
  readonly defaultValueIndexes: readonly number[]
  /** The preselected text of each column by its position. */
  readonly defaultItems: Readonly<Record<string, string>>
  readonly positiveButtonText: string
  readonly negativeButtonText: string
  /** Which field of a row is shown. */
  readonly displayKey: 'text'
}

/** One entry for each column, with the position of the chosen row. */
export type SelectorAnswer = readonly { readonly index: number | string }[]

/** What the page of the wheel selector is given. */
export interface Selector {
  readonly request: SelectorRequest
  readonly confirm: (answer: SelectorAnswer) => void
}

/** Several wheels side by side, at the foot of the screen. */
export function showSelector(
  request: SelectorRequest,
  confirm: (answer: SelectorAnswer) => void,
  cancel: () => void,
): void {
  openDialog<Selector>(
    'wheel-selector',
    ({ end }) => ({ request, confirm: (answer) => end(() => confirm(answer))() }),
    { windowClass: 'sheet', isLight: true, whenDismissed: cancel },
  )
}
