/*
 * Runs synchronisations across a main page and a background page with fake transfer steps, and
 * checks that a run which is stopped, loses its page or meets another start comes to an end and
 * leaves room for the next. Each fake step records its name in done; the one named in held stands
 * still until release is called. The use case's events gather in events, where comes waits for
 * them and uses them up, so a test has to ask for them in the order in which they occur.
 */
import { beforeEach, expect, test } from 'vitest'
import { Deferred } from '@/base/Deferred'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import { BackgroundSyncEventType as Event } from '@/domain/entity/backgroundSync/BackgroundDefine'
import { LaunchUseCaseServiceImplements } from '@/domain/usecase/launch/LaunchUseCaseServiceImplements'
import { asPromise } from '@/gateway/ask'
import { firmwareStage, steps } from '@bgsync/steps/stages'
import type { TransferSteps } from '@bgsync/steps/TransferSteps'
import { withPages } from '@sandbox/phone/runner/withPages'
import type { BackgroundSyncUseCaseServiceImplement } from './BackgroundSyncUseCaseServiceImplement'
import sync from './module'

const allSteps = [...steps, firmwareStage.step]
const names = allSteps.map(({ entry }) => entry)

let done: string[]
/** The step that doesn't end by itself. */
let held: { readonly name: string; readonly reached: () => void } | undefined
let release = () => {}

const getCurrentProgress = () => ({ key: 'progress', data: { fwUpdatePhaseType: 0, progress: -1 } })

const fakes = Object.fromEntries(
  allSteps.map(({ service, entry }) => {
    const run = async () => {
      done.push(entry)
      if (held?.name !== entry) return
      // The executor runs at once, so release is already in place when reached tells the test that
      // it may stop the run.
      const released = new Promise<void>((resolve) => (release = resolve))
      held.reached()
      await released
    }
    // cancel looks release up when it is called; handing over release itself would keep the empty
    // function from the start.
    return [service, Object.assign({ cancel: () => release(), getCurrentProgress }, Object.fromEntries([[entry, run]]))]
  }),
) as unknown as TransferSteps['all']

const { its, loadMainPage } = withPages([sync], fakes)
let useCase: BackgroundSyncUseCaseServiceImplement
/** Such as "background end". */
let events: string[]
let next = new Deferred()

/** Waits for these, in any order. What came before is forgotten. */
async function comes(...awaited: string[]): Promise<void> {
  // next is read anew in each turn, because every event resolves the current one and puts a fresh
  // one in its place.
  while (!awaited.every((event) => events.includes(event))) await next.promise
  // Cuts up to the latest of the awaited events. With start, end, end in the list and end awaited,
  // index 1 gives 2 entries to drop, and the second end remains for another call.
  events.splice(0, Math.max(...awaited.map((event) => events.indexOf(event))) + 1)
}

function openDashboard(): Promise<unknown> {
  events = []
  const note = (kind: string) => (event: Event) => {
    if (event === Event.SYNC_START) events.push(`${kind} start`)
    if (event === Event.SYNC_FINISH) events.push(`${kind} end`)
    if (event === Event.SYNC_STOP) events.push(`${kind} stop`)
    next.resolve()
    next = new Deferred()
  }
  its.services.put('healthPlatformUseCase', { retryExportHoldingHealthData() {} } as HealthPlatformUseCaseImplement)
  useCase = its.services.get('backgroundSyncUseCaseService')
  return its.main.run(() => {
    useCase.setEventCallback({
      backgroundSyncEventTypeCallback: note('background'),
      agpsEventTypeCallback: note('agps'),
      activityEventTypeCallback: note('activity'),
    })
    // Called back when the page is there, and when the watch is connected.
    let isThere = false
    return new Promise<void>((resolve) =>
      useCase.initializeSync(() => {
        if (isThere) resolve()
        isThere = true
      }),
    )
  })
}

/**
 * Settles when the start has been accepted, not when the run is over: startUntil awaits it while a
 * step stands still.
 */
const start = () =>
  its.main.run(
    () =>
      new Promise<unknown>((resolve, reject) =>
        useCase.startSynchronize(false, resolve, (...errors) => reject(errors)),
      ),
  )

/** Starts a run that stands still there. */
async function startUntil(name: string): Promise<void> {
  const reached = new Promise<void>((resolve) => (held = { name, reached: resolve }))
  await start()
  await reached
}

async function expectWholeRun(): Promise<void> {
  held = undefined
  done = []
  await start()
  // Awaiting the start first drops an end left over from an earlier run, which would otherwise
  // pass for the end of this one.
  await comes('background start')
  await comes('background end')
  expect(done).toEqual(names)
}

beforeEach(async () => {
  held = undefined
  done = []
  await openDashboard()
})

test.each(names)('a run that is stopped in %s ends, and the next one goes through', async (name) => {
  await startUntil(name)
  its.main.run(() => void useCase.abortSynchronize(false, true, () => {}))
  await comes('background end', 'agps end', 'activity end')
  // The held step is the last one noted, so nothing began after the abort.
  expect(done.at(-1)).toBe(name)
  await its.main.run(() => new Promise((resolve) => void useCase.restartSynchronizeIfNeeded(resolve)))
  await expectWholeRun()
})

test.each(names)('a run whose page dies in %s ends, and the next one goes through', async (name) => {
  await startUntil(name)
  its.background!.close()
  await comes('background end')
  await expectWholeRun()
})

test('two starts at once are two runs, one after the other', async () => {
  await Promise.all([start(), start()])
  await comes('background end')
  await comes('background end')
  expect(done).toEqual([...names, ...names])
})

test('a run goes on when the main page is loaded anew, and nobody starts another one beside it', async () => {
  await startUntil('getActivityData')
  await loadMainPage()
  await openDashboard()
  await start()
  // Until here the run has stood still through the reload, so the start above met it in progress.
  release()
  await comes('background end')
  expect(done).toEqual(names)
  await expectWholeRun()
})

test('what a screen interrupts is taken up again', async () => {
  await startUntil('getWorkoutData')
  its.main.run(() => void useCase.abortSynchronize(true, false, () => {}))
  await comes('background end', 'agps end', 'activity end')
  done = []
  held = undefined
  its.main.run(() => void useCase.restartSynchronizeIfNeeded(() => {}))
  await comes('background end')
  // The full list shows that the run begins again from the first step instead of going on where it
  // broke off.
  expect(done).toEqual(names)
})

test('a launch in the middle of a run stops it for all to hear, and the dashboard allows the next one', async () => {
  await startUntil('getWorkoutData')
  const runner = its.services.get('backgroundSyncComponentService')
  const launch = new LaunchUseCaseServiceImplements(null!, null!, runner, null!, null!, null!, useCase)
  await its.main.run(() => launch.initBackgroundSync())
  await comes('background stop')
  await its.main.run(() => new Promise<void>((resolve) => useCase.initializeSync(resolve)))
  held = undefined
  done = []
  its.phone.runner.watchCalls()
  // Nobody calls start here; the run has to come by itself.
  await comes('background end')
  expect(done).toEqual(names)
})

test('the watch of who has logged in again is synchronised as before', async () => {
  await expectWholeRun()
  its.main.run(() => useCase.reset())
  await its.main.run(() => asPromise<unknown>((...heard) => its.services.get('deviceManager').disconnect(...heard)))
  its.main.run(() => useCase.initializeSync(() => {}))
  await expectWholeRun()
})
