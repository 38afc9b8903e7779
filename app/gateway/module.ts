import { defineModule } from '@/base/registry'
import { ApplicationUtilityServiceImplement } from './appControl/ApplicationUtilityServiceImplement'
import { AppNotificationComponentServiceImplement } from './appControl/AppNotificationComponentServiceImplement'
import { AuthDeeplinkComponentServiceImplement } from './appControl/AuthDeeplinkComponentServiceImplement'
import { LinkApplicationSettingsComponentServiceImplement } from './appControl/LinkApplicationSettingsComponentServiceImplement'
import { BackgroundSyncComponentServiceImplement } from './backgroundSync/BackgroundSyncComponentServiceImplement'
import { BrowserStorageServiceImplement } from './browserStorage/BrowserStorageServiceImplement'
import { DatastoreComponentServiceImplement } from './datastore/DatastoreComponentServiceImplement'
import { DeviceComponentServiceImplement } from './device/DeviceComponentServiceImplement'
import { HealthComponentServiceImplement } from './health/HealthComponentServiceImplement'
import { WebComponentServiceImplement } from './web/WebComponentServiceImplement'

/** The ways to the phone's native services and to the web. */
export const gateway = defineModule('app.gateway', {
  services: {
    authDeeplinkComponentService: AuthDeeplinkComponentServiceImplement,
    linkApplicationSettingsComponentService: LinkApplicationSettingsComponentServiceImplement,
    browserStorageService: BrowserStorageServiceImplement,
    datastoreComponentService: DatastoreComponentServiceImplement,
    deviceComponentService: DeviceComponentServiceImplement,
    healthComponentService: HealthComponentServiceImplement,
    webComponentService: WebComponentServiceImplement,
    backgroundSyncComponentService: BackgroundSyncComponentServiceImplement,
    applicationUtilityService: ApplicationUtilityServiceImplement,
    appNotificationComponentService: AppNotificationComponentServiceImplement,
  },
})
