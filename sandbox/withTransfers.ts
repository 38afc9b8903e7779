import { afterEach, beforeEach } from 'vitest'
import { temporaryFolder } from './temporaryFolder'
import { TransferWorld } from './TransferWorld'

/** Gives each test of a file a world of its own. */
export function withTransfers() {
  const its = {} as { world: TransferWorld }
  beforeEach(async () => {
    its.world = await TransferWorld.open(temporaryFolder())
  })
  afterEach(() => its.world.close())
  return its
}
