import { expect, test, vi } from 'vitest'
import { pageLocation } from '@/base/location'
import { Registry } from '@/base/registry'
import { rootScope } from '@/base/Scope'
import { currentLanguage } from '@/base/translation'
import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { runBlock } from './runBlock'

test('every screen is reported by its path, and texts speak the phone’s language', () => {
  const sendScreenView = vi.fn()
  const registry = new Registry().put('googleAnalyticsUseCaseService', { sendScreenView } as unknown as Analytics)
  runBlock(registry, { navigator: { language: 'ja-JP' } } as Window)
  pageLocation.configure([{ path: '/device-settings/:key', page: 'settings' }], '/launch')
  pageLocation.replace('/device-settings/alarm?from=watch')
  rootScope.broadcast('routeChangeSuccess')
  // The path holds the filled-in key but not the query.
  expect(sendScreenView.mock.calls).toEqual([['/device-settings/alarm']])
  // Nothing has to be awaited: changeLanguage sets the language before it starts to load tables.
  expect(currentLanguage()).toBe('ja')
})

test('whoever hears that something was changed elsewhere gets a synchronisation', async () => {
  const setNeedDataSync = vi.fn()
  const dataSync = { setNeedDataSync } as unknown as DataSyncUseCaseServiceImplement
  // The run block fetches analytics at once, so an entry must exist, but calls it on route changes
  // alone.
  const registry = new Registry().put('googleAnalyticsUseCaseService', {} as Analytics)
  runBlock(registry.put('dataSyncUseCaseService', dataSync), { navigator: { language: 'en' } } as Window)
  // Closes the dialog as soon as it opens, so that waiting for the user doesn't hold up the test.
  const dialogs = { errorDialogOpen: (_: unknown, closed: () => void) => closed() }
  const gone = Object.assign(new WebManagerError(), { errorCode: WebErrorCode.DELETE_SLEEPS_PRECONDITION_FAILED })
  await tellOfFailure(dialogs, gone, DisplayCode.SLEEP_INPUT)
  expect(setNeedDataSync).toHaveBeenCalledOnce()
})
