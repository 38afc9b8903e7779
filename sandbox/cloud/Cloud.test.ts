/*
 * Checks the bare servers over real HTTP: ordered faults, failure bodies, the limit on what is
 * sent, and the database file. Servers start anew before each test, and `ask` reaches them through
 * the app's own `request`, which rejects with the status, or with -1 when no answer came.
 */
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { request } from '@/base/http'
import { temporaryFolder } from '@sandbox/temporaryFolder'
import { openDatabase } from './openDatabase'
import { Refusal } from './Refusal'
import { serveCloud } from './serveCloud'

let served: Awaited<ReturnType<typeof serveCloud>>
beforeEach(async () => void (served = await serveCloud()))
afterEach(() => served.stop())

const ask = (path: string, method: 'GET' | 'POST' = 'GET') => request({ method, url: served.address + path })

test('troubles on order strike once, and a lost network lasts', async () => {
  const { cloud } = served
  const held = cloud.faults.hold('GET /1/halcyx/news/')
  const answer = ask('/1/halcyx/news/')
  await held.isReady
  // Awaiting `answer` before this would never end, as the held answer waits for the release.
  held.release()
  expect((await answer).status).toBe(200)
  cloud.isReachable = false
  await expect(ask('/1/halcyx/news/')).rejects.toMatchObject({ status: -1 })
  cloud.isReachable = true
  expect((await ask('/1/halcyx/news/')).status).toBe(200)
})

test.each([
  ['/1/halcyx/news/', 400, { code: 'trouble' }],
  ['/oauth2/auth/token/', 400, { error: 'trouble' }],
  ['/oauth2/auth/token/', 503, { code: 'trouble' }],
])('%s names a failure with status %i as %o', async (path, status, data) => {
  // The order names only the path, which is enough: "POST /oauth2/auth/token/" contains it.
  served.cloud.faults.answer(path, new Refusal(status, 'trouble'))
  await expect(ask(path, 'POST')).rejects.toMatchObject({ status, data })
})

test('who sends without end is cut off', async () => {
  const data = 'x'.repeat(21_000_000)
  await expect(request({ method: 'POST', url: served.address, data })).rejects.toMatchObject({ status: -1 })
})

test('a file keeps its rows, also when the tables change', () => {
  const folder = temporaryFolder()
  const count = (schema: string) => {
    const database = openDatabase(join(folder, 'file.sqlite'), schema)
    const found = database.prepare('SELECT * FROM run').all().length
    database.exec('INSERT INTO run (distance) VALUES (5)')
    database.close()
    return found
  }
  const schema = 'CREATE TABLE run (id INTEGER PRIMARY KEY AUTOINCREMENT, distance);'
  // One file is opened four times, and each time the rows are counted before one is added. The
  // third opening brings a column `pace`, the fourth drops it again; a table made anew without its
  // rows would count 0 there.
  expect([schema, schema, schema.replace('distance', 'distance, pace'), schema].map(count)).toEqual([0, 1, 2, 3])
})
