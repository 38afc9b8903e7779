import type { MultiSportsDetailInformationData } from './MultiSportsDetailInformationData'
import type { MultiSportsGpsData } from './MultiSportsGpsData'
import { MultiSportsInformationData } from './MultiSportsInformationData'
import type { MultiSportsProductInformationData } from './MultiSportsProductInformationData'
import type { WorkoutEvent } from './workoutDefine'

/** A multisport session with everything that belongs to it but its legs, which are only named. */
export class MultiSportsAllInformationData extends MultiSportsInformationData {
  detailInformation?: MultiSportsDetailInformationData | null
  gpsData?: MultiSportsGpsData | null
  productInformation?: MultiSportsProductInformationData | null
  /** The legs in order, each by its id on the web. */
  sportsInformation?: { id: string; event: WorkoutEvent }[] | null
}
