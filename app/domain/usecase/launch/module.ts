import { defineModule } from '@/base/registry'
import { LaunchUseCaseServiceImplements } from './LaunchUseCaseServiceImplements'

export default defineModule('app.domain.usecase.launch', {
  services: { launchUseCaseService: LaunchUseCaseServiceImplements },
})
