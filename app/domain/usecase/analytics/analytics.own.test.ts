// @vitest-environment jsdom
import { createHash } from 'node:crypto'
import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { BackgroundSyncErrorParam } from './BackgroundSyncErrorParam'
import { ErrorParam } from './ErrorParam'
import { GoogleAnalyticsUseCaseServiceImplement } from './GoogleAnalyticsUseCaseServiceImplement'

type Fields = Record<string, unknown>
interface LibraryWindow extends Window {
  ga?: typeof ga
  hits: Fields[]
  tracker: Fields
}
const page = (globalThis as unknown as { jsdom: { window: LibraryWindow } }).jsdom.window
// Scripts run in the page's own world; the app looks there.
Object.defineProperty(globalThis, 'ga', { get: () => page.ga })

/** Keeps what it is told and takes every hit at once. */
const library = `
  window.tracker = {
    get: (name) => name + ' 1',
    set(fields) { Object.assign(this, fields) },
    send(...given) {
      const { hitCallback, ...fields } = given.at(-1)
      window.hits.push(fields)
      hitCallback?.()
    },
  }
  window.ga = (command, fields) => {
    if (typeof command === 'function') command(window.tracker.trackingId && window.tracker)
    else window.tracker.set(fields)
  }`

/** Whether there is a connection; a broken one takes everything and answers nothing. */
let connection: 'good' | 'none' | 'broken'
/**
 * Neither condition holds for 'broken', so the request stays open and only the app's own time-outs
 * end the wait.
 */
const server = createServer((request, response) => {
  if (connection === 'none') request.socket.destroy()
  if (connection === 'good') answer(request.url!, response)
})
/**
 * The page has another origin than this server, so its requests need the header to be let through.
 */
const answer = (url: string, response: ServerResponse) =>
  response
    .writeHead(200, { 'Access-Control-Allow-Origin': '*' })
    .end(url.startsWith('/library.js') ? library : url.startsWith('/r/collect?') ? '' : 'What?')
// Port 0 lets the system choose a free port, which `start` reads back for the address.
beforeAll(() => new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve)))
afterAll(() => void server.close())

const deviceManager = { getDeviceName: vi.fn((tell: (name: string | null) => void) => tell('T-60')) }
const datastore = {
  getBLEInternalErrorInfo: vi.fn(),
  clearBLEInternalErrorInfo: vi.fn((done?: () => void) => done?.()),
}
const settings = { getUserId: () => 'runner' }
const healthGuidance = { getProgramStatusCode: () => null }

/**
 * Builds the service against the local server, with the true digest of the fake library. `build`
 * replaces single settings, such as the digest.
 */
function start(build: Fields = {}): GoogleAnalyticsUseCaseServiceImplement {
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  const digest = `sha384-${createHash('sha384').update(library).digest('base64')}`
  return new GoogleAnalyticsUseCaseServiceImplement(deviceManager, datastore as never, healthGuidance, settings, {
    TRACKING_ID: 'UA-1-1',
    SERVER_PATH: address,
    LIBRARY: `${address}/library.js`,
    LIBRARY_DIGEST: digest,
    ...build,
  })
}
/**
 * Must equal the service's own retry interval, or advancing by it would not start a run.
 */
const retryInterval = 10 * 60_000
/**
 * With fake timers on, `vi.waitFor` also moves the clock at each poll, and this lets the service's
 * pauses run out.
 */
const hits = (count: number) => vi.waitFor(() => expect(page.hits).toHaveLength(count))
/**
 * Counts the entries of single hits; the key of the id list starts with "gaSendingDataIds" and
 * doesn't match.
 */
const stored = () => Object.keys(localStorage).filter((key) => key.startsWith('gaSendingDataKey')).length

beforeEach(() => {
  // Only timers and the date are faked, so that the real server and its sockets keep working.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] })
  // All four fields of `app` must be filled, or the library's set-up step throws and no queued hit
  // goes out.
  globalThis.nativeShell = {
    platform: 'iOS',
    app: { name: 'Orvanta', packageName: 'com.velmora.orvanta', versionNumber: '1.2.0', versionCode: '12' },
    exec() {},
  }
  connection = 'good'
  // Takes away the library of the test before, so that each test has to load its own.
  Object.assign(page, { hits: [], ga: undefined })
})
afterEach(() => {
  vi.useRealTimers()
  localStorage.clear()
  document.getElementById('google-analytics-script')?.remove()
})

test('tells which screens are opened and what goes wrong', async () => {
  const analytics = start()
  // Dropped, as no library is loaded yet. With '/launch' skipped as well, five calls make three
  // hits.
  analytics.sendPairingSuccess()
  analytics.setDataStoreComponentInitializeCompleted()
  analytics.sendScreenView('/launch')
  analytics.sendScreenView('/dashboard')
  analytics.sendException(new ErrorParam('900002', 30))
  analytics.sendException(new BackgroundSyncErrorParam(272, '90-0030-0002'))
  await hits(3)
  const user = { dimension1: 'T-60', dimension3: 'runner', dimension4: null }
  const failure = (exDescription: string) => ({
    ...user,
    hitType: 'exception',
    screenName: null,
    exDescription,
    exFatal: true,
  })
  // Members left undefined are missing from the description while null ones are written: two
  // members in the first failure, four in the second.
  expect(page.hits).toEqual([
    { ...user, hitType: 'screenview', screenName: '/dashboard', exDescription: null, exFatal: false },
    failure('{"errorCode":"900002","displayId":30}'),
    failure('{"errorCode":"90-0030-0002","displayId":null,"subErrorCode":null,"errorPhaseCode":272}'),
  ])
  expect(page.tracker).toMatchObject({
    trackingId: 'UA-1-1',
    appVersion: '1.2.0',
    dimension2: '12',
    checkProtocolTask: null,
  })
  expect(localStorage.getItem('gaClientIdKeyForLocalStorage')).toBe('clientId 1')
  // Now the library is there, so the event arrives within the call, without the queue and its
  // pauses.
  analytics.sendPairingSuccess()
  expect(page.hits[3]).toEqual({
    hitType: 'event',
    eventCategory: 'Pairing',
    eventAction: 'Success',
    dimension3: 'runner',
  })
})

test('without a connection exceptions wait, through a restart too, and screen views are dropped', async () => {
  connection = 'none'
  const analytics = start()
  analytics.setDataStoreComponentInitializeCompleted()
  analytics.sendScreenView('/dashboard')
  analytics.sendException(new ErrorParam('400007', 90))
  await vi.waitFor(() => expect(stored()).toBe(1))

  // Plays the restart: the first service's interval stops, and only `next` works on what is
  // stored.
  vi.clearAllTimers()
  connection = 'good'
  const next = start()
  next.sendScreenView('/watch')
  // Enough for a run with two hits: 100 ms before it and 100 ms before each hit make 300 ms.
  await vi.advanceTimersByTimeAsync(1000)
  // Until the database is open nobody knows whose hits they are.
  expect(page.hits).toEqual([])
  next.setDataStoreComponentInitializeCompleted()
  // The failed run left the exception in the queue, and the next tick of the timer sends it.
  await vi.advanceTimersByTimeAsync(retryInterval)
  await vi.waitFor(() => expect(stored()).toBe(0))
  // '/watch' is absent because its attempt failed before the database was open.
  expect(page.hits).toMatchObject([{ exDescription: '{"errorCode":"400007","displayId":90}' }])
})

// The first case keeps the address and changes the digest, the second does the reverse.
test.each([{ LIBRARY_DIGEST: `sha384-${'A'.repeat(64)}` }, { LIBRARY: 'http://analytics.example/library.js' }])(
  'no other script than the expected one gets into the page: %o',
  async (build) => {
    const analytics = start(build)
    analytics.setDataStoreComponentInitializeCompleted()
    analytics.sendException(new ErrorParam('400007'))
    // An exception that stays stored shows that its attempt has ended without being sent.
    await vi.waitFor(() => expect(stored()).toBe(1))
    expect(document.getElementById('google-analytics-script')).toBeNull()
  },
)

/**
 * Each poll moves the clock by ten seconds, so a wait of 30 seconds is over after a few polls.
 */
const muchLater = (check: () => void) =>
  vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(10_000)
    check()
  })

test('who never answers holds up only one hit', async () => {
  connection = 'broken'
  // Used up by the second attempt at the first hit: the first attempt fails while loading the
  // library, before the name is asked for. That hit then goes out as NOT_SPECIFIED, and the second
  // one gets the real name.
  deviceManager.getDeviceName.mockImplementationOnce(() => {})
  const analytics = start()
  analytics.setDataStoreComponentInitializeCompleted()
  analytics.sendException(new ErrorParam('1'))
  await muchLater(() => expect(stored()).toBe(1))
  connection = 'good'
  analytics.sendException(new ErrorParam('2'))
  await muchLater(() => expect(page.hits).toHaveLength(2))
  expect(page.hits.map(({ dimension1 }) => dimension1)).toEqual(['NOT_SPECIFIED', 'T-60'])
})

test('the hundred newest exceptions are kept', async () => {
  // The database is never reported open here, so every attempt fails and all hits stay unsent.
  const analytics = start()
  // Codes 0 to 100 make 101 exceptions, one more than the limit, so code 0 has to go.
  for (let code = 0; code <= 100; code++) {
    analytics.sendException(new ErrorParam(code))
    // Gives each hit its own millisecond, so that sorting by time is sure to put code 0 first.
    vi.advanceTimersByTime(1)
  }
  // The run needs about 10.2 seconds: 100 ms at the start and 100 ms for each of 101 hits.
  await vi.advanceTimersByTimeAsync(20_000)
  const kept = JSON.parse(localStorage.getItem('gaSendingDataIdsKeyForLocalStorage')!) as string[]
  expect(kept).toHaveLength(100)
  // The closing brace tells code 1 from 10 and 100.
  expect(localStorage.getItem(`gaSendingDataKeyForLocalStorage_${kept[0]}`)).toContain('"errorCode":1}')
})

test('the phone’s Bluetooth failures are taken from its list before they are sent', async () => {
  // The middle entry has no code and is skipped, so three entries make two hits. Codes come as
  // text or as numbers.
  const noted = [{ errorCode: '3101', dataClassID: 7, phaseCode: '2' }, { dataClassID: 8 }, { errorCode: 5 }]
  datastore.getBLEInternalErrorInfo.mockImplementation((tell: (errors: unknown) => void) => tell(noted))
  const analytics = start()
  analytics.setDataStoreComponentInitializeCompleted()
  analytics.sendGoogleAnalyticsOfBLEInternalError()
  expect(datastore.clearBLEInternalErrorInfo).toHaveBeenCalledOnce()
  await hits(2)
  expect(page.hits).toMatchObject([
    { exDescription: '{"errorCode":"40-9999-1107","displayId":9999,"subErrorCode":7,"errorPhaseCode":2}' },
    { exDescription: expect.stringContaining('40-9999-0007') },
  ])
})
