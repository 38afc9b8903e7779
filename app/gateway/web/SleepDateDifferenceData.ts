import type { DateTime } from '@/base/dates'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'

/** All sleeps of a day on which something changed; none when they were deleted. */
export class SleepDateDifferenceData {
  date?: DateTime | null
  sleepList!: SleepInformationData[]
}
