/** The weight of a day. */
export class BodyConditionWeightData {
  id?: string | null
  date?: string | null
  /** Kilograms. */
  bodyWeight?: number | null
  etag?: string | null
}
