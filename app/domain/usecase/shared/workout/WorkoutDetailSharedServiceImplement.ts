import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

declare module '@/base/registry' {
  interface Services {
    WorkoutDetailSharedService: WorkoutDetailSharedServiceImplement
  }
}

/** Where the workout detail was opened from, and so where "back" leads. */
export enum WorkoutTransitionPattern {
  CALENDAR = 0,
  WORKOUTLIST = 1,
  DASHBOARD = 2,
  FIND_WORKOUT = 3,
  ACHIEVEMENT = 4,
  /** A leg, opened from the summary of its session. */
  MULTI_SPORTS_SUMMARY = 5,
}

/** What the workout detail is to show. The screen that opens it says so here first. */
export class WorkoutDetailSharedServiceImplement {
  /** Hears of each one before its screen stands, and so can read ahead. */
  opened?: () => void
  private workoutTransition = WorkoutTransitionPattern.DASHBOARD
  private workoutId: number | null = null
  private workoutEvent: WorkoutEvent | null = null
  private multiSportsAllWorkoutId: number | null = null
  private multiSportsAllWorkoutTransition: WorkoutTransitionPattern | null = null

  /**
   * A session's id says that the workout is one of its legs. Where the session itself was opened from is kept while
   * the user steps from leg to leg, which any `legSwitch` announces.
   */
  setTransition(
    origin: WorkoutTransitionPattern | null,
    workoutId: number | null,
    multiSportsAllWorkoutId: number | null = null,
    workoutEvent: WorkoutEvent | null = null,
    legSwitch?: unknown,
  ): void {
    const isLeg = multiSportsAllWorkoutId !== null
    this.workoutEvent = isLeg ? workoutEvent : null
    if (!isLeg) this.multiSportsAllWorkoutTransition = null
    else if (legSwitch === undefined) this.multiSportsAllWorkoutTransition = this.workoutTransition
    this.multiSportsAllWorkoutId = multiSportsAllWorkoutId
    this.workoutTransition = origin ?? this.workoutTransition
    this.workoutId = workoutId
    this.opened?.()
  }

  getTransition(): WorkoutTransitionPattern {
    return this.workoutTransition
  }

  /** Of the workout, or of the session whose summary is shown. */
  getWorkoutId(): number | null {
    return this.workoutId
  }

  getMultiSportsAllWorkoutId(): number | null {
    return this.multiSportsAllWorkoutId
  }

  getMultiSportsAllWorkoutTransition(): WorkoutTransitionPattern | null {
    return this.multiSportsAllWorkoutTransition
  }

  getWorkoutEvent(): WorkoutEvent | null {
    return this.workoutEvent
  }
}
