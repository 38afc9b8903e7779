/*
 * Registers the two services of body condition under the names by which others ask for them, and
 * names the modules they need.
 */
import { defineModule } from '@/base/registry'
import activityDetail from '@/domain/usecase/activity-detail/module'
import reviewPrompt from '@/domain/usecase/review-prompt/module'
import { BodyConditionDataUseCaseServiceImplement } from './BodyConditionDataUseCaseServiceImplement'
import { BodyConditionEditUseCaseServiceImplement } from './BodyConditionEditUseCaseServiceImplement'

/**
 * The keys have to match those declared for `Services`, as next to the edit service.
 */
export default defineModule('app.domain.usecase.bodyCondition', {
  needs: [activityDetail, reviewPrompt],
  services: {
    bodyConditionDataUseCaseService: BodyConditionDataUseCaseServiceImplement,
    bodyConditionEditUseCaseService: BodyConditionEditUseCaseServiceImplement,
  },
})
