import type { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'

export const hasDeviceError = (error: unknown, code: DeviceComponentErrorCode): boolean =>
  error instanceof SyncUsecaseError && error.deviceError?.errorCode === code
