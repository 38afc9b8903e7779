/*
 * Runs the whole synchronisation through the app's main and background pages, against a web server
 * started for each test. The setup signs a user in, pairs a watch and fills it with a week of
 * data; the runner's callbacks then write what they hear into `log`. Tests steer by `comes`, which
 * waits for one entry, and disturb the run in between. Each ends by comparing the watch with the
 * web.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { Deferred } from '@/base/Deferred'
import { ServerSettings } from '@/base/ServerSettings'
import { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import { LoginInformationData } from '@/domain/entity/account/LoginInformationData'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { promised } from '@/gateway/ask'
import { localServerSettings } from '@sandbox/cloud/serverSettings'
import { serveUser } from '@sandbox/cloud/serveUser'
import { withPages } from '@sandbox/phone/runner/withPages'

const { its, loadMainPage, pair } = withPages([])
const usual = { ...ServerSettings }
let cloud: Awaited<ReturnType<typeof serveUser>>
let log: string[]
let next = new Deferred()

async function comes(event: string): Promise<void> {
  // Any event ends the wait, so the log is looked through again after each one. `next` has to be
  // read anew every time, because `note` replaces it.
  while (!log.includes(event)) await next.promise
  // Drops the entry and what came before it, so that a second `comes('event 2')` waits for the
  // second run and is not met by the first.
  log.splice(0, log.indexOf(event) + 1)
}

beforeEach(async () => {
  cloud = await serveUser()
  // Who waits for the web without need waits for ever.
  Object.assign(ServerSettings, localServerSettings(cloud.address), { TIME_OUT: 0 })
  const database = promised(its.services.get('datastoreComponentService'))
  const { user: userId } = cloud
  const token = { userId, accessToken: cloud.cloud.issueToken(userId), issueDate: DateTime.now(), expiresIn: 3600 }
  await its.main.run(async () => {
    await database.setAccessTokenInfo(Object.assign(new AccessTokenInformationData(), token))
    await database.setLoginInfo(Object.assign(new LoginInformationData(), { userId }))
  })
  await loadMainPage()
  await pair('T-60')
  its.phone.watches.fill('week')
  log = []
  const runner = its.services.get('backgroundSyncComponentService')
  const note = (what: string) => (value: unknown) => {
    log.push(`${what} ${JSON.stringify(value)}`)
    next.resolve()
    next = new Deferred()
  }
  its.main.run(() => {
    // The callbacks are set before the runner starts, so that no early event is missed.
    runner.setBackgroundSyncEventCallback(note('progress'), note('event'), (...errors) => note('error')(errors))
    runner.initializeSync(note('page'))
  })
  await comes('page 2')
})
afterEach(async () => {
  Object.assign(ServerSettings, usual)
  await cloud.stop()
})

async function expectAllOnWeb(): Promise<void> {
  const { workouts } = its.phone.watches.chosen.watch
  expect(workouts.filter(({ flag }) => flag !== UploadFlagDefine.UPLOADED)).toEqual([])
  // More on the web than on the watch would mean that something was sent twice, fewer that
  // something was lost.
  expect(await cloud.ask('GET /1/halcyx/~/workout_count/')).toMatchObject({ total: workouts.length })
}

test('a week on the watch comes to the phone and to the web once, though the page dies on the way', async () => {
  const runner = its.services.get('backgroundSyncComponentService')
  its.main.run(() => runner.startBackgroundSync())
  await comes('progress {"progress":43,"status":2}')
  // The page goes in the midst of the work. The run must still end with an event, or the app could
  // not start the next one.
  its.background!.close()
  await comes('event 2')
  its.main.run(() => runner.startBackgroundSync())
  await comes('progress {"progress":100,"status":10}')
  await comes('event 2')
  await expectAllOnWeb()
})

test('a stop doesn’t wait for a web that says nothing, and what it had got by then is there once', async () => {
  const runner = its.services.get('backgroundSyncComponentService')
  const { isReady } = cloud.cloud.faults.hold('devicedata/workouts')
  its.main.run(() => runner.startBackgroundSync())
  // Only now is a request under way that gets no answer, which is what the stop has to cut short.
  await isReady
  its.main.run(() => runner.stopBackgroundSync())
  await comes('event 2')
  expect(log.filter((event) => event.startsWith('error'))).toEqual([])
  its.main.run(() => runner.startBackgroundSync())
  await comes('progress {"progress":100,"status":10}')
  await comes('event 2')
  await expectAllOnWeb()
})

test('a stop gives a silent watch ten seconds to hear what the web has, and the next run makes up for it', async () => {
  const runner = its.services.get('backgroundSyncComponentService')
  const { faults } = its.phone.watches.link
  faults.push({ action: 'updateGPSMeasurementAllUploadFlag', effect: 'silence' })
  its.main.run(() => runner.startBackgroundSync())
  // The fault leaves the list once the call has met it, so from here on the watch owes an answer.
  await vi.waitFor(() => expect(faults).toEqual([]))
  const usualSetTimeout = setTimeout
  // Shortens the pause of ten seconds to none and leaves other pauses as they are. It has to stand
  // before the stop, which sets that timer.
  vi.stubGlobal('setTimeout', (act: () => void, pause = 0) => usualSetTimeout(act, pause === 10_000 ? 0 : pause))
  its.main.run(() => runner.stopBackgroundSync())
  await comes('event 2')
  vi.unstubAllGlobals()
  its.main.run(() => runner.startBackgroundSync())
  await comes('event 2')
  await expectAllOnWeb()
})
