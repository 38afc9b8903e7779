import { expect } from 'vitest'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { actions } from './phone/database/actions'
import type { TransferWorld } from './TransferWorld'

interface Work {
  /** Gives the step something to do, each time anew. */
  readonly prepare: (round: number) => unknown
  readonly run: () => PromiseLike<unknown>
  readonly cancel: () => void
  /** After it has gone through undisturbed. */
  readonly check: (round: number) => unknown
}

/**
 * Stops a step while its first call to the phone or to the servers is under way, then the next time at its second call,
 * and so on. Then lets each call fail, before and after what it asks for is done. Each time the step must end, name only
 * what has failed, and go through when it is run again.
 */
export async function breakEachCall(world: TransferWorld, { prepare, run, cancel, check }: Work): Promise<void> {
  let round = 0
  for (const way of ['stopped', 'refused', 'lost'] as const) {
    for (let wanted = 1, isReached = true; isReached; wanted++) {
      await prepare(++round)
      let count = 0
      let broken = ''
      world.decide = ({ name }) => {
        const isWanted = ++count === wanted
        if (isWanted) broken = name
        if (way === 'stopped') return isWanted ? () => world.run(cancel) : undefined
        // The app asks the watch several times.
        return isWanted || (name === broken && name.startsWith('DeviceComponent')) ? way : undefined
      }
      const ending = await run().then(() => 'done', nameFailure)
      world.decide = () => {}
      isReached = broken !== ''
      const place = `${way} in call ${wanted}: ${broken}`
      if (way === 'stopped') expect(['done', 'stopped'], place).toContain(ending)
      else expect(ending, place).toBe(layerOf(broken))
      await run()
      await check(round)
    }
  }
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
