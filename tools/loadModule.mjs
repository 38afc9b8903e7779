import { createServer } from 'vite'

// Whoever edits files meanwhile must not restart it.
const server = await createServer({ logLevel: 'error', server: { middlewareMode: true, watch: null, ws: false } })

/** What a file of ours exports, without a build. */
export const loadModule = (path) => server.ssrLoadModule(path)
