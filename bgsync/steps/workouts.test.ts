/*
 * Runs the download step (watch to phone) and the upload step (phone to web) against a simulated
 * watch, phone and web, and checks what is left in each. `world.move` runs one step and returns
 * its notices; `flags` reads the marks on the watch, `stored` the ids in the phone's database. A
 * workout is NOT_UPLOAD on the phone after the download and SYNCED after the upload, which also
 * sets the watch's flag to UPLOADED. Faults and hooks have to be in place before the call that is
 * to meet them.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { Deferred } from '@/base/Deferred'
import type { StepNotice } from '@/domain/data/watch/RecordStep'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { SmoothWorkoutEvent, UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { Refusal } from '@sandbox/cloud/Refusal'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import { linkCode } from '@sandbox/watch/LinkError'
import { keepWorkout } from '@sandbox/watch/memory'
import { withTransfers } from '@sandbox/withTransfers'

const its = withTransfers()
const { RUN, MULTI_SPORTS } = SmoothWorkoutEvent
const { NOT_UPLOAD, SYNCED } = UpdateStatus
const { UPLOADED, NOT_UPLOADED } = UploadFlagDefine
const download = 'syncWorkoutSubUseCaseService'
const upload = 'syncUploadWorkoutSubUseCaseService'

/** Puts workouts on the watch, an hour apart; the last one has just ended. */
function train(...sports: SmoothWorkoutEvent[]): void {
  for (const [at, sport] of sports.entries()) {
    // The first sport gets the earliest start: three sports begin 12, 8 and 4 hours ago. The watch
    // thus holds the oldest at place 0, and tests rely on that.
    const start = DateTime.local().minus({ hours: 4 * (sports.length - at) })
    keepWorkout(its.world.phone.watches.chosen.watch, makeWorkout({ sport, start, seed: at, distance: 1000 }))
  }
}

const flags = () => its.world.phone.watches.chosen.watch.workouts.map(({ flag }) => flag)
const dataOf = (notices: readonly StepNotice[], wanted: string) =>
  notices.filter(({ key }) => key === wanted).map(({ data }) => data)

/** The ids of the phone's workouts and sessions. */
async function stored(status: UpdateStatus): Promise<number[]> {
  const { world } = its
  // Single workouts come before multisport sessions whatever their dates, and among the runs the
  // newest is first, the reverse of the order in `flags`.
  return world.run(async () => [
    ...(await world.database.getWorkoutLocalIdList(world.userId, [status], -1, -1, null)),
    ...(await world.database.getMultiSportsLocalIdList(world.userId, [status], -1, null)),
  ])
}

/**
 * Gives back a function, so that the step is cancelled when the hook calls it and not when the
 * hook is set.
 */
const stop = (name: typeof download | typeof upload) => () => its.world.services.get(name).cancel()

test('a run and a triathlon come to the phone, to its health store and to the web', async () => {
  const { world } = its
  const { database } = world
  train(RUN, MULTI_SPORTS)

  const taken = await world.move(download)
  expect(dataOf(taken, 'splitLapProgress')).toEqual([50, 100])
  const [runId, sessionId] = dataOf(taken, 'workoutData') as number[]
  expect(taken.slice(-4).map(({ key }) => key)).toEqual(['workoutData', 'dataProgress', 'workoutData', 'dataProgress'])
  // Progress is the share of workouts gone through, in whole percent and rounded down: one of two
  // is 50, one of six is 16.
  expect(dataOf(taken, 'dataProgress')).toEqual([50, 100])
  expect(await stored(NOT_UPLOAD)).toEqual([runId, sessionId])
  // A copy on the phone is not enough for the mark: the flag stays off until the web has the
  // workout.
  expect(flags()).toEqual([NOT_UPLOADED, NOT_UPLOADED])
  // The two changes of clothes are no training.
  expect(world.phone.health.latest(9)).toHaveLength(4)

  expect(await world.move(upload)).toEqual([
    { key: 'progress', data: 50 },
    { key: 'progress', data: 100 },
  ])
  expect(await stored(SYNCED)).toEqual([runId, sessionId])
  expect(flags()).toEqual([UPLOADED, UPLOADED])
  await world.run(async () => {
    expect(await database.getWorkoutLapDataList(runId)).not.toHaveLength(0)
    expect(await database.getWorkoutInfoWithWorkoutId(runId)).toMatchObject({ id: expect.any(String) })
    const legs = await database.getMultiSportsChildWorkoutInfoList(sessionId)
    expect(legs.map(({ event }) => event)).toEqual([
      WorkoutEvent.MULTI_OPEN_WATER_SWIM,
      WorkoutEvent.MULTI_TRANSITION,
      WorkoutEvent.MULTI_BIKE,
      WorkoutEvent.MULTI_TRANSITION,
      WorkoutEvent.MULTI_RUN,
    ])
    for (const { id, updateStatus } of legs) expect([id, updateStatus]).toEqual([expect.any(String), SYNCED])
  })
  expect(await world.move(download)).toEqual([])
  expect(await world.move(upload)).toEqual([])
})

test('what the phone has is not taken again, and the watch learns what the web has', async () => {
  const { world } = its
  train(RUN, RUN)
  await world.move(download)
  await world.move(upload)
  // Puts the watch back to where it has not heard of the upload, while the phone still has both as
  // SYNCED.
  for (const workout of world.phone.watches.chosen.watch.workouts) workout.flag = NOT_UPLOADED
  train(RUN)
  await world.move(download)
  const again = await world.move(download)
  expect(dataOf(again, 'workoutData')).toEqual([])
  // The third workout is unmarked and so gone through again, but gets no new id. A single 100
  // means it was the one candidate left: the download before had already marked the first two.
  // With three candidates this would read 33, 66, 100.
  expect(dataOf(again, 'dataProgress')).toEqual([100])
  expect(flags()).toEqual([UPLOADED, UPLOADED, NOT_UPLOADED])
})

test('a workout that nobody can read holds up no other', async () => {
  const { world } = its
  world.phone.watches.fill('odd')
  const taken = await world.move(download)
  expect(dataOf(taken, 'dataProgress')).toEqual([16, 33, 50, 66, 83, 100])
  // No upload has run, so UPLOADED does not mean here that the web has it. It is how a workout is
  // given up, so that later downloads pass it by. Six are gone through and five are stored.
  expect(flags().indexOf(UPLOADED)).toBe(3)
  expect(await stored(NOT_UPLOAD)).toHaveLength(5)
})

/** What the phone says of the next attempts to read a workout, instead of its end. */
function answerWith(errorCode: number, bytes: Uint8Array): void {
  const answer = JSON.stringify({ errorCode, byteData: Buffer.from(bytes).toString('base64') })
  const effect = { answer, succeeded: false }
  // One step uses up the three answers on a single workout, because it asks again by itself before
  // it lets go. What is read afterwards comes through undisturbed.
  its.world.phone.watches.link.faults.push({ action: 'getGPSMeasurementAll', times: 3, after: { replies: 1 }, effect })
}
const original = (place: number) => Buffer.from(its.world.phone.watches.chosen.watch.workouts[place].bytes, 'base64')

test('a workout that was damaged on its way is read anew, and not given up', async () => {
  const { world } = its
  train(RUN, RUN)
  answerWith(linkCode.executionFailure, new Uint8Array(1000))
  // This answer ends the whole step instead of skipping one workout. The flags stay off, so the
  // next download meets both again.
  await expect(world.move(download)).rejects.toMatchObject({ datastoreError: null })
  await world.move(download)
  expect(flags()).toEqual([NOT_UPLOADED, NOT_UPLOADED])
  const ids = await stored(NOT_UPLOAD)
  const copies = await world.run(() => Promise.all(ids.map((id) => world.database.getWorkoutBinaryData(id))))
  // The phone lists the newest first, which is at place 1 on the watch, hence the reversed order.
  expect(copies.map((copy) => Buffer.from(copy!))).toEqual([original(1), original(0)])
})

test('a workout that arrives too short stays on the watch, and holds up no other', async () => {
  const { world } = its
  train(RUN, RUN)
  answerWith(linkCode.unreadableWorkout, original(0).subarray(0, 1000))
  // Both count as gone through although one is stored: unlike the failure above, this answer lets
  // the step go on.
  expect(dataOf(await world.move(download), 'dataProgress')).toEqual([50, 100])
  expect([flags(), await stored(NOT_UPLOAD)]).toEqual([[NOT_UPLOADED, NOT_UPLOADED], [expect.any(Number)]])
  await world.move(download)
  expect(await stored(NOT_UPLOAD)).toHaveLength(2)
})

// Each row has the call in which the stop comes, the progress heard and the number stored. The
// first two calls come before any workout is begun. In the others the first of three is at hand:
// it still counts, as 33, but is kept only when the stop comes as late as `registerWorkoutInfo`.
test.each<[at: string, progress: number[], stored: number]>([
  ['getGPSMeasurementSplitLap', [], 0],
  ['getPairingDeviceInfo', [], 0],
  ['getLoginInfo', [33], 0],
  ['getWorkoutInfoWithPrimaryColumns', [33], 0],
  ['getGPSMeasurementAll', [33], 0],
  ['registerWorkoutInfo', [33], 1],
])('a download that is stopped in %s ends with that workout', async (action, progress, count) => {
  const { world } = its
  train(RUN, RUN, RUN)
  its.world.decideOn(`.${action}`, stop(download))
  expect(dataOf(await world.move(download), 'dataProgress')).toEqual(progress)
  expect(await stored(NOT_UPLOAD)).toHaveLength(count)
})

test('a failure leaves what was stored before, and nothing of the workout at hand', async () => {
  const { world } = its
  train(RUN, RUN, RUN)
  // The second call is refused, so the first workout gets through and the second fails while it is
  // being written.
  its.world.decideOn('setWorkoutLapDataList', 'refused', 2)
  const heard: StepNotice[] = []
  await expect(world.move(download, (notice) => heard.push(notice))).rejects.toMatchObject({
    datastoreError: { errorCode: DatastoreError.DB_FATAL_ERROR },
    deviceError: null,
  })
  // The failed workout has neither a notice nor a row: whoever listens hears just of ids that are
  // in the database.
  expect(dataOf(heard, 'workoutData')).toEqual(await stored(NOT_UPLOAD))
  expect(dataOf(heard, 'dataProgress')).toEqual([33])
})

describe('three workouts wait for the web, and', () => {
  beforeEach(async () => {
    train(RUN, RUN, RUN)
    await its.world.move(download)
  })
  const all = [33, 66, 100].map((data) => ({ key: 'progress', data }))
  // Holds for one request; those after it are answered as usual.
  const refuse = (code: string) => its.world.cloud.faults.answer('/devicedata/workouts/', new Refusal(400, code))

  test('one that it has already goes from the phone', async () => {
    refuse('resource_duplicated')
    expect(await its.world.move(upload)).toEqual(all)
    expect(await stored(SYNCED)).toHaveLength(2)
    expect(await stored(NOT_UPLOAD)).toEqual([])
    // The refused one is marked too, though its row is gone from the phone, since the web has it.
    expect(flags()).toEqual([UPLOADED, UPLOADED, UPLOADED])
  })

  test('the other page sends one at the same time', async () => {
    const { world } = its
    const [newest] = await stored(NOT_UPLOAD)
    refuse('resource_duplicated')
    // Does what the other page does after its own success, while this page's request is still
    // under way.
    const book = async (database: typeof world.database) => {
      const workout = (await database.getWorkoutInfoWithWorkoutId(newest))!
      await database.updateWorkoutInfo(Object.assign(workout, { id: 'there', updateStatus: SYNCED }))
    }
    world.decideOn('/devicedata/workouts/', () => void world.ask(book))
    await world.move(upload)
    // A duplicate alone would have the row removed, as in the test above, and leave two. As the
    // row is SYNCED by the time the answer comes, it has to stay.
    expect(await stored(SYNCED)).toHaveLength(3)
  })

  test('it has no room for the second', async () => {
    // The refusal is set at the first progress notice, when the first workout is through, so it
    // meets the second.
    const ending = its.world.move(upload, () => refuse('workout_count_limit_exceeded'))
    const webError = { errorCode: WebErrorCode.POST_DEVICEDATA_WORKOUTS_WORKOUT_COUNT_LIMIT_EXCEEDED }
    await expect(ending).rejects.toMatchObject({ datastoreError: null, deviceError: null, webError })
    expect(await stored(SYNCED)).toHaveLength(1)
    // A full web ends the step, unlike a duplicate: the refused workout and the one not yet tried
    // both go on waiting.
    expect(await stored(NOT_UPLOAD)).toHaveLength(2)
  })

  test('one has lost its bytes, and the user deletes another while the step runs', async () => {
    const { world } = its
    const [newest, middle, oldest] = await stored(NOT_UPLOAD)
    await world.ask((database) => database.deleteWorkoutBinaryData(middle))
    const remove = () => void world.ask((database) => database.deleteWorkoutInfo(oldest))
    // The newest is sent first, so the oldest is deleted while it waits for its turn. The step has
    // to go by what the database holds then, not by the list it began with.
    its.world.decideOn('/devicedata/workouts/', remove)
    expect(await world.move(upload)).toEqual(all)
    // One request for three workouts: the other two have nothing to send, yet they count, so that
    // the progress reaches 100.
    expect(world.cloud.journal).toHaveLength(1)
    expect(await stored(SYNCED)).toEqual([newest])
    expect(flags()).toEqual([NOT_UPLOADED, NOT_UPLOADED, UPLOADED])
  })

  test('the watch has forgotten one, and another is of a former watch', async () => {
    const { world } = its
    const [newest] = await stored(NOT_UPLOAD)
    await world.run(async () => {
      const former = (await world.database.getWorkoutDeviceInfo(newest))!
      former.hardwareInfo!.serialNumber = '00000100FAX7817Q'
      await world.database.setWorkoutDeviceInfo(newest, former)
    })
    // Takes out the oldest, so the middle one moves to place 0 and the newest to place 1.
    world.phone.watches.chosen.watch.workouts.shift()
    expect(await world.move(upload)).toEqual(all)
    expect(await stored(SYNCED)).toHaveLength(3)
    // The newest is still on the watch, but its copy now bears another serial number, so it must
    // not be marked here. The one that is no longer on the watch doesn't keep the middle one from
    // its mark.
    expect(flags()).toEqual([UPLOADED, NOT_UPLOADED])
  })

  test('the step is stopped in the second', async () => {
    // The request under way is brought to its end: two of three are counted, and the third is not
    // begun.
    its.world.decideOn('/devicedata/workouts/', stop(upload), 2)
    expect(await its.world.move(upload)).toEqual(all.slice(0, 2))
    expect(await stored(NOT_UPLOAD)).toHaveLength(1)
  })
})

describe('the web can’t read a workout:', () => {
  const refuse = () => {
    its.world.cloud.faults.answer('/devicedata/workouts/', new Refusal(400, 'devicedata_workouts_parse_error'))
  }
  const refusal = { webError: { errorCode: WebErrorCode.POST_DEVICEDATA_WORKOUTS_DEVICEDATA_WORKOUTS_PARSE_ERROR } }
  const synchronise = () => its.world.move(download).then(() => its.world.move(upload))
  const told = () => its.world.ask((database, userId) => database.getWorkoutDataBrokenErrorInfoCount(userId))
  const memory = () => its.world.phone.watches.chosen.watch

  test('it is read anew once and then given up, though the phone ends the app after each run', async () => {
    const { world } = its
    train(RUN)
    // Two refused rounds. The first leaves the flag off and reports nothing, so the workout is
    // read again; the second sets UPLOADED and counts 1.
    for (const [flag, count] of [
      [NOT_UPLOADED, 0],
      [UPLOADED, 1],
    ]) {
      refuse()
      const end = await synchronise().catch((error) => error)
      if (count) expect(end).toMatchObject(refusal)
      expect([flags(), await told()]).toEqual([[flag], count])
      // What is known of the first refusal has to outlast this restart. Held in the running app
      // alone, it would be lost, and the workout would be read anew without end.
      await world.startApp()
      await world.connect()
    }
    expect(await stored(NOT_UPLOAD)).toEqual([])
  })

  test('once it has arrived after all, the next workout in its place is read anew as well', async () => {
    for (const hours of [4, 8]) {
      const start = DateTime.local().minus({ hours })
      // Emptying the memory puts the second workout in the place of the first, with the same seed
      // but another start.
      memory().workouts = []
      keepWorkout(memory(), makeWorkout({ sport: RUN, start, seed: 0, distance: 1000 }))
      refuse()
      await synchronise()
      // In the second pass this fails if the first workout's refusal still counts: the new one
      // would be given up at once, with UPLOADED and 1.
      expect([flags(), await told()]).toEqual([[NOT_UPLOADED], 0])
      await synchronise()
      expect(flags()).toEqual([UPLOADED])
    }
    expect(await stored(SYNCED)).toHaveLength(2)
  })

  test('it is read anew also when both pages have sent it at the same time', async () => {
    const { world } = its
    train(RUN)
    await world.move(download)
    const late = new Deferred<Refusal>()
    // Answers are given out in the order they are set: the first request waits for this one, the
    // next is refused at once.
    world.cloud.faults.answer('/devicedata/workouts/', late.promise)
    refuse()
    const one = world.move(upload)
    // The first request must have reached the web before the other upload starts, or the two could
    // swap answers.
    await vi.waitFor(() => expect(world.cloud.journal).toHaveLength(1))
    await world.move(upload)
    late.resolve(new Refusal(400, 'devicedata_workouts_parse_error'))
    await one
    // Two refusals of the same bytes count as one. Counted apart, they would give the workout up
    // after a single reading.
    expect([flags(), await told()]).toEqual([[NOT_UPLOADED], 0])
    await synchronise()
    expect([flags(), (await stored(SYNCED)).length]).toEqual([[UPLOADED], 1])
  })

  test('the phone keeps its copy until the watch can be read again', async () => {
    const { world } = its
    train(RUN)
    await world.move(download)
    // Out of range, the watch can't replace the refused copy, so removing it now would leave the
    // phone with nothing.
    world.phone.watches.setInRange(false)
    refuse()
    await world.move(upload)
    // Nobody sends the same bytes again.
    await world.move(upload)
    expect([world.cloud.journal.length, await stored(NOT_UPLOAD)]).toEqual([1, [expect.any(Number)]])
    world.phone.watches.setInRange(true)
    await world.connect()
    await synchronise()
    await synchronise()
    expect([flags(), await told(), (await stored(SYNCED)).length]).toEqual([[UPLOADED], 0, 1])
  })
})

test('after a reset nothing new is marked for what had its place before', async () => {
  const { world } = its
  train(RUN)
  await world.move(download)
  world.phone.watches.chosen.watch.workouts = []
  // The phone's copy came from place 0, where another workout lies now. Going by the place alone,
  // the upload would mark one that was never sent.
  train(RUN, RUN)
  await world.move(upload)
  expect(flags()).toEqual([NOT_UPLOADED, NOT_UPLOADED])
})

test.each([
  ['the watch was away', () => its.world.phone.watches.setInRange(false)],
  [
    'the watch goes away before it is marked',
    () => (its.world.decide = ({ name }) => (name.endsWith('UploadFlag') ? 'refused' : undefined)),
  ],
])('what was deleted here stays deleted, though %s when the web took it', async (_, happen) => {
  const { world } = its
  train(RUN)
  await world.move(download)
  happen()
  // The upload may reject because the mark can't be set. What matters is that the web took the
  // workout and the row became SYNCED.
  await world.move(upload).catch(() => {})
  const [id] = await stored(SYNCED)
  await world.ask((database) => database.deleteWorkoutInfo(id))
  world.decide = () => {}
  world.phone.watches.setInRange(true)
  await world.connect()
  // With the flag off and the row gone, the workout looks new. The phone must still know, even
  // after the deletion, that the web has it, and sets the mark instead of taking it again.
  expect(dataOf(await world.move(download), 'workoutData')).toEqual([])
  expect(flags()).toEqual([UPLOADED])
})

test('without a watch nothing is stored that could never be uploaded', async () => {
  const { world } = its
  train(RUN)
  // Removes the phone's record of the pairing and leaves the workout on the watch. The step has to
  // reject before it stores anything.
  await world.ask((database) => database.deletePairingDeviceInfo(world.userId))
  const deviceError = { errorCode: DeviceComponentErrorCode.PERIPHERAL_NOT_CONNECTED }
  await expect(world.move(download)).rejects.toMatchObject({ datastoreError: null, deviceError })
  expect(await stored(NOT_UPLOAD)).toEqual([])
})
