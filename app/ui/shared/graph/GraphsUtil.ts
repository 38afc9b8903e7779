import type { DateType, HalcyxDate } from '@/domain/entity/graph/forScreens'
import type { Margin, Value } from './plot'
import type { SeriesName } from './seriesColours'

export enum ValueType {
  DATE,
}

type Format<Given> = (value: Given) => string | readonly string[]
type Side = 'upper' | 'lower' | null

/** What `drawFillGraph` and `drawStackBarGraph` draw, beside the values. */
export interface GraphSettings {
  readonly range: {
    readonly x: { readonly min: HalcyxDate; readonly max: HalcyxDate }
    /** `upper` and `lower` where the halves of a two-sided graph end at different values. */
    readonly y: { readonly min: number; readonly max: number; readonly upper?: number; readonly lower?: number }
  }
  readonly valueType: ValueType
  /** What one bar covers. */
  readonly dateType: DateType
  readonly margin: Margin
  /** So many regular ticks below a curve; each bar has its own. */
  readonly ticks: number
  /** Times that are written in a second line, and the values that are written. */
  readonly tickValues?: { readonly x?: readonly HalcyxDate[]; readonly y?: readonly number[] }
  /** For the regular ticks and for those of the second line. */
  readonly xFormat: Format<HalcyxDate> | readonly Format<HalcyxDate>[]
  readonly yFormat: Format<number> | readonly Format<number>[]
  /** Stands over the topmost value. */
  readonly unit?: string
  /** The mark of the present time. */
  readonly boundary?: { readonly date: HalcyxDate; readonly width: number }
  /** Between them a curve has its second colour. */
  readonly summary?: { readonly lower?: Value; readonly upper?: Value }
  /** The series by their names, from the foot of the bars outwards. */
  readonly colors?: readonly { readonly name: SeriesName; readonly direction?: Side }[]
  readonly goals?: readonly { readonly goal: Value; readonly direction?: Side }[] | null
  readonly barWidth?: number
  readonly axis?: { readonly x?: { readonly position?: AxisPlace } }
}

/** Moves what stands below a graph. `left` counts from the left edge of a bar; without it all stands in the middle. */
interface AxisPlace {
  readonly left?: number
  readonly top?: number
}

export interface GraphOptions extends Omit<GraphSettings, 'xFormat' | 'yFormat' | 'axis'> {
  readonly xFormat: readonly Format<HalcyxDate>[]
  readonly yFormat: readonly Format<number>[]
  readonly axis: { readonly x: { position: AxisPlace } }
}

export class GraphsUtil {
  static getOptions({ xFormat, yFormat, axis, ...settings }: GraphSettings): GraphOptions {
    return {
      ...settings,
      xFormat: [xFormat].flat(),
      yFormat: [yFormat].flat(),
      axis: { x: { position: axis?.x?.position ?? {} } },
    }
  }
}
