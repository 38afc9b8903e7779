/*
 * Follows one menu row through an upload, reading its value from the controller again at each
 * step, while the simulated cloud holds the request for the pulses.
 */
import { expect, test, vi } from 'vitest'
import { rootScope, Scope } from '@/base/Scope'
import { categoryList } from '@/domain/usecase/my-watch/watchMenu'
import { withPairedWatch } from '@sandbox/withPairedWatch'
import { WatchController } from './WatchController'

const { its, web, of, run, pair } = withPairedWatch()

test('the row of the activity data says that they are being synchronised, until they are', async () => {
  await pair('T-60')
  its.phone.watches.fill('week')
  // Removes everything from index 2 on, so two of the week's measurements are left to send.
  its.phone.watches.chosen.watch.measurements.splice(2)
  const screen = run(() => of.registry.make(WatchController, new Scope(rootScope)))
  await vi.waitFor(() => expect(screen.getDisplayStatue()).toBe('pairing'))
  const values = () => categoryList[0].menuList.map((row) => screen.getValue(row))
  const sending = web.cloud.faults.hold('devicedata/pulses')
  run(() => screen.onClickItem('syncactivitydata'))
  await sending.isReady
  expect(values()).toEqual(['Synchronising ', null])
  // Tapped while the first upload is still held, so this one meets a run under way.
  run(() => screen.onClickItem('syncactivitydata'))
  expect(screen.isTransmitting(), 'a second tap stops nothing').toBe(false)
  sending.release()
  await vi.waitFor(() => expect(values()).toEqual([null, null]))
})
