/*
 * Puts a `Cloud` behind a Node HTTP server on the loopback interface.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { Cloud } from './Cloud'

/** The servers at an address of their own, for tests. */
export async function serveCloud(database = ':memory:') {
  const cloud = new Cloud({ database })
  const server = createServer((request: IncomingMessage, response: ServerResponse) => cloud.handle(request, response))
  // Port 0 lets the system choose a free port, which is known only after listening.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  const stop = async () => {
    // `close` waits for open connections, so these are cut first.
    server.closeAllConnections()
    await new Promise((resolve) => server.close(resolve))
    cloud.close()
  }
  return { cloud, address: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, stop }
}
