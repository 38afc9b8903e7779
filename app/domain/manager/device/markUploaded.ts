import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasDeviceError } from '@/domain/entity/error/hasDeviceError'

/** The watch then doesn't offer the record any more. One that it holds no longer is as good as that. */
export async function markUploaded(writing: Promise<void>): Promise<void> {
  try {
    await writing
  } catch (error) {
    if (!hasDeviceError(error, DeviceComponentErrorCode.COMMAND_INVALID_INDEX)) throw error
  }
}
