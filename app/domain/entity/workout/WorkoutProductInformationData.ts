import { nullToNumber, numberToNull, usualNullValues } from './numberNullValues'

export const WorkoutProductNumberNullValueList = usualNullValues<WorkoutProductInformationData>(
  'targetHRZone1Upper',
  'targetHRZone1Lower',
  'targetHRZone2Upper',
  'targetHRZone2Lower',
  'targetHRZone3Upper',
  'targetHRZone3Lower',
  'targetHRZone4Upper',
  'targetHRZone4Lower',
  'targetHRZone5Upper',
  'targetHRZone5Lower',
)

/** The watch that measured a workout, and the heart-rate zones that were set on it. */
export class WorkoutProductInformationData {
  /** The model as users know it. */
  modelType?: string | null
  /** A name of `ModelTypeDefine`. */
  productCode?: string | null
  fwVersion?: string | null
  targetHRZone1Upper?: number | null
  targetHRZone1Lower?: number | null
  targetHRZone2Upper?: number | null
  targetHRZone2Lower?: number | null
  targetHRZone3Upper?: number | null
  targetHRZone3Lower?: number | null
  targetHRZone4Upper?: number | null
  targetHRZone4Lower?: number | null
  targetHRZone5Upper?: number | null
  targetHRZone5Lower?: number | null

  static readonly nullValueToNumberDefaultValue = nullToNumber(WorkoutProductNumberNullValueList)
  static readonly numberDefaultValueToNullValue = numberToNull(WorkoutProductNumberNullValueList)
}
