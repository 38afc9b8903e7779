/*
 * Checks the invented year from outside, through the same requests that an app would send. It
 * serves a user with a past from a database file, looks for enough entries of each kind, then
 * stops and serves the same file again to compare the count of workouts.
 */
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { serveUser } from '@sandbox/cloud/serveUser'
import { singleSports } from '@sandbox/cloud/workouts/sports'
import { temporaryFolder } from '@sandbox/temporaryFolder'

test('somebody has a year behind them, which outlives a restart', async () => {
  // The file has to have a path of its own, since the second start must find what the first one
  // left.
  const database = join(temporaryFolder(), 'cloud.sqlite')
  const served = await serveUser({ hasPast: true, database })
  const itemsOf = async (asked: string) =>
    (await served.ask<{ items: Record<string, unknown>[] }>(`GET /1/${asked}`)).items
  // The habits have to cover each single sport at least once within the year.
  for (const { word } of singleSports) {
    expect(await itemsOf(`halcyx/~/${word}/workouts/?limit=1`), word).toHaveLength(1)
  }
  const [run] = await itemsOf('halcyx/~/run/workouts/?limit=1&laps=true&graph=true&gps=true')
  for (const part of ['laps.0', 'graph.times.9', 'gps.gps_time.9']) expect(run).toHaveProperty(part)
  // Skiing noted by hand has no track, so the recorded days are picked out by their `gps`.
  const skiing = await itemsOf('halcyx/~/ski/workouts/?limit=20&gps=true')
  expect(skiing.filter(({ gps }) => gps).length).toBeGreaterThan(3)
  const [session] = await itemsOf('halcyx/~/multisports/workouts/?limit=1')
  expect(session.sports).toHaveLength(5)
  const days = ['wellness/~/sleeps/', 'wellness/~/meals/', 'halcyx/~/body_weights/', 'halcyx/~/vo2maxies/']
  for (const path of days) expect((await itemsOf(path)).length, path).toBeGreaterThan(50)
  for (const path of ['records/', 'workout_plans/', 'activities/', 'activity_goals/eh/', 'run/goals/']) {
    expect((await itemsOf(`halcyx/~/${path}`)).length, path).toBeGreaterThan(1)
  }
  // The last week is still on the watch.
  const lastWeek = DateTime.now().minus({ days: 7 }).toISODate()
  // The past ends nine days ago, so nothing may be found from seven days ago onwards.
  expect(await itemsOf(`wellness/~/sleeps/?from=${lastWeek}`)).toEqual([])
  const count = await served.ask('GET /1/halcyx/~/workout_count/')
  await served.stop()

  // `hasPast` is set again on purpose: a second year laid over the first would change the count.
  const again = await serveUser({ hasPast: true, database })
  expect(await again.ask('GET /1/halcyx/~/workout_count/')).toEqual(count)
  await again.stop()
})
