/*
 * Hands out empty option trees for graphs and declares the service's type in the registry. Callers
 * fill in sizes, domains and ranges before anything can be drawn.
 */
import type { AxisDetailOption, GraphOption } from './GraphOption'

declare module '@/base/registry' {
  interface Services {
    verticalGraphSharedService: VerticalGraphSharedServiceImplement
  }
}

export class VerticalGraphSharedServiceImplement {
  /** A tree of its own for each drawing, still without a value. */
  getGraphOptionInstance(): GraphOption {
    // A function rather than one shared object, so that the three axes don't write into the same
    // `unit`.
    const axis = () => ({ unit: {} }) as AxisDetailOption
    return {
      margin: {},
      scale: { domain: {}, range: { x: {}, y: {} } },
      axis: { x: axis(), y: { left: axis(), right: axis() } },
      graph: { stack: {} },
      clipPath: { translate: {} },
      hoverLine: {},
      todayBar: {},
      other: { almighty: {} },
    } as GraphOption
  }
}
