/*
 * Picks the translation key of the unit for each measure. Distance and pace depend on both sport
 * and unit system, speed and stride on the system alone, and the rest are fixed. No method uses
 * `this`, so they can be handed over as plain functions.
 */
import { UnitSystem } from '@/domain/entity/constant/settings'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

/**
 * Open water is left out: its distance has the same unit as a run's, though its pace is a swim's.
 */
const pools: ReadonlySet<WorkoutEvent> = new Set([WorkoutEvent.POOL_SWIM, WorkoutEvent.MULTI_POOL_SWIM])

/**
 * Whatever isn't METRIC gets the second number.
 */
const unit = (system: UnitSystem, metric: string, other: string): string =>
  `STR_WORKOUT_DETAIL-${system === UnitSystem.METRIC ? metric : other}`

/** The keys of the units in which somebody reads a measure. */
export class UnitSystemUtility {
  static distanceUnit(this: void, event: WorkoutEvent, system: UnitSystem): string {
    return pools.has(event) ? unit(system, '437', '438') : unit(system, '051', '050')
  }
  static paceUnit(this: void, event: WorkoutEvent, system: UnitSystem): string {
    // A swim's pace is for 100 m or 100 yd.
    return isSwimBasedEvent(event) ? unit(system, '440', '441') : unit(system, '053', '052')
  }
  static speedUnit(this: void, system: UnitSystem): string {
    return unit(system, '054', '068')
  }
  static strideUnit(this: void, system: UnitSystem): string {
    return unit(system, '069', '070')
  }
  static pitchUnit(this: void): string {
    return 'STR_WORKOUT_DETAIL-008'
  }
  static calorieUnit(this: void): string {
    return 'FMT_DASHBOARD-UNIT-KCAL'
  }
  static heartrateUnit(this: void): string {
    return 'STR_WORKOUT_DETAIL-016'
  }
  static stepsUnit(this: void): string {
    return 'FMT_DASHBOARD-UNIT-STEPS'
  }
}
