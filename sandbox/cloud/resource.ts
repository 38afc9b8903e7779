import type { IncomingHttpHeaders } from 'node:http'
import type { Database } from 'better-sqlite3'

export interface CloudRequest {
  /** The parts of the path that the resource names in braces. */
  readonly path: Readonly<Record<string, string>>
  readonly query: URLSearchParams
  readonly headers: IncomingHttpHeaders
  readonly body: Buffer
  readonly database: Database
}

/** What a resource holds, as JSON or as bytes, or a status with the code of a failure. */
export type CloudAnswer =
  | { readonly body: unknown }
  | { readonly bytes: Uint8Array | string; readonly type: string }
  | { readonly status: number; readonly code: string; readonly more?: object }

export type Resource = (request: CloudRequest) => CloudAnswer | Promise<CloudAnswer>

/** The tables and resources of one part of the servers. A resource is named as in "GET /users/{user}/meals/". */
export interface Slice {
  readonly schema: string
  readonly resources: Readonly<Record<string, Resource>>
}
