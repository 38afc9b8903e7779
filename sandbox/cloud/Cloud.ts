import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Database } from 'better-sqlite3'
import { DateTime } from '@/base/dates'
import { addPerson, findPerson } from '@sandbox/cloud/account/people'
import { issueSecret } from '@sandbox/cloud/account/secrets'
import { account } from '@sandbox/cloud/account/slices'
import { maps } from '@sandbox/cloud/maps/maps'
import { past } from '@sandbox/cloud/past/past'
import { Published } from '@sandbox/cloud/published/Published'
import { published } from '@sandbox/cloud/published/slices'
import { settings } from '@sandbox/cloud/settings/slices'
import { wellness } from '@sandbox/cloud/wellness/slices'
import { training } from '@sandbox/cloud/workouts/slices'
import { readBody } from '@sandbox/readBody'
import { admit } from './admit'
import { Faults } from './Faults'
import { openDatabase } from './openDatabase'
import { Refusal } from './Refusal'
import { Reply, type CloudRequest, type Resource, type Slice } from './resource'

/** Each part of the servers keeps its tables and resources together. */
const slices: readonly Slice[] = [...account, ...settings, ...published, ...training, ...wellness, maps, past]

/** What pages of other addresses may send and see; a native shell serves the app from one of its own. */
const openToPages = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, HEAD, POST, PUT, DELETE',
  'Access-Control-Allow-Headers':
    'Authorization, Content-Type, If-Match, If-Modified-Since, Pragma, Cache-Control, charset',
  'Access-Control-Expose-Headers': 'Last-Modified',
}

/** The account platform, the web service and the download site, over one file. */
export class Cloud {
  /** False cuts every connection, as a phone without a network meets it. */
  isReachable = true
  /** The servers' clock. */
  now = (): DateTime => DateTime.utc()
  /** Seconds that an access token works. */
  tokenLifetime = 3600
  readonly faults = new Faults()
  readonly published = new Published()
  /** "METHOD /path?query" of what the app has lately asked for. Where secrets are part of an address nothing is noted. */
  readonly journal: string[] = []
  private readonly database: Database
  private readonly routes: readonly Route[]

  constructor({ database }: { database: string }) {
    this.database = openDatabase(database, slices.map(({ schema }) => schema).join(''))
    this.routes = slices.flatMap((slice) => Object.entries(slice.resources).map(routeOf))
  }

  /** Somebody with an account, and with a past if wanted. Who is there already stays as they are. */
  addPerson(emailAddress: string, password: string, { hasPast = false } = {}): string {
    return this.database.transaction(() => {
      const known = findPerson(this.database, emailAddress)
      if (known) return known.id
      const user = addPerson(this.database, emailAddress, password)
      if (hasPast) for (const slice of slices) slice.livePast?.({ database: this.database, user, now: this.now() })
      return user
    })()
  }

  /** An access token without the way through the sign-in. */
  issueToken(user: string): string {
    return issueSecret({ database: this.database, now: this.now() }, 'access', user, this.tokenLifetime)
  }

  /** The first column of what the servers keep, for tests. */
  look<Value>(sql: string, ...values: readonly unknown[]): Value[] {
    return this.database
      .prepare<unknown[], Value>(sql)
      .pluck()
      .all(...values)
  }

  /** Takes back whatever has come since this was last called. */
  beginAnew(): void {
    if (this.database.inTransaction) this.database.exec('ROLLBACK')
    // What a request writes becomes a part of it.
    this.database.exec('BEGIN')
  }

  readonly handle = (request: IncomingMessage, response: ServerResponse): void => {
    if (!this.isReachable) return void request.socket.destroy()
    if (request.method === 'OPTIONS') return void response.writeHead(204, openToPages).end()
    this.respond(request, response).catch((error: unknown) => {
      // A caller who hangs up half way is nothing to report.
      if (request.complete) console.error(`${request.method} could not be answered`, error)
      response.destroy()
    })
  }

  close(): void {
    this.database.close()
  }

  private async respond(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const { pathname, searchParams: query } = new URL(request.url!, 'http://cloud')
    const asked = `${request.method} ${pathname}`
    if (pathname.startsWith('/1/')) this.journal.push(`${request.method} ${request.url}`)
    if (this.journal.length > 1000) this.journal.shift()
    const body = await readBody(request)
    const answer = () => {
      const found = findRoute(this.routes, asked.replace(/^HEAD/, 'GET'))
      if (!found) return new Refusal(404, 'not_found')
      return this.run(found.resource, pathname, {
        path: found.values,
        query,
        headers: request.headers,
        body,
        database: this.database,
        now: this.now().toUTC(),
        address: addressOf(request),
        cloud: this,
      })
    }
    const { status, headers, content } = write(await this.faults.meet(asked, answer), pathname)
    response.writeHead(status, { ...openToPages, ...headers }).end(content)
  }

  private run(resource: Resource, pathname: string, request: CloudRequest): unknown {
    try {
      return this.database.transaction(() => {
        admit(request, pathname)
        return resource(request)
      })()
    } catch (error) {
      if (error instanceof Refusal) return error
      console.error(`${pathname} failed`, error)
      return new Refusal(500, 'internal_server_error')
    }
  }
}

function write(answer: unknown, pathname: string): Reply {
  if (answer instanceof Reply) return answer
  const json = (content: unknown, status?: number) =>
    new Reply(JSON.stringify(content ?? {}), { 'Content-Type': 'application/json' }, status)
  if (!(answer instanceof Refusal)) return json(answer)
  // Where tokens come from, failures are named as the standard for sign-in wants it, but for a server that is away.
  const isStandard = pathname.startsWith('/oauth2/') && answer.status !== 503
  const { status, code, detail } = answer
  return json(isStandard ? { error: code } : { code, detail }, status)
}

/** The address before the part that is left to these servers when they stand below a path of another one. */
function addressOf({ headers, url, originalUrl = url }: IncomingMessage & { readonly originalUrl?: string }): string {
  return `http://${headers.host}${originalUrl!.slice(0, originalUrl!.length - url!.length)}`
}

interface Route {
  readonly pattern: RegExp
  readonly resource: Resource
}

function routeOf([name, resource]: readonly [string, Resource]): Route {
  const source = name
    .replace(/[.+?]/g, '\\$&')
    .replace(/\{(\w+)(\*?)\}/g, (_, value: string, rest: string) => `(?<${value}>${rest ? '.*' : '[^/]+'})`)
  return { pattern: new RegExp(`^${source}$`), resource }
}

function findRoute(routes: readonly Route[], asked: string) {
  for (const { pattern, resource } of routes) {
    const match = pattern.exec(asked)
    if (match) return { resource, values: match.groups ?? {} }
  }
  return null
}
