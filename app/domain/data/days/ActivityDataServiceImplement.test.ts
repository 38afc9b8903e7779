/*
 * Follows days from the web into the phone's database and on to summaries and the health store,
 * with cloud and phone simulated. The helper upload puts hours of a day on the web, bring runs the
 * calls of a sync in their order, and the journal of requests shows which measurements were
 * fetched. Some tests first give the phone measurements that the web lacks, to see when a day is
 * computed here instead of taken over.
 */
import { beforeEach, expect, test } from 'vitest'
import { DateTime, localDate, parseDate } from '@/base/dates'
import { SexId } from '@/domain/entity/constant/settings'
import { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceProductInformationData } from '@/domain/entity/device/DeviceProductInformationData'
import { DashboardDAOErrorAt, DashboardDAOWebReason } from '@/domain/entity/error/DashboardDAOException'
import { ActivityTrendUtil } from '@/domain/entity/graph/ActivityTrendUtil'
import { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import { WellnessActivityUpdateStatus } from '@/domain/entity/wellness/WellnessActivityUpdateStatus'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withDataServices } from '@sandbox/cloud/withDataServices'
import { writeMeasurementLog, writeMeasurementSummary } from '@sandbox/watch/codec/pulses'
import { makeDay } from '@sandbox/watch/life/makeDay'
import type { ActivityDataServiceImplement } from './ActivityDataServiceImplement'

const { its, web, datastore, main, run, call, get, asMain } = withDataServices()
let activity: ActivityDataServiceImplement
// The void drops the assigned value, as beforeEach takes a returned function for a cleanup.
beforeEach(() => void (activity = get('activityDataService')))

const watch = new DeviceInformationData(
  'pairing',
  new DeviceProductInformationData(),
  new DeviceFirmwareInformationData(),
  new DeviceHardwareInformationData(),
)

/** Another phone brings these hours of a day to the web. */
async function upload(date: string, from = 0, to = 24): Promise<PulseInformationData[]> {
  const { hours } = makeDay({ date: DateTime.fromISO(date, { zone: 'Asia/Tokyo' }), seed: 1 })
  // The hour in to is left out: from 8 to 14 gives six hours, the last one starting at 13.
  for (const { summary, log } of hours.slice(from, to)) {
    // Copying into a new Uint8Array below gives a buffer of exactly these bytes; that of a Node
    // Buffer may belong to a larger shared pool.
    const binary = Buffer.concat([writeMeasurementSummary(summary), writeMeasurementLog(log)])
    await run((success, failure) =>
      web.manager.uploadPulse(web.user, watch, new Uint8Array(binary).buffer, success, () => {}, failure),
    )
  }
  return call(web.manager.getPulses, web.user, { from: date, to: date })
}

/** What the web data sync does with these days. */
const bring = () =>
  asMain(async () => {
    // The record has to be read before the difference is stored, since storing moves it on.
    const difference = await activity.getWellnessDifference(await activity.getWellnessSyncRecord())
    await activity.setWellnessDifferenceInfo(difference)
    return difference.addedActivities.map((day) => day.date)
  })
const storedDay = (date: string) => main(datastore.getWellnessActivityInfo, web.user, date)
const stepsOf = (pulses: PulseInformationData[]) => pulses.reduce((sum, { steps }) => sum + (steps ?? 0), 0)
/**
 * Takes the from date out of each request for pulses and nothing out of other requests: one with
 * from=2024-05-03 gives 2024-05-03.
 */
const pulsesAskedFor = () =>
  web.cloud.journal.flatMap((asked) => (asked.includes('/pulses/?') ? [/from=([\d-]+)/.exec(asked)![1]] : []))

const { SYNCED, ADD } = WellnessActivityUpdateStatus
const date = '2024-05-03'

test('a day of the web is stored as it is, once', async () => {
  const pulses = await upload(date)
  web.cloud.journal.length = 0
  expect(await bring()).toEqual([date])
  expect(await storedDay(date)).toMatchObject({ steps: stepsOf(pulses), updateStatus: SYNCED })
  const since = await asMain(() => activity.getWellnessSyncRecord())
  // The web's clock is set half an hour past the record, so the second day counts as changed after
  // since plus one minute, and the first doesn't.
  web.cloud.now = () => since.plus({ minutes: 30 })
  await upload('2024-05-04', 9, 10)
  // The helper upload ends by asking for the pulses itself, which would otherwise be counted
  // below.
  web.cloud.journal.length = 0
  expect(await asMain(() => activity.getWellnessDifference(since.plus({ minutes: 1 })))).toMatchObject({
    addedActivities: [{ date: '2024-05-04' }],
  })
  expect(pulsesAskedFor()).toEqual([])
})

test('where the phone has more than the web both make the day, also after a run that broke', async () => {
  // Six hours: the first is also measured here, with 5000 steps, the second is stored here with an
  // outdated count, and the other four are known to the web alone.
  const [first, second, ...others] = await upload(date, 8, 14)
  const { startDatetime, endDatetime, measureCycle } = first
  const unsent = { startDatetime, endDatetime, measureCycle, updateStatus: PulseUpdateStatus.NOT_UPLOAD }
  const at = (hour: number) => ({
    startDatetime: startDatetime!.set({ hour }),
    endDatetime: endDatetime!.set({ hour }),
  })
  const local = [
    { ...unsent, steps: 5000 },
    { ...unsent, ...at(20), steps: 700 },
  ]
  // It differs from the web's version by its steps; the sum below has the web's count, so the 1
  // must have been replaced by then.
  const outdated = Object.assign(new PulseInformationData(), second, { steps: 1 })
  for (const pulse of [...local, outdated]) await main(datastore.registerPulseInfo, web.user, pulse)

  web.cloud.faults.answer('/pulses/', new Refusal(503, 'system_maintenance'))
  // The day is marked before the measurements are fetched, so the mark outlasts the refusal and
  // the next run can complete the day.
  await expect(bring()).rejects.toMatchObject({ at: DashboardDAOErrorAt.WEB_ACCESS })
  expect(await storedDay(date)).toMatchObject({ date, updateStatus: ADD })

  web.cloud.journal.length = 0
  await bring()
  expect(pulsesAskedFor()).toEqual([date, '2024-05-02'])
  // An unsent measurement wins over the web's for the same hour: the 5000 steps stand in place of
  // those of first.
  const steps = stepsOf([...local, second, ...others])
  expect(await storedDay(date)).toMatchObject({ updateStatus: SYNCED, steps })
  // Two local ones, the second and the four others make seven; nothing is stored twice.
  expect(await main(datastore.getPulseInfoList, web.user, null, date, date)).toHaveLength(7)

  web.cloud.journal.length = 0
  // The day is SYNCED by now, so another run has no pulses to fetch.
  await asMain(() => activity.setWellnessDifferenceInfo({ addedActivities: [] }))
  expect(pulsesAskedFor()).toEqual([])
})

test('the day after one that is made here stays as the web has it', async () => {
  const [{ startDatetime, endDatetime, measureCycle }] = await upload(date, 8, 9)
  const next = await upload('2024-05-04', 8, 10)
  const unsent = { startDatetime, endDatetime, measureCycle, updateStatus: PulseUpdateStatus.NOT_UPLOAD }
  // One unsent measurement is enough to have this day computed here. The day after has none, so
  // its steps must not change with it.
  await main(datastore.registerPulseInfo, web.user, unsent)
  await bring()
  expect(await storedDay('2024-05-04')).toMatchObject({ steps: stepsOf(next) })
})

test('what comes for somebody who has signed out meanwhile is not kept', async () => {
  const today = DateTime.local().toISODate()
  await upload(today, 0, 1)
  const { user } = web
  const held = web.cloud.faults.hold('GET /1/wellness/users')
  const run = bring()
  await held.isReady
  // The user changes while the answer is still held, so what arrives belongs to somebody who is no
  // longer signed in.
  web.user = 'walker'
  held.release()
  await expect(run).rejects.toMatchObject({ at: DashboardDAOErrorAt.UNDEFINED })
  // Neither the old user nor the new one may get the pulses.
  for (const one of [user, 'walker']) {
    expect(await main(datastore.getPulseInfoList, one, null, today, today)).toEqual([])
  }
})

test('who has signed out learns it from the answer, like any other failure', async () => {
  Object.assign(get('ApplicationSettingCallService'), { getUserId() {} })
  // The calls stand in one array, so one that threw at once instead of returning a rejected
  // promise would break the test before allSettled sees it.
  const asked = asMain(() => [
    activity.getRecordDate(),
    get('activityGoalDataService').getGoal(DateTime.local()),
    get('mealDataService').fetchList(),
  ])
  for (const answer of await Promise.allSettled(asked)) {
    expect(answer).toMatchObject({ reason: { at: DashboardDAOErrorAt.UNDEFINED } })
  }
})

test('a day is summed up with the calories of a body at rest, unless only its steps are known', async () => {
  const summary = (day: string) => asMain(() => activity.getSummary(localDate(day)!))
  const simple = { date: '2024-05-02', steps: 300, totalCalorieOut: 90, timeZoneOffset: 540, dayLightSavingsTime: 0 }
  const list = [Object.assign(new ActivityInformationData(), simple)]
  await asMain(() => activity.storePacemiraList(list))
  // What is stored is taken out of the caller's own list, not out of a copy.
  expect(list).toEqual([])
  // As long as no day of the wellness kind is stored, a day without data has no summary.
  expect(await summary('2024-05-01')).toBeNull()
  expect(await asMain(() => activity.getRecordDate())).toBeNull()

  await main(datastore.setUserInfo, { userId: web.user, sex: SexId.FEMALE, dateOfBirth: '1980-02-29' })
  await asMain(() => activity.storeWellnessList([ActivityTrendUtil.getActivityTrendOfNullValue(date)]))
  const { SIMPLE, WELLNESS, NONE } = ActivityKind
  expect(await summary('2024-05-02')).toMatchObject({ activityKind: SIMPLE, steps: 300, totalCalorieOut: 90 })
  // Now that a wellness day is stored, even one without values, the first of May has a summary
  // too, with the calories at rest.
  const atRest = (await summary('2024-05-01'))!
  expect(atRest).toMatchObject({ activityKind: NONE, steps: null, exerciseCalorieOut: 0 })
  expect(atRest.totalCalorieOut).toBeGreaterThan(1000)
  const { totalCalorieOut, restCalorieOut } = atRest
  // A wellness day without values comes to the same calories as a day that nothing measured.
  expect(await summary(date)).toMatchObject({ activityKind: WELLNESS, steps: null, totalCalorieOut, restCalorieOut })
})

test('days that only count steps come from the web and go to the health store, if they are still there', async () => {
  expect(await asMain(() => activity.getPacemiraSyncRecord())).toEqual(localDate('2012-01-01'))
  const hourItems = Array.from({ length: 24 }, (_, hour) => ({ hour, steps: 10, totalCalorieOut: 5 }))
  const day = { date, timeZoneOffset: 540, dayLightSavingsTime: 0, hourItems }
  await asMain(() => activity.updatePacemiraList([day]))
  await asMain(() => get('healthPlatformUseCase').beginCooperation(true))
  // Nothing is stored for the first of May, so it is passed over and the export still goes on to
  // the other date.
  await asMain(() => activity.exportPacemiraListToHealthPlatform(['2024-05-01', date]))
  // The date is stored as a day of steps alone, and this export looks among wellness days, so it
  // adds no entry.
  await asMain(() => activity.exportWellnessListToHealthPlatform([date]))
  expect(its.phone.health.latest(9).map(({ kind, key }) => `${kind} ${key}`)).toEqual([`steps ${date}`])
})

test('what the web refuses to compare has its reason', async () => {
  web.cloud.faults.answer('calc_activities_difference', new Refusal(400, 'validation_error'))
  const failed = asMain(() => activity.getPacemiraDifference(parseDate('2024-05-01')!))
  // The trail names the inner step that asked the web, not the public method.
  await expect(failed).rejects.toMatchObject({
    reason: DashboardDAOWebReason.INVALID_DATA,
    developerInformation: '[WEB_ACCESS, INVALID_DATA] <- getDifferenceFromWebManager',
  })
})
