import { numbers, pick, wheel, type Column } from './columns'
import type { Row } from './showSelector'
import { TimePickers } from './TimePickers'

declare module '@/base/registry' {
  interface Services {
    customPickerService: CustomPickerServiceImplement
  }
}

/** A text that stands between the wheels, or the rows of a wheel. */
export type ColumnSetting = string | { readonly options: readonly Row[]; readonly selectedIndex: number }

/** One entry for each column: the text itself, or what was chosen. */
export type CustomResult = readonly (string | { readonly value: unknown; readonly index: number })[]

/** Lets the user choose a value on wheels. Callbacks only hear of a choice, never of a cancel. */
export class CustomPickerServiceImplement extends TimePickers {
  /** From -9999 to 9999. */
  altitude(
    _min: number,
    _max: number,
    _interval: number,
    unit: string,
    value: number,
    callback: (value: number) => void,
  ): void {
    const sign = wheel(
      [
        { text: '-', value: -1 },
        { text: '+', value: 1 },
      ],
      value < 0 ? -1 : 1,
    )
    const digits = [1000, 100, 10, 1].map((place) => wheel(numbers(0, 9), Math.floor(Math.abs(value) / place) % 10))
    pick([2, sign, ...digits, unit, 1], (factor, ...chosen) => {
      const amount = Number(chosen.join(''))
      // There is no "-0" in a display.
      callback(amount && factor * amount)
    })
  }

  /** Wheels of the caller's own. The appearance names how many empty columns stand at the sides. */
  custom(
    columnSettingList: readonly ColumnSetting[],
    callback: (result: CustomResult) => void,
    appearance?: { readonly leftPad?: number | null; readonly rightPad?: number | null } | null,
  ): void {
    const columns = columnSettingList.map((setting) => (typeof setting === 'string' ? setting : choice(setting)))
    pick([appearance?.leftPad ?? 0, ...columns, appearance?.rightPad ?? 0], (...chosen) =>
      callback(columnSettingList.map((setting) => (typeof setting === 'string' ? setting : chosen.shift()!))),
    )
  }
}

function choice({ options, selectedIndex }: Exclude<ColumnSetting, string>): Column<{ value: unknown; index: number }> {
  const rows = options.map(({ text, value }, index) => ({ text, value: { value, index } }))
  return { rows, index: selectedIndex, item: options[selectedIndex].text }
}
