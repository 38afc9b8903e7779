/*
 * Names the database's actions for a multisport session: the session itself, the workouts that are
 * its legs, and its details, GPS summary, products, watch and raw bytes. The parts are stored and
 * fetched one by one under the session's numeric id, which registering answers, so a session has
 * to be registered before its parts can be set. Records whose numbers may be missing are converted
 * on the way in and out, while the watch goes as plain JSON and the bytes as they are.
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

/**
 * Shared by the three lookups of a session, so they agree on what is missing: the numbers that
 * stand for it become null after `fromJSON`. An answer without a session stays null.
 */
const readSession = fromStoredText(MultiSportsInformationData, MultiSportsInformationData.fromJSON)

/** A multisport session and what belongs to it. */

/** Answers the id by which the database knows it from now on. */
export const registerMultiSportsInfo = registerNumbered('registerMultiSportsInfo', MultiSportsInformationData)
/**
 * Needs a record, unlike registering, which answers -1 without one and doesn't ask the database.
 */
export const updateMultiSportsInfo = updateNumbered('updateMultiSportsInfo', MultiSportsInformationData)
/** With its legs and all that belongs to it. */
export const deleteMultiSportsInfo = deleteById('deleteMultiSportsInfo')
/**
 * Not made with `getById`, because the id may also come as a string here.
 */
export const getMultiSportsInfoWithMultiSportsId = operation(
  'getMultiSportsInfoWithMultiSportsId',
  (multiSportsId: number | string) => [multiSportsId],
  readSession,
)
export const getMultiSportsInfoWithId = getByResourceId('getMultiSportsInfoWithId', readSession)
export const getMultiSportsInfoWithPrimaryColumns = getWithTimesAndPlace(
  'getMultiSportsInfoWithPrimaryColumns',
  readSession,
)

/** Their ids in the database, in the order of the session. */
export const setMultiSportsChildWorkoutIdList = operation(
  'setMultiSportsChildWorkoutIdList',
  (multiSportsId: number, workoutIds: readonly number[]) => [multiSportsId, workoutIds],
  nothing,
)
export const getMultiSportsChildWorkoutInfoList = getById('getMultiSportsChildWorkoutInfoList', readWorkoutRows)

/**
 * With null or undefined for the part, this and the other setters made by `setNumbered` don't ask
 * the database: success hears null at once and what is stored stays. So null can't be used to
 * clear a part.
 */
export const setMultiSportsDetailInfo = setNumbered('setMultiSportsDetailInfo', MultiSportsDetailInformationData)
export const getMultiSportsDetailInfo = getNumbered('getMultiSportsDetailInfo', MultiSportsDetailInformationData)
export const setMultiSportsGpsSummaryData = setNumbered('setMultiSportsGpsSummaryData', MultiSportsGpsData)
export const getMultiSportsGpsSummaryData = getNumbered('getMultiSportsGpsSummaryData', MultiSportsGpsData)
export const setMultiSportsProductInfo = setNumbered('setMultiSportsProductInfo', MultiSportsProductInformationData)
export const getMultiSportsProductInfo = getNumbered('getMultiSportsProductInfo', MultiSportsProductInformationData)

export const setMultiSportsDeviceInfo = setWatch('setMultiSportsDeviceInfo')
export const getMultiSportsDeviceInfo = getWatch('getMultiSportsDeviceInfo')
/**
 * Takes an `ArrayBuffer` and sends it without turning it into JSON text.
 */
export const setMultiSportsBinaryData = setBytes('setMultiSportsBinaryData')
export const getMultiSportsBinaryData = getBytes('getMultiSportsBinaryData')
export const deleteMultiSportsBinaryData = deleteById('deleteMultiSportsBinaryData')
