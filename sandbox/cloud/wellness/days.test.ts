/*
 * Tests how uploads become days, how daily goals follow each other and how a goal for the body is
 * calculated. Each test has a server of its own, whose clock reads the variable now, so a test
 * moves time by assigning to it. One generated day serves as the source of the uploads and of the
 * expected sums.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { refused, serveUser } from '@sandbox/cloud/serveUser'
import { writeMeasurementLog, writeMeasurementSummary } from '@sandbox/watch/codec/pulses'
import { writeSimpleDay } from '@sandbox/watch/codec/simpleDay'
import { makeDay, type MeasuredHour } from '@sandbox/watch/life/makeDay'

let served: Awaited<ReturnType<typeof serveUser>>
/**
 * Not set back between tests: after the minute added below, later tests run at 08:01. They depend
 * on the date alone.
 */
let now = DateTime.fromISO('2024-05-04T08:00:00Z')
beforeEach(async () => {
  served = await serveUser()
  served.cloud.now = () => now
})
afterEach(() => served.stop())

const { hours, simpleDay } = makeDay({ date: DateTime.fromISO('2024-05-03', { zone: 'Asia/Tokyo' }), seed: 3 })

/** As the app sends it, byte for byte. */
function uploadPulses({ summary, log }: MeasuredHour, damage = 0) {
  // The summary goes first and the log follows directly, with nothing between them.
  const data = Buffer.concat([writeMeasurementSummary(summary), writeMeasurementLog(log)])
  const lines = (...text: string[]) => Buffer.from(text.map((line) => `${line}\r\n`).join(''))
  // Each part has its headers, an empty line and then its content. The line break after the bytes
  // belongs to the closing boundary and not to the data. Damage cuts that many bytes off the front
  // of the data and leaves the form around it whole.
  const body = Buffer.concat([
    lines('--B', 'Content-Disposition: form-data; name="meta"', 'Content-Type: application/json; charset=utf-8', ''),
    lines('{"product":{"name":"T-27"}}', '--B', 'Content-Disposition: form-data; name="binary"'),
    lines('Content-Type: application/octet-stream', 'Content-Transfer-Encoding: binary', ''),
    data.subarray(damage),
    lines('', '--B--'),
  ])
  const headers = { 'Content-Type': 'multipart/form-data; boundary=B', charset: 'UTF-8' }
  // The body is finished bytes, so the empty list asks for no conversion on the way out.
  return served.ask('POST /1/wellness/~/devicedata/pulses/', body, { headers, transformRequest: [] })
}

type Days = { added: { items: Record<string, unknown>[] }; modified: { items: Record<string, unknown>[] } }
/**
 * An answer holds only the kind that was asked for: activities for 1, simplified_activities for 2.
 */
const compare = (activity_type: number, last_sync_datetime?: string) =>
  served.ask<{ activities: Days; simplified_activities: Days; accept_datetime: string }>(
    'POST /1/halcyx/~/calc_activities_difference/eh/',
    { activity_type, last_sync_datetime, simplified_activity_detail_level: 'day' },
  )

test('pulses make a day, and sent twice they don’t count double', async () => {
  // 25 uploads for 24 hours. If the repeated one were added instead of replacing the first, the
  // sums below would be too high.
  for (const hour of [...hours, hours[18]]) await uploadPulses(hour)
  const { activities } = await compare(1)
  expect(activities.added.items).toHaveLength(1)
  const [day] = activities.added.items
  // Series come as one text with commas between the numbers.
  const list = (name: string) => String(day[name]).split(',').map(Number)
  const steps = hours.map(({ summary }) => summary.step)
  // 24 hours of 3,600 seconds make the 86,400.
  expect(day).toMatchObject({ date: '2024-05-03', total_duration: 86_400, upper_zone_limit: 125 })
  expect(list('steps')).toEqual(steps)
  expect(day.total_steps).toBe(steps.reduce((sum, step) => sum + step, 0))
  expect(day.total_distance).toBe(100 * hours.reduce((sum, { summary }) => sum + summary.distance, 0))
  // A day has 144 slots of ten minutes, six to the hour. Minutes 10 to 19 of hour 7 are slot 7 × 6
  // + 1 = 43, counted from zero.
  const tenMinutes = hours[7].log.pulse.slice(10, 20)
  const average = Math.round(tenMinutes.reduce((sum, pulse) => sum + pulse, 0) / 10)
  expect([list('pulse').length, list('activity_trend').length, list('pulse')[43]]).toEqual([144, 144, average])
  const page = { from: '2024-05-03', to: '2024-05-03', limit: 30, offset: 0 }
  const found = await served.ask<{ items: object[] }>('GET /1/wellness/~/pulses/', undefined, { params: page })
  expect(found.items).toHaveLength(24)
  // The latest hour leads the list, so the first item is the one that starts at 23:00.
  expect(found.items[0]).toMatchObject({
    start_time: '23:00:00',
    end_time: '23:59:59',
    pulse: hours[23].log.pulse.join(),
  })
  // One byte is missing at the front of the data, so it can't be read as a summary and a log.
  await expect(uploadPulses(hours[0], 1)).rejects.toMatchObject(refused(400, 'parse_error'))
})

test('a day of steps grows with each upload, and then counts as changed', async () => {
  const upload = (bytes: Uint8Array) =>
    served.ask('POST /1/halcyx/~/devicedata/simplified_activities/', {
      serial_no: '00020600FAX7417Q',
      activity_data: Buffer.from(bytes).toString('base64'),
    })
  // The day as it stood at noon: twelve hours with their steps, the rest still at zero.
  const morning = simpleDay.hours.map((hour, index) => (index < 12 ? hour : { step: 0, calorie: 0 }))
  await upload(writeSimpleDay({ ...simpleDay, hours: morning }))
  // Without a time of the last sync, the stored day counts as added.
  const first = await compare(2)
  expect(first.simplified_activities).toMatchObject({
    added: { items: [{ date: '2024-05-03' }] },
    modified: { items: [] },
  })
  now = now.plus({ minutes: 1 })
  await upload(writeSimpleDay(simpleDay))
  // The morning arrives once more after the full day. It must not take the afternoon's steps away
  // again, which the sum below confirms.
  await upload(writeSimpleDay({ ...simpleDay, hours: morning }))
  // This time lies between the uploads at 08:00:00 and 08:01:00, so the day was added before it
  // and changed after it.
  const { simplified_activities: changed } = await compare(2, '2024-05-04T08:00:01')
  const steps = simpleDay.hours.reduce((sum, { step }) => sum + step, 0)
  expect(changed).toMatchObject({ added: { items: [] }, modified: { items: [{ steps }] } })
  expect(changed.modified.items[0].hour_items).toHaveLength(24)
  const byQuery = { last_sync_datetime: '2024-05-04T08:00:01', detail_level: 'hour' }
  const other = served.ask('GET /1/halcyx/~/calc_activities_difference/', undefined, { params: byQuery })
  // The same question asked by GET has to give the same days as the POST.
  expect(await other).toMatchObject(changed)
  // One second after the last upload there is nothing left to report.
  expect((await compare(2, '2024-05-04T08:01:01')).simplified_activities.modified.items).toEqual([])
  const wrong = refused(400, 'devicedata_simplified_activity_parse_error')
  await expect(upload(new Uint8Array(399))).rejects.toMatchObject(wrong)
})

test('a daily goal goes on with what it leaves out, ends with its period, and can’t begin tomorrow', async () => {
  const goals = '/1/halcyx/~/activity_goals/eh/'
  const set = (goal_date: string, goal_days: number, body_goal: object, activity_goal: object) =>
    served.ask(`POST ${goals}`, { goal_date, goal_days, body_goal, activity_goal })
  const inForce = async (day: string) =>
    (await served.ask<{ items: object[] }>(`GET ${goals}`, undefined, { params: { from: day, to: day } })).items
  // Before any goal is set the answer has no items member at all.
  expect(await served.ask(`GET ${goals}`)).toEqual({})
  // This goal ends on 11 April, but its weight of 60 is still taken over by the goals of May that
  // name none.
  await set('2024-04-01', 10, { goal_weight: 60 }, { goal_steps: 8000 })
  // Zero steps is a goal like any other and must not be mistaken for one left out.
  await set('2024-05-01', 90, {}, { goal_steps: 0 })
  // The same again is nothing new, another goal for the same day is.
  await set('2024-05-01', 90, {}, { goal_steps: 0 })
  expect(await inForce('2024-05-01')).toMatchObject([{ goal_start_date: '2024-05-01', goal_end_date: '2024-07-30' }])
  await set('2024-05-01', 90, {}, { goal_steps: 9000 })
  // Both goals of the day are listed, the one set last in front.
  const [latest, before] = await inForce('2024-05-20')
  expect(before).toMatchObject({ body_goal: { goal_weight: 60 }, activity_goal: { goal_steps: 0 } })
  expect(latest).toMatchObject({ body_goal: { goal_weight: 60 }, activity_goal: { goal_steps: 9000 } })
  // A goal that was never set is absent, not null.
  expect(latest).not.toHaveProperty('body_goal.goal_fat')
  // Ten days from 1 April reach to the 11th, which still counts; the 12th is the first day without
  // a goal.
  expect(await inForce('2024-04-11')).toHaveLength(1)
  expect(await inForce('2024-04-12')).toEqual([])
  // At 08:00 UTC on 4 May it is 22:00 of the same day where the date is furthest ahead, so the 6th
  // lies in the future everywhere.
  await expect(set('2024-05-06', 90, {}, {})).rejects.toMatchObject(refused(400, 'validation_error'))
})

test('who wants to lose more, or sooner, has to burn more', async () => {
  const body = { date_of_birth: '1990-01-01', height: 170, sex: 1, physical_activity_level: 1 }
  const calculate = async (days: number, goal_weight: number) => {
    const wish = { days, base_weight: 65, goal_weight, basic_user_data: body }
    type Result = { goal_data: { goal_exercise_calorie_out: number; zone_duration: number } }
    return (await served.ask<Result>('POST /1/wellness/~/calculate_goal/', wish)).goal_data
  }
  // From 65 kilograms, the first two lose three, in 180 and in 90 days, and the third gains one.
  // Half the time asks for more exercise a day, and a gain asks for none.
  const [slow, fast, heavier] = [await calculate(180, 62), await calculate(90, 62), await calculate(90, 66)]
  expect(slow.zone_duration).toBeGreaterThan(0)
  expect(fast.goal_exercise_calorie_out).toBeGreaterThan(slow.goal_exercise_calorie_out)
  expect(heavier.zone_duration).toBe(0)
  await expect(calculate(0, 62)).rejects.toMatchObject(refused(400, 'validation_error'))
})
