// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import type { Failure, Success } from '@/domain/manager/web/operation'
import { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import { HealthGuidanceDataServiceImplement } from './HealthGuidanceDataServiceImplement'

/** What the web answers, one after the other; nothing stands for a failure. */
let codes: (number | null | undefined)[]
const getSupervising = (_userId: string, success: Success<number | null>, failure: Failure) => {
  const code = codes.shift()
  // An `undefined` entry and a used-up list both fail; null is a proper answer.
  if (code === undefined) failure(new DatastoreComponentServiceError(), null)
  else success(code)
}
/**
 * Each call builds a new service, so whatever one knows of another's work has gone through the
 * browser's storage.
 */
const guidance = (userId = 'runner') =>
  new HealthGuidanceDataServiceImplement(
    { getUserId: () => userId },
    { getSupervising } as never,
    new BrowserStorageServiceImplement(),
  )

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-05-01T23:00:00+09:00') })
  localStorage.clear()
})
afterEach(() => void vi.useRealTimers())

test('the web is asked until it has answered, and then again on the next day', async () => {
  codes = [undefined, 20, null, 50]
  const after: unknown[] = [guidance().getProgramStatusCode()]
  const fetch = async () => {
    await guidance().fetchProgramStatusCode()
    after.push(guidance().getProgramStatusCode())
  }
  await fetch()
  await fetch()
  await fetch()
  // Only 90 minutes on, yet another day at +09:00: the calendar day counts, not 24 hours. The test
  // needs a local time zone with midnight between the two.
  vi.setSystemTime(new Date('2024-05-02T00:30:00+09:00'))
  await fetch()
  await fetch()
  // The failure stores nothing, so the second try fetches 20, and the third finds it kept. On the
  // next day null is the answer, and being stored it spares the fifth request: 50 is left.
  expect(after).toEqual([null, null, 20, 20, null, null])
  expect(codes).toEqual([50])
})

test('nobody is taken for a former user, also of an app that kept no names', async () => {
  // Fetched on the same day, but without a `userId`, so it counts as nobody's and 30 is not shown.
  const kept = JSON.stringify({ fetchedDate: '2024-05-01T01:00:00.000Z', statusCode: 30 })
  localStorage.setItem('com.velmora.orvanta.browser-storage.program-status-code', JSON.stringify(kept))
  const seen: unknown[] = []
  codes = [40, 20]
  // There is room for one user: swimmer's 20 replaces runner's 40, so runner sees null again. The
  // third request finds no answer left, and its failure is swallowed.
  for (const user of ['runner', 'swimmer', 'runner']) {
    seen.push(guidance(user).getProgramStatusCode())
    await guidance(user).fetchProgramStatusCode()
  }
  expect(seen).toEqual([null, null, null])
  expect(codes).toEqual([])
})
