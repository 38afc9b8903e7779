import { execFile } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import type { Server } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { preview, type Manifest } from 'vite'
import { startSandbox } from '@sandbox/start'
import { findFreePort } from '../tools/findFreePort.mjs'

const run = promisify(execFile)
const phone = 'sandbox/phone/page/index.html'
const shell = 'sandbox/phone/page/nativeShell.ts'

/** What a native shell puts into the app's pages before their own scripts. */
function writeShellTags(outDir: string): string {
  const manifest = JSON.parse(readFileSync(join(outDir, '.vite/manifest.json'), 'utf8')) as Manifest
  const { file, imports = [] } = manifest[shell]
  // What the showcase shares with it stands in files of its own.
  const css = [shell, ...imports].flatMap((name) => manifest[name].css ?? [])
  const styles = css.map((one) => `<link rel="stylesheet" href="/${one}">`)
  return [...styles, `<script type="module" src="/${file}"></script>`].join('')
}

/**
 * The app as it is released, in its simulated phone. What anybody changes meanwhile doesn't show in it. Only with the port
 * that this process began with do the local servers call themselves as the app expects when somebody logs in.
 */
export async function serveBuiltApp(given?: number): Promise<{ address: string; stop: () => Promise<void> }> {
  const port = given ?? (await findFreePort())
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  const outDir = join(folder, 'app')
  const env = { ...process.env, NODE_ENV: 'production', PORT: String(port) }
  await run(process.execPath, ['e2e/buildPages.mjs', outDir, phone, shell, 'sandbox/showcase/index.html'], { env })
  process.env.ORVANTA_WATCH_PACE = '0'
  const shellTags = writeShellTags(outDir)
  let stopSandbox = () => {}
  const server = await preview({
    logLevel: 'error',
    appType: 'mpa',
    build: { outDir },
    preview: { port, strictPort: true, host: '127.0.0.1' },
    plugins: [
      {
        name: 'orvanta-built-phone',
        configurePreviewServer({ httpServer, middlewares }) {
          middlewares.use((request, response, next) => {
            if (request.url === '/') request.url = `/${phone}`
            const [page] = /^\/(index|background)\.html/.exec(request.url!) ?? []
            if (!page) return next()
            response.setHeader('Content-Type', 'text/html')
            response.end(readFileSync(outDir + page, 'utf8').replace('<script', `${shellTags}<script`))
          })
          stopSandbox = startSandbox(httpServer as Server, middlewares, folder)
        },
      },
    ],
  })
  return {
    address: `http://localhost:${port}`,
    async stop() {
      stopSandbox()
      await server.close()
      rmSync(folder, { recursive: true, force: true })
    },
  }
}
