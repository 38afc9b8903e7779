/*
 * Gathers a workout and its parts into one object, built from a measurement of the device. The
 * measurement itself changes on the way: its workout and detail records get null for the numbers
 * that stood for it, and the result then shares its parts.
 */
import type { DeviceGPSMeasurementData } from '@/domain/entity/device/DeviceGPSMeasurementData'
import { WorkoutDetailInformationData } from './WorkoutDetailInformationData'
import type { WorkoutGpsData } from './WorkoutGpsData'
import type { WorkoutGraphData } from './WorkoutGraphData'
import { WorkoutInformationData } from './WorkoutInformationData'
import type { WorkoutLapData } from './WorkoutLapData'
import type { WorkoutProductInformationData } from './WorkoutProductInformationData'

/** A workout with everything that belongs to it. */
export class WorkoutAllInformationData extends WorkoutInformationData {
  detailInformation?: WorkoutDetailInformationData | null
  lapDataList?: WorkoutLapData[] | null
  graphData?: WorkoutGraphData | null
  productInformation?: WorkoutProductInformationData | null
  gpsData?: WorkoutGpsData | null

  /** The parts are the measurement's own, not copies. */
  static fromDeviceGPSMeasurementData(measurement: DeviceGPSMeasurementData): WorkoutAllInformationData {
    // Must come before the descriptors are read, as they carry the values of that moment: a rank
    // of 0 would otherwise stay 0 in the result.
    WorkoutInformationData.numberDefaultValueToNullValue(measurement.workoutInformationData)
    WorkoutDetailInformationData.numberDefaultValueToNullValue(measurement.workoutDetailInformationData)
    // Copying by descriptor keeps a member called "__proto__" as plain data; an assignment would
    // replace the prototype of the new object.
    const fields = Object.getOwnPropertyDescriptors(measurement.workoutInformationData)
    return Object.assign(Object.defineProperties(new WorkoutAllInformationData(), fields), {
      detailInformation: measurement.workoutDetailInformationData,
      lapDataList: measurement.workoutLapDataList,
      graphData: measurement.workoutGraphData,
      productInformation: measurement.workoutProductInformationData,
      gpsData: null,
    })
  }
}
