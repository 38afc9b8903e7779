import { defineModule } from '@/base/registry'
import { ActivityEditDataServiceImplement } from '@/domain/data/goals/ActivityEditDataServiceImplement'
import { deviceManager } from '@/domain/manager/device/module'
import notificationService from '@/domain/manager/notification/module'
import { gateway } from '@/gateway/module'
import { ActivityAchievementNotificationServiceImplement } from './ActivityAchievementNotificationServiceImplement'
import { steps } from './steps/module'
import { SyncUsecaseServiceImplement } from './SyncUsecaseServiceImplement'

/** Everything the background page runs on. It has a registry of its own; nothing is shared with the main page. */
export const background = defineModule('app', {
  needs: [gateway, deviceManager, notificationService, steps],
  services: {
    syncUsecaseService: SyncUsecaseServiceImplement,
    activityEditDataService: ActivityEditDataServiceImplement,
    activityAchievementNotificationService: ActivityAchievementNotificationServiceImplement,
  },
})
