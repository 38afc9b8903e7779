import type { Json } from '@/base/JSONConverter'
import { bytes, inner, readRecord } from '@/domain/entity/readRecord'
import { DeviceGPSMeasurementData } from './DeviceGPSMeasurementData'
import { DeviceMultiSportsData } from './DeviceMultiSportsData'

/** One whole workout from the watch: the bytes, and the workout or session that was read out of them. */
export class DeviceGPSMeasurementAllData {
  byteData?: ArrayBuffer | null
  deviceGPSMeasurementData?: DeviceGPSMeasurementData | null
  deviceMultiSportsData?: DeviceMultiSportsData | null

  static fromJSON(this: void, json: Json): DeviceGPSMeasurementAllData | null {
    return readRecord(new DeviceGPSMeasurementAllData(), json, {
      byteData: bytes,
      deviceGPSMeasurementData: inner(DeviceGPSMeasurementData.fromJSON),
      deviceMultiSportsData: inner(DeviceMultiSportsData.fromJSON),
    })
  }
}
