import { defineModule } from '@/base/registry'
import { ActivityDataServiceImplement } from './ActivityDataServiceImplement'
import { ActivityTrackItemDataServiceImplement } from './ActivityTrackItemDataServiceImplement'
import { BodyConditionDataServiceImplement } from './BodyConditionDataServiceImplement'
import { BrowserStorageServiceImplement } from './BrowserStorageServiceImplement'
import { MealDataServiceImplement } from './MealDataServiceImplement'

export const dataService = defineModule('app.domain.entity.dataService', {
  services: {
    browserStorageService: BrowserStorageServiceImplement,
    activityDataService: ActivityDataServiceImplement,
    activityTrackItemDataService: ActivityTrackItemDataServiceImplement,
    bodyConditionDataService: BodyConditionDataServiceImplement,
    mealDataService: MealDataServiceImplement,
  },
})
