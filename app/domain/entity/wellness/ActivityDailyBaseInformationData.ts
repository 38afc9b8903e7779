import type { ActivityKind } from './ActivityKind'

export class ActivityDailyBaseInformationData {
  date?: string | null
  activityKind?: ActivityKind | null
  /** Whether the day has steps and calories of the sibling running service. */
  isSimpleActivityFlag?: boolean | null
}
