/*
 * Names the database's actions for pulse records, for the watch and raw bytes that belong to each,
 * and for the dates up to which changes of activities, sleep and meals are known. Records travel
 * as JSON text and are read by `PulseInformationData.fromJSON`, whichever way they are looked up.
 * Registering answers the numeric id that the other operations on one record take.
 */
import { listOf } from '@/domain/entity/readRecord'
import { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import type { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import { asIs } from './answers'
import { operation } from './operation'
import {
  deleteById,
  getById,
  getBytes,
  getWatch,
  getWithStatus,
  getWithTimes,
  register,
  setBytes,
  setWatch,
  update,
} from './recordOperations'
import { getDateOfUser, setDateOfUser } from './userOperations'

/** What the watch measured of the pulse, from which days are computed. */

export const registerPulseInfo = register<PulseInformationData>('registerPulseInfo')
export const updatePulseInfo = update<PulseInformationData>('updatePulseInfo')
export const deletePulseInfo = deleteById('deletePulseInfo')
export const getPulseInfoWithPulseId = getById('getPulseInfoWithPulseId', PulseInformationData.fromJSON)
/**
 * Finds a pulse by user, start and end when its id isn't known. Both times are required and are
 * sent in the form `recordText` gives them.
 */
export const getPulseInfoWithPrimaryColumns = getWithTimes(
  'getPulseInfoWithPrimaryColumns',
  PulseInformationData.fromJSON,
)
/** By the days on which they began. */
export const getPulseInfoList = operation(
  'getPulseInfoList',
  (userId: string, statuses: readonly PulseUpdateStatus[] | null, from: string, to: string) => [
    userId,
    statuses,
    from,
    to,
  ],
  listOf(PulseInformationData.fromJSON),
)
/**
 * Answers ids and not records. Limit and offset have to be passed even when they don't matter, as
 * -1 and null, because the listeners are recognised by coming after them.
 */
export const getPulseLocalIdList = getWithStatus('getPulseLocalIdList', asIs<number[]>)

export const setPulseDeviceInfo = setWatch('setPulseDeviceInfo')
export const getPulseDeviceInfo = getWatch('getPulseDeviceInfo')
export const setPulseBinaryData = setBytes('setPulseBinaryData')
export const getPulseBinaryData = getBytes('getPulseBinaryData')
/**
 * Removes by the same id as `deletePulseInfo`, but through an action of its own for the bytes.
 */
export const deletePulseBinaryData = deleteById('deletePulseBinaryData')

/** Until when the web's changes of each kind are known here. */
export const setSimpleActivityDifferenceAcquireInfo = setDateOfUser('setSimpleActivityDifferenceAcquireInfo')
/**
 * The four kinds have separate actions, so the date of one has to be set and asked for by itself;
 * nothing here moves them together.
 */
export const getSimpleActivityDifferenceAcquireInfo = getDateOfUser('getSimpleActivityDifferenceAcquireInfo')
export const setWellnessActivityDifferenceAcquireInfo = setDateOfUser('setWellnessActivityDifferenceAcquireInfo')
export const getWellnessActivityDifferenceAcquireInfo = getDateOfUser('getWellnessActivityDifferenceAcquireInfo')
export const setSleepDifferenceAcquireInfo = setDateOfUser('setSleepDifferenceAcquireInfo')
export const getSleepDifferenceAcquireInfo = getDateOfUser('getSleepDifferenceAcquireInfo')
export const setMealDifferenceAcquireInfo = setDateOfUser('setMealDifferenceAcquireInfo')
export const getMealDifferenceAcquireInfo = getDateOfUser('getMealDifferenceAcquireInfo')
