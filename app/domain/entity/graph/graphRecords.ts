import type { HalcyxDate } from './HalcyxDate'

/** Screens find the names of the zones by these numbers. */
export enum SleepZone {
  NONE,
  DEEP_SLEEP,
  SHALLOW_SLEEP,
}

export enum ExerciseZone {
  NONE,
  UPPER_ZONE,
  FAT_BURN_ZONE,
  BELOW_ZONE,
}

export enum MindZone {
  NONE,
  HIGH_STRESS_ZONE,
  LOW_STRESS_ZONE,
}

/** 24 hours. */
export class StepDailyGraph {
  steps!: number[]
}

/** Slots of ten minutes. */
export class SleepDailyGraph {
  pulses!: number[]
  zone!: SleepZone[]
  /** Where the first slot begins. */
  graphOrigin!: HalcyxDate
  /** The longest sleep. */
  sleep!: HalcyxDate
  wakeup!: HalcyxDate
  hasPulseData!: boolean
}

/** 24 hours. */
export class CalorieDailyGraph {
  exercise_out!: number[]
  rest_out!: number[]
  mix_out!: number[]
  eat_in!: number[]
}

/** 144 slots of ten minutes. */
export class ExerciseDailyGraph {
  pulses!: number[]
  zone!: ExerciseZone[]
}

export class MindDailyGraph {
  pulses!: number[]
  zone!: MindZone[]
}

/** From here on one value for each day. */
export class StepTermsGraph {
  steps!: number[]
}

export class SleepTermsGraph {
  deep!: number[]
  shallow!: number[]
}

export class CalorieTermsGraph {
  exercise_out!: number[]
  rest_out!: number[]
  mix_out!: number[]
  eat_in!: number[]
}

export class ExerciseTermsGraph {
  maximum!: number[]
  anaerobic!: number[]
  aerobic!: number[]
  fat_burn!: number[]
  below!: number[]
}

export class MindTermsGraph {
  high_stress_zone!: number[]
  low_stress_zone!: number[]
}
