import { SearchCondition } from './SearchCondition'

/** Which sessions of several sports are wanted, and with which of their parts. */
export class MultiSportsSearchCondition extends SearchCondition {
  /** With ids, the range of days doesn't count. */
  ids?: readonly string[] | null
  containsWorkoutDetail?: boolean | null
  containsGPS?: boolean | null
  containsDeviceSettings?: boolean | null
  /** The most points that the track may have, up to 99999; a longer one comes thinned out. */
  gpsInfoLevel?: number | null
}
