import { defineModule } from '@/base/registry'
import { ActivityDetailGraphUseCaseServiceImplement } from './ActivityDetailGraphUseCaseServiceImplement'

/** For the features that draw graphs; it comes with their screens. */
export default defineModule('app.ui.shared.graph', {
  services: {
    activityDetailGraphUseCaseService: ActivityDetailGraphUseCaseServiceImplement,
  },
})
