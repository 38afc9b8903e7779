/*
 * Registers the two satellite-data services: one connects a suitable watch, the other fetches the
 * data and hands it over.
 */
import { defineModule } from '@/base/registry'
import { AgpsConnectUseCaseServiceImplement } from './AgpsConnectUseCaseServiceImplement'
import { AgpsEphemerisUseCaseServiceImplement } from './AgpsEphemerisUseCaseServiceImplement'

export default defineModule('app.domain.usecase.agps', {
  services: {
    AgpsConnectUseCaseService: AgpsConnectUseCaseServiceImplement,
    AgpsEphemerisUseCaseService: AgpsEphemerisUseCaseServiceImplement,
  },
})
