/*
 * Offers the medals' use case under the key that its class declares in `Services`.
 */
import { defineModule } from '@/base/registry'
import { AchievementUseCaseServiceImplement } from './AchievementUseCaseServiceImplement'

export default defineModule('app.domain.usecase.achievement', {
  services: { achievementUseCaseService: AchievementUseCaseServiceImplement },
})
