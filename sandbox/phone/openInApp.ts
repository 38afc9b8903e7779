import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http'
import type { Phone } from './Phone'

/**
 * A phone's browser hands addresses such as "orvanta://login" to the app; one on a desk doesn't know them. So the local
 * servers lead below this path instead, from where the phone hears of them.
 */
export const openInAppPath = '/open-in-app/'

const lead = (text: string): string => text.replace(/(?<=^|href=")(?=orvanta:)/g, openInAppPath)

/** Changes what is going to be answered: where it sends the browser, and its links. */
export function leadIntoApp(response: ServerResponse): ServerResponse {
  const writeHead = response.writeHead.bind(response) as (status: number, headers: OutgoingHttpHeaders) => unknown
  const end = response.end.bind(response) as (content?: unknown) => unknown
  return Object.assign(response, {
    writeHead: (status: number, headers: OutgoingHttpHeaders) =>
      writeHead(status, headers.Location ? { ...headers, Location: lead(String(headers.Location)) } : headers),
    end: (content?: unknown) => end(typeof content === 'string' ? lead(content) : content),
  })
}

/** As on a real phone anybody may open the app; whether they were sent out by it is for the app to judge. */
export const openInApp =
  (phone: Phone) =>
  (request: IncomingMessage, response: ServerResponse): void => {
    phone.links.open(request.url!.slice(1))
    response.setHeader('Content-Type', 'text/html; charset=utf-8')
    response.end('<!doctype html><title>Orvanta</title>You are back in the app.<script>close()</script>')
  }
