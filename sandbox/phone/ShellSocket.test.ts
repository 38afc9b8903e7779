/*
 * Runs a real server on this machine and knocks on it with WebSocket clients, to see who is let in
 * and what a replaced page is told.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, onTestFinished, test } from 'vitest'
import { WebSocket } from 'ws'
import { withDatabase } from './database/withDatabase'
import { ShellSocket } from './ShellSocket'
import { replaced, shellPath } from './wire'

const { its } = withDatabase()

async function serve(): Promise<string> {
  const server = createServer()
  const shell = new ShellSocket(its.phone, server)
  // Port 0 lets the system pick a free one, which the returned host then names.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  onTestFinished(() => {
    shell.close()
    server.closeAllConnections()
    server.close()
  })
  return `127.0.0.1:${(server.address() as AddressInfo).port}`
}

test('strangers get nowhere, whatever they ask for, and a second tab tells the first that it takes the phone', async () => {
  const host = await serve()
  /** Null for whom nobody lets in. */
  const knock = (path: string, origin = `http://${host}`): Promise<WebSocket | null> => {
    const socket = new WebSocket(`ws://${host}${path}`, { origin })
    return new Promise((resolve) => {
      // The greeting is the proof of entry, as it is sent only once the page is open.
      socket.on('message', () => resolve(socket))
      socket.on('error', () => resolve(null))
    })
  }
  // Not awaited, because an upgrade for another path gets no answer. It matters that the server
  // still serves the knocks after it.
  void knock('//', 'http://example.com')
  expect(await knock(shellPath, 'http://example.com')).toBeNull()
  const first = await knock(shellPath)
  const end = new Promise((resolve) => first!.on('close', resolve))
  expect(await knock(shellPath)).not.toBeNull()
  expect(await end).toBe(replaced)
})
