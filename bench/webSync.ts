/*
 * Measures the first synchronisation of a phone with a web account, for people with 10, 1,000 and
 * 10,000 workouts. The people are written into the simulated cloud's database before the browser
 * starts, and each then gets a page of its own that signs in and synchronises twice. The first
 * time gives work and memory, the second the number of web requests. The results are mostly
 * compared with each other, to show whether the cost grows with the number of workouts.
 */
import { join } from 'node:path'
import Sqlite, { type Database } from 'better-sqlite3'
import { chromium, type Browser } from 'playwright-core'
import { parseDate, recordText } from '@/base/dates'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { Cloud } from '@sandbox/cloud/Cloud'
import { addRow } from '@sandbox/cloud/entries/rows'
import type { StoredWorkout } from '@sandbox/cloud/workouts/store'
import { keepWorkout } from '@sandbox/cloud/workouts/uploads'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import { serveApp } from '../e2e/serveApp'
import { findBrowser } from '../tools/findBrowser.mjs'
import { ownWorkOf, workOf } from './shared/workOf'

type Run = StoredWorkout & { readonly end_time: string }

const [few, some, many] = [10, 1000, 10_000]
const password = 'round-the-lake'
/**
 * The number in the address is what later picks the person to sign in as.
 */
const mailAddress = (workouts: number): string => `has-${workouts}@example.com`

/** Somebody on the servers for each of these numbers of workouts. */
function addRunners(folder: string): void {
  const file = join(folder, 'cloud.sqlite')
  const numbers = [few, some, many]
  const cloud = new Cloud({ database: file })
  const users = numbers.map((workouts) => cloud.addPerson(mailAddress(workouts), password))
  // The cloud lets go of the file before it is opened directly below.
  cloud.close()
  const database = new Sqlite(file)
  // One transaction for all rows spares a commit for each, and an error leaves none of them. Users
  // and numbers belong together by their position.
  database.transaction(() => users.forEach((user, at) => run(database, user, numbers[at])))()
  database.close()
}

/** The same ten runs again and again, since even here a workout takes its time. */
function run(database: Database, user: string, times: number): void {
  const start = parseDate('2012-05-01T06:30:00+09:00')!
  const recorder = { model_type: null, product_code: null, fw_version: null }
  // The starts lie 0, 8, 16 and up to 72 hours after the first.
  const runs = Array.from({ length: 10 }, (_, seed) => {
    const wish = { sport: SmoothWorkoutEvent.RUN, start: start.plus({ hours: 8 * seed }), seed, distance: 5000 }
    const recording = writeWorkout(makeWorkout(wish))
    return keepWorkout(database, recording, { user, recorder, changed: recordText(start) }) as Run
  })
  // Copies the parts inside the database, so their content never passes through this process's own
  // objects.
  const copyParts = database.prepare(
    'INSERT INTO workout_part SELECT ?, name, content FROM workout_part WHERE workout = ?',
  )
  // Ten workouts are there already, so for somebody with ten nothing is copied.
  for (let count = runs.length; count < times; count++) {
    // The old `id` is taken out of the row, since the copy gets another, and is kept to find the
    // parts.
    const { id, ...workout } = runs[count % runs.length]
    // Copy 23 comes from run 3 and is moved by 8 * (23 - 3) = 160 hours. Run 3 began at hour 24,
    // so the copy begins at hour 184, which is 23 * 8: the starts go on every 8 hours without a
    // repetition.
    const later = (text: string) => recordText(parseDate(text)!.plus({ hours: 8 * (count - (count % runs.length)) }))
    // Hides the parameter `times` only within the loop's body; the loop's condition still reads
    // the number.
    const times = { start_datetime: later(workout.start_datetime), end_time: later(workout.end_time) }
    // The row comes first, because the parts need its new id.
    copyParts.run(addRow<Run>(database, 'workout', { ...workout, ...times }).id, id)
  }
}

/** Signs in where the app's own page would stand, which then has a `synchronise()`. */
const signIn = (workouts: number): string => `(async () => {
  const { Registry } = await import('/app/base/registry.ts')
  const { app } = await import('/app/module.ts')
  const { ask } = await import('/app/gateway/ask.ts')
  const registry = new Registry(app)
  const web = registry.get('webManagerService')
  await ask(registry.get('datastoreComponentService').initialize)
  const userId = await ask(web.authenticationCommonPFWithPassword, '${mailAddress(workouts)}', '${password}')
  await ask((...heard) => web.saveTemporaryAuthenticationInfo(...heard))
  registry.get('ApplicationSettingCallService').setSetting({ userInfo: { userId } })
  globalThis.synchronise = async () => {
    let memory = 0
    await registry.get('dataSyncUseCaseService').syncData().then(null, null, () => {
      memory = Math.max(memory, performance.memory.usedJSHeapSize)
    })
    return memory
  }
})()`

/** The first synchronisation of a phone, and how often the next one asks the web. */
async function measureFirst(browser: Browser, address: string, workouts: number) {
  // A page opened straight from the browser has a context of its own, so nothing stored for the
  // previous person is found here.
  const page = await browser.newPage()
  // Only what is measured here runs on the page.
  await page.route('**/app/main.ts', (route) => route.fulfill({ contentType: 'text/javascript', body: '' }))
  await page.goto(`${address}/index.html`)
  await page.waitForFunction('globalThis.nativeShell')
  // Has to finish first, since it puts `synchronise()` on the page.
  await page.evaluate(signIn(workouts))
  let [memory, workOfPage] = [0, 0]
  // The memory is the largest heap seen at any progress notice, and stays 0 if none comes.
  const synchronise = async () => void (memory = await page.evaluate<number>('synchronise()'))
  // Both measure the same synchronisation: the inner one the page, the outer one this process with
  // its servers.
  const workOfOthers = await ownWorkOf(async () => void (workOfPage = await workOf(page, synchronise)))
  let requests = 0
  // Added after the first synchronisation, so only the second is counted. A matching address adds
  // 1, another 0.
  page.on('request', (request) => void (requests += Number(request.url().includes('/cloud/'))))
  await page.evaluate('synchronise()')
  await page.close()
  return { perWorkout: (workOfPage + workOfOthers) / workouts, megabytes: memory / 1e6, requests }
}

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveApp(addRunners)
  // Without this flag the browser gives only coarse values for the heap's size.
  const browser = await chromium.launch({ executablePath: findBrowser(), args: ['--enable-precise-memory-info'] })
  try {
    const ofFew = await measureFirst(browser, address, few)
    const ofSome = await measureFirst(browser, address, some)
    const ofMany = await measureFirst(browser, address, many)
    // The limit for the requests is what the person with 10 workouts needed, so 10,000 may not
    // cost a single one more.
    return [
      ['A workout of the first synchronisation, of 1,000', ofSome.perWorkout, 'ms', 30],
      ['The same of 10,000, beside that', ofMany.perWorkout / ofSome.perWorkout, 'times', 1.2],
      ['The memory of the page meanwhile', ofMany.megabytes, 'MB', 300],
      ['Web requests when nothing is new, with 10,000 workouts', ofMany.requests, '', ofFew.requests],
    ]
  } finally {
    await browser.close()
    await stop()
  }
}
