/*
 * Tests the resources that keep single entries: sleeps, meals, weights and fats. One table of
 * examples takes each kind through its whole life, from registering to deleting; paging and the
 * differences between nights have tests of their own. Each test starts a new server, so the lists
 * hold just what the test has put there.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { refused, serveUser } from '@sandbox/cloud/serveUser'

let served: Awaited<ReturnType<typeof serveUser>>
beforeEach(async () => void (served = await serveUser()))
afterEach(() => served.stop())

interface Entry {
  readonly id: string
  readonly etag: string
}
type Entries = { readonly items: Entry[] }

const night = { start_date: '2024-05-01', start_time: '23:10:00', end_date: '2024-05-02', end_time: '06:40:00' }
const breakfast = { date: '2024-05-01', start_time: '07:15:00', type: '10', amount: '3', calorie_in: 500 }
/**
 * Each row gives the path, the code for an entry that isn't there, an entry, a valid change and a
 * wrong one. The wrong night would end at 05:00 on the day it begins at 23:10; the wrong fat is a
 * text where a number belongs.
 */
const kinds = [
  [
    'wellness/~/sleeps',
    'sleep_not_found',
    night,
    { duration_l4: 5400 },
    { end_time: '05:00:00', end_date: '2024-05-01' },
  ],
  ['wellness/~/meals', 'meal_not_found', breakfast, { amount: '4' }, { amount: '5' }],
  ['halcyx/~/body_weights', 'weight_not_found', { date: '2024-05-01', value: 61.5 }, { value: 61.2 }, { value: 0 }],
  ['halcyx/~/body_fats', 'fat_not_found', { date: '2024-05-01', value: 21.5 }, { value: 21.2 }, { value: '21' }],
] as const

test.each(kinds)(
  '%s: registered once, found by day, changed, and gone',
  async (path, missing, entry, change, wrong) => {
    const place = `/1/${path}/`
    // Takes the first member as the day, so the examples have to begin with start_date or date.
    const day = Object.values(entry)[0] as string
    const onDay = () => served.ask<Entries>(`GET ${place}`, undefined, { params: { from: day, to: day, limit: 100 } })
    const { id, etag } = await served.ask<Entry>(`POST ${place}`, entry)
    // The same entry again meets the one that holds its key and is refused instead of replacing
    // it.
    await expect(served.ask(`POST ${place}`, entry)).rejects.toMatchObject(refused(400, 'resource_duplicated'))
    expect(await onDay()).toMatchObject({ items: [{ id, etag, ...entry }] })
    await expect(served.ask(`PUT ${place}${id}/`, wrong)).rejects.toMatchObject(refused(400, 'validation_error'))

    // The tag from registering still fits, because the refused change before this left the entry
    // untouched.
    const changed = await served.ask<Entry>(`PUT ${place}${id}/`, change, { headers: { 'If-Match': etag } })
    // Changing a meal's amount without giving calories clears them: the 500 belonged to the old
    // amount. For the other kinds the condition is false and spreads nothing.
    expect(changed).toMatchObject({ id, ...entry, ...change, ...('amount' in change && { calorie_in: null }) })
    const stale = served.ask(`PUT ${place}${id}/`, change, { headers: { 'If-Match': etag } })
    await expect(stale).rejects.toMatchObject(refused(412, 'precondition_failed'))

    await served.ask(`DELETE ${place}${id}/`)
    expect(await onDay()).toEqual({ items: [] })
    // A deleted id and words that merely stand where an id should be are answered alike, as
    // entries that don't exist.
    for (const gone of [id, 'null', 'undefined']) {
      await expect(served.ask(`PUT ${place}${gone}/`, change)).rejects.toMatchObject(refused(404, missing))
      await expect(served.ask(`DELETE ${place}${gone}/`)).rejects.toMatchObject(refused(404, missing))
    }
  },
)

test('lists go from the latest back, page by page, and a last page may be short or empty', async () => {
  const place = '/1/halcyx/~/body_weights/'
  const dates = Array.from({ length: 5 }, (_, day) => `2023-01-0${day + 1}`)
  for (const date of dates) await served.ask(`POST ${place}`, { date, value: 60 })
  const find = async (params: object) =>
    (await served.ask<{ items: { date: string }[] }>(`GET ${place}`, undefined, { params: params as never })).items.map(
      ({ date }) => date,
    )
  // Without an order the latest day comes first, the reverse of how they were registered.
  expect(await find({ to: '2023-12-31' })).toEqual(dates.toReversed())
  const ascending = { to: '2023-12-31', order: 'asc', limit: 2 }
  // Five entries in pages of two: offset 4 leaves one, and offset 6 is past the end, which gives
  // an empty list and no error.
  expect(await find({ ...ascending, offset: 4 })).toEqual([dates[4]])
  expect(await find({ ...ascending, offset: 6 })).toEqual([])
})

test('changed nights come day by day: whole, moved or emptied', async () => {
  const place = '/1/wellness/~/sleeps/'
  const now = DateTime.fromISO('2024-06-01T08:00:00Z')
  served.cloud.now = () => now
  type Difference = { items: { date: string; sleep_list: Entry[] }[]; accept_date_time: string }
  const compare = (last_sync_datetime?: string) =>
    served.ask<Difference>(`POST ${place}calc_sleeps_difference/`, { last_sync_datetime })
  // Keeps the end date of the night, so both sleeps end on 2 May and belong to that day.
  const nap = { ...night, start_date: '2024-05-02', start_time: '13:00:00', end_time: '13:30:00' }
  // Registered one after the other; the list below expects the night before the nap.
  const [long, short] = [await served.ask<Entry>(`POST ${place}`, night), await served.ask<Entry>(`POST ${place}`, nap)]
  const first = await compare()
  expect(first.items.find(({ date }) => date === '2024-05-02')).toMatchObject({ sleep_list: [long, short] })

  served.cloud.now = () => now.plus({ minutes: 1 })
  // Both were registered at 08:00:00, a second before the time asked about.
  expect((await compare('2024-06-01T08:00:01Z')).items).toEqual([])
  const moved = { start_date: '2024-05-02', end_date: '2024-05-03' }
  await served.ask(`PUT ${place}${long.id}/`, moved)
  // The night moved from the 2nd to the 3rd, so both days are reported: the one it left, now with
  // the nap alone, and the one it went to.
  const next = await compare('2024-06-01T08:00:01Z')
  expect(next.items).toMatchObject([
    { date: '2024-05-02', sleep_list: [{ id: short.id }] },
    { date: '2024-05-03', sleep_list: [{ id: long.id }] },
  ])
  await served.ask(`DELETE ${place}${short.id}/`)
  // The clock stands still, so the deletion falls on the very time the last answer gave and still
  // has to count. The day comes back with an empty list, which tells the caller that nothing is
  // left on it.
  expect((await compare(next.accept_date_time)).items[0]).toEqual({ date: '2024-05-02', sleep_list: [] })
  const byEnd = { target: 'end_date', from: '2024-05-03', to: '2024-05-03' }
  // The moved night starts on the 2nd and is found on the 3rd because the target is its end date.
  expect(await served.ask(`GET ${place}`, undefined, { params: byEnd })).toMatchObject({ items: [{ id: long.id }] })
})
