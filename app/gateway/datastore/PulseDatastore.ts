/*
 * Stores pulse measurements with the watch and the bytes that belong to them, and keeps the dates
 * up to which changes from the web are known. A pulse is looked up by id, by its times or in a
 * list between two days, and these reads build it with the same `fromJSON`. In `getPulseInfoList`
 * the statuses may be null, and the null reaches the operation as it is. The class adds fields to
 * the inherited activity operations and no state.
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
import { WellnessActivityDatastore } from './WellnessActivityDatastore'

/** What the watch measured of the pulse, from which days are computed. */
export class PulseDatastore extends WellnessActivityDatastore {
  readonly registerPulseInfo = register<PulseInformationData>('registerPulseInfo')
  readonly updatePulseInfo = update<PulseInformationData>('updatePulseInfo')
  readonly deletePulseInfo = deleteById('deletePulseInfo')
  /**
   * `fromJSON` is passed as a bare function, so it has to work without being called on its class.
   */
  readonly getPulseInfoWithPulseId = getById('getPulseInfoWithPulseId', PulseInformationData.fromJSON)
  readonly getPulseInfoWithPrimaryColumns = getWithTimes(
    'getPulseInfoWithPrimaryColumns',
    PulseInformationData.fromJSON,
  )
  /** By the days on which they began. */
  readonly getPulseInfoList = operation(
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
   * Answers numbers and not records. The type in `asIs<number[]>` is gone at run time, so it does
   * not check that the answer has that form.
   */
  readonly getPulseLocalIdList = getWithStatus('getPulseLocalIdList', asIs<number[]>)

  readonly setPulseDeviceInfo = setWatch('setPulseDeviceInfo')
  readonly getPulseDeviceInfo = getWatch('getPulseDeviceInfo')
  readonly setPulseBinaryData = setBytes('setPulseBinaryData')
  readonly getPulseBinaryData = getBytes('getPulseBinaryData')
  readonly deletePulseBinaryData = deleteById('deletePulseBinaryData')

  /** Until when the web's changes of each kind are known here. */
  readonly setSimpleActivityDifferenceAcquireInfo = setDateOfUser('setSimpleActivityDifferenceAcquireInfo')
  /**
   * Each of the four kinds has its own pair of operations, so moving the date for sleeps leaves
   * the one for meals where it was.
   */
  readonly getSimpleActivityDifferenceAcquireInfo = getDateOfUser('getSimpleActivityDifferenceAcquireInfo')
  readonly setWellnessActivityDifferenceAcquireInfo = setDateOfUser('setWellnessActivityDifferenceAcquireInfo')
  readonly getWellnessActivityDifferenceAcquireInfo = getDateOfUser('getWellnessActivityDifferenceAcquireInfo')
  readonly setSleepDifferenceAcquireInfo = setDateOfUser('setSleepDifferenceAcquireInfo')
  readonly getSleepDifferenceAcquireInfo = getDateOfUser('getSleepDifferenceAcquireInfo')
  readonly setMealDifferenceAcquireInfo = setDateOfUser('setMealDifferenceAcquireInfo')
  readonly getMealDifferenceAcquireInfo = getDateOfUser('getMealDifferenceAcquireInfo')
}
