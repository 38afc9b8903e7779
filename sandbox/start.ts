import { mkdirSync } from 'node:fs'
import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import { join } from 'node:path'
import type { Connect } from 'vite'
import { Cloud } from './cloud/Cloud'
import { somebody } from './cloud/somebody'
import { isOwnPage } from './isOwnPage'
import { handOnHealth } from './phone/health/hand'
import type { Fault } from './phone/media/faults'
import { leadIntoApp, openInApp, openInAppPath } from './phone/openInApp'
import { Phone } from './phone/Phone'
import { serveLocalFiles } from './phone/serveLocalFiles'
import { ShellSocket } from './phone/ShellSocket'
import { readBody } from './readBody'
import { handOn } from './watch/hand'

/** A phone and the servers that it talks to, for the pages of one development server. */
export function startSandbox(server: Server, routes: Connect.Server, folder: string): () => void {
  mkdirSync(folder, { recursive: true })
  // By hand one wants to see a workout arrive; the roads in the browser don't wait for it.
  const pace = Number(process.env.ORVANTA_WATCH_PACE ?? 80)
  const phone = new Phone({ database: join(folder, 'phone.sqlite'), pace })
  const cloud = new Cloud({ database: join(folder, 'cloud.sqlite') })
  cloud.addPerson(somebody.mailAddress, somebody.password, { hasPast: true })
  const shell = new ShellSocket(phone, server)
  const hand: Hand = {
    look: () => ({ hasInternet: cloud.isReachable, fault: phone.media.fault }),
    internet: (isThere: boolean) => void (cloud.isReachable = isThere),
    reinstall: () => phone.reinstallApp(),
    beginAnew() {
      phone.reinstallApp()
      cloud.beginAnew()
      phone.watches.beginAnew()
      phone.answersTogether = false
    },
    answerTogether: (isWanted: boolean) => void (phone.answersTogether = isWanted),
    lookAtNotifications: () => phone.notifications.list,
    removeNotification: (id: string) => phone.notifications.remove(id),
    breakMedia: (fault: Fault | null) => void (phone.media.fault = fault),
    ...handOn(phone.watches),
    ...handOnHealth(phone.health),
  }
  routes.use('/resource', serveLocalFiles)
  routes.use('/cloud', (request, response) => cloud.handle(request, leadIntoApp(response)))
  routes.use(openInAppPath, openInApp(phone))
  routes.use('/desk', (request: IncomingMessage, response: ServerResponse) => void move(hand, request, response))
  return () => {
    shell.close()
    phone.turnOff()
    cloud.close()
  }
}

/** What somebody does on the page of the simulated phone, beside the app; an answer is shown there. */
type Hand = Readonly<Record<string, (value: never) => unknown>>

async function move(hand: Hand, request: IncomingMessage, response: ServerResponse): Promise<void> {
  const action = request.url!.slice(1)
  if (!isOwnPage(request.headers) || !Object.hasOwn(hand, action)) return void response.writeHead(403).end()
  try {
    const answer = hand[action](JSON.parse((await readBody(request)).toString()) as never)
    response.end(JSON.stringify(answer ?? null))
  } catch (error) {
    // Who closes the page while it asks is nothing to report.
    if (request.complete) console.error(`"${action}" could not be done`, error)
    response.destroy()
  }
}
