/*
 * Asks whether a combined synchronisation failure holds a given watch code; a bare watch error
 * gives false.
 */
import type { DeviceComponentErrorCode } from './DeviceComponentServiceError'
import { SyncUsecaseError } from './SyncUsecaseError'

export const hasDeviceError = (error: unknown, code: DeviceComponentErrorCode): boolean =>
  error instanceof SyncUsecaseError && error.deviceError?.errorCode === code
