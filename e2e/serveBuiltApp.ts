import { mkdtempSync, rmSync } from 'node:fs'
import type { Server } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, preview, type Plugin } from 'vite'
import { startSandbox } from '@sandbox/start'
import { findFreePort } from './serveApp'

const phone = 'sandbox/phone/page/index.html'

/** What a native shell puts into the app's pages comes with them. */
const withShell: Plugin = {
  name: 'orvanta-built-shell',
  transformIndexHtml: {
    order: 'pre',
    handler: (_, { path }) =>
      ['/index.html', '/background.html'].includes(path)
        ? [
            {
              tag: 'script',
              attrs: { type: 'module', src: '/sandbox/phone/page/nativeShell.ts' },
              injectTo: 'head-prepend',
            },
          ]
        : [],
  },
}

const codeSplitting = { groups: [{ name: 'nativeShell', test: /sandbox.phone/ }] }

/** The app as it is released, in its simulated phone. What anybody changes meanwhile doesn't show in it. */
export async function serveBuiltApp(): Promise<{ address: string; stop: () => Promise<void> }> {
  const port = await findFreePort()
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  const outDir = join(folder, 'app')
  // Or the framework comes with all that helps its developers.
  Object.assign(process.env, { NODE_ENV: 'production', PORT: String(port), ORVANTA_WATCH_PACE: '0' })
  const buildPages = (input: string[], output = {}) =>
    build({
      logLevel: 'error',
      plugins: [withShell],
      build: { outDir, emptyOutDir: false, rolldownOptions: { input, output } },
    })
  await buildPages([phone, 'sandbox/showcase/index.html'])
  // The app's own pages, in the same pieces as in a release.
  await buildPages([], { codeSplitting })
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
          middlewares.use((request, _, next) => {
            if (request.url === '/') request.url = `/${phone}`
            next()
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
