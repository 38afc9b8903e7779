/*
 * Bundles three separately defined records of one user; each may be missing or null, so check
 * before reading.
 */
import type { AccountInformationData } from './AccountInformationData'
import type { ApplicationConfigData } from './ApplicationConfigData'
import type { AppUser } from './AppUser'

/** All settings of a user. */
export interface SettingInformation {
  userInfo?: AppUser | null
  accountInfo?: AccountInformationData | null
  appConfig?: ApplicationConfigData | null
}
