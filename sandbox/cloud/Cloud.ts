import type { IncomingMessage, ServerResponse } from 'node:http'
import Sqlite, { type Database } from 'better-sqlite3'
import { findNews, newsSchema } from './news'

/** An answer of the web service: what it holds as JSON, or a status with the code of a failure. */
export type CloudAnswer = { readonly body: unknown } | { readonly status: number; readonly code: string }
type Resource = (query: URLSearchParams, database: Database) => CloudAnswer

const resources: Readonly<Record<string, Resource>> = {
  'GET /1/halcyx/news/': findNews,
}

/** The account platform, the web service and the download site, over one file. */
export class Cloud {
  /** False cuts every connection, as a phone without a network meets it. */
  isReachable = true
  private readonly database: Database

  constructor({ database }: { database: string }) {
    this.database = new Sqlite(database)
    this.database.pragma('journal_mode = WAL')
    this.database.exec(newsSchema)
  }

  readonly handle = (request: IncomingMessage, response: ServerResponse): void => {
    if (!this.isReachable) return void request.socket.destroy()
    const { pathname, searchParams } = new URL(request.url!, 'http://cloud')
    const answer = this.answer(`${request.method} ${pathname}`, searchParams)
    const [status, body] = 'body' in answer ? [200, answer.body] : [answer.status, { code: answer.code }]
    response.writeHead(status, { 'Content-Type': 'application/json' }).end(JSON.stringify(body))
  }

  close(): void {
    this.database.close()
  }

  private answer(resource: string, query: URLSearchParams): CloudAnswer {
    if (!Object.hasOwn(resources, resource)) return { status: 404, code: 'not_found' }
    try {
      return resources[resource](query, this.database)
    } catch (error) {
      console.error(`${resource} failed`, error)
      return { status: 500, code: 'internal_server_error' }
    }
  }
}
