/*
 * Plays a whole refresh against a sandbox web and datastore for four kinds of records: fill the
 * phone, fetch, clear, store what came, note the time. Each kind supplies its operations in the
 * same shape, so one function runs them all and returns the days left on the phone. Comparing
 * these days shows which records were replaced and which were out of reach.
 */
import { expect, test } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealType } from '@/domain/entity/wellness/MealType'
import type { WebOperation } from '@/gateway/ask'
import type { Operation } from '@/gateway/datastore/operation'
import { withDataServices } from '@sandbox/cloud/withDataServices'

const { web, datastore, main, call, get, asMain } = withDataServices()

type Since = DateTime | null
interface Kind<Item> {
  readonly make: (date: string) => Item
  /**
   * Left out where the web accepts no such records from outside; then nothing is put there
   * beforehand.
   */
  readonly send?: WebOperation<[string, Item], unknown>
  readonly list: Operation<[string, null, null], { date?: string | null }[]>
  readonly fetch: (since: Since) => Promise<Item[]>
  readonly clear: (since: Since) => Promise<unknown>
  readonly store: (list: Item[]) => Promise<unknown>
  readonly getLast: () => Promise<Since>
  readonly update: () => Promise<unknown>
}

/** Refreshes what the phone has of a kind as the web data sync does, and tells of which days it has something then. */
const refreshing =
  <Item>(open: () => Kind<Item>) =>
  async (onPhone: string[], onWeb: string[], last: Since): Promise<unknown> => {
    // Opened per run, so the services are looked up when a test runs and not while the module
    // loads.
    const { make, send, list, fetch, clear, store, getLast, update } = open()
    for (const date of send ? onWeb : []) await call(send!, web.user, make(date))
    // Taken before the refresh as the lower bound for the time noted at its end. A record that is
    // still null would count as 0 and fail the comparison.
    const now = DateTime.local()
    await asMain(async () => {
      await store(onPhone.map(make))
      // Storing alone must not count as a synchronisation; the time is noted by update.
      expect(await getLast()).toBeNull()
      // Fetching comes before clearing, so a failed fetch leaves the phone's records untouched.
      const fetched = await fetch(last)
      await clear(last)
      await store(fetched)
      await update()
      expect(Number(await getLast())).toBeGreaterThanOrEqual(Number(now))
    })
    const days = await main(list, web.user, null, null)
    // A set, because neither the order of the days nor several records on one day matter here.
    return new Set(days.map(({ date }) => date))
  }

const weights = refreshing(() => {
  const body = get('bodyConditionDataService')
  // The steps are called apart from their service, so they must carry their own this, as the arrow
  // functions made by RefreshingDataService do.
  return {
    make: (date) => ({ date, bodyWeight: 60 }),
    send: web.manager.setBodyWeight,
    list: datastore.getBodyConditionWeightList,
    fetch: body.fetchWeightList,
    clear: body.clearWeight,
    store: body.storeWeightList,
    getLast: body.getWeightSyncRecord,
    update: body.updateWeightSyncRecord,
  }
})
const fats = refreshing(() => {
  const body = get('bodyConditionDataService')
  return {
    make: (date) => ({ date, bodyFat: 20 }),
    send: web.manager.setBodyFat,
    list: datastore.getBodyConditionFatList,
    fetch: body.fetchFatList,
    clear: body.clearFat,
    store: body.storeFatList,
    getLast: body.getFatSyncRecord,
    update: body.updateFatSyncRecord,
  }
})
/** The web makes them out of workouts. */
const vo2Max = refreshing(() => {
  const body = get('bodyConditionDataService')
  return {
    make: (date) => ({ date, vo2Max: 50 }),
    list: datastore.getBodyConditionVo2MaxList,
    fetch: body.fetchVO2MaxList,
    clear: body.clearVO2Max,
    store: body.storeVO2MaxList,
    getLast: body.getVO2MaxSyncRecord,
    update: body.updateVO2MaxSyncRecord,
  }
})
const meals = refreshing(() => {
  const service = get('mealDataService')
  const eaten = { type: MealType.LUNCH, amount: AmountType.NORMAL }
  // Meals have a time instead of a date. Noon leaves twelve hours to either side before the day
  // would change.
  return {
    make: (date) => ({ startDatetime: parseDate(`${date}T12:00:00`), ...eaten }),
    send: web.manager.setMeal,
    list: datastore.getMealDailyInfoList,
    fetch: service.fetchList,
    clear: service.clear,
    store: service.storeList,
    getLast: service.getSyncRecord,
    update: service.updateSyncRecord,
  }
})

const last = parseDate('2024-05-20T09:00:00+09:00')
/**
 * Thirty days before May 20 is April 20. That day still belongs to the range and is cleared, while
 * April 19 lies just outside and stays.
 */
const [old, gone, added] = ['2024-04-19', '2024-04-20', '2024-05-19']

test.each([
  { kind: 'weights', refresh: weights, fromWeb: [added] },
  { kind: 'body fats', refresh: fats, fromWeb: [added] },
  { kind: 'VO2max values', refresh: vo2Max, fromWeb: [] },
  { kind: 'meals', refresh: meals, fromWeb: [added] },
])('the web’s $kind take the place of those of the last 30 days', async ({ refresh, fromWeb }) => {
  // For VO2max nothing was sent to the web, so the cleared day gets no successor and the old one
  // remains alone.
  expect(await refresh([old, gone], [added], last)).toEqual(new Set([old, ...fromWeb]))
})

test('the first time they take the place of all', async () => {
  // Without a last time the range has no recent start, so even April 19 is cleared.
  expect(await weights([old, gone], [added], null)).toEqual(new Set([added]))
})
