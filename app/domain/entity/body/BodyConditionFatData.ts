/** The body fat of a day. */
export class BodyConditionFatData {
  id?: string | null
  date?: string | null
  /** Percent. */
  bodyFat?: number | null
  etag?: string | null
}
