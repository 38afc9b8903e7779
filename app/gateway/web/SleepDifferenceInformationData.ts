import type { DateTime } from '@/base/dates'
import type { SleepDateDifferenceData } from './SleepDateDifferenceData'

/** The days whose sleeps changed on the server since the last time. */
export class SleepDifferenceInformationData {
  sleepsDifferenceList!: SleepDateDifferenceData[]
  /** What to ask with the next time. */
  acceptDatetime?: DateTime | null
}
