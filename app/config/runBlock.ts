import { pageLocation } from '@/base/location'
import type { Registry } from '@/base/registry'
import { rootScope } from '@/base/Scope'
import { speakPhoneLanguage } from './speakPhoneLanguage'

/** What goes on as long as the page, from before its first screen. */
export function runBlock(registry: Registry, page: Window): void {
  const analytics = registry.get('googleAnalyticsUseCaseService')
  rootScope.on('routeChangeSuccess', () => analytics.sendScreenView(pageLocation.screen!.path))
  rootScope.on('changedElsewhere', () => registry.get('dataSyncUseCaseService').setNeedDataSync())
  void speakPhoneLanguage(page)
}
