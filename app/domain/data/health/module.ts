import { defineModule } from '@/base/registry'
import { HealthPlatformServiceImplement } from './HealthPlatformServiceImplement'
import { HealthPlatformUseCaseImplement } from './HealthPlatformUseCaseImplement'

/** Both pages have it. */
export default defineModule('app.domain.data.health', {
  services: {
    healthPlatformService: HealthPlatformServiceImplement,
    healthPlatformUseCase: HealthPlatformUseCaseImplement,
  },
})
