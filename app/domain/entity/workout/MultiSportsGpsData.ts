import { MultiSportsEventIndex } from './MultiSportsEventIndex'

/** The track of a whole session: one value for each point, joined by ",". */
export class MultiSportsGpsData {
  gpsTime?: string | null
  gpsLatitude?: string | null
  gpsLongitude?: string | null
  /** One entry for each leg, in order. */
  eventIndex?: MultiSportsEventIndex[] | null

  static nullValueToNumberDefaultValue(this: void, gps: MultiSportsGpsData | null | undefined): void {
    gps?.eventIndex?.forEach(MultiSportsEventIndex.nullValueToNumberDefaultValue)
  }

  static numberDefaultValueToNullValue(this: void, gps: MultiSportsGpsData | null | undefined): void {
    gps?.eventIndex?.forEach(MultiSportsEventIndex.numberDefaultValueToNullValue)
  }
}
