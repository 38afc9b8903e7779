/*
 * Registers the service that makes a picture from workout and photo, together with the modules for
 * ratings and sharing.
 */
import { defineModule } from '@/base/registry'
import reviewPrompt from '@/domain/usecase/review-prompt/module'
import sns from '@/domain/usecase/sns/module'
import { PhotoEditUseCaseServiceImplement } from './PhotoEditUseCaseServiceImplement'

export default defineModule('app.domain.usecase.photo-edit', {
  needs: [reviewPrompt, sns],
  services: { photoEditUseCaseService: PhotoEditUseCaseServiceImplement },
})
