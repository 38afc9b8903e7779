/*
 * Measures how long the phone's database takes to answer, once with 100 workouts and once with
 * 10,000, so that a read which slows down as the tables grow stands out. Each size gets a database
 * file of its own, which is filled, asked and then deleted. All rows are worked out from a fixed
 * last day, so every run reads the same data.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { formatDate, parseDate, recordText } from '@/base/dates'
import { Phone } from '@sandbox/phone/Phone'

type Call = (action: string, ...args: unknown[]) => Promise<unknown>

const user = 'runner'
const lastDay = parseDate('2026-05-31T08:00:00+09:00')!
const dayText = (daysAgo: number): string => formatDate(lastDay.minus({ days: daysAgo }), 'YYYY-MM-DD')
/**
 * `join` without an argument puts commas between, so `series(3, 68)` is '68,68,68'.
 */
const series = (length: number, value: number): string => Array.from({ length }, () => value).join()

/**
 * Counts backwards in steps of twelve hours: number 3 starts 36 hours before `lastDay`, has the
 * event 3 and a distance of 8003.
 */
const workout = (count: number): string => {
  const start = lastDay.minus({ hours: 12 * count })
  return JSON.stringify({
    id: `workout-${count}`,
    event: count % 4,
    name: `Morning run ${count}`,
    startDateTime: recordText(start),
    endDateTime: recordText(start.plus({ minutes: 50 })),
    measurementTime: 3000,
    distance: 8000 + count,
    note: 'Along the river and back over the hill',
  })
}
const detail = JSON.stringify({ calorie: 520, avePace: 330, aveSpeed: 10_900, avePitch: 172, avePulse: 141 })

const activity = (day: number): string =>
  JSON.stringify({ date: dayText(day), steps: 9000 + day, pulseList: series(144, 68), stepsList: series(24, 400) })
const weight = (day: number): string => JSON.stringify({ date: dayText(day), bodyWeight: 64.2 })

/**
 * Thirty stretches of 48 minutes fill the 24 hours without a gap; the last starts at 23:12 and
 * ends at midnight.
 */
const pulsesOfDay = (day: number): string[] =>
  Array.from({ length: 30 }, (_, at) => {
    const start = lastDay
      .minus({ days: day })
      .startOf('day')
      .plus({ minutes: 48 * at })
    const times = { startDatetime: recordText(start), endDatetime: recordText(start.plus({ minutes: 48 })) }
    return JSON.stringify({ ...times, pulseList: series(288, 68), activityTrendList: series(48, 4) })
  })

/** Two workouts a day, and a tenth as many days of activity, each with thirty measurements of the pulse. */
async function fill(call: Call, workouts: number): Promise<void> {
  await call('beginTransaction')
  for (let count = 0; count < workouts; count++) {
    // The detail needs what registering the workout returns, so the inner call has to finish
    // first.
    await call('setWorkoutDetailInfo', await call('registerWorkoutInfo', user, workout(count)), detail)
  }
  // 10,000 workouts bring 1,000 days and 30,000 pulse records, 100 bring 10 days and 300.
  for (let day = 0; day < workouts / 10; day++) {
    await call('setWellnessActivityInfo', user, activity(day))
    await call('setBodyConditionWeight', user, weight(day))
    await Promise.all(pulsesOfDay(day).map((pulse) => call('registerPulseInfo', user, pulse)))
  }
  await call('setTransactionSuccessful')
  await call('endTransaction')
}

/**
 * The ranges are chosen to be filled at either size. With 100 workouts an offset of 50 still
 * leaves fifty rows, the workouts reach back past the 30 days, and the ten days of activity cover
 * the week and day 5. `user` isn't listed, as `measureReads` puts it before the other arguments.
 */
const reads = (workouts: number): [what: string, action: string, ...args: unknown[]][] => [
  ['Fifty rows of the workout list', 'getAllWorkoutInfoList', JSON.stringify({ limit: 50, offset: workouts / 2 })],
  ['The place of its middle one', 'getAllWorkoutPosition', workouts / 2, '{}'],
  ['The distance of a month', 'getAllWorkoutDistanceTotalList', [{ from: dayText(30), to: dayText(0) }]],
  ['The latest weight up to a day', 'getBodyConditionWeight', dayText(5)],
  ['The activity of a week', 'getActivityDailySummaryInfoList', null, dayText(0), 7],
  ['The pulse of two days', 'getPulseInfoList', null, dayText(5), dayText(4)],
  ['The pulses that wait for the web', 'getPulseLocalIdList', [3], -1, -1],
]

/** Milliseconds of the quickest of several answers; the others were disturbed. */
async function quickest(ask: () => Promise<unknown>): Promise<number> {
  const times: number[] = []
  for (let run = 0; run < 15; run++) {
    const start = performance.now()
    await ask()
    times.push(performance.now() - start)
  }
  return Math.min(...times)
}

async function measureReads(workouts: number): Promise<[what: string, time: number][]> {
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  const phone = new Phone({ database: join(folder, 'phone.sqlite') })
  const page = phone.openPage('main')
  // Turns the bridge's pair of callbacks into a promise, so a failed action rejects and ends the
  // measurement.
  const call: Call = (action, ...args) =>
    new Promise((resolve, reject) => page.exec(resolve, reject, 'DatastoreComponent', action, args))
  try {
    await call('openDatabase')
    await fill(call, workouts)
    const rows: [string, number][] = []
    for (const [what, action, ...args] of reads(workouts)) {
      rows.push([what, await quickest(() => call(action, user, ...args))])
    }
    return rows
  } finally {
    // The phone is turned off first, because its database lies in the folder that is deleted next.
    phone.turnOff()
    rmSync(folder, { recursive: true })
  }
}

export default async function measure(): Promise<[string, number, string, number][]> {
  const few = await measureReads(100)
  const many = await measureReads(10_000)
  // Both lists come from `reads` in the same order, so the same index means the same question.
  // Each question gives two neighbouring rows, and both sizes have to keep to the same 10 ms.
  return many.flatMap(([what, time], at): [string, number, string, number][] => [
    [`${what}, with 10,000 workouts`, time, 'ms', 10],
    [`${what}, with 100`, few[at][1], 'ms', 10],
  ])
}
