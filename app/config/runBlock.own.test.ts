import { expect, test, vi } from 'vitest'
import { pageLocation } from '@/base/location'
import { Registry } from '@/base/registry'
import { rootScope } from '@/base/Scope'
import { currentLanguage } from '@/base/translation'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import { runBlock } from './runBlock'

test('every screen is reported by its path, and texts speak the phone’s language', () => {
  const sendScreenView = vi.fn()
  const registry = new Registry().put('googleAnalyticsUseCaseService', { sendScreenView } as unknown as Analytics)
  runBlock(registry, { navigator: { language: 'ja-JP' } } as Window)
  pageLocation.configure([{ path: '/device-settings/:key', page: 'settings' }], '/launch')
  pageLocation.replace('/device-settings/alarm?from=watch')
  rootScope.broadcast('routeChangeSuccess')
  expect(sendScreenView.mock.calls).toEqual([['/device-settings/alarm']])
  expect(currentLanguage()).toBe('ja')
})
