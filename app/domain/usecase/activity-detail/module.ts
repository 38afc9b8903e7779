import { defineModule } from '@/base/registry'
import calendar from '@/domain/usecase/shared/calendar/module'
import { ActivityDetailDataUseCaseServiceImplement } from './ActivityDetailDataUseCaseServiceImplement'
import { ActivityDetailUseCaseServiceImplement } from './ActivityDetailUseCaseServiceImplement'

/** The screens with graphs of daily activity also take `ui/shared/graph/module`. */
export default defineModule('app.domain.usecase.activityDetail', {
  needs: [calendar],
  services: {
    activityDetailUseCaseService: ActivityDetailUseCaseServiceImplement,
    activityDetailDataUseCaseService: ActivityDetailDataUseCaseServiceImplement,
  },
})
