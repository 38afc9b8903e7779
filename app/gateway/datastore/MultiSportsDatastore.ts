/*
 * Stores multisport sessions and the records attached to them, on top of the workout operations it
 * inherits. A session is registered first, and the id answered then is what later writes of
 * details, GPS summary, products, watch and bytes refer to. Legs are registered as workouts
 * through the inherited operations and then tied to the session by a list of their ids. The class
 * adds no state, so the caller carries the ids from one call to the next.
 */
import { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import { MultiSportsGpsData } from '@/domain/entity/workout/MultiSportsGpsData'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { MultiSportsProductInformationData } from '@/domain/entity/workout/MultiSportsProductInformationData'
import { nothing } from './answers'
import { fromStoredText, getNumbered, registerNumbered, setNumbered, updateNumbered } from './numberedRecords'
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
import { readWorkoutRows } from './summaryRows'
import { WorkoutDatastore } from './WorkoutDatastore'

/**
 * One reader for the three lookups of a session, so they give records of the same form.
 */
const readSession = fromStoredText(MultiSportsInformationData, MultiSportsInformationData.fromJSON)

/** A multisport session and what belongs to it. */
export class MultiSportsDatastore extends WorkoutDatastore {
  /** Answers the id by which the database knows it from now on. */
  readonly registerMultiSportsInfo = registerNumbered('registerMultiSportsInfo', MultiSportsInformationData)
  readonly updateMultiSportsInfo = updateNumbered('updateMultiSportsInfo', MultiSportsInformationData)
  /** With its legs and all that belongs to it. */
  readonly deleteMultiSportsInfo = deleteById('deleteMultiSportsInfo')
  /**
   * Takes the id as a number or as text and passes it on without converting it.
   */
  readonly getMultiSportsInfoWithMultiSportsId = operation(
    'getMultiSportsInfoWithMultiSportsId',
    (multiSportsId: number | string) => [multiSportsId],
    readSession,
  )
  readonly getMultiSportsInfoWithId = getByResourceId('getMultiSportsInfoWithId', readSession)
  readonly getMultiSportsInfoWithPrimaryColumns = getWithTimesAndPlace(
    'getMultiSportsInfoWithPrimaryColumns',
    readSession,
  )

  /** Their ids in the database, in the order of the session. */
  readonly setMultiSportsChildWorkoutIdList = operation(
    'setMultiSportsChildWorkoutIdList',
    (multiSportsId: number, workoutIds: readonly number[]) => [multiSportsId, workoutIds],
    nothing,
  )
  /**
   * Read as rows of workouts, since the legs are workouts. If legs 11 and 12 were set for session
   * 3, the write sent [3, [11, 12]] and this read asks for session 3.
   */
  readonly getMultiSportsChildWorkoutInfoList = getById('getMultiSportsChildWorkoutInfoList', readWorkoutRows)

  readonly setMultiSportsDetailInfo = setNumbered('setMultiSportsDetailInfo', MultiSportsDetailInformationData)
  /**
   * Set and get of a pair name the same class; change both together, or records are read as
   * another type than they were written.
   */
  readonly getMultiSportsDetailInfo = getNumbered('getMultiSportsDetailInfo', MultiSportsDetailInformationData)
  readonly setMultiSportsGpsSummaryData = setNumbered('setMultiSportsGpsSummaryData', MultiSportsGpsData)
  readonly getMultiSportsGpsSummaryData = getNumbered('getMultiSportsGpsSummaryData', MultiSportsGpsData)
  readonly setMultiSportsProductInfo = setNumbered('setMultiSportsProductInfo', MultiSportsProductInformationData)
  readonly getMultiSportsProductInfo = getNumbered('getMultiSportsProductInfo', MultiSportsProductInformationData)

  readonly setMultiSportsDeviceInfo = setWatch('setMultiSportsDeviceInfo')
  readonly getMultiSportsDeviceInfo = getWatch('getMultiSportsDeviceInfo')
  readonly setMultiSportsBinaryData = setBytes('setMultiSportsBinaryData')
  readonly getMultiSportsBinaryData = getBytes('getMultiSportsBinaryData')
  /**
   * Takes the bytes away by id while the session itself stays.
   */
  readonly deleteMultiSportsBinaryData = deleteById('deleteMultiSportsBinaryData')
}
