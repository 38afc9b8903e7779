import { beforeEach, expect, test, vi } from 'vitest'
import { formatDate, parseDate } from '@/base/dates'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { SmoothWorkoutEvent, UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { breakEachCall } from '@sandbox/breakEachCall'
import type { Session } from '@sandbox/watch/codec/records'
import { makeUsualHour } from '@sandbox/watch/life/makeDay'
import { makeNap } from '@sandbox/watch/life/makeNap'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import { keep, keepWorkout } from '@sandbox/watch/memory'
import { withTransfers } from '@sandbox/withTransfers'
import { WatchWellnessUploadUseCaseServiceImplement } from './WatchWellnessUploadUseCaseServiceImplement'
import { WatchWorkoutListDownloadUseCaseServiceImplement } from './WatchWorkoutListDownloadUseCaseServiceImplement'
import { WatchWorkoutListUploadUseCaseServiceImplement } from './WatchWorkoutListUploadUseCaseServiceImplement'

const its = withTransfers()
const memory = () => its.world.phone.watches.chosen.watch
const { SYNCED } = UpdateStatus

// Hundreds of failures that somebody has ordered.
beforeEach(() => ['log', 'warn', 'error'].forEach((name) => vi.spyOn(console, name as 'log').mockReturnValue()))

/** Somebody who says OK to everything, and cancels when she is told to. */
class Reader {
  failure?: number
  cancel = (): void => {}
  private confirm = (): void => {}

  readonly dialogs = {
    errorDialogOpen: (_, close, code) => {
      this.failure = code as number
      close()
    },
    progressDialogOpen: (_title, _message, confirm, _complete, _ok, _cancel, cancel) => {
      this.confirm = confirm!
      this.cancel = cancel!
    },
    setChangeProgressValue: (percent) => percent >= 100 && this.confirm(),
    setChangeProgressItem() {},
    setChangeProgressStatusCancel() {},
    progressDialogClose() {},
  } as Partial<ModalDialogServiceImplement> as ModalDialogServiceImplement
}

let reader: Reader
let watch: DeviceInformationData
const layers: Readonly<Record<number, keyof SyncUsecaseError>> = { 0x40: 'deviceError', 0x90: 'datastoreError' }

/** Fails with what the reader was told, as the steps of the background page do. */
async function tell(work: Promise<unknown>): Promise<void> {
  await work
  const { failure: errorCode } = reader
  if (!errorCode) return
  const layer = layers[errorCode >> 16] ?? 'webError'
  throw Object.assign(new SyncUsecaseError(null, null, null, null), { [layer]: { errorCode } })
}

/** Made anew each time: the phone may have killed the app. */
function services() {
  reader = new Reader()
  const { services, userId } = its.world
  const settings = { getUserId: () => userId }
  const device = services.get('deviceManager')
  const web = services.get('webManagerService')
  const verdicts = services.get('verdicts')
  const list = new WatchWorkoutListDownloadUseCaseServiceImplement(device, reader.dialogs, settings, verdicts)
  const datastore = services.get('datastoreComponentService')
  reader.cancel = () => void list.requestCancelDownloadData()
  return {
    list,
    workouts: new WatchWorkoutListUploadUseCaseServiceImplement(
      device,
      datastore,
      web,
      settings,
      verdicts,
      list,
      reader.dialogs,
    ),
    wellness: new WatchWellnessUploadUseCaseServiceImplement(
      device,
      web,
      reader.dialogs,
      settings,
      datastore,
      verdicts,
    ),
  }
}

async function uploadWorkouts(): Promise<void> {
  const { list, workouts } = services()
  const found: DeviceGPSMeasurementSplitLapData[] = []
  await list.requestDownloadData((workout) => found.push(workout))
  await workouts.requestUploadData(watch, found)
}

/** What the background page has taken to the phone before, and the legs of sessions. */
async function findCopies(database: typeof its.world.database, userId: string) {
  const workouts = await database.getAllWorkoutInfoList(userId, {})
  const sessions = workouts.filter(({ event }) => event === WorkoutEvent.MULTI_SPORTS)
  const legs = await Promise.all(
    sessions.map(({ workoutId }) => database.getMultiSportsChildWorkoutInfoList(workoutId!)),
  )
  return [...workouts, ...legs.flat()]
}

let monday = parseDate('2013-01-07T00:00:00+09:00')!

const kinds = {
  workouts: {
    record: () => {
      const start = monday.plus({ hours: 7 })
      const session = makeWorkout({ sport: SmoothWorkoutEvent.MULTI_SPORTS, start, seed: 1, distance: 500 }) as Session
      keepWorkout(memory(), { ...session, legs: session.legs.slice(0, 2) })
      const next = start.plus({ days: 1 })
      keepWorkout(memory(), makeWorkout({ sport: SmoothWorkoutEvent.RUN, start: next, seed: 1, distance: 1100 }))
    },
    upload: uploadWorkouts,
    onWatch: () => memory().workouts.map(({ span, flag }) => [span.startDateTime, flag]),
    onWeb: 'SELECT start_datetime FROM workout WHERE session IS NULL AND start_datetime >= ? ORDER BY 1',
  },
  'days and nights': {
    record: () => {
      for (const hours of [21, 22]) keep(memory().measurements, makeUsualHour(monday.plus({ hours })))
      for (const hours of [1, 25]) keep(memory().sleeps, makeNap(monday.plus({ hours })))
    },
    upload: () => services().wellness.requestUploadActivity(watch),
    onWatch: () => [
      ...memory().measurements.map(({ summary, flag }) => [summary.startDateTime.slice(0, 19), flag]),
      ...memory().sleeps.map(({ startDateTime, flag }) => [startDateTime.slice(0, 19), flag]),
    ],
    onWeb: `SELECT start FROM (
      SELECT 1 AS part, start_date || 'T' || start_time AS start FROM pulse UNION ALL
      SELECT 2, start_date || 'T' || start_time FROM sleep
    ) WHERE start >= ? ORDER BY part, start`,
  },
}

test.each(Object.entries(kinds))(
  'wherever the upload of %s breaks, nothing is lost and nothing doubled',
  async (_, { record, upload, onWatch, onWeb }) => {
    const { world } = its
    watch = (await world.ask((database, userId) => database.getPairingDeviceInfo(userId)))!
    const run = () => world.run(() => tell(upload()))
    await breakEachCall(world, {
      async prepare() {
        Object.assign(memory(), { workouts: [], measurements: [], sleeps: [] })
        monday = monday.plus({ weeks: 1 })
        record()
        await world.move('syncWorkoutSubUseCaseService')
      },
      run,
      cancel: () => reader.cancel(),
      async check() {
        const web = world.cloud.look<string>(onWeb, formatDate(monday, 'YYYY-MM-DD'))
        expect(onWatch()).toEqual(web.map((start) => [start, UploadFlagDefine.UPLOADED]))
        for (const { id, updateStatus } of await world.ask(findCopies))
          expect([id, updateStatus]).toEqual([expect.any(String), SYNCED])
      },
    })
  },
  60_000,
)
