import type { Server } from 'node:http'
import { WebSocketServer, type WebSocket } from 'ws'
import { isOwnPage } from '@sandbox/isOwnPage'
import type { Phone } from './Phone'
import { pack, replaced, shellPath, unpack, type AnswerMessage, type CallMessage, type GreetingMessage } from './wire'

/** Lets the pages in the browser call the phone. Only pages of this very address get in. */
export class ShellSocket {
  private readonly sockets = new WebSocketServer({ noServer: true })

  constructor(phone: Phone, server: Server) {
    server.on('upgrade', (request, socket, head) => {
      // Any page may ask for anything, also for what is no address.
      const [path, query] = request.url!.split('?')
      if (path !== shellPath) return
      if (!isOwnPage(request.headers)) return socket.destroy()
      this.sockets.handleUpgrade(request, socket, head, (page) =>
        connect(phone, new URLSearchParams(query).get('page') ?? 'main', page),
      )
    })
  }

  close(): void {
    for (const socket of this.sockets.clients) socket.terminate()
    this.sockets.close()
  }
}

function connect(phone: Phone, name: string, socket: WebSocket): void {
  const page = phone.openPage(name)
  const { platform, osVersion, app } = page
  page.whenReplaced = () => socket.close(replaced)
  socket.send(pack({ platform, osVersion, app } satisfies GreetingMessage))
  let answers: AnswerMessage[] = []
  const send = () => {
    socket.send(pack(answers))
    answers = []
  }
  socket.on('message', (data: Buffer) => {
    for (const { id, service, action, args } of unpack<CallMessage[]>(data.toString())) {
      page.call(service, action, args, (value, succeeded, more) => {
        // What the phone hands over together arrives together.
        if (answers.push({ id, succeeded, more, value: value ?? null }) === 1) queueMicrotask(send)
      })
    }
  })
  socket.on('close', () => page.close())
  socket.on('error', () => socket.terminate())
}
