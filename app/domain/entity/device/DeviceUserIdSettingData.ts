/** Whose watch this is. */
export class DeviceUserIdSettingData {
  /** None on a watch that has been reset. */
  userID?: string | null
  bdAddressCompareResult?: unknown
  isBdAddressCompareResult?: boolean
}
