/*
 * Figures of a whole multisport session, with converters that swap null and a default number in
 * the fields listed.
 */
import { nullToNumber, numberToNull, usualNullValues } from './numberNullValues'

/**
 * Stands before the class because its static members read the list as soon as the class is
 * defined.
 */
export const MultiSportsDetailInfoNumberNullValueList = usualNullValues<MultiSportsDetailInformationData>(
  'calorie',
  'pulse',
  'maxHeartRate',
  'minHeartRate',
  'stayTimeHrzone1',
  'stayTimeHrzone2',
  'stayTimeHrzone3',
  'stayTimeHrzone4',
  'stayTimeHrzone5',
  'trainingEffect',
  'trainingEffectId',
)

/** What was computed over a whole session. Several names differ from those of `WorkoutDetailInformationData`. */
export class MultiSportsDetailInformationData {
  calorie?: number | null
  /** On average. */
  pulse?: number | null
  maxHeartRate?: number | null
  minHeartRate?: number | null
  stayTimeHrzone1?: number | null
  stayTimeHrzone2?: number | null
  stayTimeHrzone3?: number | null
  stayTimeHrzone4?: number | null
  stayTimeHrzone5?: number | null
  trainingEffect?: number | null
  trainingEffectId?: number | null

  /**
   * Both directions use one list, so a field added there is converted both ways.
   */
  static readonly nullValueToNumberDefaultValue = nullToNumber(MultiSportsDetailInfoNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(MultiSportsDetailInfoNumberNullValueList)
}
