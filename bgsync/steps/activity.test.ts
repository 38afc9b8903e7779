/*
 * Runs the download and the upload of activity against a simulated watch, phone and cloud, and
 * checks what they hold afterwards. measure fills the watch's memory, world.move runs a step and
 * answers its notices, and flags, pulses and checkDays read the outcome. The failure cases plant a
 * fault or a stop first and then run the steps again, because a measurement whose flag is not set
 * has to be read anew.
 */
import { expect, test } from 'vitest'
import { isoDay, parseDate } from '@/base/dates'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { ActivityTrendUtil } from '@/domain/entity/graph/ActivityTrendUtil'
import { PulseMeasureMode } from '@/domain/entity/wellness/PulseMeasureMode'
import { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import { Refusal } from '@sandbox/cloud/Refusal'
import { measurement } from '@sandbox/watch/actions/activity'
import { makeUsualHour, type MeasuredHour } from '@sandbox/watch/life/makeDay'
import { keep } from '@sandbox/watch/memory'
import { withTransfers } from '@sandbox/withTransfers'

const its = withTransfers()
const { NOT_UPLOAD, SYNCED } = PulseUpdateStatus
const { NOT_UPLOADED, UPLOADED } = UploadFlagDefine
const download = 'syncActivitySubUseCaseService'
const upload = 'syncUploadActivitySubUseCaseService'

/**
 * Looked up at each call, so it belongs to the world of the moment.
 */
const memory = () => its.world.phone.watches.chosen.watch
const flags = () => memory().measurements.map(({ flag }) => flag)

/** The watch measures for an hour from each of these times, such as "2024-05-03T22:00". */
function measure(...times: readonly string[]): MeasuredHour[] {
  // The offset settles which day an hour belongs to: 00:30 here is still 15:30 of the day before
  // in UTC.
  const hours = times.map((time) => makeUsualHour(parseDate(`${time}:00+09:00`)!))
  for (const hour of hours) keep(memory().measurements, hour)
  return hours
}

/**
 * Null asks for pulses of every status. The range covers one year, so hours measured outside it
 * would go unnoticed.
 */
const pulses = (status: PulseUpdateStatus | null = null) =>
  its.world.ask((database, userId) =>
    database.getPulseInfoList(userId, status === null ? null : [status], '2024-01-01', '2024-12-31'),
  )

/** Each day that was measured has a record, and it is what the measurements make of it. Answers these days. */
async function checkDays(): Promise<string[]> {
  const days = await its.world.ask((database, userId) =>
    database.getWellnessActivityInfoList(userId, null, '2024-01-01', '2024-12-31', -1, null),
  )
  // The id and the time of the last update come from storing, and a freshly calculated day can't
  // match them.
  for (const { activityId: _id, lastUpdateDatetime: _time, ...day } of days) {
    const made = ActivityTrendUtil.calcActivityTrend(day.date!, await pulses())
    // The trip through JSON gives the calculated day the plain form of a stored one, for instance
    // without undefined fields.
    expect(day).toEqual(JSON.parse(JSON.stringify(made)))
  }
  const dates = days.map(({ date }) => date!).toSorted()
  // The loop above starts from the records, so it would miss a measured day that has none. This
  // one starts from the pulses.
  for (const { startDatetime } of await pulses()) expect(dates).toContain(isoDay(startDatetime!))
  return dates
}

test('every day that was measured has its record, on the phone and in its health store, and goes to the web', async () => {
  const { world } = its
  const [first] = measure(
    '2024-05-02T21:00',
    '2024-05-02T22:00',
    // The watch lies on the table until after midnight.
    '2024-05-03T08:00',
    '2024-05-03T23:30',
    '2024-05-04T00:30',
  )
  const notices = await world.move(download)
  const dataOf = (wanted: string) => notices.filter(({ key }) => key === wanted).map(({ data }) => data)
  expect(dataOf('progress')).toEqual([20, 40, 60, 80, 100])
  // These dates are not a list of the stored days: the second day comes twice and the first not at
  // all, while the next check finds a record for all three.
  expect(dataOf('activityDate')).toEqual(['2024-05-03', '2024-05-03', '2024-05-04'])
  expect(await checkDays()).toEqual(['2024-05-02', '2024-05-03', '2024-05-04'])
  const exported = world.phone.health.latest(99).filter(({ kind }) => kind === 'steps')
  // Sets are compared, because a day may be exported more than once as it grows.
  expect(new Set(exported.map(({ key }) => key))).toEqual(new Set(['2024-05-02', '2024-05-03', '2024-05-04']))
  const { summary, log } = first
  // The first pulse is compared with the hour that the watch made, field by field. The resting
  // calories are rounded on the way, and the lists become text joined by commas.
  expect((await pulses(NOT_UPLOAD))[0]).toMatchObject({
    measureMode: PulseMeasureMode.PULSE,
    measureDuration: 3600,
    steps: summary.step,
    belowZoneDuration: summary.easyZoneDuration,
    mentalLowStressDuration: summary.mentalLowStressDuration,
    restCalorieOut: Math.round(summary.restCalorieOut),
    pulseList: log.pulse.join(),
    activityTrendList: log.trend.join(),
    pulseIndex: 1,
  })

  // Five recordings make steps of 20 percent each.
  expect((await world.move(upload)).map(({ data }) => data)).toEqual([20, 40, 60, 80, 100])
  expect(await pulses(SYNCED)).toHaveLength(5)
  expect(flags()).toEqual(Array(5).fill(UPLOADED))
  // With every flag set and every pulse synced, neither step has anything to tell. The download
  // runs first, so the upload would also catch a pulse that was wrongly read again.
  expect([await world.move(download), await world.move(upload)]).toEqual([[], []])
})

test('the watch’s measurements take the place of the web’s, and of none that waits for the web', async () => {
  const { world } = its
  measure('2024-05-02T10:00', '2024-05-02T11:00')
  await world.move(download)
  const [fromWeb, waiting] = await pulses()
  // Taken out before the assignment below overwrites steps in the same object; later they show
  // that the watch's value is back.
  const { pulseId, steps } = fromWeb
  await world.ask(async ({ updatePulseInfo }) => {
    // The first pulse now looks as if it came from the web, with 1 as a mark. The second keeps its
    // waiting status and gets the mark 2.
    await updatePulseInfo(Object.assign(fromWeb, { updateStatus: SYNCED, steps: 1 }))
    await updatePulseInfo(Object.assign(waiting, { steps: 2 }))
  })
  // No upload has run, so the watch offers the first two hours again together with this one.
  measure('2024-05-02T12:00')
  await world.move(download)
  // The first pulse has its old steps again under the same id and waits for the upload. The second
  // still has its 2, so the watch didn't overwrite it.
  expect(await pulses(NOT_UPLOAD)).toMatchObject([{ pulseId, steps }, { steps: 2 }, { pulseIndex: 3 }])
  await checkDays()
})

test('what was damaged on its way, or lost its bytes on the phone, is read anew', async () => {
  const { world } = its
  measure('2024-05-02T10:00', '2024-05-03T10:00', '2024-05-03T11:00')
  const read = measurement.getMeasurementSummaryLightData as (...given: unknown[]) => object
  // A genuine answer is fetched first, so that the fault can differ from it in the bytes alone.
  const whole = read({ watch: memory() }, '', 1)
  // The call still counts as succeeded and its summary is intact, so the transfer itself reports
  // no damage.
  const effect = { answer: JSON.stringify({ ...whole, byteData: 'AAAA' }), succeeded: true }
  world.phone.watches.link.faults.push({ action: 'getMeasurementSummaryLightData', effect })
  await world.move(download)
  const [, { pulseId }] = await pulses()
  // The record of the pulse stays; just its bytes go.
  await world.ask((database) => database.deletePulseBinaryData(pulseId!))
  await world.move(upload)
  // Neither the damaged recording nor the one without bytes may be flagged, or the watch would
  // stop offering them before the web has them.
  expect(flags()).toEqual([NOT_UPLOADED, NOT_UPLOADED, UPLOADED])
  await world.move(download)
  await world.move(upload)
  expect([(await pulses(SYNCED)).length, flags()]).toEqual([3, Array(3).fill(UPLOADED)])
  // Three rows for three hours: the repeated runs have doubled nothing on the web.
  expect(world.cloud.look('SELECT start_date FROM pulse')).toHaveLength(3)
})

test('what the web can’t read, however often, goes, and its day counts without it', async () => {
  const { world } = its
  measure('2024-05-02T10:00', '2024-05-03T11:00')
  const webError = { errorCode: WebErrorCode.POST_PULSES_PARSE_ERROR }
  // The loop's value is the flag that the first measurement must have after that round: still open
  // after the first refusal, given up after the second.
  for (const flag of [NOT_UPLOADED, UPLOADED]) {
    await world.move(download)
    // One refusal is planted per round and meets the first recording. In the first round the
    // second recording gets through.
    world.cloud.faults.answer('devicedata/pulses', new Refusal(400, 'parse_error'))
    const ending = world.move(upload)
    // The first refusal ends quietly, since the watch can still be read again. The second one has
    // to reach the caller as an error.
    await (flag === UPLOADED ? expect(ending).rejects.toMatchObject({ webError }) : ending)
    expect(flags()).toEqual([flag, UPLOADED])
    // The first day had this one measurement, so its record goes with it.
    expect(await checkDays()).toEqual(['2024-05-03'])
  }
  expect(await pulses()).toMatchObject([{ pulseIndex: 2, updateStatus: SYNCED }])
})

test('measurements without a summary stay on the watch until it comes too', async () => {
  const { world } = its
  measure('2024-05-02T10:00', '2024-05-03T10:00', '2024-05-03T11:00')
  const effect = { answer: '{}', succeeded: true }
  // The first two summaries come through, and the third answer is empty although the call
  // succeeds.
  world.phone.watches.link.faults.push({ action: 'getMeasurementSummaryLightData', skip: 2, effect })
  await world.move(download)
  await world.move(upload)
  // The second day already has a record, made from the one hour that arrived whole. The hour
  // without a summary stays unflagged.
  expect([await checkDays(), flags()]).toEqual([
    ['2024-05-02', '2024-05-03'],
    [UPLOADED, UPLOADED, NOT_UPLOADED],
  ])
  await world.move(download)
  await world.move(upload)
  expect([(await pulses(SYNCED)).length, flags()]).toEqual([3, Array(3).fill(UPLOADED)])
})

test('a day that is not finished when the step is stopped is read again', async () => {
  const { world } = its
  measure('2024-05-02T10:00', '2024-05-03T10:00', '2024-05-03T11:00')
  // The stop comes from within a database lookup, in the middle of the download.
  world.decideOn('getPulseInfoWithPrimaryColumns', () => world.services.get(download).cancel(), 2)
  await world.move(download)
  // Nothing of the second day is kept, not even a part, so no record can be made from half of its
  // hours.
  expect(await pulses()).toMatchObject([{ pulseIndex: 1 }])
  expect(await checkDays()).toEqual(['2024-05-02'])
  await world.move(download)
  expect(await checkDays()).toEqual(['2024-05-02', '2024-05-03'])
})
