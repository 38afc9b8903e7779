/** The VO2max of a day, and the times in which races could be run with it. */
export class BodyConditionVo2MaxData {
  date?: string | null
  /** Tenths. */
  vo2Max?: number | null
  fiveKm?: number | null
  tenKm?: number | null
  half?: number | null
  full?: number | null
}
