import { pageLocation } from '@/base/location'
import type { Registry } from '@/base/registry'
import { rootScope } from '@/base/Scope'
import { CHANGED_ELSEWHERE } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { speakPhoneLanguage } from './speakPhoneLanguage'

/** What goes on as long as the page, from before its first screen. */
export function runBlock(registry: Registry, page: Window): void {
  const analytics = registry.get('googleAnalyticsUseCaseService')
  rootScope.on('routeChangeSuccess', () => analytics.sendScreenView(pageLocation.screen!.path))
  rootScope.on(CHANGED_ELSEWHERE, () => registry.get('dataSyncUseCaseService').setNeedDataSync())
  void speakPhoneLanguage(page)
}
