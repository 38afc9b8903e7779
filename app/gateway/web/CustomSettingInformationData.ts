/** A text that the app keeps for a user under up to three keys. */
export class CustomSettingInformationData {
  key1?: string
  key2?: string | null
  key3?: string | null
  /** Whose keys these are; without one they are everybody's. */
  client?: string | null
  value?: string
  etag?: string
}
