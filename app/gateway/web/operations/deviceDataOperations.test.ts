/*
 * Sends recordings made by a simulated watch to a served component and checks what the web makes
 * of them, then fetches satellite data and firmware for a watch. Uploads and downloads report
 * through callbacks, so upload and ask wrap them in promises, while the queries go through call.
 * The last tests put false answers into the cloud or change a setting, to check what must not
 * reach a watch.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { ServerSettings } from '@/base/ServerSettings'
import { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceProductInformationData } from '@/domain/entity/device/DeviceProductInformationData'
import { SmoothWorkoutEvent, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Failure, Success } from '@/gateway/web/WebComponentFrame'
import { Reply } from '@sandbox/cloud/resource'
import { serveComponent } from '@sandbox/cloud/serveComponent'
import { writeMeasurementLog, writeMeasurementSummary } from '@sandbox/watch/codec/pulses'
import { writeSimpleDay } from '@sandbox/watch/codec/simpleDay'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeDay } from '@sandbox/watch/life/makeDay'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import type { Upload } from './deviceDataOperations'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

/**
 * The watch that all uploads here name as their origin. Its productName is null, so the uploads
 * also have to work without one.
 */
const watch = new DeviceInformationData(
  'pairing',
  Object.assign(new DeviceProductInformationData(), { productName: null, modelType: 'Q717', destination: '2392' }),
  Object.assign(new DeviceFirmwareInformationData(), { version: '1.10' }),
  Object.assign(new DeviceHardwareInformationData(), { serialNumber: '00020600FAX7177Q' }),
)
const app = { applicationVersionName: '4.0.0', osVersionName: 'iOS 17.4' }

/**
 * Makes a promise of the callbacks, and gives the progress beside the result as fractions of the
 * total. Several recordings are joined in the order given, which uploadPulse needs for a summary
 * followed by its log.
 */
function upload<Result>(send: Upload<Result>, ...recorded: Uint8Array[]) {
  // Buffer.concat may return a view into a larger shared pool, whose buffer would hold foreign
  // bytes too. The copy has a buffer of exactly the joined length.
  const bytes = new Uint8Array(Buffer.concat(recorded)).buffer
  const progress: number[] = []
  const result = new Promise<Result>((resolve, reject) =>
    send(served.token, served.user, watch, app, bytes, resolve, reject, (sent, total) => progress.push(sent / total)),
  )
  return result.then((value) => ({ value, progress }))
}
/**
 * Midnight in Tokyo, which is 15:00 UTC on the day before.
 */
const date = DateTime.fromISO('2024-05-03', { zone: 'Asia/Tokyo' })

test('a workout of a watch gets its id on the web, and its way there shows', async () => {
  const recording = makeWorkout({ sport: SmoothWorkoutEvent.RUN, start: date.plus({ hours: 7 }), seed: 1 })
  const { value, progress } = await upload(served.component.uploadWorkout, writeWorkout(recording))
  expect(value).toEqual({ id: expect.any(String), event: WorkoutEvent.RUN, etag: expect.any(String) })
  // The last report has sent equal to total, so the upload was followed to its end.
  expect(progress.at(-1)).toBe(1)
  await expect(upload(served.component.uploadWorkout, Uint8Array.of(1))).rejects.toMatchObject({ httpStatusCode: 400 })
})

test('what a watch recorded comes back as days', async () => {
  const { call, component: web, cloud } = served
  // Answers tell when they were given.
  const now = cloud.now()
  // With the clock held still, answers to later calls carry the same time. Without it, the last
  // line of this test couldn't match the whole of simple against another answer.
  cloud.now = () => now
  const { hours, simpleDay } = makeDay({ date, seed: 3 })
  // Each hour goes up by itself, and the server has to add them up: the day's steps below are the
  // sum over all the summaries.
  for (const { summary, log } of hours) {
    const { value } = await upload(web.uploadPulse, writeMeasurementSummary(summary), writeMeasurementLog(log))
    expect(value).toBeNull()
  }
  const steps = hours.reduce((sum, { summary }) => sum + summary.step, 0)
  const { addedActivities, acceptDatetime } = await call(web.getWellnessActivitiesDifference, null, null, 'day')
  expect(addedActivities).toMatchObject([{ date: '2024-05-03', steps, activityId: 0, updateStatus: 0 }])
  const [day] = addedActivities
  expect(day.totalCalorieOut).toBe(day.restCalorieOut! + day.exerciseCalorieOut!)
  // A minute after the time that the first answer gave, nothing has been added, so asking from
  // there must yield an empty list.
  const since = acceptDatetime!.plus({ minutes: 1 })
  expect((await call(web.getWellnessActivitiesDifference, since, null, 'day')).addedActivities).toEqual([])

  // The newest hour comes first, so this is the last of the day, hours[23].
  const [latest] = await call(web.getPulses, { from: '2024-05-03', to: '2024-05-03', limit: 30 })
  expect(latest).toMatchObject({ pulseList: hours[23].log.pulse.join(), steps: hours[23].summary.step, pulseIndex: 0 })
  // The hour on the watch's own clock is kept under the mark of UTC: 23:00 in Tokyo would be 14:00
  // UTC, yet it comes back as 23:00Z.
  expect(latest.startDatetime!.toISO()).toBe('2024-05-03T23:00:00.000Z')
  // Rest is what exercise leaves of the total. The subtraction may round in its last digits, hence
  // toBeCloseTo.
  expect(latest.restCalorieOut).toBeCloseTo(latest.totalCalorieOut! - latest.exerciseCalorieOut!)

  await upload(web.uploadActivity, writeSimpleDay(simpleDay))
  const simple = await call(web.getSimpleActivitiesDifference, null, null, 'hour')
  expect(simple).toMatchObject({ addedActivities: [{ date: '2024-05-03' }], modifiedActivities: [] })
  expect(simple.addedActivities[0].hourItems).toHaveLength(24)
  // Three ways of asking have to agree on the day: the simple difference, the plain list and the
  // full difference.
  expect(await call(web.getActivities, { limit: 1 }, 'hour')).toEqual(simple.addedActivities)
  expect(await call(web.getActivitiesDifference, null, 'hour', null)).toMatchObject(simple)
})

/**
 * For operations that end in a success and an error callback. The caller spreads both behind the
 * other arguments.
 */
const ask = <Result>(operation: (successCallback: Success<Result>, errorCallback: Failure) => void) =>
  new Promise<Result>((resolve, reject) => operation(resolve, reject))

test('a watch gets its satellites and its firmware as they are on the server', async () => {
  const { component: web, token, address } = served
  const satellites = await ask<ArrayBuffer>((...callbacks) => web.getAGPSData(token, ...callbacks))
  expect(satellites.byteLength).toBe(8192)

  const list = `${address}/dsc/du/01/DriverUpdateInfo?PR=orvanta&CTI=0&LG2=en`
  const text = await ask<string>((...callbacks) => web.getFirmwareDownloadInfo(list, ...callbacks))
  // The list is text with a name and a value on each line. The location is asked for next, and the
  // size is what the file must come to.
  const [, location, size] = /DriverLocation=(.+)\r\nDriverSize=(\d+)/.exec(text)!
  const firmware = await ask<ArrayBuffer | null>((...callbacks) => web.downloadFirmware(location, ...callbacks))
  expect(firmware!.byteLength).toBe(Number(size))
})

// These answers arrive as ordinary replies, so only their first characters give them away. A line
// break before the tag must not hide it.
test.each(['', '\r\n<!DOCTYPE html><title>Hotel</title>', '<html>'])(
  'what a network answers in place of the servers reaches no watch: "%s"',
  async (answer) => {
    const { cloud, component: web, token, address } = served
    cloud.faults.answer('/agps/', new Reply(answer, { 'Content-Type': 'text/html' }))
    // The refusal is made on this side and no server gave a reason for it, so reason is null.
    await expect(ask((...callbacks) => web.getAGPSData(token, ...callbacks))).rejects.toMatchObject({ reason: null })
    cloud.faults.answer('/firmware', new Reply(answer, { 'Content-Type': 'text/html' }))
    const firmware = ask((...callbacks) => web.downloadFirmware(`${address}/firmware`, ...callbacks))
    await expect(firmware).rejects.toMatchObject({ reason: null })
  },
)

test('where the list of firmware comes over a safe line, firmware from an open one isn’t even asked for', async () => {
  // ServerSettings is shared by the tests of this module, so the old Download is kept to be put
  // back.
  const { Download } = ServerSettings
  Object.assign(ServerSettings, { Download: { ...Download, SERVER_PATH: 'https://download.example/list' } })
  // A request to this address should end in an error, so an answer of null shows that none was
  // sent.
  const nowhere = 'http://127.0.0.1:1/firmware.bin'
  const firmware = ask((...callbacks) => served.component.downloadFirmware(nowhere, ...callbacks))
  // downloadFirmware looks at the setting during the call and puts off only its callback. The
  // setting can therefore go back before the answer is awaited, and is restored even if the check
  // below fails.
  Object.assign(ServerSettings, { Download })
  expect(await firmware).toBeNull()
})
