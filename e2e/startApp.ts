import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createServer } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    address: string
  }
}

/** The app in its simulated phone, with a port and an empty database of its own. */
export default async function startApp(project: TestProject): Promise<() => Promise<void>> {
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  const port = 4790
  Object.assign(process.env, { PORT: String(port), ORVANTA_SANDBOX: folder })
  const server = await createServer({ logLevel: 'error', cacheDir: 'node_modules/.vite-roads' })
  await server.listen()
  project.provide('address', `http://localhost:${port}`)
  return async () => {
    await server.close()
    rmSync(folder, { recursive: true })
  }
}
