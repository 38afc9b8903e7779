import { expect, test, vi } from 'vitest'
import { GetDataFilterDefine, UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementAllData } from '@/domain/entity/device/DeviceGPSMeasurementAllData'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { DeviceComponentErrorCode as Code } from '@/domain/entity/error/DeviceComponentServiceError'
import { SmoothWorkoutEvent, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { withWatch } from '@sandbox/watch/withWatch'

const { its, datastore, main, watch, ask, connect, pair, fault, asked } = withWatch()

const failure = (errorCode: number) => [null, expect.objectContaining({ errorCode })]
const cached = () => main(datastore.getWorkoutCache, 'runner')
const entryAt = (index: number) =>
  ask<DeviceGPSMeasurementSplitLapData>((...callbacks) =>
    watch.manager.getDeviceGPSMeasurementSplitLapDataByIndex(index, ...callbacks),
  )
const read = (entry: DeviceGPSMeasurementSplitLapData, isParsed = false, readSize = vi.fn()) =>
  ask<DeviceGPSMeasurementAllData>((...callbacks) =>
    watch.manager.getDeviceGPSMeasurementData(entry, isParsed, null, vi.fn(), readSize, ...callbacks),
  )
/** The workout as it lies on the watch. */
const original = (index: number) => Buffer.from(its.phone.watches.chosen.watch.workouts[index - 1].bytes, 'base64')
/** The bytes with which each attempt began. */
const starts = () => asked('getGPSMeasurementAll').map((args) => args[3])

test('a workout arrives byte for byte over a connection that breaks at every tenth of it, and never begins anew', async () => {
  await pair('T-60')
  its.phone.watches.fill('week')
  const entry = await entryAt(1)
  const whole = original(1)
  const cuts = [1, 2, 3, 4, 5, 6, 7, 8, 9].map((tenth) => Math.floor((whole.length * tenth) / 10))
  const begun: unknown[] = []
  for (const bytes of cuts) {
    its.phone.watches.link.journal.length = 0
    fault({ action: 'getGPSMeasurementAll', after: { bytes }, effect: { fail: 3101 } })
    await expect(read(entry)).rejects.toEqual(failure(Code.PERIPHERAL_NOT_CONNECTED))
    begun.push(starts()[0])
    await connect('T-60')
  }
  expect(begun).toEqual([null, ...cuts.slice(0, -1)])
  const readSize = vi.fn()
  const { byteData } = await read(entry, false, readSize)
  expect(whole.equals(Buffer.from(byteData!))).toBe(true)
  expect(readSize.mock.calls[0][0]).toBeGreaterThan(cuts.at(-1)!)
})

test('within one read each attempt goes on behind the one before', async () => {
  await pair('T-60')
  its.phone.watches.record(SmoothWorkoutEvent.RUN)
  for (const bytes of [1000, 2000]) fault({ action: 'getGPSMeasurementAll', after: { bytes }, effect: { fail: 3102 } })
  const { byteData } = await read(await entryAt(1))
  expect(original(1).equals(Buffer.from(byteData!))).toBe(true)
  expect(starts()).toEqual([null, 1000, 2000])
})

test('a read that has hardly begun can be cancelled too', async () => {
  await pair('T-60')
  its.phone.watches.record(SmoothWorkoutEvent.RUN)
  const entry = await entryAt(1)
  const workout = read(entry)
  its.page.run(() => watch.manager.cancel())
  await expect(workout).rejects.toEqual(failure(Code.CANCEL))
  expect(starts()).toEqual([])
})

test('a cancelled read is gone on with, by the same workout only', async () => {
  await pair('T-60')
  its.phone.watches.fill('week')
  const [run, swim] = [await entryAt(1), await entryAt(2)]
  const cancel = () => its.page.run(() => watch.manager.cancel())
  await expect(read(run, false, vi.fn().mockImplementationOnce(cancel))).rejects.toEqual(failure(Code.CANCEL))
  const left = (await cached())!.binaryData!.byteLength
  expect(left).toBeGreaterThan(0)
  run.splitTimeSecond++
  fault({ action: 'getGPSMeasurementAll', times: 3, effect: { fail: 4007 } })
  await expect(read(run)).rejects.toEqual(failure(Code.COMMAND_IS_BUSY))
  run.splitTimeSecond--
  await read(run)
  await read(swim)
  expect(starts()).toEqual([null, null, null, null, left, null])
})

test('what no longer fits the watch is dropped, and so is what the watch offers no more', async () => {
  await pair('T-60')
  its.phone.watches.record(SmoothWorkoutEvent.RUN)
  const entry = await entryAt(1)
  await read(entry)
  fault({ action: 'getGPSMeasurementAll', times: 3, effect: { fail: 4002 } })
  await expect(read(entry)).rejects.toEqual(failure(Code.COMMAND_MISMATCHING_DATA))
  expect(await cached()).toBeNull()
  await read(entry)
  expect(await cached()).not.toBeNull()
  await ask((...callbacks) =>
    watch.manager.updateDeviceGPSMeasurementDataUploadFlag(1, UploadFlagDefine.UPLOADED, ...callbacks),
  )
  expect([await cached(), its.phone.watches.chosen.watch.workouts[0].flag]).toEqual([null, UploadFlagDefine.UPLOADED])
})

test('a workout comes ready to be stored: named after its watch, with the sport of the web', async () => {
  await pair('T-60')
  its.phone.watches.record(SmoothWorkoutEvent.TRAILRUN)
  const { deviceGPSMeasurementData: workout } = await read(await entryAt(1), true)
  expect(workout).toMatchObject({
    workoutInformationData: {
      event: WorkoutEvent.TRAILRUN,
      workoutId: 0,
      workoutIndex: 1,
      totalBinarySize: original(1).length,
      updateStatus: 3,
      id: null,
    },
    workoutProductInformationData: { modelType: 'T-60', fwVersion: '1.08', productCode: 'Q718' },
    workoutDetailInformationData: { vo2Max: expect.any(Number) },
  })
  expect(workout!.workoutInformationData).not.toHaveProperty('temperature')
  expect(workout!.workoutInformationData).not.toHaveProperty('rank')
})

test('so does a session, with each of its legs', async () => {
  await pair('T-20')
  its.phone.watches.record(SmoothWorkoutEvent.MULTI_SPORTS)
  const { deviceMultiSportsData: session } = await read(await entryAt(1), true)
  const product = { modelType: 'T-20', fwVersion: '1.01', productCode: 'Q716' }
  expect(session).toMatchObject({
    multiSportsInformationData: { multiSportsId: 0, editType: 1, workoutIndex: 1, etag: null },
    multiSportsProductInformationData: product,
  })
  expect(session!.multiSportsInformationData).not.toHaveProperty('rank')
  const legs = session!.multiSportsChildInformationDataList!
  expect(legs.map(({ workoutInformationData }) => workoutInformationData!.event)).toEqual([
    WorkoutEvent.MULTI_OPEN_WATER_SWIM,
    WorkoutEvent.MULTI_TRANSITION,
    WorkoutEvent.MULTI_BIKE,
    WorkoutEvent.MULTI_TRANSITION,
    WorkoutEvent.MULTI_RUN,
  ])
  for (const leg of legs) {
    expect(leg).toMatchObject({
      workoutProductInformationData: product,
      workoutDetailInformationData: { vo2Max: null },
    })
  }
})

test('a list that breaks goes on behind its last entry, and counts on', async () => {
  await pair('T-60')
  its.phone.watches.fill('week')
  // The replies are the count, the size, then a progress and an entry in turn.
  fault({ action: 'getGPSMeasurementSplitLap', after: { replies: 8 }, effect: { fail: 3102 } })
  const [counted, heard] = [vi.fn(), vi.fn()]
  await new Promise<void>((resolve) => {
    const entry = (one: DeviceGPSMeasurementSplitLapData | null, isFinish: boolean) => {
      heard(one!.index)
      if (isFinish) resolve()
    }
    const { NOT_UPLOADED } = GetDataFilterDefine
    its.page.run(() =>
      watch.manager.getDeviceGPSMeasurementSplitLapData(0, NOT_UPLOADED, 255, counted, vi.fn(), vi.fn(), entry),
    )
  })
  expect(heard.mock.calls.flat()).toEqual([1, 2, 3, 4, 5, 6, 7])
  expect(counted.mock.calls.flat()).toEqual([7, 7])
  expect(asked('getGPSMeasurementSplitLap').map((args) => args[2])).toEqual([0, 3])
})
