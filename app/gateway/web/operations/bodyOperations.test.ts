/*
 * Runs a weight and a body fat through registering, updating, listing and deleting, against a
 * component that is served afresh for each test and stopped after it. The etag in a record stands
 * for the state it was read in, so the order of the calls decides which of them are refused.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

test('a day has one weight and one body fat, which change only from their latest state', async () => {
  const { call, component: web } = served
  const search = { from: '2024-05-01', to: '2024-05-01', limit: 1, offset: 0, order: SearchOrderDefine.ASC }

  const weight = await call(web.registerBodyWeight, { date: '2024-05-01', bodyWeight: 61.5 })
  const again = call(web.registerBodyWeight, { date: '2024-05-01', bodyWeight: 61 })
  await expect(again).rejects.toMatchObject({ httpStatusCode: 400, reason: 'resource_duplicated' })
  weight.bodyWeight = 61.2
  const lighter = await call(web.updateBodyWeight, weight)
  // The update gave a new record and left weight with its old etag, so sending weight once more is
  // refused with 412.
  await expect(call(web.updateBodyWeight, weight)).rejects.toMatchObject({ httpStatusCode: 412 })
  expect(await call(web.getBodyWeights, search)).toEqual([lighter])
  // Null in place of an etag deletes without comparing states, which is why the id of the outdated
  // record is enough.
  await call(web.deleteBodyWeight, weight.id!, null)
  await expect(call(web.updateBodyWeight, lighter)).rejects.toMatchObject({ reason: 'weight_not_found' })

  const fat = await call(web.registerBodyFat, { date: '2024-05-01', bodyFat: 21.5 })
  fat.bodyFat = 21
  const leaner = await call(web.updateBodyFat, fat)
  expect(await call(web.getBodyFats, search)).toEqual([leaner])
  await call(web.deleteBodyFat, fat.id!, null)
  expect(await call(web.getBodyFats, null)).toEqual([])
})
