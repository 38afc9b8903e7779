import { setTimeout } from 'node:timers/promises'
import { expect } from 'vitest'
import { Deferred } from '@/base/Deferred'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { actions } from '@sandbox/phone/database/actions'
import { patience } from '../tools/patience'
import type { Fate } from './fates'
import type { TransferWorld } from './TransferWorld'

interface Work {
  /** Gives the step something to do, each time anew. */
  readonly prepare: (round: number) => unknown
  readonly run: () => PromiseLike<unknown>
  readonly cancel: () => void
  /** What must hold as soon as it has ended, however it was broken. */
  readonly checkAtOnce?: () => unknown
  /** Brings the work to its end undisturbed; by itself the step runs once more. */
  readonly finish?: () => PromiseLike<unknown>
  /** After that. */
  readonly check: (round: number) => unknown
}

const ways = ['stopped', 'refused', 'lost', 'killed'] as const
type Way = (typeof ways)[number]

/**
 * Each way for each call; of one that comes for record after record the first and the last stand for all. What only asks
 * leaves nothing behind, and neither does a write of a unit that isn't kept: there it makes no difference how the call
 * fails, or that the phone kills the app.
 */
function casesOf(calls: readonly string[]) {
  let isInUnit = false
  return calls.flatMap((call, at) => {
    // Whoever has something to save would wait for the watch or the web as well.
    if (isInUnit) expect(call).toMatch(/^DatastoreComponent/)
    const leavesNothing = isInUnit ? !call.endsWith('endTransaction') : /^GET |\.(get|is)/.test(call)
    if (call.endsWith('Transaction')) isInUnit = call.endsWith('beginTransaction')
    if (calls.indexOf(call) < at && at < calls.lastIndexOf(call)) return []
    return ways.slice(0, leavesNothing ? 2 : ways.length).map((way) => ({ call, at, way }))
  })
}

/**
 * Lets a step run once and notes its calls to the phone and to the servers. Then breaks each of them: somebody stops the
 * step while the call is under way; it fails, before or after what it asks for is done; the phone kills the app. Each
 * time the step must end, name only what has failed, leave nothing half done, and go through when it is run again.
 */
export async function breakEachCall(world: TransferWorld, work: Work): Promise<void> {
  const calls: string[] = []
  await work.prepare(0)
  world.decide = ({ name }) => void calls.push(name)
  await work.run()
  world.decide = () => {}
  for (const [round, { call, at, way }] of casesOf(calls).entries()) {
    try {
      await breakCall(world, work, { round: round + 1, at, way })
    } catch (error) {
      throw new Error(`${way} in call ${at + 1} of ${calls.length}, ${call}`, { cause: error })
    }
  }
}

async function breakCall(
  world: TransferWorld,
  { prepare, run, cancel, checkAtOnce, finish = run, check }: Work,
  { round, at, way }: { round: number; at: number; way: Way },
): Promise<void> {
  await prepare(round)
  const killed = new Deferred()
  const fates: Readonly<Record<Way, Fate>> = {
    stopped: () => world.run(cancel),
    refused: 'refused',
    lost: 'lost',
    killed: { instead: () => killed.resolve() },
  }
  let count = 0
  let broken = ''
  world.decide = ({ name }) => {
    const isWanted = count++ === at
    if (isWanted) broken = name
    // The app asks the watch several times.
    const isAskedAgain = name === broken && name.startsWith('DeviceComponent') && (way === 'refused' || way === 'lost')
    return isWanted || isAskedAgain ? fates[way] : undefined
  }
  const ending = await Promise.race([run().then(() => 'done', nameFailure), killed.promise.then(() => 'killed')])
  world.decide = () => {}
  if (way === 'stopped') expect(['done', 'stopped']).toContain(ending)
  else expect(ending).toBe(way === 'killed' ? way : layerOf(broken))
  if (way === 'killed') await world.startApp().then(() => world.connect())
  await checkUnits(world)
  await checkAtOnce?.()
  await finish()
  await check(round)
}

/** Writes that somebody forgot to end would hold up the other page. */
async function checkUnits({ phone }: TransferWorld): Promise<void> {
  const page = phone.openPage('another')
  const call = (action: string, ...args: unknown[]) =>
    new Promise((resolve) => page.exec(resolve, resolve, 'DatastoreComponent', action, args))
  await call('openDatabase')
  const isLate = setTimeout(patience.event, 'late', { ref: false })
  expect(await Promise.race([call('setTermsAgreed', true), isLate])).toBeNull()
  page.close()
}

function nameFailure(reason: unknown): string {
  if (reason === null) return 'stopped'
  if (!(reason instanceof SyncUsecaseError)) throw reason
  if (reason.deviceError?.errorCode === DeviceComponentErrorCode.CANCEL) return 'stopped'
  const failed = Object.entries(reason).filter(([, error]) => error)
  return failed.map(([layer]) => layer).join()
}

/** What must be named when the call fails. The app can do without some answers. */
function layerOf(call: string): string {
  const [service, action] = call.split('.')
  if (service === 'DatastoreComponent') return actions[action]?.neverFails ? 'done' : 'datastoreError'
  if (service === 'DeviceComponent') return 'deviceError'
  return /^[A-Z]+ /.test(call) ? 'webError' : 'done'
}
