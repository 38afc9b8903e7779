/*
 * Registers the service that reads and rewrites the sleep of a day, and names the calendar and
 * picker modules as needs.
 */
import { defineModule } from '@/base/registry'
import calendar from '@/domain/usecase/shared/calendar/module'
import pickers from '@/domain/usecase/shared/picker/module'
import { SleepInputUseCaseServiceImplement } from './SleepInputUseCaseServiceImplement'

export default defineModule('app.domain.usecase.sleep-input', {
  needs: [calendar, pickers],
  services: { sleepInputUseCaseService: SleepInputUseCaseServiceImplement },
})
