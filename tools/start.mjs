/*
 * Serves the app with Vite until a signal ends it.
 */
import { installPackages, stop } from './prepare.mjs'

installPackages()
/**
 * Imported only here, since the package may have been absent before the installation.
 */
const { createServer } = await import('vite')

const server = await createServer({ clearScreen: false, logLevel: 'warn' })
const { port } = server.config.server
try {
  await server.listen()
} catch (error) {
  // A taken port ends in one sentence; other errors keep their stack trace.
  await server.close()
  if (!String(error.message).includes('already in use')) throw error
  stop(`Port ${port} is in use. End what uses it, or take another one: PORT=${port + 1} npm start`)
}
console.log(`\n  Orvanta runs in a simulated phone: http://localhost:${port}/\n  Ctrl-C ends it.\n`)

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
  process.once(signal, () => void server.close().finally(() => process.exit(0)))
}
