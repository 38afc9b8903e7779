/** What a pulse measurement logged: series of numbers joined by ",". */
export class DeviceMeasurementData {
  pulse?: string | null
  /** What the user was doing. */
  actionAnalysis?: string | null
  /** How much the user moved; phones call it by either name. */
  vennorMethod?: string | null
  quorvelMethod?: string | null
  pitch?: string | null
  byteData?: ArrayBuffer | null
}
