import type { AutoSerchType, SyncSmartPhoneType, TimeZoneAdjustType } from './DeviceDataDefine'

/** The watch's settings of its clock. */
export class DeviceTimeInformationData {
  timeZoneAdjust?: TimeZoneAdjustType | null
  /** Whether the watch takes its time from the phone. */
  syncSmartPhone?: SyncSmartPhoneType | null
  autoSerch?: AutoSerchType | null
  /** The settings as read; they go back with the record. */
  byteData?: ArrayBuffer | null
}
