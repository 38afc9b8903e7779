class Counted {
  steps?: number | null
  estimateDistance?: number | null
  totalCalorieOut?: number | null
}

export class HourlyActivityDto extends Counted {
  hour!: number
}

/** A day that was counted by steps alone. */
export class ActivityDto extends Counted {
  /** The hours count only when it is there, whatever it is. */
  hourTotal?: unknown
  hourItems?: HourlyActivityDto[] | null
}
