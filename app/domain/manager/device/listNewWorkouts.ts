import { GetDataFilterDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { asPromise } from '@/gateway/ask'
import type { DeviceManagerImplement } from './DeviceManagerImplement'

const MOST_WORKOUTS = 255
const ignore = (): void => {}

/** Hears of each workout that the watch still has to offer, and first how many there are. */
export function listNewWorkouts(
  watch: DeviceManagerImplement,
  hear: (workout: DeviceGPSMeasurementSplitLapData) => void,
  hearCount: (count: number) => void = ignore,
): Promise<void> {
  return asPromise((success, failure) => {
    const heard = (workout: DeviceGPSMeasurementSplitLapData | null, isLast: boolean) => {
      if (workout) hear(workout)
      if (isLast) success()
    }
    const { NOT_UPLOADED } = GetDataFilterDefine
    watch.getDeviceGPSMeasurementSplitLapData(0, NOT_UPLOADED, MOST_WORKOUTS, hearCount, ignore, ignore, heard, failure)
  })
}
