/*
 * Groups the parts of one recorded workout and rebuilds them from JSON. `fromJSON` hands
 * `readRecord` an empty instance and a reader for each field, so that nested parts become
 * instances of their classes again. A whole workout from the watch uses it directly, and a
 * multisport session uses it for each of its legs.
 */
import type { Json } from '@/base/JSONConverter'
import { inner, listOf, plain, readRecord } from '@/domain/entity/readRecord'
import { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'

/** A workout of one sport, or one leg of a session, as the watch recorded it. */
export class DeviceGPSMeasurementData {
  workoutInformationData?: WorkoutInformationData | null
  workoutDetailInformationData?: WorkoutDetailInformationData | null
  workoutGraphData?: WorkoutGraphData | null
  workoutLapDataList?: WorkoutLapData[] | null
  workoutProductInformationData?: WorkoutProductInformationData | null

  /**
   * `this: void` lets the function be handed over bare, as
   * `inner(DeviceGPSMeasurementData.fromJSON)` does; its body must therefore not use `this`. A
   * field added to the class with a type of its own needs a reader in this table as well.
   */
  static fromJSON(this: void, json: Json): DeviceGPSMeasurementData | null {
    return readRecord(new DeviceGPSMeasurementData(), json, {
      workoutInformationData: inner(WorkoutInformationData.fromJSON),
      workoutDetailInformationData: inner(plain(WorkoutDetailInformationData)),
      workoutGraphData: inner(plain(WorkoutGraphData)),
      workoutLapDataList: inner(listOf(plain(WorkoutLapData))),
      workoutProductInformationData: inner(plain(WorkoutProductInformationData)),
    })
  }
}
