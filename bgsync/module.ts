import { defineModule } from '@/base/registry'
import { ActivityEditDataServiceImplement } from '@/domain/entity/dataService/ActivityEditDataServiceImplement'
import { BackgroundMealDataServiceImplement } from '@/domain/entity/dataService/BackgroundMealDataServiceImplement'
import { deviceManager } from '@/domain/manager/device/module'
import { webManager } from '@/domain/manager/web/module'
import healthPlatform from '@/domain/usecase/health-platform/module'
import notificationService from '@/domain/usecase/notificationService/module'
import { gateway } from '@/gateway/module'
import { ActivityAchievementNotificationServiceImplement } from './ActivityAchievementNotificationServiceImplement'
import { steps } from './steps/module'
import { SyncUsecaseServiceImplement } from './SyncUsecaseServiceImplement'

/** Everything the background page runs on. It has a registry of its own; nothing is shared with the main page. */
export const background = defineModule('app', {
  needs: [gateway, deviceManager, webManager, healthPlatform, notificationService, steps],
  services: {
    syncUsecaseService: SyncUsecaseServiceImplement,
    activityEditDataService: ActivityEditDataServiceImplement,
    mealDataService: BackgroundMealDataServiceImplement,
    activityAchievementNotificationService: ActivityAchievementNotificationServiceImplement,
  },
})
