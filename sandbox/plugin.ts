import type { Server } from 'node:http'
import { join, sep } from 'node:path'
import type { Plugin, ViteDevServer } from 'vite'

/** Puts a simulated phone around the pages of the development server. A build never sees any of it. */
export function sandbox(folder: string): Plugin {
  let stop = () => {}

  async function start(server: ViteDevServer): Promise<void> {
    // A server without a port of its own only loads modules.
    if (!server.httpServer) return
    const { startSandbox } = (await server.ssrLoadModule('/sandbox/start.ts')) as typeof import('./start')
    stop = startSandbox(server.httpServer as Server, server.middlewares, folder)
  }

  return {
    name: 'orvanta-sandbox',
    apply: 'serve',
    async configureServer(server) {
      // The phone itself stands at the bare address.
      server.middlewares.use((request, _, next) => {
        if (request.url === '/') request.url = '/sandbox/phone/page/index.html'
        next()
      })
      await start(server)
      server.watcher.on('change', (file) => {
        const isOurs = file.startsWith(join(server.config.root, 'sandbox') + sep) && !file.includes(`phone${sep}page`)
        if (isOurs) void server.restart()
      })
    },
    buildEnd: () => stop(),
    transformIndexHtml: {
      order: 'pre',
      handler(_, { path }) {
        if (!['/index.html', '/background.html'].includes(path)) return []
        const attrs = { type: 'module', src: '/sandbox/phone/page/nativeShell.ts' }
        return [{ tag: 'script', attrs, injectTo: 'head' }]
      },
    },
  }
}
