/*
 * Binds the map services to the keys by which others ask for them, as WorkoutRouteService does
 * with mapUseCaseService in inject.
 */
import { defineModule } from '@/base/registry'
import { MapProvider } from './MapProvider'
import { MapUseCaseServiceImplement } from './MapUseCaseServiceImplement'
import { WorkoutRouteService } from './WorkoutRouteService'

export default defineModule('app.domain.usecase.map', {
  services: {
    mapProvider: MapProvider,
    mapUseCaseService: MapUseCaseServiceImplement,
    workoutRouteService: WorkoutRouteService,
  },
})
