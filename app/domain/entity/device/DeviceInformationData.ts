import { JSONConverter } from '@/base/JSONConverter'
import { DeviceDestinationCode, Grade, ModelTypeDefine } from './DeviceDataDefine'
import { DeviceFirmwareInformationData } from './DeviceFirmwareInformationData'
import { DeviceHardwareInformationData } from './DeviceHardwareInformationData'
import { DeviceProductInformationData } from './DeviceProductInformationData'

type Names = Readonly<Record<DeviceDestinationCode, string | null>>
const { US, JP, CN, TW, UNKNOWN } = DeviceDestinationCode

/** A destination that nobody knows has a name too, so that every watch can be shown. */
const namesByType: Readonly<Partial<Record<ModelTypeDefine, Names>>> = {
  [ModelTypeDefine.Q716]: { [US]: 'T-27', [JP]: null, [CN]: 'T-20', [TW]: null, [UNKNOWN]: 'T-27' },
  [ModelTypeDefine.Q717]: { [US]: 'T-407', [JP]: 'T-400', [CN]: 'T-400', [TW]: 'T-400', [UNKNOWN]: 'T-407' },
  [ModelTypeDefine.Q718]: { [US]: 'T-67', [JP]: 'T-60', [CN]: 'T-60', [TW]: 'T-60', [UNKNOWN]: 'T-67' },
  [ModelTypeDefine.Q719]: { [US]: 'T-447', [JP]: 'T-450', [CN]: null, [TW]: null, [UNKNOWN]: 'T-447' },
  [ModelTypeDefine.Q720]: { [US]: null, [JP]: null, [CN]: 'W-200', [TW]: null, [UNKNOWN]: 'W-200' },
}
const premiumNames: Names = { [US]: 'T-467', [JP]: 'N-450', [CN]: null, [TW]: 'N-450', [UNKNOWN]: 'T-447' }

/** Which watch this is. Stored as the user's pairing and with everything that the watch measured. */
export class DeviceInformationData {
  constructor(
    /** By which the phone knows the watch. */
    public pairingId: string | null,
    public productInfo: DeviceProductInformationData | null,
    public firmwareInfo: DeviceFirmwareInformationData | null,
    public hardwareInfo: DeviceHardwareInformationData | null,
  ) {}

  static fromJSON(this: void, json: string | null): DeviceInformationData | null {
    return JSONConverter.toObject(new DeviceInformationData(null, null, null, null), json, undefined, [], {
      productInfo: new DeviceProductInformationData(),
      firmwareInfo: new DeviceFirmwareInformationData(),
      hardwareInfo: new DeviceHardwareInformationData(),
    })
  }

  /** The name of the model, by which everything else knows it; null for one that nobody knows. */
  getDeviceName(): string | null {
    const { hardwareInfo, productInfo } = this
    const runningName = hardwareInfo?.getModelName()
    if (runningName || !hardwareInfo || !productInfo) return runningName ?? null
    const type = hardwareInfo.getModelType()
    const isPremium = type === ModelTypeDefine.Q719 && productInfo.grade === Grade.PREMIUM
    return (isPremium ? premiumNames : namesByType[type])?.[productInfo.getDestinationCode()] ?? null
  }
}
