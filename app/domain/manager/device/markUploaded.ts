import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'

/** The watch then doesn't offer the record any more. One that it holds no longer is as good as that. */
export async function markUploaded(writing: Promise<void>): Promise<void> {
  try {
    await writing
  } catch (error) {
    if (!hasCode(error, DeviceComponentErrorCode.COMMAND_INVALID_INDEX)) throw error
  }
}
