import { defineModule } from '@/base/registry'
import { BrowserStorageServiceImplement } from './BrowserStorageServiceImplement'

export const dataService = defineModule('app.domain.entity.dataService', {
  services: { browserStorageService: BrowserStorageServiceImplement },
})
