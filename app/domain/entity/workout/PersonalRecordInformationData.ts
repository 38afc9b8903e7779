import { parseDate, type DateTime } from '@/base/dates'
import type { Json } from '@/base/JSONConverter'
import type { PersonalRecordEvent, PersonalRecordKind } from '@/domain/entity/constant/medalsAndPlans'
import { readRecord } from '@/domain/entity/readRecord'
import { nullToNumber, numberToNull, usualNullValues, WORKOUT_NUMBER_NULL_VALUE } from './numberNullValues'

export const PERSONAL_RECORD_NUMBER_NULL_VALUE = WORKOUT_NUMBER_NULL_VALUE
export const PersonalRecordNumberNullValueList = usualNullValues<PersonalRecordInformationData>(
  'event',
  'achievedValue',
  'achievedValueCentisecond',
  'swimAchievedValue',
  'timeAchievedValue',
  'timeAchievedValueCentisecond',
  'distanceAchievedValue',
  'kindPriority',
  'displayOrder',
)

/** A medal. The web awards them. */
export class PersonalRecordInformationData {
  id?: string | null
  kind?: PersonalRecordKind | null
  event?: PersonalRecordEvent | null
  /** The user has seen its announcement. */
  read?: boolean | null
  /** The workout or session that won it, by its id on the web. */
  workoutResId?: string | null
  /** Metres, seconds or steps, by kind. */
  achievedValue?: number | null
  achievedValueCentisecond?: number | null
  achievedDatetime?: DateTime | null
  swimAchievedValue?: number | null
  /** Its ranks within the sport are given when it is stored locally. */
  kindPriority?: number | null
  displayOrder?: number | null
  timeAchievedValue?: number | null
  timeAchievedValueCentisecond?: number | null
  distanceAchievedValue?: number | null
  etag?: string | null

  static fromJSON(this: void, json: Json): PersonalRecordInformationData | null {
    return readRecord(new PersonalRecordInformationData(), json, { achievedDatetime: parseDate })
  }

  static readonly nullValueToNumberDefaultValue = nullToNumber(PersonalRecordNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(PersonalRecordNumberNullValueList)
}
