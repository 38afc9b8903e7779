import type { IncomingHttpHeaders, OutgoingHttpHeaders } from 'node:http'
import type { Database } from 'better-sqlite3'
import type { DateTime } from '@/base/dates'
import type { Cloud } from './Cloud'

export interface CloudRequest {
  /** The parts of the path that the resource names in braces. */
  readonly path: Readonly<Record<string, string>>
  readonly query: URLSearchParams
  readonly headers: IncomingHttpHeaders
  readonly body: Buffer
  readonly database: Database
  /** The servers' clock, in universal time. */
  readonly now: DateTime
  /** Where the caller reaches these servers; every address in an answer begins with it. */
  readonly address: string
  readonly cloud: Cloud
}

/** An answer that is no JSON: a page, a file, the way to another address. */
export class Reply {
  constructor(
    readonly content: string | Uint8Array,
    readonly headers: OutgoingHttpHeaders,
    readonly status = 200,
  ) {}
}

/** Gives what is answered as JSON, or a `Reply` or `Refusal`. Runs in one transaction, so it can't wait for anything. */
export type Resource = (request: CloudRequest) => unknown

/**
 * The tables and resources of one part of the servers. A resource is named as in "GET /1/halcyx/users/{user}/meals/",
 * where "{page*}" would take the whole rest; what stands below "{user}" is open to that user alone. A table keeps the
 * user whom its rows belong to under `user`: so they go when the user leaves the service.
 */
export interface Slice {
  readonly schema: string
  readonly resources: Readonly<Record<string, Resource>>
  /** Gives somebody a past, as if they had used the service for a year. */
  readonly livePast?: (past: { readonly database: Database; readonly user: string; readonly now: DateTime }) => void
}
