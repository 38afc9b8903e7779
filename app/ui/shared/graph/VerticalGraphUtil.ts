/*
 * Translates one option object into calls of the drawing functions in `./draw`. The caller first
 * fills in sizes, margins, domains and ranges, then stores the results of `getScaleX`, `getScaleY`
 * and `drawSvg` in `option.scale` and `option.svg`, because the later steps read them there.
 * `graphOf` turns the option into the measures that the shared functions expect, afresh at each
 * step, so changes made in between count.
 */
import { max, min } from 'd3-array'
import { followFingers } from '@/base/events'
import { add, addImage, drawAxisBelow, drawAxisBeside, drawBars, type Graph } from './draw'
import { removeImage } from './drawInto'
import type { GraphOption } from './GraphOption'
import { linear, linePath, runsOf, type Scale, type Value } from './plot'

type Holding<Field extends string> = { readonly [Name in Field]: Value }
type Touched = (finger: PointerEvent) => void

/** Draws graphs with upright bars, step by step as their option says. Later steps lie over earlier ones. */
export class VerticalGraphUtil {
  /**
   * Without a host the image goes into a div outside the page, so later steps still work but stay
   * unseen. An image already in the host is left there: call `removeSvg` before drawing again, or
   * two share one id.
   */
  static drawSvg({ id, svgId, width, height }: GraphOption): SVGSVGElement {
    return addImage(document.getElementById(id) ?? document.createElement('div'), { id: svgId, width, height })
  }

  static removeSvg(svgId: string): void {
    removeImage(svgId)
  }

  static getScaleX({ scale: { domain, range } }: GraphOption): Scale {
    return linear(domain.x, [range.x.left, range.x.right])
  }

  /**
   * Bottom comes first because pixels count downwards: with a range from 80 to 10 and a domain
   * from 0 to 7, the value 0 lies at 80 and 7 at 10.
   */
  static getScaleY({ scale: { domain, range } }: GraphOption): Scale {
    return linear(domain.y, [range.y.bottom, range.y.top])
  }

  /** Gives the path of a list, with a gap where there is no value. */
  static getDrawConstraint<X extends string, Y extends string>(xField: X, yField: Y, { scale }: GraphOption) {
    // The path of each run begins with its own move, so the pieces can be joined with nothing
    // between them.
    return (samples: readonly Holding<X | Y>[]): string =>
      runsOf({ samples, x: (sample) => sample[xField], y: (sample) => sample[yField] }, scale)
        .map(linePath)
        .join('')
  }

  static drawAxisX(kind: string, option: GraphOption): void {
    const { x } = option.axis
    // Given values win. Otherwise `ticks` is the number asked of the scale, which may return more
    // or fewer round values.
    const ticks = x.tickValues ?? option.scale.x.ticks(x.ticks)
    const axis = drawAxisBelow(graphOf(option), {
      ticks,
      // The kind stands second here and third for a vertical axis, with null in the other place,
      // so one formatter can tell which axis asks.
      text: (value) => x.tickFormat(value, kind, null, option),
      length: x.innerTickSize,
      ends: x.outerTickSize,
      gap: x.tickPadding,
    })
    const labels = [...axis.querySelectorAll<SVGTextElement>('.tick text')]
    drawUnit(axis, x.unit)
    labels.forEach((label, index) => x.changeTickFunc?.(ticks[index], index, label, option))
  }

  static drawAxisY(kind: string, position: 'left' | 'right', option: GraphOption): void {
    const y = option.axis.y[position]
    const axis = drawAxisBeside(
      graphOf(option),
      {
        ticks: y.tickValues ?? option.scale.y.ticks(y.ticks),
        text: (value) => y.tickFormat(value, null, kind, option),
        length: y.innerTickSize,
        ends: y.outerTickSize,
        gap: y.tickPadding,
      },
      position,
    )
    axis.id = `y-axis-${position}`
    drawUnit(axis, y.unit)
  }

  static drawStackedBarGraph(option: GraphOption): void {
    const { graphData, graph } = option
    // The outer list holds the series from the foot upwards, the inner one their bars. Colours are
    // matched by the position of the series.
    const series = graphData.map((points, index) => ({
      values: points.map(({ y }) => y),
      fill: graph.stack.color[index],
    }))
    // Left undefined, these fall back to 250 and 25 ms in `drawBars`. The delay must be a whole
    // number, since `drawBars` uses index times delay as an array index: bar 2 lands at 50.
    const { animationTime: time, animationDelay: apart } = graph
    // The first series places the bars of all, so every series must list the same x values in the
    // same order, and none may be longer than the first.
    const place = (index: number): number => graphData[0][index].x
    drawBars(graphOf(option), series, { width: graph.stack.width, class: graph.stack.class, time, apart, place })
  }

  static drawTodayBar({ svg, todayBar: { opacity, ...attributes } }: GraphOption): void {
    // What remains of `todayBar` besides the opacity becomes attributes of the rectangle under the
    // same names; null and undefined are left out.
    add(add(svg, 'g', { class: 'today-bar' }), 'rect', attributes).style.opacity = String(opacity)
  }

  /** Nothing is clipped until something refers to it. */
  static drawRectClip({ svg, clipPath: { id, width, height, translate } }: GraphOption): void {
    add(add(add(svg, 'defs'), 'clipPath', { id }), 'rect', { width, height, ...translate })
  }

  static drawHoverLine(option: GraphOption): SVGLineElement {
    // The position is a pixel of the image already and isn't scaled.
    const { position: x, opacity } = option.hoverLine
    const { top, base } = graphOf(option)
    const line = add(add(option.svg, 'g', { class: 'hover-line' }), 'line', { x1: x, x2: x, y1: top, y2: base })
    line.style.opacity = String(opacity)
    // Returned so that the caller can move or fade the line without drawing it again.
    return line
  }

  /** The page still scrolls up and down under the finger. */
  static addTouchEventListener(start: Touched, move: Touched, end: Touched, { svg }: GraphOption): void {
    // Of several fingers, `start` and `move` get the first.
    followFingers(svg, { start: ([finger]) => start(finger), move: ([finger]) => move(finger), end }, 'pan-y')
  }

  /**
   * Null, undefined and NaN are skipped. If nothing else is in the list the result is undefined,
   * which callers must handle before they build a domain from it.
   */
  static getMaxVal<Field extends string>(field: Field, list: readonly Holding<Field>[]): number | undefined {
    return max(list, (one): Value => one[field])
  }

  static getMinVal<Field extends string>(field: Field, list: readonly Holding<Field>[]): number | undefined {
    return min(list, (one): Value => one[field])
  }
}

/**
 * `right` and `base` are pixels from the left and top edges, not margins: a width of 200 with a
 * right margin of 20 gives 180. The spread adds the `x` and `y` scales.
 */
const graphOf = ({ svg, width, height, margin, scale }: GraphOption): Graph => ({
  image: svg,
  width,
  height,
  left: margin.left,
  right: width - margin.right,
  top: margin.top,
  base: height - margin.bottom,
  ...scale,
})

function drawUnit(axis: Element, { x, y, textAnchor, text }: GraphOption['axis']['x']['unit']): void {
  if (text) add(axis, 'text', { class: 'unit', x, y, style: `text-anchor: ${textAnchor}` }, text)
}
