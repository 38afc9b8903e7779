import { defineModule } from '@/base/registry'
import { MapProvider } from './MapProvider'
import { MapUseCaseServiceImplement } from './MapUseCaseServiceImplement'

export default defineModule('app.domain.usecase.map', {
  services: { mapProvider: MapProvider, mapUseCaseService: MapUseCaseServiceImplement },
})
