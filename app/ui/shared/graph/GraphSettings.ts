import type { DateType, HalcyxDate } from '@/domain/entity/graph/forScreens'
import type { Margin, Value } from './plot'
import type { SeriesName } from './seriesColours'

/** What the graphs of daily activity draw beside their values. */
export interface GraphSettings {
  readonly margin: Margin
  /** Where the field ends at the top. */
  readonly most: number
  /** What stands below the graph and beside it. */
  readonly writeDate: (date: HalcyxDate) => string
  readonly writeValue: (value: number) => string
  /** Those that are written. */
  readonly values?: readonly number[]
  /** Stands over the topmost value. */
  readonly unit?: string
  /** The mark of the present time. */
  readonly now?: { readonly date: HalcyxDate; readonly width: number }
}

export interface CurveSettings extends GraphSettings {
  readonly from: HalcyxDate
  readonly to: HalcyxDate
  /** Minutes from one tick to the next. */
  readonly step: number
  /** Times that are written in a second line. */
  readonly edges?: { readonly dates: readonly HalcyxDate[]; readonly write: (date: HalcyxDate) => string }
  /** Between them a curve has its second colour. */
  readonly limits?: { readonly lower: number; readonly upper: number }
}

export interface BarSettings extends GraphSettings {
  /** What one bar covers. */
  readonly dateType: DateType.HOUR | DateType.DAY
  readonly barWidth: number
  /** The series by their names, from the foot of the bars outwards; some hang down where a graph has two sides. */
  readonly series: readonly { readonly name: SeriesName; readonly hangs?: boolean }[]
  readonly goals?: readonly { readonly goal: Value; readonly hangs?: boolean }[]
}
