/*
 * Checks the calls that concern a user's workouts of all sports together, each test against a
 * sandbox cloud started for it: comparing with a phone's ids, deleting in bulk, transferring, and
 * the limit on their number. The running server sits in a shared variable that the helpers read
 * when they are called, so they work only inside a test. Time is moved by replacing the cloud's
 * clock, which makes change times and progress predictable without waiting. The last test starts a
 * second server on a database file, because it fills the table behind the server's back.
 */
import { join } from 'node:path'
import Sqlite from 'better-sqlite3'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { addRow } from '@sandbox/cloud/entries/rows'
import { refused, serveUser } from '@sandbox/cloud/serveUser'
import { temporaryFolder } from '@sandbox/temporaryFolder'

let served: Awaited<ReturnType<typeof serveUser>>
beforeEach(async () => void (served = await serveUser()))
afterEach(() => served.stop())

const path = '/1/halcyx/~'
const walk = async (day: string, more = {}) => {
  // Ten minutes over 900 metres at ten o'clock; what a test passes in more comes last and so
  // replaces a default.
  const workout = { start_datetime: `${day}T10:00:00`, measure_time: 600, distance: 900, ...more }
  return (await served.ask<{ id: string }>(`POST ${path}/walk/workouts/`, workout)).id
}
interface Difference {
  readonly added: { event: number; workouts: { id: string }[] }[]
  readonly modified: { event: number; workouts: { id: string }[] }[]
  readonly deleted: string[]
  readonly accept_datetime: string
}
/**
 * Flattens the groups of added and modified to plain ids, so that a test can name the expected
 * workouts without caring about their sport. The order of the answer is kept.
 */
async function compare(ids: string[], last_sync_datetime?: string, params = {}) {
  // Without a time the field is left out altogether, which is how a first sync asks. Otherwise 19
  // characters remain, so 2024-05-10T08:04:00.000Z is sent as 2024-05-10T08:04:00.
  const asked = { ids, ...(last_sync_datetime && { last_sync_datetime: last_sync_datetime.slice(0, 19) }) }
  const answer = await served.ask<Difference>(`POST ${path}/calc_workout_difference/`, asked, { params })
  const idsOf = (groups: Difference['added']) => groups.flatMap(({ workouts }) => workouts.map(({ id }) => id))
  return { ...answer, added: idsOf(answer.added), modified: idsOf(answer.modified) }
}

test('a difference tells what the phone lacks, what has changed since and what is gone', async () => {
  const now = DateTime.fromISO('2024-05-10T08:00:00Z')
  served.cloud.now = () => now
  const [one, other] = [await walk('2024-05-01'), await walk('2024-05-02')]
  const first = await compare([])
  expect(first).toMatchObject({
    added: [one, other],
    modified: [],
    deleted: [],
    accept_datetime: '2024-05-10T08:00:00Z',
  })
  // The first two walks were stamped 08:00; the third walk and the new name get 08:05.
  served.cloud.now = () => now.plus({ minutes: 5 })
  const latest = await walk('2024-05-03')
  await served.ask(`PUT ${path}/walk/workouts/${one}/`, { name: 'Home' })
  await served.ask(`DELETE ${path}/walk/workouts/${other}/`)
  served.cloud.now = () => now.plus({ minutes: 9 })
  // The phone last synced at 08:04, between the two stamps. So the renamed walk counts as
  // modified, the third is unknown to the phone and the removed one is reported as gone.
  const next = await compare([one, other], now.plus({ minutes: 4 }).toUTC().toISO()!)
  expect(next).toMatchObject({ added: [latest], modified: [one], deleted: [other] })
  // The time of the previous answer is 08:09, later than every change, so handing it back yields
  // an empty difference.
  expect(await compare([one, latest], next.accept_datetime)).toMatchObject({ added: [], modified: [], deleted: [] })
  // What lies outside the period isn't asked for, and isn't gone either.
  expect(await compare([one], undefined, { from: '2024-05-03' })).toMatchObject({ added: [latest], deleted: [] })
  await expect(compare([one, 'null'])).rejects.toMatchObject(refused(400, 'validation_error'))
})

test('many workouts go at once, but never by a selection that has got lost', async () => {
  const ids = [await walk('2023-05-01', { name: 'Old' }), await walk('2023-05-02'), await walk('2023-05-03')]
  const remove = (selection?: object) => served.ask(`DELETE ${path}/workouts/`, selection)
  const before = await served.ask(`GET ${path}/workout_count/`)
  // Excluding alone names nothing to delete, so it is refused just like an empty list or no body
  // at all.
  for (const lost of [undefined, {}, { include_ids: [] }, { exclude_ids: [ids[0]] }]) {
    await expect(remove(lost)).rejects.toMatchObject(refused(400, 'validation_error'))
  }
  expect(await served.ask(`GET ${path}/workout_count/`)).toEqual(before)
  // The repeated id and the unknown one add nothing to the total, which counts rows removed.
  expect(await remove({ include_ids: [ids[0], ids[0], '0123456789abcdef'] })).toEqual({ total: 1 })
  const may = { from: '2023-05-01T00:00:00Z', to: '2023-05-31T23:59:59Z' }
  // Two walks are left in May and one of them is excluded, so exactly one goes.
  expect(await remove({ ...may, exclude_ids: [ids[2]] })).toEqual({ total: 1 })
  expect(await compare(ids)).toMatchObject({ deleted: ids.slice(0, 2) })
})

test('a transfer takes what is selected, one at a time, and can be stopped', async () => {
  const now = DateTime.utc().startOf('second')
  served.cloud.now = () => now
  const transfers = `${path}/workout_cooperation/`
  const state = async () =>
    (await served.ask<{ items: { status: number; total: number; progress: number }[] }>(`GET ${transfers}`)).items[0]
  // There is nothing to stop before a first transfer has been started.
  await expect(served.ask(`PUT ${transfers}`)).rejects.toMatchObject(refused(404, 'cooperation_info_not_found'))
  const none = served.ask(`POST ${transfers}`, { service_id: 1, event: 3 })
  await expect(none).rejects.toMatchObject(refused(404, 'workout_not_found'))
  for (let day = 1; day <= 28; day++) await walk(`2022-02-${String(day).padStart(2, '0')}`)
  // Both lists are empty, so the period alone selects, and all 28 walks fall into it.
  const february = { service_id: 2, include_ids: [], exclude_ids: [], from: '2022-02-01', to: '2022-02-28' }
  expect(await served.ask(`POST ${transfers}`, february)).toMatchObject({ total: 28 })
  expect(await state()).toMatchObject({ status: 0, progress: 0 })
  // The first transfer is still waiting, and a second one beside it is refused.
  await expect(served.ask(`POST ${transfers}`, february)).rejects.toMatchObject(refused(400, 'resource_duplicated'))
  served.cloud.now = () => now.plus({ seconds: 7 })
  const running = await state()
  expect(running.status).toBe(1)
  // This stops the transfer. Ten minutes would have been enough to finish, so unchanged progress
  // shows that it really stands still.
  await served.ask(`PUT ${transfers}`)
  served.cloud.now = () => now.plus({ minutes: 10 })
  expect(await state()).toMatchObject({ status: 5, progress: running.progress })
  // A stopped transfer no longer blocks a new one, which has ten minutes by the clock to bring all
  // 28 across.
  await served.ask(`POST ${transfers}`, february)
  served.cloud.now = () => now.plus({ minutes: 20 })
  expect(await state()).toMatchObject({ status: 2, progress: 28 })
})

test('ten thousand workouts are the most, and lists of them are whole', async () => {
  // A file, and not a database in memory, lets a second connection write to what the server reads.
  const database = join(temporaryFolder(), 'cloud.sqlite')
  const { ask, user, stop } = await serveUser({ database })
  const direct = new Sqlite(database)
  // The remainder spreads the workouts evenly over four sports, 2500 each, and every one starts an
  // hour after the one before.
  const add = (hours: number) => {
    const start_datetime = DateTime.fromISO('2014-01-01T00:00:00Z', { zone: 'utc' }).plus({ hours }).toISO()!
    addRow(direct, 'workout', { user, event: hours % 4, changed: '', start_datetime, measure_time: 600, distance: 900 })
  }
  // One transaction around all inserts saves a commit for each of the ten thousand rows.
  direct.transaction(() => Array.from({ length: 10_000 }, (_, hours) => add(hours)))()
  direct.close()
  const one = ask(`POST ${path}/run/workouts/`, { start_datetime: '2030-01-01T00:00:00' })
  await expect(one).rejects.toMatchObject(refused(400, 'workout_count_limit_exceeded'))
  // Offset 2000 still lies within the 2500 workouts of the one sport, so a full page has to come
  // back.
  const { items } = await ask<{ items: unknown[] }>(`GET ${path}/run/workouts/?offset=2000&limit=20`)
  expect(items).toHaveLength(20)
  const { added } = await ask<Difference>(`POST ${path}/calc_workout_difference/`, { ids: [] })
  expect(added.map(({ workouts }) => workouts.length)).toEqual([2500, 2500, 2500, 2500])
  await stop()
})
