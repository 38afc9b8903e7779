/**
 * Steps, calories and distance of one hour, held in a day's `hourItems`.
 */
export class ActivityInformationHourData {
  hour?: number | null
  totalCalorieOut?: number | null
  steps?: number | null
  /** Metres. */
  estimateDistance?: number | null
}
