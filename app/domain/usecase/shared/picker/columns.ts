import { translate } from '@/base/translation'
import { showSelector, type Row, type SelectorRequest } from './showSelector'

/** What an empty column holds. */
export const DUMMY_TEXT = ' '

/** A wheel, and where it stands at first. */
export interface Column<Value = unknown> {
  readonly rows: readonly Row<Value>[]
  readonly index: number
  /** The text with which it is preselected; it may be none of its rows. */
  readonly item: string
  /** Shows a text between the wheels, and nobody asks what was chosen. */
  readonly isStill?: boolean
}

/** A column, a text that stands still, or a number of empty columns. */
export type Part<Value = unknown> = Column<Value> | string | number

export const padded = (value: number, digits = 2): string => String(value).padStart(digits, '0')

/** Numbers with that many digits at least. */
export function numbers(min: number, max: number, step = 1, digits = 1): Row<number>[] {
  const rows: Row<number>[] = []
  for (let value = min; value <= max; value += step) rows.push({ text: padded(value, digits), value })
  return rows
}

/** Stands at the row with that number, or at the first where none has it. */
export function wheel(rows: readonly Row<number>[], value: number, item?: string): Column<number> {
  const index = Math.max(
    rows.findIndex((row) => row.value === value),
    0,
  )
  return { rows, index, item: item ?? rows[index].text }
}

export const still = (text: string, item = text): Column => ({
  rows: [{ text, value: text }],
  index: 0,
  item,
  isStill: true,
})

/** Hands over what was chosen on the wheels, from left to right. Who cancels chooses nothing. */
export function pick<Value>(parts: readonly Part<Value>[], done: (...chosen: Value[]) => void): void {
  const columns = parts.flatMap((part): Column[] => {
    if (typeof part === 'number') return Array.from({ length: part }, () => still(DUMMY_TEXT))
    return [typeof part === 'string' ? still(part) : part]
  })
  showSelector(
    writeRequest(columns),
    (answer) => {
      const chosen = columns.flatMap(({ isStill, rows }, place) =>
        isStill ? [] : [rows[Number(answer[place].index)].value as Value],
      )
      done(...chosen)
    },
    () => {},
  )
}

const writeRequest = (columns: readonly Column[]): SelectorRequest => ({
  items: columns.map(({ rows }) => [rows]),
  defaultValueIndexes: columns.map(({ index }) => index),
  defaultItems: Object.fromEntries(columns.map(({ item }, place) => [place, item])),
  positiveButtonText: translate('STR_DEVSET_BUTTON_OK'),
  negativeButtonText: translate('STR_DEVSET_BUTTON_CANCEL'),
  displayKey: 'text',
})
