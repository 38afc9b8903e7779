/*
 * Registers the prompter for ratings; the module for photo editing lists this one as needed.
 */
import { defineModule } from '@/base/registry'
import { ReviewPrompterUseCaseServiceImplement } from './ReviewPrompterUseCaseServiceImplement'

export default defineModule('app.domain.usecase.review-prompt', {
  services: { reviewPrompterUseCaseService: ReviewPrompterUseCaseServiceImplement },
})
