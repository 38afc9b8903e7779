/*
 * Drives the shared steps of DataService through a small subclass: writes go to a sandbox
 * datastore, while web operations are callbacks written in the tests. Results are checked on both
 * sides, in the rows that remain and in the exception with its trail of step names. The signed-in
 * user is a variable that tests switch and must set back, whereas the expected rows rely on a
 * datastore that starts empty for each test.
 */
import { expect, test } from 'vitest'
import type { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { DashboardDAOErrorAt, DashboardDAOWebReason } from '@/domain/entity/error/DashboardDAOException'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { WebOperation } from '@/gateway/ask'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { DataService } from './DataService'
import { reasonsOf } from './reasonsOf'

const { its, datastore, main } = withDatastore()

class Weights extends DataService {
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [WebErrorCode.GET_BODY_WEIGHTS_VALIDATION_ERROR],
    [WebErrorCode.GET_BODY_WEIGHTS_USER_NOT_FOUND],
  )

  fetch(list: WebOperation<[string, SearchCondition], BodyConditionWeightData[]>): Promise<BodyConditionWeightData[]> {
    return this.pages({ from: '2024-05-01', limit: 2 }, list, this.userId)
  }

  store(weights: BodyConditionWeightData[]): Promise<void> {
    // Made anew on each call, so inside a unit it takes the datastore and user of the service that
    // store was called on.
    const store = (weight: BodyConditionWeightData) =>
      this.write('storeWeight', this.datastore.setBodyConditionWeight, this.userId, weight)
    return this.passing('storeList', this.each(weights, store))
  }

  replace(weights: BodyConditionWeightData[], reported?: 'first' | 'last'): Promise<void> {
    // Clearing and storing both go through the given service; writes through the outer one would
    // not belong to the unit.
    return this.unit(async (own) => {
      await own.write('clear', own.datastore.deleteBodyConditionWeightWithUserId, this.userId, null, null)
      await own.store(weights)
    }, reported)
  }

  /**
   * A field on purpose: its arrow function holds on to the outer service and so to the outer
   * datastore. That is what within replaces with a getter that throws.
   */
  readonly storeOutside = (weight: BodyConditionWeightData) =>
    this.write('storeWeight', this.datastore.setBodyConditionWeight, this.userId, weight)

  stop(): Promise<void> {
    // Null is no DashboardDAOException, so passing has nothing to add a name to and hands it on as
    // it is.
    return this.passing('stop', Promise.reject(null))
  }
}

let user = 'runner'
const weights = new Weights({ getUserId: () => user }, datastore)
const ofDays = (...days: number[]) => days.map((day) => ({ date: `2024-05-0${day}`, bodyWeight: 60 + day }))
/**
 * The default is evaluated at each call, so it follows the user of that moment.
 */
const stored = async (of = user) =>
  (await main(datastore.getBodyConditionWeightList, of, null, null)).map(({ bodyWeight }) => bodyWeight)
const asMain = <Result>(act: () => Result): Result => its.page.run(act)

test('a list is written one by one for who is signed in then, and what is done leaves it', async () => {
  const list = ofDays(1, 2)
  await asMain(() => weights.store(list))
  expect(list).toEqual([])
  user = 'walker'
  await asMain(() => weights.store(ofDays(3)))
  expect(await stored()).toEqual([63])
  user = 'runner'
  expect(await stored()).toEqual([62, 61])

  // Day 4 is written, then the undefined entry fails. One item was done, so one leaves the list;
  // the failed entry and day 5 remain, which makes the length 2.
  const broken = [...ofDays(4), undefined as never, ...ofDays(5)]
  await expect(asMain(() => weights.store(broken))).rejects.toMatchObject({
    at: DashboardDAOErrorAt.DB_ACCESS_WRITE,
    developerInformation: '[DB_ACCESS, FATAL] <- storeWeight <- storeList',
  })
  expect([await stored(), broken.length]).toEqual([[64, 62, 61], 2])
})

test('pages are asked for until one is not full, and count what the answer held', async () => {
  const asked: unknown[] = []
  // The second page gives one item but says that two were received, so it counts as full. The
  // offset goes on from 2 to 4, and the empty third page ends the list. Counting items instead
  // would ask for offset 3.
  const pages = [ofDays(1, 2), Object.assign(ofDays(3), { received: 2 }), []]
  const all = await weights.fetch((...[id, condition, success]) => {
    asked.push([id, condition])
    success(pages.shift()!)
  })
  expect(all).toEqual(ofDays(1, 2, 3))
  expect(asked).toEqual([0, 2, 4].map((offset) => ['runner', { from: '2024-05-01', limit: 2, offset }]))
})

const { WEB_ACCESS, DB_ACCESS_READ } = DashboardDAOErrorAt
const trail = ' <- fetchDataFromWebManager <- fetchDataProcess'
// The first two codes get their reasons from the lists of Weights. The meal code is not in them
// and ends as UNDEFINED, while the maintenance code is known without them.
test.each([
  ['GET_BODY_WEIGHTS_VALIDATION_ERROR', 'INVALID_DATA'],
  ['GET_BODY_WEIGHTS_USER_NOT_FOUND', 'INVALID_USER'],
  ['GET_MEALS_VALIDATION_ERROR', 'UNDEFINED'],
  ['COMMON_SYSTEM_MAINTENANCE', 'SYSTEM_MAINTENANCE'],
] as const)('the web failure %s has the reason %s', async (code, reason) => {
  const errorCode = WebErrorCode[code]
  const failed = weights.fetch((...[, , , failure]) =>
    failure(null, Object.assign(new WebManagerError(), { errorCode })),
  )
  await expect(failed).rejects.toMatchObject({
    at: WEB_ACCESS,
    errorCode: String(errorCode),
    reason: DashboardDAOWebReason[reason],
    developerInformation: `[WEB_ACCESS, ${reason}]${trail}`,
  })
})

test('a token that can’t be read is a failure of the database', async () => {
  // The first argument of a failure is the datastore's error, the second the web's. A web step
  // classifies the first as a failed read, hence DB_ACCESS_READ.
  const failed = weights.fetch((...[, , , failure]) => failure(new DatastoreComponentServiceError(), null))
  await expect(failed).rejects.toMatchObject({
    at: DB_ACCESS_READ,
    developerInformation: `[DB_ACCESS, UNDEFINED]${trail}`,
  })
})

test('a unit keeps all or nothing, and the next one is whole again', async () => {
  await asMain(() => weights.store(ofDays(1)))
  // By the time the undefined entry fails, day 1 has been deleted and day 2 written. Both are
  // taken back, so 61 is there again.
  await expect(asMain(() => weights.replace([...ofDays(2), undefined as never]))).rejects.toMatchObject({
    at: DashboardDAOErrorAt.DB_ACCESS_WRITE,
  })
  expect(await stored()).toEqual([61])
  await asMain(() => weights.replace(ofDays(3)))
  expect(await stored()).toEqual([63])
})

test('a step that would write past its unit, and wait for it for ever, fails by name; then others write again', async () => {
  const [weight] = ofDays(1)
  await expect(asMain(() => weights.unit((own) => own.storeOutside(weight)))).rejects.toThrow('storeOutside')
  // This would hang if the failed unit still held its turn at the datastore.
  await asMain(() => weights.storeOutside(weight))
  expect(await stored()).toEqual([61])
})

test('who signs in meanwhile gets nothing of it, and it ends without a reason to show', async () => {
  await asMain(() => weights.store(ofDays(1)))
  const replaced = asMain(() => weights.replace(ofDays(2, 3)))
  // Switched while the unit is under way. A step that ends under another user than it began with
  // throws a bare DashboardDAOException, which undoes the unit: walker gets nothing and runner
  // keeps 61.
  user = 'walker'
  await expect(replaced).rejects.toMatchObject({ at: DashboardDAOErrorAt.UNDEFINED, errorCode: null, reason: null })
  expect([await stored(), await stored('runner')]).toEqual([[], [61]])
  user = 'runner'
})

test('a stop without an error stays one', async () => {
  await expect(weights.stop()).rejects.toBeNull()
})
