import type { Value } from './plot'

/** Seconds, and minutes too. */
const SPANS = [1, 2, 3, 5, 10, 20, 30]

/** A round number of minutes between the ticks of an axis that counts time. */
export class TimeTickValuesUtil {
  /** For about six ticks over so many minutes. */
  static graphTickValuesSpan(minutes: Value): number | undefined {
    return spanFor(minutes, 6)
  }

  static graphTickValuesHalfSpan(minutes: Value): number | undefined {
    return spanFor(minutes, 3)
  }

  /** The end of the range gets no tick. */
  static graphTickValueCount(minutes: Value, span: Value): number | undefined {
    // 25 s in spans of 5 s are a little more than 5 when both are counted in minutes.
    return minutes && span ? Math.ceil(Number((minutes / span).toFixed(6))) : undefined
  }
}

function spanFor(minutes: Value, count: number): number | undefined {
  if (typeof minutes !== 'number') return undefined
  const fitting = (range: number) => SPANS.find((span) => range <= span * count)
  const seconds = fitting(minutes * 60)
  return seconds ? seconds / 60 : (fitting(minutes) ?? hoursFor(minutes / 60, count) * 60)
}

const hoursFor = (hours: number, count: number): number =>
  [1, 2, 3, 5].find((span) => hours <= span * count) ?? 10 * hoursFor(hours / 10, count)
