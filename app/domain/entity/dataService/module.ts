import { defineModule } from '@/base/registry'
import { BrowserStorageServiceImplement } from './BrowserStorageServiceImplement'
import { MealDataServiceImplement } from './MealDataServiceImplement'

export const dataService = defineModule('app.domain.entity.dataService', {
  services: {
    browserStorageService: BrowserStorageServiceImplement,
    mealDataService: MealDataServiceImplement,
  },
})
