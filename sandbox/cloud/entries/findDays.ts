import { readDay, readOrder, readPage } from '@sandbox/cloud/asked'
import type { CloudRequest } from '@sandbox/cloud/resource'

interface Days {
  readonly table: string
  /** Lists are cut by the first, which is a day, and sorted by all. */
  readonly sort: readonly string[]
}

/** The rows of a period of days, page by page, the latest first. */
export function findDays<Found>(request: CloudRequest, { table, sort }: Days): Found[] {
  const direction = readOrder(request)
  return request.database
    .prepare<unknown[], Found>(
      `SELECT * FROM ${table} WHERE user = ? AND ${sort[0]} BETWEEN ? AND ?
      ORDER BY ${sort.map((column) => `${column} ${direction}`).join()} LIMIT ? OFFSET ?`,
    )
    .all(request.path.user, readDay(request, 'from') ?? '', readDay(request, 'to') ?? '~', ...readPage(request))
}
