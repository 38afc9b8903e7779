/** A workout's track: one value for each point, joined by ",". Only the web has it. */
export class WorkoutGpsData {
  gpsTime?: string | null
  /** Degrees; 572.957795 or 0 for both stands for no position. */
  gpsLatitude?: string | null
  gpsLongitude?: string | null
  gpsAltitude?: string | null
  gpsDirection?: string | null
  gpsSpeed?: string | null
  gpsStatus?: string | null
}
