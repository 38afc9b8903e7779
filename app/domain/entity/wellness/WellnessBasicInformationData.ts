/**
 * Body height and level of physical activity, kept with an `etag`.
 */
export class WellnessBasicInformationData {
  /** Centimetres. */
  height?: number | null
  physicalActivityLevel?: number | null
  etag?: string | null
}
