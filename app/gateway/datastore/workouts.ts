/*
 * Defines what can be done with one workout and with the records that hang on it. Most operations
 * come from shared factories, which get the name of the action and the class that turns records
 * into text and back. `registerWorkoutInfo` has to come first, since the id it answers is what the
 * setters and getters of details, laps and track ask for. Missing numbers are exchanged on the way
 * into the store and back, so callers see null.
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

/**
 * Shared by the three ways to look a workout up, so that the same workout looks the same whichever
 * key found it.
 */
const readWorkout = fromStoredText(WorkoutInformationData, WorkoutInformationData.fromJSON)

/** One workout and what belongs to it. The legs of a multisport session are workouts too. */

/** Answers the id by which the database knows it from now on. */
export const registerWorkoutInfo = registerNumbered('registerWorkoutInfo', WorkoutInformationData)
/**
 * Takes the record alone, with no id beside it, so the record itself has to say which workout is
 * meant.
 */
export const updateWorkoutInfo = updateNumbered('updateWorkoutInfo', WorkoutInformationData)
/** With all that belongs to it. */
export const deleteWorkoutInfo = deleteById('deleteWorkoutInfo')
export const getWorkoutInfoWithWorkoutId = getById('getWorkoutInfoWithWorkoutId', readWorkout)
/**
 * Finds a workout only once it has been given its id on the web. Until then the id from
 * registering or the primary columns lead to it.
 */
export const getWorkoutInfoWithId = getByResourceId('getWorkoutInfoWithId', readWorkout)
/**
 * The parts of the key have to match together: the right start with another index gives null.
 */
export const getWorkoutInfoWithPrimaryColumns = getWithTimesAndPlace('getWorkoutInfoWithPrimaryColumns', readWorkout)

/**
 * With null for the record nothing is stored, and the callback hears null before the call returns.
 */
export const setWorkoutDetailInfo = setNumbered('setWorkoutDetailInfo', WorkoutDetailInformationData)
export const getWorkoutDetailInfo = getNumbered('getWorkoutDetailInfo', WorkoutDetailInformationData)
export const setWorkoutGraphData = setNumbered('setWorkoutGraphData', WorkoutGraphData)
export const getWorkoutGraphData = getNumbered('getWorkoutGraphData', WorkoutGraphData, WorkoutGraphData.fromJSON)
export const setWorkoutProductInfo = setNumbered('setWorkoutProductInfo', WorkoutProductInformationData)
export const getWorkoutProductInfo = getNumbered('getWorkoutProductInfo', WorkoutProductInformationData)
/**
 * Built by hand because the track goes out through `toJSON` and not through `toStoredText`.
 * `ifGiven` adds what the other setters do for a missing record: the answer is null and no action
 * is sent.
 */
export const setWorkoutGpsSummaryData = ifGiven(
  operation(
    'setWorkoutGpsSummaryData',
    (workoutId: number, gps: WorkoutGpsData) => [workoutId, JSONConverter.toJSON(gps)],
    nothing,
  ),
  null,
)
/**
 * The counterpart of the plain `toJSON` above. Writing and reading have to change together.
 */
export const getWorkoutGpsSummaryData = getById('getWorkoutGpsSummaryData', plain(WorkoutGpsData))
/** The whole list: laps that were there before go. */
export const setWorkoutLapDataList = operation(
  'setWorkoutLapDataList',
  (workoutId: number, laps: readonly WorkoutLapData[]) => [workoutId, toStoredText(WorkoutLapData, laps)],
  nothing,
)
/**
 * Each lap goes through the reader on its own, so a missing time is null again. The laps come by
 * rising end point, and a workout without laps gives an empty list.
 */
export const getWorkoutLapDataList = getById('getWorkoutLapDataList', listOf(fromStoredText(WorkoutLapData)))

export const setWorkoutDeviceInfo = setWatch('setWorkoutDeviceInfo')
export const getWorkoutDeviceInfo = getWatch('getWorkoutDeviceInfo')
export const setWorkoutBinaryData = setBytes('setWorkoutBinaryData')
export const getWorkoutBinaryData = getBytes('getWorkoutBinaryData')
export const deleteWorkoutBinaryData = deleteById('deleteWorkoutBinaryData')

/** What was read so far of the last workout that the watch sent, for a transfer that breaks. */
export const setWorkoutCache = setOfUser<WorkoutCacheData>('setWorkoutCache')
/**
 * Asked for by user and not by workout id, so it can be read before the workout is registered.
 */
export const getWorkoutCache = getOfUser('getWorkoutCache', WorkoutCacheData.fromJSON)
export const deleteWorkoutCache = deleteOfUser('deleteWorkoutCache')
