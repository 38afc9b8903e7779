/** How far a workout plan had come at the end of a day. */
export class ResultDistanceDetailInformationData {
  date!: string
  /** Metres since the first day of the plan. */
  distance!: number
}
