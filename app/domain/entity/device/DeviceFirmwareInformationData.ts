import type { InitialSetting } from './DeviceDataDefine'

export class DeviceFirmwareInformationData {
  /** A decimal number as text. */
  version?: string | null
  isVersion?: boolean
  initialSetting?: InitialSetting | null
  isInitialSetting?: boolean
}
