import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createServer } from 'vite'
import { findFreePort } from '../tools/findFreePort.mjs'

/**
 * The app in its simulated phone, with a port and an empty database of its own. Any number can run at once. `prepare` may
 * put files where the phone and the servers keep theirs.
 */
export async function serveApp(
  prepare = (_folder: string): void => {},
): Promise<{ address: string; stop: () => Promise<void> }> {
  const port = await findFreePort()
  const cacheDir = `node_modules/.vite-${port}`
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  prepare(folder)
  Object.assign(process.env, { PORT: String(port), ORVANTA_SANDBOX: folder, ORVANTA_WATCH_PACE: '0' })
  // Whoever edits files meanwhile must not restart it.
  const server = await createServer({ logLevel: 'error', cacheDir, server: { watch: { ignored: () => true } } })
  await server.listen()
  return {
    address: `http://localhost:${port}`,
    async stop() {
      await server.close()
      for (const own of [folder, cacheDir]) rmSync(own, { recursive: true, force: true })
    },
  }
}
