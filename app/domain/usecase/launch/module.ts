/*
 * Tells the registry which class stands behind each key of the launch services. Keys are
 * case-sensitive, and `VersionService` begins with a capital, unlike its neighbours.
 */
import { defineModule } from '@/base/registry'
import { InitialLocateUseCaseService } from './InitialLocateUseCaseService'
import { LaunchUseCaseServiceImplements } from './LaunchUseCaseServiceImplements'
import { VersionServiceImplement } from './VersionServiceImplement'

export default defineModule('app.domain.usecase.launch', {
  services: {
    launchUseCaseService: LaunchUseCaseServiceImplements,
    initialLocateUseCaseService: InitialLocateUseCaseService,
    VersionService: VersionServiceImplement,
  },
})
