import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createServer } from 'vite'

/** The app in its simulated phone, with a port and an empty database of its own. */
export async function serveApp(port: number): Promise<{ address: string; stop: () => Promise<void> }> {
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  Object.assign(process.env, { PORT: String(port), ORVANTA_SANDBOX: folder })
  const server = await createServer({ logLevel: 'error', cacheDir: `node_modules/.vite-${port}` })
  await server.listen()
  return {
    address: `http://localhost:${port}`,
    async stop() {
      await server.close()
      rmSync(folder, { recursive: true })
    },
  }
}
