import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { promised } from '@/gateway/ask'

/** Whether the phone holds a connection with the watch now. One that is connected for each task anew belongs to that task. */
export const isWatchHeld = async (watch: DeviceManagerImplement): Promise<boolean> =>
  watch.isSupportedPermanentConnection() && promised(watch).isConnected()
