import { readRecord } from '@sandbox/cloud/asked'
import type { CloudRequest } from '@sandbox/cloud/resource'
import { select, type Search, type Selection } from './selection'

/**
 * What is chosen in the list of all workouts: some of them, or everything under a search but some. A leg can't be
 * chosen without its session.
 */
export function readChoice(request: CloudRequest): Selection & { readonly isEmpty: boolean } {
  const chosen = request.body.length ? readRecord<Search & { include_ids: unknown }>(request) : {}
  const { include_ids, exclude_ids, ...conditions } = chosen
  const ids = Array.isArray(include_ids) && !include_ids.length ? undefined : include_ids
  const { sql, values } = select({ ...conditions, ids, exclude_ids })
  return { sql: `session IS NULL AND ${sql}`, values, isEmpty: select({ ...conditions, ids }).sql === '1' }
}
