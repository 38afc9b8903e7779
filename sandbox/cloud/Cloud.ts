import type { IncomingMessage, ServerResponse } from 'node:http'
import Sqlite, { type Database } from 'better-sqlite3'
import type { CloudAnswer, CloudRequest, Resource, Slice } from './resource'
import { news } from './news'

/** Each part of the servers keeps its tables and resources together. */
const slices: readonly Slice[] = [news]

/** The account platform, the web service and the download site, over one file. */
export class Cloud {
  /** False cuts every connection, as a phone without a network meets it. */
  isReachable = true
  private readonly database: Database
  private readonly routes: readonly Route[]

  constructor({ database }: { database: string }) {
    this.database = new Sqlite(database)
    this.database.pragma('journal_mode = WAL')
    for (const slice of slices) this.database.exec(slice.schema)
    this.routes = slices.flatMap((slice) => Object.entries(slice.resources).map(routeOf))
  }

  readonly handle = (request: IncomingMessage, response: ServerResponse): void => {
    if (this.isReachable) void this.respond(request, response)
    else request.socket.destroy()
  }

  close(): void {
    this.database.close()
  }

  private async respond(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const answer = await this.answer(request)
    if ('bytes' in answer) return void response.writeHead(200, { 'Content-Type': answer.type }).end(answer.bytes)
    const isFailure = 'code' in answer
    const body = isFailure ? { code: answer.code, ...answer.more } : answer.body
    response.writeHead(isFailure ? answer.status : 200, { 'Content-Type': 'application/json' })
    response.end(JSON.stringify(body))
  }

  private async answer(request: IncomingMessage): Promise<CloudAnswer> {
    const { pathname, searchParams } = new URL(request.url!, 'http://cloud')
    const found = findRoute(this.routes, `${request.method} ${pathname}`)
    if (!found) return { status: 404, code: 'not_found' }
    try {
      const asked: CloudRequest = {
        path: found.values,
        query: searchParams,
        headers: request.headers,
        body: await readBody(request),
        database: this.database,
      }
      return await found.resource(asked)
    } catch (error) {
      console.error(`${request.method} ${pathname} failed`, error)
      return { status: 500, code: 'internal_server_error' }
    }
  }
}

interface Route {
  readonly pattern: RegExp
  readonly resource: Resource
}

function routeOf([name, resource]: readonly [string, Resource]): Route {
  const source = name.replace(/[.*+?]/g, '\\$&').replace(/\{(\w+)\}/g, '(?<$1>[^/]+)')
  return { pattern: new RegExp(`^${source}$`), resource }
}

function findRoute(routes: readonly Route[], asked: string) {
  for (const { pattern, resource } of routes) {
    const match = pattern.exec(asked)
    if (match) return { resource, values: match.groups ?? {} }
  }
  return null
}

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk as Buffer)
  return Buffer.concat(chunks)
}
