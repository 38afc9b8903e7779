import { defineModule } from '@/base/registry'
import { ActivityTrackItemDataServiceImplement } from './ActivityTrackItemDataServiceImplement'
import { BodyConditionDataServiceImplement } from './BodyConditionDataServiceImplement'
import { BrowserStorageServiceImplement } from './BrowserStorageServiceImplement'
import { MealDataServiceImplement } from './MealDataServiceImplement'

export const dataService = defineModule('app.domain.entity.dataService', {
  services: {
    browserStorageService: BrowserStorageServiceImplement,
    activityTrackItemDataService: ActivityTrackItemDataServiceImplement,
    bodyConditionDataService: BodyConditionDataServiceImplement,
    mealDataService: MealDataServiceImplement,
  },
})
