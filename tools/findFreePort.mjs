/*
 * Listens on port 0, for which the system picks a free port, and releases it again.
 */
import { createServer } from 'node:net'

/** @returns {Promise<number>} */
export async function findFreePort() {
  const server = createServer()
  await new Promise((resolve) => server.listen(0, '127.0.0.1', resolve))
  const { port } = server.address()
  await new Promise((resolve) => server.close(resolve))
  return port
}
