import { defineModule } from '@/base/registry'
import { ActivityDetailGraphUseCaseServiceImplement } from './ActivityDetailGraphUseCaseServiceImplement'
import { VerticalGraphSharedServiceImplement } from './VerticalGraphSharedServiceImplement'

/** For the features that draw graphs; it comes with their screens. */
export default defineModule('app.ui.shared.graph', {
  services: {
    activityDetailGraphUseCaseService: ActivityDetailGraphUseCaseServiceImplement,
    verticalGraphSharedService: VerticalGraphSharedServiceImplement,
  },
})
