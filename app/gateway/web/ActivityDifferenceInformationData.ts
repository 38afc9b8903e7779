import type { DateTime } from '@/base/dates'

/** The days that changed on the server since the last time. */
export class ActivityDifferenceInformationData<Day> {
  addedActivities!: Day[]
  /** The pulse-based activity has none: a changed day is told as an added one. */
  modifiedActivities?: Day[]
  /** What to ask with the next time. */
  acceptDatetime?: DateTime | null
}
