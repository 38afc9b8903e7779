/*
 * Groups a multisport session's own records with the list of its legs and rebuilds the whole from
 * JSON. Each leg is a `DeviceGPSMeasurementData` and is read by that class's `fromJSON`, so a
 * change to how a single workout is read changes the legs as well.
 */
import type { Json } from '@/base/JSONConverter'
import { inner, listOf, plain, readRecord } from '@/domain/entity/readRecord'
import { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { MultiSportsProductInformationData } from '@/domain/entity/workout/MultiSportsProductInformationData'
import { DeviceGPSMeasurementData } from './DeviceGPSMeasurementData'

/** A multisport session as the watch recorded it. */
export class DeviceMultiSportsData {
  multiSportsInformationData?: MultiSportsInformationData | null
  multiSportsDetailInformationData?: MultiSportsDetailInformationData | null
  multiSportsProductInformationData?: MultiSportsProductInformationData | null
  /** The legs in order. */
  multiSportsChildInformationDataList?: DeviceGPSMeasurementData[] | null

  /**
   * Takes no `this`, so that `DeviceGPSMeasurementAllData` can pass it on as a plain function. The
   * result may be null, which callers have to handle.
   */
  static fromJSON(this: void, json: Json): DeviceMultiSportsData | null {
    return readRecord(new DeviceMultiSportsData(), json, {
      multiSportsInformationData: inner(MultiSportsInformationData.fromJSON),
      multiSportsDetailInformationData: inner(plain(MultiSportsDetailInformationData)),
      multiSportsProductInformationData: inner(plain(MultiSportsProductInformationData)),
      multiSportsChildInformationDataList: inner(listOf(DeviceGPSMeasurementData.fromJSON)),
    })
  }
}
