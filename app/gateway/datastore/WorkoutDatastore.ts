/*
 * Stores workouts and the records attached to them: details, graph, products, GPS summary, laps,
 * watch and raw bytes. A workout is registered first, and the id answered then ties the attached
 * records to it. Two forms of writing are used, stored text made for a given class and plain JSON,
 * and the read of a record has to match the form of its write. The workout cache is apart from
 * this: it hangs on the user and not on a workout id, so it can exist before the workout is
 * registered.
 */
import { JSONConverter } from '@/base/JSONConverter'
import { listOf, plain } from '@/domain/entity/readRecord'
import { WorkoutCacheData } from '@/domain/entity/workout/WorkoutCacheData'
import { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import { WorkoutGpsData } from '@/domain/entity/workout/WorkoutGpsData'
import { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import { nothing } from './answers'
import {
  fromStoredText,
  getNumbered,
  ifGiven,
  registerNumbered,
  setNumbered,
  toStoredText,
  updateNumbered,
} from './numberedRecords'
import { operation } from './operation'
import {
  deleteById,
  getById,
  getByResourceId,
  getBytes,
  getWatch,
  getWithTimesAndPlace,
  setBytes,
  setWatch,
} from './recordOperations'
import { deleteOfUser, getOfUser, setOfUser } from './userOperations'
import { WorkoutSearchDatastore } from './WorkoutSearchDatastore'

/**
 * Used by the three lookups of a workout, by id, by resource id and by times and place, so they
 * give records of the same form.
 */
const readWorkout = fromStoredText(WorkoutInformationData, WorkoutInformationData.fromJSON)

/** One workout and what belongs to it. The legs of a multisport session are workouts too. */
export class WorkoutDatastore extends WorkoutSearchDatastore {
  /** Answers the id by which the database knows it from now on. */
  readonly registerWorkoutInfo = registerNumbered('registerWorkoutInfo', WorkoutInformationData)
  /**
   * Goes with the same class as the registration, so both write a workout in the same form.
   */
  readonly updateWorkoutInfo = updateNumbered('updateWorkoutInfo', WorkoutInformationData)
  /** With all that belongs to it. */
  readonly deleteWorkoutInfo = deleteById('deleteWorkoutInfo')
  readonly getWorkoutInfoWithWorkoutId = getById('getWorkoutInfoWithWorkoutId', readWorkout)
  readonly getWorkoutInfoWithId = getByResourceId('getWorkoutInfoWithId', readWorkout)
  readonly getWorkoutInfoWithPrimaryColumns = getWithTimesAndPlace('getWorkoutInfoWithPrimaryColumns', readWorkout)

  /**
   * Details, graph and products are each written and read with one class, which has to stay the
   * same on both sides of the pair.
   */
  readonly setWorkoutDetailInfo = setNumbered('setWorkoutDetailInfo', WorkoutDetailInformationData)
  readonly getWorkoutDetailInfo = getNumbered('getWorkoutDetailInfo', WorkoutDetailInformationData)
  readonly setWorkoutGraphData = setNumbered('setWorkoutGraphData', WorkoutGraphData)
  /**
   * Passes `WorkoutGraphData.fromJSON` as a reader of its own, which the details and products do
   * without.
   */
  readonly getWorkoutGraphData = getNumbered('getWorkoutGraphData', WorkoutGraphData, WorkoutGraphData.fromJSON)
  readonly setWorkoutProductInfo = setNumbered('setWorkoutProductInfo', WorkoutProductInformationData)
  readonly getWorkoutProductInfo = getNumbered('getWorkoutProductInfo', WorkoutProductInformationData)
  /**
   * The GPS summary goes over as JSON from `JSONConverter` and not through `setNumbered`, which is
   * why its read below uses `plain` and not `getNumbered`.
   */
  readonly setWorkoutGpsSummaryData = ifGiven(
    operation(
      'setWorkoutGpsSummaryData',
      (workoutId: number, gps: WorkoutGpsData) => [workoutId, JSONConverter.toJSON(gps)],
      nothing,
    ),
    null,
  )
  readonly getWorkoutGpsSummaryData = getById('getWorkoutGpsSummaryData', plain(WorkoutGpsData))
  /** The whole list: laps that were there before go. */
  readonly setWorkoutLapDataList = operation(
    'setWorkoutLapDataList',
    (workoutId: number, laps: readonly WorkoutLapData[]) => [workoutId, toStoredText(WorkoutLapData, laps)],
    nothing,
  )
  /**
   * The counterpart of `toStoredText` in the write above: `listOf` takes the laps one by one and
   * `fromStoredText` reads each for the same class. A change to one side needs the other.
   */
  readonly getWorkoutLapDataList = getById('getWorkoutLapDataList', listOf(fromStoredText(WorkoutLapData)))

  readonly setWorkoutDeviceInfo = setWatch('setWorkoutDeviceInfo')
  readonly getWorkoutDeviceInfo = getWatch('getWorkoutDeviceInfo')
  readonly setWorkoutBinaryData = setBytes('setWorkoutBinaryData')
  readonly getWorkoutBinaryData = getBytes('getWorkoutBinaryData')
  /**
   * Takes away the bytes alone; the workout and its other records are deleted with
   * `deleteWorkoutInfo`.
   */
  readonly deleteWorkoutBinaryData = deleteById('deleteWorkoutBinaryData')

  /** What was read so far of the last workout that the watch sent, for a transfer that breaks. */
  readonly setWorkoutCache = setOfUser<WorkoutCacheData>('setWorkoutCache')
  /**
   * Cache operations take the user's id, so a user has one cache, for the last workout, and not
   * one for each.
   */
  readonly getWorkoutCache = getOfUser('getWorkoutCache', WorkoutCacheData.fromJSON)
  readonly deleteWorkoutCache = deleteOfUser('deleteWorkoutCache')
}
