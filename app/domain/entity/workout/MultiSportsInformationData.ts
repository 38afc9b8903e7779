import { parseDate } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import { readRecord } from '@/domain/entity/readRecord'
import { AnyWorkoutData, commonNullValues } from './AnyWorkoutData'
import { nullToNumber, numberToNull, type NumberNullValueList } from './numberNullValues'

export const MultiSportsInfoNumberNullValueList: NumberNullValueList<MultiSportsInformationData> = commonNullValues

/** A whole multisport session. Its legs are workouts of their own, and it has no sport itself. */
export class MultiSportsInformationData extends AnyWorkoutData {
  /** In the local database; 0 or null until it is there. */
  multiSportsId?: number | null

  static fromJSON(this: void, json: Json): MultiSportsInformationData | null {
    return readRecord(new MultiSportsInformationData(), json, { startDateTime: parseDate, endDateTime: parseDate })
  }

  static readonly nullValueToNumberDefaultValue = nullToNumber(MultiSportsInfoNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(MultiSportsInfoNumberNullValueList)
}
