/*
 * Registers the service that opens the calendar, so that other modules can need it.
 */
import { defineModule } from '@/base/registry'
import { CalendarModalUseCaseServiceImplement } from './CalendarModalUseCaseServiceImplement'

export default defineModule('app.domain.usecase.shared.calendar', {
  services: { calendarModalUseCaseService: CalendarModalUseCaseServiceImplement },
})
