/*
 * Marks where a leg starts, with converters for null in `index` and `event`; `MultiSportsGpsData`
 * runs them over each entry of its `eventIndex`.
 */
import { nullToNumber, numberToNull, usualNullValues } from './numberNullValues'
import type { WorkoutEvent } from './workoutDefine'

export const MultiSportsEventIndexNumberNullValueList = usualNullValues<MultiSportsEventIndex>('index', 'event')

/** At which point of a session's track a leg starts. */
export class MultiSportsEventIndex {
  index?: number | null
  event?: WorkoutEvent | null

  static readonly nullValueToNumberDefaultValue = nullToNumber(MultiSportsEventIndexNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(MultiSportsEventIndexNumberNullValueList)
}
