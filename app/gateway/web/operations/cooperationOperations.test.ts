/*
 * Checks linking an outside service and copying workouts to it, against a component that is fresh
 * for each test. The first test follows a link from beginning to end: the list gives the address
 * of the log-in, a visitor brings back a code, the update trades it for a setting and the deletion
 * clears that again. The second starts, lists and cancels copies, and shows that one has to be
 * cancelled before the next may start.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import { CooperationSetting } from '@/gateway/web/CooperationSetting'
import { Visitor } from '@sandbox/cloud/account/Visitor'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

const findStrava = async () =>
  (await served.call(served.component.getExternalCooperationList)).find(
    ({ serviceId }) => serviceId === CooperationServiceId.STRAVA,
  )!

test('a service is linked with its code, gets what the flags say, and is left', async () => {
  const { call, component } = served
  const service = await findStrava()
  expect(service.cooperationSetting).toBeNull()
  const visitor = new Visitor()
  await visitor.open(service.authorizationURL!)
  // The visitor ends at an address that carries the code in its query.
  const code = new URL(await visitor.send({})).searchParams.get('code')!
  const wish = { syncStatus: 0, uploadSyncFlag: true, errorMessages: [] }
  service.cooperationSetting = Object.assign(new CooperationSetting(), wish, { etag: '' })
  const linked = await call(component.updateExternalCooperation, code, service)
  // The wish says nothing of sharing or maps, and both flags come back as false rather than
  // missing.
  const setting = { ...wish, etag: expect.stringMatching(/./) as string, shareSyncFlag: false, mapSyncFlag: false }
  const { serviceId, authorizationURL } = service
  expect(linked).toEqual({ serviceId, authorizationURL, cooperationSetting: setting })
  expect((await findStrava()).cooperationSetting).toMatchObject(setting)
  await call(component.deleteExternalCooperation, linked)
  expect((await findStrava()).cooperationSetting).toBeNull()
})

test('many workouts are copied at once, as long as nobody stops it', async () => {
  const { call, component, ask } = served
  const walk = (day: string) =>
    ask<{ id: string }>('POST /1/halcyx/~/walk/workouts/', {
      start_datetime: `${day}T10:00:00`,
      measure_time: 600,
      distance: 900,
    })
  const ids = [(await walk('2024-05-01')).id, (await walk('2024-05-02')).id]
  // Only the walk of 2 May begins late enough, and its distance of 900 is below 1000, so the total
  // is 1 and not 2.
  const search = { from: '2024-05-02T00:00:00Z', maxDistance: 1000 }
  expect(await call(component.setWorkoutCooperation, 2, null, null, search)).toMatchObject({ total: 1 })
  const [transfer] = (await call(component.getWorkoutCooperation, 1, 0, null)).items
  expect(transfer).toMatchObject({ serviceId: 2, startDate: expect.any(String), total: 1, progress: 0, status: 0 })
  // The copy started above still waits with status 0, so another one is refused. After the cancel,
  // the same call succeeds with a total of 2.
  await expect(call(component.setWorkoutCooperation, 2, ids, null, null)).rejects.toMatchObject({ httpStatusCode: 400 })
  expect(await call(component.cancelWorkoutCooperation)).toBeNull()
  const nothingLeft = { reason: 'cooperation_info_not_found' }
  await expect(call(component.cancelWorkoutCooperation)).rejects.toMatchObject(nothingLeft)
  expect(await call(component.setWorkoutCooperation, 2, ids, null, null)).toMatchObject({ total: 2 })
})
