import { JSONConverter, type Json } from '@/base/JSONConverter'
import { DeviceFirmwareInformationData } from './DeviceFirmwareInformationData'
import { DeviceHardwareInformationData } from './DeviceHardwareInformationData'
import { DeviceProductInformationData } from './DeviceProductInformationData'
import type { ModelName } from './models'

/** Which watch this is. Stored as the user's pairing and with everything that the watch measured. */
export class DeviceInformationData {
  constructor(
    /** By which the phone knows the watch. */
    public pairingId: string | null,
    public productInfo: DeviceProductInformationData | null,
    public firmwareInfo: DeviceFirmwareInformationData | null,
    public hardwareInfo: DeviceHardwareInformationData | null,
  ) {}

  static fromJSON(this: void, json: Json): DeviceInformationData | null {
    return JSONConverter.toObject(new DeviceInformationData(null, null, null, null), json, undefined, [], {
      productInfo: new DeviceProductInformationData(),
      firmwareInfo: new DeviceFirmwareInformationData(),
      hardwareInfo: new DeviceHardwareInformationData(),
    })
  }

  /** The name of the model, by which everything else knows it; null for one that nobody knows. */
  getDeviceName(): string | null {
    const { hardwareInfo, productInfo } = this
    const madeFor = productInfo?.getDestinationCode()
    const isSold = ({ destinations, grade }: ModelName) =>
      destinations?.some((one) => one === madeFor) && (!grade || grade === productInfo?.grade)
    return hardwareInfo?.getModelName() ?? hardwareInfo?.findWatchModel()?.names.find(isSold)?.name ?? null
  }
}
