import { defineModule } from '@/base/registry'
import activityDetail from '@/domain/usecase/activity-detail/module'
import { BodyConditionDataUseCaseServiceImplement } from './BodyConditionDataUseCaseServiceImplement'
import { BodyConditionEditUseCaseServiceImplement } from './BodyConditionEditUseCaseServiceImplement'

export default defineModule('app.domain.usecase.bodyCondition', {
  needs: [activityDetail],
  services: {
    bodyConditionDataUseCaseService: BodyConditionDataUseCaseServiceImplement,
    bodyConditionEditUseCaseService: BodyConditionEditUseCaseServiceImplement,
  },
})
