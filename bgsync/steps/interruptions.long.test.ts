/*
 * Breaks the downloads and uploads of workouts, activity and sleep at their calls, and checks that
 * watch, phone and web agree in the end. A Kind tells how one sort of record gets onto the watch
 * and how to find it in the three places. findRecords brings what it finds to one form, so that
 * records can be compared by their start. The hooks for breakEachCall prepare a case, run or
 * cancel the step, check right after the break, finish with undisturbed runs and check again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type DateTime, formatDate, isoDay, parseDate } from '@/base/dates'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { ActivityTrendUtil } from '@/domain/entity/graph/ActivityTrendUtil'
import { SmoothWorkoutEvent, UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { type Promised, promised } from '@/gateway/ask'
import { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { breakEachCall } from '@sandbox/breakEachCall'
import type { PhonePage } from '@sandbox/phone/Phone'
import type { Clock, Session } from '@sandbox/watch/codec/records'
import { makeUsualHour } from '@sandbox/watch/life/makeDay'
import { makeNap } from '@sandbox/watch/life/makeNap'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import { keep, keepWorkout } from '@sandbox/watch/memory'
import { withTransfers } from '@sandbox/withTransfers'

const its = withTransfers()
const memory = () => its.world.phone.watches.chosen.watch

/** The page that sees only what was kept. */
let other: PhonePage
let kept: Promised<DatastoreComponentServiceImplement>
beforeEach(async () => {
  // Hundreds of failures that somebody has ordered.
  for (const name of ['log', 'warn', 'error'] as const) vi.spyOn(console, name).mockReturnValue()
  other = its.world.phone.openPage('main')
  kept = promised(new DatastoreComponentServiceImplement())
  // The service has to be opened inside the other page, and later reads go through other.run as
  // well.
  await other.run(() => kept.initialize())
})

type Week = readonly [userId: string, from: string, to: string]
/** When a record began, by the clock of the watch. */
type Start = string

interface Kind {
  /** The watch records something in the week that begins then. */
  readonly record: (monday: DateTime) => void
  /**
   * The start and the flag of each record in the watch's memory, in the order in which they were
   * recorded.
   */
  readonly onWatch: () => (readonly [Clock, UploadFlagDefine])[]
  /** Fails when something is missing of one. */
  readonly onPhone: (...week: Week) => Promise<(readonly [DateTime, UpdateStatus])[]>
  /** Selects the `start` of each. */
  readonly onWeb: string
}

const expectAll = async (...parts: Promise<unknown>[]): Promise<void> => {
  // A part that comes back as null or undefined fails here.
  for (const part of await Promise.all(parts)) expect(part).toBeTruthy()
}

async function checkWorkout(id: number): Promise<void> {
  await expectAll(kept.getWorkoutDetailInfo(id), kept.getWorkoutGraphData(id), kept.getWorkoutProductInfo(id))
  // An empty list would pass as truthy, so the laps need a check of their own.
  expect(await kept.getWorkoutLapDataList(id)).not.toHaveLength(0)
}

async function checkSession(id: number): Promise<void> {
  await expectAll(kept.getMultiSportsDetailInfo(id), kept.getMultiSportsProductInfo(id))
  await expectAll(kept.getMultiSportsDeviceInfo(id), kept.getMultiSportsBinaryData(id))
  const legs = await kept.getMultiSportsChildWorkoutInfoList(id)
  // Two is what record leaves of the session's legs; the two numbers have to change together.
  expect(legs).toHaveLength(2)
  // The legs are checked without a watch or bytes, because those are stored with the session.
  for (const { workoutId } of legs) await checkWorkout(workoutId!)
}

const workouts: Kind = {
  record(monday) {
    const start = monday.plus({ hours: 7 })
    const session = makeWorkout({ sport: SmoothWorkoutEvent.MULTI_SPORTS, start, seed: 1, distance: 500 }) as Session
    // Each leg more makes many cases, and none that is new.
    keepWorkout(memory(), { ...session, legs: session.legs.slice(0, 2) })
    // A day later at the same hour, so the two workouts differ in their start, by which they are
    // told apart.
    const next = start.plus({ days: 1 })
    keepWorkout(memory(), makeWorkout({ sport: SmoothWorkoutEvent.RUN, start: next, seed: 1, distance: 1100 }))
  },
  onWatch: () => memory().workouts.map(({ span, flag }) => [span, flag]),
  async onPhone(userId, from, to) {
    const rows = await kept.getAllWorkoutInfoList(userId, { from, to })
    for (const { event, workoutId } of rows) {
      // The other branch demands a watch and bytes, which legs don't have, so this list must hold
      // sessions and single workouts but no legs.
      if (event === WorkoutEvent.MULTI_SPORTS) await checkSession(workoutId!)
      else {
        await checkWorkout(workoutId!)
        await expectAll(kept.getWorkoutDeviceInfo(workoutId!), kept.getWorkoutBinaryData(workoutId!))
      }
    }
    return rows.map(({ startDateTime, updateStatus }) => [startDateTime!, updateStatus!])
  },
  onWeb: 'SELECT substr(start_datetime, 1, 19) AS start FROM workout WHERE session IS NULL',
}

const activity: Kind = {
  record(monday) {
    // At night the watch lies on the table.
    for (const hours of [21, 22, 32]) keep(memory().measurements, makeUsualHour(monday.plus({ hours })))
  },
  onWatch: () => memory().measurements.map(({ summary, flag }) => [summary, flag]),
  async onPhone(userId, from, to) {
    const measured = () => kept.getPulseInfoList(userId, null, from, to)
    const pulses = await measured()
    for (const { pulseId } of pulses) {
      await expectAll(kept.getPulseDeviceInfo(pulseId!), kept.getPulseBinaryData(pulseId!))
    }
    const days = await kept.getWellnessActivityInfoList(userId, null, from, to, -1, null)
    // The set takes each measured day once, though Monday has two pulses.
    for (const date of new Set(pulses.map(({ startDatetime }) => isoDay(startDatetime!)))) {
      const { steps, pulseList } = ActivityTrendUtil.calcActivityTrend(date, await measured())!
      // Steps and pulses are enough to show that no measurement is missing from the day or counted
      // twice.
      expect(days).toContainEqual(expect.objectContaining({ date, steps, pulseList }))
    }
    return pulses.map(({ startDatetime, updateStatus }) => [startDatetime!, updateStatus!])
  },
  onWeb: `SELECT start_date || 'T' || start_time AS start FROM pulse WHERE true`,
}

const sleeps: Kind = {
  record(monday) {
    // 25 and 46 are 01:00 and 22:00 on Tuesday, so one nap begins soon after midnight.
    for (const hours of [21, 25, 46]) keep(memory().sleeps, makeNap(monday.plus({ hours })))
  },
  onWatch: () => memory().sleeps.map((sleep) => [sleep, sleep.flag]),
  async onPhone(userId, from, to) {
    const nights = await kept.getSleepInfoListByStartDate(userId, from, to)
    return nights.map(({ startDatetime, updateStatus }) => [startDatetime!, updateStatus!])
  },
  onWeb: `SELECT start_date || 'T' || start_time AS start FROM sleep WHERE true`,
}

/** Every case has a week of its own. */
let monday = parseDate('2013-01-07T00:00:00+09:00')!

/** Where the records of the week are, and how they stand. */
async function findRecords({ onWatch, onPhone, onWeb }: Kind) {
  const { userId, cloud } = its.world
  // Six days after Monday is Sunday, and the phone is asked for both ends.
  const [from, to] = [monday, monday.plus({ days: 6 })].map((date) => isoDay(date))
  const phone = await other.run(() => onPhone(userId, from, to))
  // Starts are cut or formatted to the same 19 characters, down to the second. The web's queries
  // end in a condition, so that AND can follow. They need no upper limit, because later weeks are
  // still unused, and a start with its time sorts after the bare day.
  return {
    watch: onWatch().map(([{ startDateTime }, flag]): [Start, UploadFlagDefine] => [startDateTime.slice(0, 19), flag]),
    phone: phone.map(([start, status]): [Start, UpdateStatus] => [formatDate(start, 'YYYY-MM-DDTHH:mm:ss'), status]),
    web: cloud.look<Start>(`${onWeb} AND user = ? AND start >= ? ORDER BY start`, userId, from),
  }
}

test.each([
  ['syncWorkoutSubUseCaseService', 'syncUploadWorkoutSubUseCaseService', workouts],
  ['syncActivitySubUseCaseService', 'syncUploadActivitySubUseCaseService', activity],
  ['syncSleepSubUseCaseService', 'syncUploadSleepSubUsecaseService', sleeps],
] as const)(
  'wherever %s and %s break, nothing is lost and nothing doubled',
  async (download, upload, kind) => {
    const { world } = its
    const { UPLOADED } = UploadFlagDefine
    for (const name of [download, upload]) {
      await breakEachCall(world, {
        async prepare() {
          // The watch is emptied, while phone and web keep what earlier cases left; the new week
          // keeps that out of the comparison.
          Object.assign(memory(), { workouts: [], measurements: [], sleeps: [] })
          // The week must move on before anything is recorded, since record and findRecords both
          // go by it.
          monday = monday.plus({ weeks: 1 })
          kind.record(monday)
          // An upload needs something on the phone, so the download runs undisturbed first.
          if (name === upload) await world.move(download)
        },
        run: () => world.move(name),
        cancel: () => world.services.get(name).cancel(),
        async checkAtOnce() {
          const { watch, phone, web } = await findRecords(kind)
          const somewhere = [...phone.map(([start]) => start), ...web]
          // A flag tells the watch that it may give up the record, so by then the phone or the web
          // must have it. An unflagged record is still on the watch and can't be lost.
          for (const [start, flag] of watch) if (flag === UPLOADED) expect(somewhere).toContain(start)
        },
        async finish() {
          // The download comes first, to fetch again what the break kept from the phone, and the
          // upload then takes it to the web.
          await world.move(download)
          await world.move(upload)
        },
        async check() {
          const { watch, phone, web } = await findRecords(kind)
          // Equal lists rule out both a missing and a doubled record on the web, and demand that
          // each one is flagged on the watch.
          expect(watch).toEqual(web.map((start) => [start, UPLOADED]))
          // The phone may hold fewer records than the web, but what it holds must be there too and
          // count as synced.
          for (const [start, status] of phone)
            expect([web.includes(start), status]).toEqual([true, UpdateStatus.SYNCED])
          // A start that the phone has twice would make the set smaller than the list.
          expect(new Set(phone.map(([start]) => start)).size).toBe(phone.length)
        },
      })
    }
  },
  60_000,
)
