// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { Registry } from '@/base/registry'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { DataSyncUseCaseServiceImplement } from './DataSyncUseCaseServiceImplement'
import dashboard from './module'

const { its, datastore, main } = withDatastore()
const storage = new BrowserStorageServiceImplement()
/**
 * Read at each call of getUserId, so a change also reaches services that are already open. A test
 * that changes it has to put it back.
 */
let user = 'runner'
let staysConnected = true

/** The service of an app that has just started. */
function open(): DataSyncUseCaseServiceImplement {
  const registry = new Registry(dashboard)
  // Each dependency starts as an empty object, which is enough to construct the service. The four
  // put below replace theirs; a method called on another would throw.
  for (const name of DataSyncUseCaseServiceImplement.inject) registry.put(name, {} as never)
  return registry
    .put('ApplicationSettingCallService', { getUserId: () => user } as never)
    .put('deviceManager', { isSupportedPermanentConnection: () => staysConnected } as never)
    .put('datastoreComponentService', datastore)
    .put('browserStorageService', storage)
    .get('dataSyncUseCaseService')
}
beforeEach(() => {
  // A second counts here.
  vi.useFakeTimers({ toFake: ['Date'] })
  localStorage.clear()
  staysConnected = true
})

/**
 * A new service for each question: the answer has to come from what is stored, not from memory.
 */
const mayAsk = () => its.page.run(() => open().getCanIos13WebSync())

// The limit is 1800 seconds and includes its last second. An end in the future doesn't hold the
// web back, or a clock once wrong could block it for long.
test.each([
  ['29 minutes and 59 seconds ago', -1799, false],
  ['30 minutes ago', -1800, true],
  ['by a clock that was ahead', 3600, true],
])('the web may be asked again after a synchronisation that ended %s: %s', async (_, seconds, may) => {
  expect(await mayAsk()).toBe(true)
  const result = new SyncResultInformationData()
  result.syncEndDatetime = DateTime.now().plus({ seconds })
  await main(datastore.setSyncResultInfo, user, result)
  expect(await mayAsk()).toBe(may)
  // Without a permanent connection even the synchronisation of 1799 seconds ago is no obstacle.
  staysConnected = false
  expect(await mayAsk()).toBe(true)
})

test('the web may be asked when nobody can tell when that was last done', async () => {
  // The sixth argument is the callback for failure, so the list is never delivered.
  const broken = vi.spyOn(datastore, 'getSyncResultInfoList').mockImplementation((...given) => {
    given[5]?.({ errorCode: 1 })
  })
  expect(await mayAsk()).toBe(true)
  // Without this the test would also pass if the service never looked at the list.
  expect(broken).toHaveBeenCalled()
  broken.mockRestore()
})

test('each user who is new on this phone gets a first synchronisation, until it has succeeded', () => {
  expect(open().requiresInitialSync()).toBe(true)
  open().updateInitialSyncStatus()
  expect(open().requiresInitialSync()).toBe(false)
  user = 'walker'
  // Asked twice, as the question itself mustn't count as a synchronisation that succeeded.
  expect([open().requiresInitialSync(), open().requiresInitialSync()]).toEqual([true, true])
  expect(storage.getItem(BrowserStorageKeys.InitiaWebSync)).toBeNull()
  user = 'runner'
})
