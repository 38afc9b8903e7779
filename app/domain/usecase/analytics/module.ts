/*
 * Chooses the analytics service once, when the module is loaded: the reporting one if there are
 * analytics settings, otherwise the silent one, both under the same key.
 */
import { defineModule } from '@/base/registry'
import { ServerSettings } from '@/base/ServerSettings'
import { GoogleAnalyticsUseCaseServiceImplement } from './GoogleAnalyticsUseCaseServiceImplement'
import { SilentAnalytics } from './SilentAnalytics'

const name = 'app.domain.usecase.analytics'

export default ServerSettings.Analytics
  ? defineModule(name, { services: { googleAnalyticsUseCaseService: GoogleAnalyticsUseCaseServiceImplement } })
  : defineModule(name, { services: { googleAnalyticsUseCaseService: SilentAnalytics } })
