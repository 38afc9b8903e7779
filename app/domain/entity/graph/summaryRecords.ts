import type { HalcyxDate } from './HalcyxDate'

export class StepSummary {
  steps!: number
  distance!: number
}

export class SleepSummary {
  total!: number
  deep!: number
  shallow!: number
}

/** Kilocalories. */
export class CalorieSummary {
  total_out!: number
  exercise_out!: number
  rest_out!: number
  /** Burnt on days that don't tell exercise from rest. */
  mix_out!: number
  eat_in!: number
}

/** Time in each pulse zone. */
export class ExerciseSummary {
  maximum!: number
  anaerobic!: number
  aerobic!: number
  fat_burn!: number
  below!: number
}

export class MindSummary {
  high_stress!: number
  low_stress!: number
}

export class SleepTime {
  sleep!: HalcyxDate
  wakeup!: HalcyxDate
}

export class SleepEaseSummary {
  sleeps!: SleepTime[]
}

/** How the dashboard sums a night up: by its times alone, or with the pulse. */
export enum DailySleepSummary {
  EASE_SUMMARY = 1,
  PULSE_SUMMARY = 2,
}
