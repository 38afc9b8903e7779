/*
 * Registers the service that shares workouts under the name socialsharing, and names the media and
 * workout detail modules as needs.
 */
import { defineModule } from '@/base/registry'
import workoutDetail from '@/domain/usecase/workout-detail/module'
import media from '@/gateway/media/module'
import { SocialSharingUseCaseServiceImplement } from './SocialSharingUseCaseServiceImplement'

export default defineModule('app.domain.usecase.sns', {
  needs: [media, workoutDetail],
  services: { socialsharing: SocialSharingUseCaseServiceImplement },
})
