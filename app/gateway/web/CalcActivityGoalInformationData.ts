/** Who wants to weigh how much, and when. */
export class CalcActivityGoalInformationData {
  days?: number | null
  /** Kilograms. */
  baseWeight?: number | null
  goalWeight?: number | null
  dateOfBirth?: string | null
  timeZone?: string | null
  physicalActivityLevel?: number | null
  /** Centimetres. */
  height?: number | null
  /** 1 for a man, 2 for everybody else. */
  sex?: number | null
}
