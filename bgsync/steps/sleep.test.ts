/*
 * Follows nights of sleep from a simulated watch to the phone and on to the web, by running the
 * download step and the upload step one at a time. After each move the tests compare two records
 * of progress: the `updateStatus` of the phone's rows and the `flag` that the watch keeps for each
 * sleep. Between the moves they step in as a refusing web, a user who corrects a night or a change
 * of watch would, and check that no night is lost, doubled or brought back.
 */
import { expect, test } from 'vitest'
import { DateTime, formatDate, parseDate } from '@/base/dates'
import { ActivityTrackItemDataServiceImplement } from '@/domain/data/days/ActivityTrackItemDataServiceImplement'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import type { SleepTimeData } from '@/domain/usecase/sleep-input/SleepData'
import { SleepInputUseCaseServiceImplement } from '@/domain/usecase/sleep-input/SleepInputUseCaseServiceImplement'
import { promised } from '@/gateway/ask'
import { Refusal } from '@sandbox/cloud/Refusal'
import { makeNap } from '@sandbox/watch/life/makeNap'
import { keep } from '@sandbox/watch/memory'
import { withTransfers } from '@sandbox/withTransfers'

const its = withTransfers()
const { NOT_UPLOAD, SYNCED } = SleepUpdateStatus
const { UPLOADED, NOT_UPLOADED } = UploadFlagDefine
const download = 'syncSleepSubUseCaseService'
const upload = 'syncUploadSleepSubUsecaseService'

/**
 * Looked up afresh at each use, because a test may put a new array in `sleeps`; a reference taken
 * earlier would still show the old nights.
 */
const memory = () => its.world.phone.watches.chosen.watch
const flags = () => memory().sleeps.map(({ flag }) => flag)
const stored = () => its.world.ask((database, userId) => database.getSleepInfoList(userId, null, -1, null))

/** The watch records sleeps of three hours that begin at these times, such as "2024-05-03T22:00". */
function sleep(...times: readonly string[]): void {
  // A night entered as 21:00 with the offset +09:00 is expected back as 21:00 with +00:00 in the
  // first test, so what has to agree is the reading of the clock.
  for (const time of times) keep(memory().sleeps, makeNap(parseDate(`${time}:00+09:00`)!))
}

test('nights come to the phone, to its health store and to the web', async () => {
  const { world } = its
  sleep('2024-05-02T21:00')
  await world.move(download)
  // Entered out of order on purpose: 21:30 comes before 14:00 here, yet the phone's list further
  // down is expected in the order of the start times.
  sleep('2024-05-03T01:00', '2024-05-03T21:30', '2024-05-03T14:00')
  // Four nights make 25 percent each. The first was taken by the move before, so it counts towards
  // the progress but has null for its id; the three new ones get the ids 2 to 4. The id of a night
  // comes before its progress.
  expect(await world.move(download)).toEqual(
    [
      [null, 25],
      [2, 50],
      [3, 75],
      [4, 100],
    ].flatMap(([sleepId, progress]) => [
      { key: 'sleepId', data: sleepId },
      { key: 'progress', data: progress },
    ]),
  )
  // The three durations are seconds and fill the night: 6600 + 3600 + 600 = 10,800, which is three
  // hours.
  const nights = await stored()
  const start = parseDate('2024-05-02T21:00:00+00:00')
  expect(nights[0]).toMatchObject({ startDatetime: start, durationL1: 6600, durationL4: 3600, awakeDuration: 600 })
  expect(nights.map(({ startDatetime }) => formatDate(startDatetime!, 'DD HH'))).toEqual([
    '02 21',
    '03 01',
    '03 14',
    '03 21',
  ])
  // A night belongs to the day on which it starts: the one from 21:30 on 3 May ends on the 4th but
  // is among the three of the 3rd. `samples` is JSON text with one element for each night.
  const exported = world.phone.health
    .latest(9)
    .map(({ key, samples }) => [key, (JSON.parse(samples) as unknown[]).length])
  expect(exported).toEqual([
    ['2024-05-03', 3],
    ['2024-05-02', 1],
  ])

  // One night is refused as invalid. The upload still goes on to 100 percent, and the phone drops
  // the refused row, which leaves three. On the watch that night is open again, so the next
  // download can fetch it anew.
  world.cloud.faults.answer('POST /1/wellness', new Refusal(400, 'validation_error'))
  expect((await world.move(upload)).map(({ data }) => data)).toEqual([25, 50, 75, 100])
  expect((await stored()).map(({ updateStatus }) => updateStatus)).toEqual([SYNCED, SYNCED, SYNCED])
  // It may only have been damaged on its way.
  expect(flags().filter((flag) => flag === NOT_UPLOADED)).toHaveLength(1)
  await world.move(download)
  await world.move(upload)
  expect((await stored()).map(({ updateStatus }) => updateStatus)).toEqual(Array(4).fill(SYNCED))
  expect(flags()).toEqual(Array(4).fill(UPLOADED))
})

test('a night is known by the web’s id and tag as soon as it is there', async () => {
  const { world } = its
  sleep('2024-05-02T21:00')
  await world.move(download)
  await world.move(upload)
  const online = await world.run(() => promised(world.services.get('webManagerService')).getSleeps(world.userId, null))
  // Without this, an empty web and an empty phone would match below and prove nothing. No download
  // follows the upload, so the id and tag must have been stored by the upload itself.
  expect(online).toHaveLength(1)
  expect(await stored()).toMatchObject(online.map(({ id, etag }) => ({ id, etag })))
})

test('a night that is corrected while the one before is on its way is there once', async () => {
  const { world } = its
  const web = promised(world.services.get('webManagerService'))
  sleep('2024-05-02T21:00', '2024-05-03T21:00')
  await world.move(download)
  const [, second] = await stored()
  const startDatetime = second.startDatetime!.plus({ hours: 1 })
  // Set only when the first night is being posted. The callback doesn't wait for it, so the
  // correction and the rest of the upload overlap; both must have ended before the lists are read.
  let correcting!: Promise<unknown>
  world.decideOn('POST /1/wellness', () => {
    correcting = world.ask(async (database, userId) => {
      const corrected = Object.assign(second, { startDatetime, updateStatus: SYNCED })
      await database.updateSleepInfo(await web.setSleep(userId, corrected))
    })
  })
  await world.move(upload)
  await correcting
  // Sorted, so that only the set of nights counts and not the order in which web or phone lists
  // them. A leftover of the uncorrected night would show as "03 21".
  const startsOf = (nights: readonly { startDatetime?: DateTime | null }[]) =>
    nights.map((night) => formatDate(night.startDatetime!, 'DD HH')).toSorted()
  const online = await world.run(() => web.getSleeps(world.userId, null))
  expect([await stored(), online].map(startsOf)).toEqual([
    ['02 21', '03 22'],
    ['02 21', '03 22'],
  ])
})

test.each([
  ['corrected', (night: SleepTimeData) => [{ ...night, asleepTime: '22:00' }], ['22:00']],
  ['deleted', () => [], []],
])(
  'a night that is %s by hand while it waits for the web stays so at the watch’s next visit',
  async (_, change, left) => {
    const { world } = its
    const { services, userId } = world
    const settings = { getUserId: () => userId }
    const [datastore, web] = [services.get('datastoreComponentService'), services.get('webManagerService')]
    const [health, verdicts] = [services.get('healthPlatformUseCase'), services.get('verdicts')]
    const sleeps = new ActivityTrackItemDataServiceImplement(settings, web, datastore, health, verdicts)
    const form = new SleepInputUseCaseServiceImplement(settings, datastore, web, sleeps)
    // Asks for 3 May although the night began on the 2nd at 21:00: it lasts three hours and so
    // ends at the midnight that opens the 3rd.
    const read = () => world.run(() => form.getSleepData(parseDate('2024-05-03')!))
    sleep('2024-05-02T21:00')
    await world.move(download)
    const { date, sleepTimeDataList: known } = await read()
    await world.run(() => form.setSleepData({ date, sleepTimeDataList: known.flatMap(change) }, known))
    // The watch still has the night as it was first recorded. This download must neither overwrite
    // the correction nor restore the deleted night, and it marks the night as taken.
    await world.move(download)
    expect((await read()).sleepTimeDataList.map(({ asleepTime }) => asleepTime)).toEqual(left)
    expect(flags()).toEqual([UPLOADED])
  },
)

test('a night that the web has already is not taken again', async () => {
  const { world } = its
  sleep('2024-05-02T21:00', '2024-05-03T21:00')
  await world.move(download)
  const [first] = await stored()
  // Stands in for an upload that left the watch's flag untouched. The next download finds SYNCED
  // and raises that flag; the second night still waits for the web, so its flag stays down.
  await world.ask((database) => database.updateSleepInfo(Object.assign(first, { updateStatus: SYNCED })))
  await world.move(download)
  expect(flags()).toEqual([UPLOADED, NOT_UPLOADED])
  expect((await stored()).map(({ updateStatus }) => updateStatus)).toEqual([SYNCED, NOT_UPLOAD])
})

test('a night that somebody has changed counts no more as the watch goes on counting it', async () => {
  const { world } = its
  const today = DateTime.local().toFormat('yyyy-MM-dd')
  const count = async () => {
    await world.move('syncRealTimeProfileSubUseCaseService')
    return world.ask((database, userId) => database.getActivityDailySummaryInfoList(userId, today, today, 1))
  }
  // This night isn't downloaded, so the first count can only come from the totals that the watch
  // reports.
  sleep(`${today}T00:00`)
  expect(await count()).toMatchObject([{ shallowSleepDuration: 6600, deepSleepDuration: 3600 }])
  // Another phone has corrected it.
  const startDatetime = parseDate(`${today}T00:30:00`)
  // Two hours, all in `durationL1`. The stored night replaces the watch's figures instead of
  // adding to them: 7200 and 0, not 13,800 and 3600.
  const corrected = { startDatetime, endDatetime: startDatetime!.plus({ hours: 2 }), durationL1: 7200 }
  const sleepId = await world.ask((database, userId) => database.registerSleepInfo(userId, corrected))
  expect(await count()).toMatchObject([{ shallowSleepDuration: 7200, deepSleepDuration: 0 }])

  await world.ask(async (database, userId) => {
    await database.deleteSleepInfo(sleepId)
    const [profile] = await database.getRealTimeProfileDataList(userId, today, today, 1)
    // Changes the profile in memory only, hence the write after it. The watch still has its night
    // at the next count, and the sums must stay at zero all the same.
    RealTimeProfileData.forgetSleep(profile)
    await database.setRealTimeProfileData(userId, profile)
  })
  expect(await count()).toMatchObject([{ shallowSleepDuration: 0, deepSleepDuration: 0 }])
})

test('a night of a former watch comes to the web, and the one in its place on this watch is still offered', async () => {
  const { world } = its
  sleep('2024-05-02T21:00')
  await world.move(download)
  // The new watch has a different night at the same index. The upload must recognise nights by
  // more than their place, or it would flag as taken one that the phone has never fetched.
  memory().sleeps = []
  sleep('2024-05-03T21:00')
  expect(await world.move(upload)).toHaveLength(1)
  expect((await stored()).map(({ updateStatus }) => updateStatus)).toEqual([SYNCED])
  expect(flags()).toEqual([NOT_UPLOADED])
})
