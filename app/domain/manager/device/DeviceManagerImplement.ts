import { joined } from '@/base/joined'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import type { Amount } from '@/gateway/device/transfers'
import type { Callbacks } from './DeviceManagerFrame'
import { DeviceManagerTransfers } from './DeviceManagerTransfers'
import { readFirmwareFile } from './readFirmwareFile'
import { recordRequests } from './recordRequests'

declare module '@/base/registry' {
  interface Services {
    deviceManager: DeviceManagerImplement
  }
}

/** The only way to the watch. */
export class DeviceManagerImplement extends joined(DeviceManagerTransfers, recordRequests) {
  static readonly inject = ['datastoreComponentService'] as const

  /** Writes a firmware file as it was downloaded. The progress is in percent, and begins anew with each attempt. */
  updateFirmware(
    updateFirmwareVersion: string | null,
    updateFirmwareByteData: ArrayBuffer,
    writeSizeCallback: Amount,
    ...[success, failure]: Callbacks
  ): void {
    const parts = readFirmwareFile(updateFirmwareByteData)
    if (!parts || !updateFirmwareVersion) {
      return failure?.(null, new DeviceComponentServiceError(DeviceComponentErrorCode.COMMAND_FIRMWARE_PARSE_ERROR))
    }
    const { image, checksum, resourceVersion, resource, resourceChecksum } = parts
    const total = image.byteLength + resource.byteLength
    this.askWatch<void>(
      (watch, heard, failed) =>
        watch.updateFirmware(
          this.pairingId,
          updateFirmwareVersion,
          image,
          checksum,
          resourceVersion,
          resource,
          resourceChecksum,
          (written) => writeSizeCallback(Math.floor((written * 100) / total)),
          heard,
          failed,
        ),
      [success, failure],
    )
  }
}
