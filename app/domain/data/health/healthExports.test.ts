/*
 * Checks what the exports of days, sleeps and workouts leave in the health store of a simulated
 * phone. The service gets the datastore and health components of the app, while the web, meal and
 * storage services are empty objects, as these exports get by without them. Each test turns on a
 * new phone, writes from inside its page and compares the latest entries of its store.
 */
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { HealthComponentServiceImplement } from '@/gateway/health/HealthComponentServiceImplement'
import { withDatabase } from '@sandbox/phone/database/withDatabase'
import { Phone } from '@sandbox/phone/Phone'
import { HealthPlatformServiceImplement } from './HealthPlatformServiceImplement'

const { its } = withDatabase()
const health = new HealthComponentServiceImplement()
const link = new HealthPlatformServiceImplement(
  new DatastoreComponentServiceImplement(),
  {} as never,
  {} as never,
  health,
  {} as never,
)

async function turnOn(platform: 'iOS' | 'Android') {
  its.phone.turnOff()
  // The database path ends in the platform's name, so iOS and Android don't share one.
  const phone = (its.phone = new Phone({ database: join(its.folder, platform), platform }))
  const page = phone.openPage('main')
  await page.run(() => health.beginCooperation(true))
  // Samples are kept as JSON text and parsed here, to be compared by value.
  const written = () => phone.health.latest(9).map(({ kind, key, samples }) => [kind, key, JSON.parse(samples)])
  return { phone, written, write: (act: () => Promise<void>) => page.run(act) }
}

/** What the store holds of a day on which something was only measured in its last interval. */
const atEnd = (second: number, value: number, offset: number) => ({ offset, samples: [{ second, value }] })
/**
 * `lastOf(3, 5)` is 0, 0, 5. The zeros must not turn into samples.
 */
const lastOf = (count: number, value: number) =>
  Array.from({ length: count }, (_, at) => (at === count - 1 ? value : 0))
/**
 * Minutes ahead of UTC, nine hours, expected for days that bring no offset of their own.
 */
const [date, tokyo] = ['2024-05-01', 540]

// Android gets exercise and rest together, 10 + 60 = 70, and iOS the 10 of the exercise alone.
test.each([
  ['iOS', 10],
  ['Android', 70],
] as const)('a day of a watch on %s, with %i kilocalories', async (platform, calories) => {
  const { written, write } = await turnOn(platform)
  const day = {
    date,
    stepsList: lastOf(24, 500).join(),
    exerciseCalorieOutList: lastOf(24, 10).join(),
    restCalorieOutList: lastOf(24, 60).join(),
    pulseList: lastOf(144, 65).join(),
  }
  // Of 24 hourly values the last begins at 23 × 3600 = 82,800 seconds, of 144 ten-minute values at
  // 143 × 600 = 85,800.
  const kept = [
    ['pulse', date, atEnd(143 * 600, 65, tokyo)],
    ['calories', date, atEnd(23 * 3600, calories, tokyo)],
    ['steps', date, atEnd(23 * 3600, 500, tokyo)],
  ]
  await write(() => link.exportInternalWellnessActivity(day))
  expect(written()).toEqual(kept)
  await write(() => link.exportInternalWellnessActivity(day))
  // A day without lists must not empty what was written before.
  await write(() => link.exportInternalWellnessActivity({ date }))
  expect(written()).toEqual(kept)
})

// Such a day has only a total of calories. Android takes it, but iOS, which is given exercise
// alone, gets none.
test.each([
  ['iOS', ['steps']],
  ['Android', ['calories', 'steps']],
] as const)('a day without pulse on %s has %s, at its own offset', async (platform, kinds) => {
  const { written, write } = await turnOn(platform)
  const hourItems = lastOf(24, 80).map((value) => ({ steps: value, totalCalorieOut: value }))
  await write(() => link.exportInternalSimpleActivity({ date, timeZoneOffset: -60, hourItems }))
  expect(written()).toEqual(kinds.map((kind) => [kind, date, atEnd(23 * 3600, 80, -60)]))
})

test.each([
  ['steps', ['pulse', 'calories']],
  ['calories', ['pulse', 'steps']],
])('without the right to write %s the others are written', async (kind, others) => {
  const { phone, written, write } = await turnOn('iOS')
  phone.health.refused.add(kind)
  const [hours, tens] = [24, 144].map((count) => lastOf(count, 65).join())
  const day = { date, stepsList: hours, exerciseCalorieOutList: hours, restCalorieOutList: hours, pulseList: tens }
  // Resolves although one kind is refused, and the kinds after it are still written.
  await write(() => link.exportInternalWellnessActivity(day))
  expect(written().map(([one]) => one)).toEqual(others)
})

test('workouts and sleeps are in the store once, however often they are written', async () => {
  const { phone, written, write } = await turnOn('iOS')
  const sleep = (start: string, hours: number): SleepInformationData => {
    const startDatetime = parseDate(start)!
    return { startDatetime, endDatetime: startDatetime.plus({ hours }) }
  }
  // A sleep belongs to the day on which it starts, at its own offset. The first and the last both
  // start on the 10th and make 8 + 1 = 9 hours, although one ends on the 11th and they aren't
  // neighbours in the list.
  const sleeps = [
    sleep('2017-04-10T23:00:00-05:00', 8),
    sleep('2017-04-11T13:00:00-05:00', 1),
    sleep('2017-04-10T14:00:00-05:00', 1),
  ]
  const startDateTime = parseDate('2017-04-11T18:00:00-05:00')!
  const run = {
    event: WorkoutEvent.RUN,
    startDateTime,
    endDateTime: startDateTime.plus({ hours: 1 }),
    distance: 10_000,
  }
  const writeAll = async () => {
    await link.exportInternalSleepInfoList(sleeps)
    await link.exportInternalWorkout(run)
  }
  await write(writeAll)
  const kept = written()
  // The latest entry comes first, and 10,000 metres show as 10.0 km.
  expect(phone.health.latest(9).map(({ title }) => title)).toEqual([
    '2017-04-11: run, 10.0 km',
    '2017-04-11: 1.0 h of sleep',
    '2017-04-10: 9.0 h of sleep',
  ])
  await write(writeAll)
  expect(written()).toEqual(kept)
})

test('after a failure the days that follow aren’t written', async () => {
  const { phone, written, write } = await turnOn('iOS')
  const errorCode = HealthError.UNKNOWN_ERROR
  phone.health.failNext(errorCode)
  const sleeps = ['2017-04-10T23:00:00Z', '2017-04-11T23:00:00Z'].map((text) => {
    const startDatetime = parseDate(text)!
    return { startDatetime, endDatetime: startDatetime.plus({ hours: 8 }) }
  })
  await expect(write(() => link.exportInternalSleepInfoList(sleeps))).rejects.toEqual({ healthError: { errorCode } })
  // Empty, so the second night wasn't written after the first had failed.
  expect(written()).toEqual([])
})
