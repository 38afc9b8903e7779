import { joined } from '@/base/joined'
import { pick, type Column } from './columns'
import * as numberPickers from './numberPickers'
import type { Row } from './showSelector'
import * as timePickers from './timePickers'

declare module '@/base/registry' {
  interface Services {
    customPickerService: CustomPickerServiceImplement
  }
}

/** A text that stands between the wheels, or the rows of a wheel. */
export type ColumnSetting = string | { readonly options: readonly Row[]; readonly selectedIndex: number }

/** One entry for each column: the text itself, or what was chosen. */
export type CustomResult = readonly (string | { readonly value: unknown; readonly index: number })[]

const pickers = { ...numberPickers, ...timePickers }

/** Lets the user choose a value on wheels. Callbacks only hear of a choice, never of a cancel. */
export class CustomPickerServiceImplement extends joined(class {}, () => pickers) {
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
