import type { WeekdayId } from '@/domain/entity/constant/settings'
import type { Margin, Range, Scale, Value } from './plot'

/**
 * What one drawing by `VerticalGraphUtil` needs. An operation reads only what it names, and whoever draws fills in
 * that much.
 */
export interface GraphOption {
  /** The element in which the image stands, and the image's own id. */
  id: string
  svgId: string
  width: number
  height: number
  /** Series from the bottom of the stack up, all equally long. */
  graphData: readonly (readonly StackPoint[])[]
  svg: SVGSVGElement
  readonly margin: { -readonly [Side in keyof Margin]: number }
  readonly scale: ScaleOption
  readonly axis: {
    readonly x: AxisDetailOption
    readonly y: { readonly left: AxisDetailOption; readonly right: AxisDetailOption }
  }
  readonly graph: {
    /** Milliseconds in which a bar grows, and by which each begins after the one before. */
    animationTime: number
    animationDelay: number
    readonly stack: { width: number; class: string; color: readonly string[] }
  }
  readonly clipPath: { id: string; width: number; height: number; readonly translate: { x: number; y: number } }
  readonly hoverLine: { position: number; opacity: number }
  readonly todayBar: Record<'x' | 'y' | 'width' | 'height' | 'rx' | 'ry' | 'opacity', number> & { fill: string }
  /** For the caller's own label functions. */
  readonly other: {
    filter: unknown
    translate: (key: string) => string
    language: string
    weekdayId: WeekdayId
    readonly almighty: Record<string, unknown>
  }
}

export interface StackPoint {
  readonly x: number
  readonly y: Value
}

interface ScaleOption {
  x: Scale
  y: Scale
  /** The values at the ends. */
  readonly domain: { x: Range; y: Range }
  /** The pixels at the ends. */
  readonly range: { readonly x: { left: number; right: number }; readonly y: { top: number; bottom: number } }
}

export interface AxisDetailOption {
  /** Out of the field, or into it where it is negative. */
  innerTickSize: number
  outerTickSize: number
  tickPadding: number
  /** About so many, where no values are given. */
  ticks?: number
  tickValues?: readonly number[]
  tickFormat: (value: number, xKind: string | null, yKind: string | null, option: GraphOption) => string
  /** May write the label anew once the axis stands; only below the field. */
  changeTickFunc?: (value: number, index: number, label: SVGTextElement, option: GraphOption) => void
  readonly unit: { x: number; y: number; textAnchor: 'start' | 'middle' | 'end'; text?: string }
}
