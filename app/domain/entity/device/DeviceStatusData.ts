import type { CommunicationSpeedSetting } from './DeviceDataDefine'

export class DeviceStatusData {
  /** The watch lets its data be taken now. */
  isPermissionUpload!: boolean
  isConnectedCradle!: boolean
  communicationSpeedSetting!: CommunicationSpeedSetting
}
