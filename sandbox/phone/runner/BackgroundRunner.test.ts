/*
 * Plays short scripts against the phone's background runner and compares the order of what both
 * pages hear. Act turns a line of text into a call of the main page, a message of the background
 * page, a jump of the faked clocks or a happening; the callbacks write to one shared log, which
 * play empties first and hands back. The background page here is a puppet without logic, so a
 * script has to speak its notices, errors and ends itself. One table begins without a background
 * page, the other after one has come up.
 */
import { setImmediate } from 'node:timers/promises'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Command } from '@/domain/entity/backgroundSync/messages'
import { withDatabase } from '@sandbox/phone/database/withDatabase'
import type { PhonePage } from '@sandbox/phone/Phone'

// Only the clocks that the runner waits by.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] }))
afterEach(() => void vi.useRealTimers())
/**
 * Stands below the hook that fakes the clocks, because hooks run in the order in which they are
 * registered. The runner sets its intervals when it is constructed, and intervals of the real
 * clock would not move with "wait".
 */
const { its, call } = withDatabase()

const ignore = (): void => {}
let background: PhonePage | undefined
/** What the main page hears, and in brackets what happens to the background page. */
let log: string[]

/**
 * A success without a value is logged as "undefined", as with setBackgroundSyncPermissionState.
 */
const note = (name: string) => (value: unknown) => void log.push(`${name} ${String(value)}`)
/**
 * The runner keeps this call and reports through it again and again. What it complains of arrives
 * at the second callback, hence lines such as "background failed {}".
 */
const listen = (action: string, name: string) =>
  its.page.exec(note(name), note(`${name} failed`), 'BackgroundSync', action, [])

/** A background page that only says what the test wants it to say. */
function loadBackgroundPage(): void {
  log.push('(loaded)')
  background = its.phone.openPage('background')
  const hear = (command: unknown) => {
    const { action, args } = command as Command
    // Of the commands here only startBackgroundSync has arguments, so it is logged as
    // "(startBackgroundSync 3)" and the others as their bare action.
    log.push(`(${action}${args ? ` ${args.retryCount}` : ''})`)
  }
  // "listen" has to come before "ready": a page whose shell is unknown is not heard, so the runner
  // would never count it as ready. On "ready" it posts initializeSync, which is why "(loaded)" is
  // followed by "(initializeSync)".
  background.exec(hear, ignore, 'ResultChannel', 'listen', [])
  background.exec(ignore, ignore, 'ResultChannel', 'ready', [])
}

function loadMainPage(): void {
  its.page = its.phone.openPage('main')
  // The runner keeps this call and reports to it whenever it wants a background page, so
  // loadBackgroundPage may run several times in one test, or not at all.
  its.page.exec(loadBackgroundPage, ignore, 'ResultChannel', 'show', [])
  // In the log "background" is thus what the main page hears of background synchronisation, not
  // something the background page hears; that stands in brackets.
  listen('setBackgroundSyncEventCallback', 'background')
  listen('setAutoAGPSSyncEventCallback', 'agps')
  listen('setActivitySyncEventCallback', 'activity')
  listen('setFWUpdateEventCallback', 'firmware')
}

/**
 * Only starts that the phone makes by itself need somebody signed in with a watch. Those that the
 * main page asks for run without this.
 */
async function pair(): Promise<void> {
  await call('openDatabase')
  await call('setLoginInfo', '{"userId":"runner"}')
  await call('setPairingDeviceInfo', 'runner', '{"pairingId":"1"}')
}

/**
 * A call of the watch starts a synchronisation only with permission, a paired watch and no run.
 * During a run it is remembered, and tried again when the run ends.
 */
const happenings: Readonly<Record<string, () => unknown>> = {
  'main page is loaded anew': loadMainPage,
  'background page dies': () => background!.close(),
  'watch is paired': pair,
  'watch has something new': () => its.phone.runner.watchCalls(),
}

/** "main ACTION NUMBER", "page MESSAGE PAYLOAD", "wait SECONDS", or something that happens. */
async function act(line: string): Promise<void> {
  const [, who, what, value] = /^(\S+) ?(\S*) ?(.*)$/.exec(line)!
  // Happenings are looked up first, since "main page is loaded anew" would otherwise be taken for
  // an action "page" of the main page.
  if (line in happenings) await happenings[line]()
  else if (who === 'wait') await vi.advanceTimersByTimeAsync(Number(what) * 1000)
  else if (who === 'page') background!.exec(ignore, ignore, 'ResultChannel', what, value ? [value] : [])
  else {
    // Starts and stops succeed at once and without a value, so only their failure is worth a line.
    // What becomes of them is heard through the callbacks.
    const answered = /^(start|stop)/.test(what) ? ignore : note(what)
    its.page.exec(answered, note(`${what} failed`), 'BackgroundSync', what, value ? [Number(value)] : [])
  }
  // Lets pending promises, such as the runner's look for a paired watch, settle before the next
  // line is played. These turns are real, as setImmediate is not among the faked clocks.
  for (let turn = 0; turn < 8; turn++) await setImmediate()
}

async function play(acts: readonly string[]): Promise<string[]> {
  log = []
  for (const line of acts) await act(line)
  return log
}

/**
 * The runner hands over starts from step 2 on. Until then they wait, and an error of the page
 * makes the runner give it up.
 */
const comeUp = ['main initializeSync', 'page initializeSync 1', 'page initializeSync 2', 'page initializeSync 3']
/**
 * The start alone tells the main page nothing. The first notice makes the runner announce the run
 * with event type 1, and then the notice itself is passed on.
 */
const started = ['main startBackgroundSync', 'page backgroundSyncNotify {"progress":5}']
const heardStart = ['(startBackgroundSync 3)', 'background {"eventType":1}', 'background {"progress":5}']
/**
 * The runner reads code 2 as a start refused because a run is going on. If that run is of the same
 * kind and under way, the next end belongs to the refused start and is swallowed; the one after it
 * ends the run.
 */
const refusal = '{"syncError":{"errorCode":2}}'

beforeEach(() => {
  log = []
  loadMainPage()
})

// Nothing has come up here, so the runner answers for the page: a stop gets its end, event type 2,
// at once, and a question gets the value for "no run". The end of stopFWUpdate is logged under
// "background", since firmware updates count as that kind. A page lost before step 2 is loaded
// again only after 10 seconds, so "wait 9" brings nothing and "wait 1" the reload.
test.each<[what: string, acts: string[], log: string[]]>([
  [
    'stops and questions are answered',
    [
      'main stopBackgroundSync',
      'main stopAutoAGPSSync',
      'main stopFWUpdate',
      'main getBackgroundSyncProgress',
      'main getActivitySyncProgress',
      'main getFWUpdateProgress',
    ],
    [
      'background {"eventType":2}',
      'agps {"eventType":2}',
      'background {"eventType":2}',
      'getBackgroundSyncProgress {"progress":-1,"forcedFWUP":false}',
      'getActivitySyncProgress -1',
      'getFWUpdateProgress {"fwUpdatePhaseType":0,"progress":-1}',
    ],
  ],
  [
    'a start waits until the page can run it',
    ['main startActivitySync', 'main initializeSync', 'page initializeSync 1', 'page initializeSync 2'],
    ['(loaded)', '(initializeSync)', 'initializeSync 1', 'initializeSync 2', '(startActivitySync)'],
  ],
  [
    'a page that can’t come up is loaded again after a while',
    ['main initializeSync', 'page initializeSync 1', 'page backgroundSyncError {}', 'wait 9', 'wait 1'],
    ['(loaded)', '(initializeSync)', 'initializeSync 1', 'background failed {}', '(loaded)', '(initializeSync)'],
  ],
])('without a background page: %s', async (_, acts, expected) => {
  expect(await play(acts)).toEqual(expected)
})

// After a stop the runner also asks for the progress, so each stop shows two commands; a page
// silent for 10 seconds is given up, and the ends still owed are told. A retry comes after 5
// minutes: 299 seconds bring nothing, one more brings the start with the page's own count, 2. In
// 3600 seconds the quarter-hourly clock ticks too, but starts nothing, as only satellite data were
// permitted there. Their run is announced once the page answers with a progress of 0 or more.
test.each<[what: string, acts: string[], log: string[]]>([
  [
    'a run is announced, followed and ended',
    [...started, 'page endBackgroundSync'],
    [...heardStart, 'background {"eventType":2}'],
  ],
  [
    'other starts wait for the end of the run, each once',
    [
      ...started,
      'main startActivitySync',
      'main startFWUpdate',
      'main startFWUpdate',
      'page endBackgroundSync',
      'page activitySyncNotify {"progress":5}',
      'page endActivitySync',
    ],
    [
      ...heardStart,
      'background {"eventType":2}',
      '(startActivitySync)',
      'activity {"eventType":1}',
      'activity {"progress":5}',
      'activity {"eventType":2}',
      '(startFWUpdate)',
    ],
  ],
  [
    'a stop ends the run and drops what waits',
    [...started, 'main startFWUpdate', 'main stopBackgroundSync', 'page endBackgroundSync'],
    [
      ...heardStart,
      'background {"eventType":3}',
      '(stopBackgroundSync)',
      '(getBackgroundSyncProgress)',
      'background {"eventType":2}',
    ],
  ],
  [
    'the end that answers a stop is not that of the next run',
    [
      'main stopBackgroundSync',
      'main startBackgroundSync',
      'page endBackgroundSync',
      'page backgroundSyncNotify {"progress":5}',
      'main startActivitySync',
      'page endBackgroundSync',
    ],
    [
      '(stopBackgroundSync)',
      '(getBackgroundSyncProgress)',
      '(startBackgroundSync 3)',
      'background {"eventType":2}',
      'background {"eventType":1}',
      'background {"progress":5}',
      'background {"eventType":2}',
      '(startActivitySync)',
    ],
  ],
  [
    'a refused start does not end the run of its kind',
    [...started, `page backgroundSyncError ${refusal}`, 'page endBackgroundSync', 'page endBackgroundSync'],
    [...heardStart, `background failed ${refusal}`, 'background {"eventType":2}'],
  ],
  [
    'a refused start of another kind ends',
    [...started, `page activitySyncError ${refusal}`, 'page endActivitySync'],
    [...heardStart, `activity failed ${refusal}`, 'activity {"eventType":2}'],
  ],
  [
    'a failure may be followed by more',
    [...started, 'page backgroundSyncError {"webError":{}}', 'page backgroundSyncNotify {"progress":10}'],
    [...heardStart, 'background failed {"webError":{}}', 'background {"progress":10}'],
  ],
  [
    'each question gets its own answer',
    [
      'main getBackgroundSyncProgress',
      'main getActivitySyncProgress',
      'page activitySyncProgress 55',
      'page backgroundSyncProgress {"progress":-1}',
    ],
    [
      '(getBackgroundSyncProgress)',
      '(getActivitySyncProgress)',
      'getActivitySyncProgress 55',
      'getBackgroundSyncProgress {"progress":-1}',
    ],
  ],
  [
    'news of firmware and workouts is passed on',
    [
      'page fwUpdateNotify {"fwUpdatePhaseType":1,"progress":50}',
      'page firmwareUpdateExists {"text":"New"}',
      'page backgroundSyncNotifyOfSavedWorkout {"workoutId":7}',
    ],
    ['firmware {"fwUpdatePhaseType":1,"progress":50}', 'background {"eventType":4}', 'background {"workoutData":7}'],
  ],
  [
    'the page wants to try again',
    [
      'watch is paired',
      'main setBackgroundSyncPermissionState 1',
      ...started,
      'page backgroundSyncRetry {"retryCount":2}',
      'page endBackgroundSync',
      'wait 299',
      'wait 1',
    ],
    [
      'setBackgroundSyncPermissionState undefined',
      ...heardStart,
      'background {"eventType":2}',
      '(startBackgroundSync 2)',
    ],
  ],
  [
    'without permission it doesn’t',
    [
      'watch is paired',
      'main setBackgroundSyncPermissionState 1',
      ...started,
      'page backgroundSyncRetry {"retryCount":2}',
      'page endBackgroundSync',
      'main setBackgroundSyncPermissionState 0',
      'wait 300',
    ],
    [
      'setBackgroundSyncPermissionState undefined',
      ...heardStart,
      'background {"eventType":2}',
      'setBackgroundSyncPermissionState undefined',
    ],
  ],
  [
    'satellite data are refreshed by the hour',
    [
      'watch is paired',
      'main setAutoAGPSSyncPermissionState 1',
      'wait 3600',
      'page autoAGPSSyncProgress 0',
      'page autoAGPSSyncNotify {"progress":100}',
      'page endAGPSSync',
    ],
    [
      'setAutoAGPSSyncPermissionState undefined',
      '(startAutoAGPSSync)',
      '(getAutoAGPSSyncProgress)',
      'agps {"eventType":1}',
      'agps {"progress":100}',
      'agps {"eventType":2}',
    ],
  ],
  [
    'the phone starts nothing without a watch, and what is new in a run is fetched after it',
    [
      'main setBackgroundSyncPermissionState 1',
      'watch has something new',
      'watch is paired',
      ...started,
      'watch has something new',
      'page endBackgroundSync',
    ],
    [
      'setBackgroundSyncPermissionState undefined',
      ...heardStart,
      'background {"eventType":2}',
      '(startBackgroundSync 3)',
    ],
  ],
  [
    'the page dies in a run',
    [...started, 'background page dies', 'wait 0', 'page initializeSync 1', 'page initializeSync 2'],
    // A second 1 would let the main page grant both permissions again.
    [...heardStart, 'background {"eventType":2}', '(loaded)', '(initializeSync)', 'initializeSync 2'],
  ],
  [
    'the page doesn’t answer any more',
    ['main startBackgroundSync', 'main stopActivitySync', 'main getBackgroundSyncProgress', 'wait 10', 'wait 1'],
    [
      '(startBackgroundSync 3)',
      '(stopActivitySync)',
      '(getActivitySyncProgress)',
      '(getBackgroundSyncProgress)',
      'getBackgroundSyncProgress {"progress":-1,"forcedFWUP":false}',
      'activity {"eventType":2}',
      'background {"eventType":2}',
      '(loaded)',
      '(initializeSync)',
    ],
  ],
  [
    'a new main page hears of the run that goes on',
    [...started, 'main page is loaded anew', 'page endBackgroundSync', ...comeUp.slice(0, 2)],
    [...heardStart, 'background {"eventType":2}', '(initializeSync)', 'initializeSync 1'],
  ],
])('%s', async (_, acts, expected) => {
  // The log of coming up is dropped by the second play, so the expected lines begin with the
  // test's own acts. The main page has heard step 1 here, which is why a page loaded later in the
  // same test has its 1 held back while its 2 is passed on.
  await play(comeUp)
  expect(await play(acts)).toEqual(expected)
})
