import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach } from 'vitest'
import { TransferWorld } from './TransferWorld'

/** Gives each test of a file a world of its own. */
export function withTransfers() {
  const its = {} as { world: TransferWorld }
  let folder: string
  beforeEach(async () => {
    folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
    its.world = await TransferWorld.open(folder)
  })
  afterEach(async () => {
    await its.world.close()
    rmSync(folder, { recursive: true })
  })
  return its
}
