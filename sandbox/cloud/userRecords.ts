/*
 * Keeps one JSON object for a user and a name in a single table, and builds a GET and a PUT over
 * it. A PUT reads the stored record, compares tags, lays the given fields over the old ones and
 * writes the whole back under a new tag.
 */
import type { Database } from 'better-sqlite3'
import { checkTag, newTag, readFields, type Rules } from './asked'
import { Refusal } from './Refusal'
import type { CloudRequest, Resource } from './resource'

/** Records of which each user has one. */
export const userRecordSchema = `
  CREATE TABLE user_record (
    user TEXT NOT NULL, name TEXT NOT NULL, fields TEXT NOT NULL, etag TEXT NOT NULL, PRIMARY KEY (user, name)
  ) WITHOUT ROWID;
`

/** The resources that read such a record and change it; what a change leaves out stays as it is. */
export function userRecord<Fields extends object>(
  path: string,
  { name, rules, notFound }: { name: string; rules: Rules<Fields>; notFound: string },
): Record<string, Resource> {
  return {
    [`GET ${path}`]: ({ database, path: { user } }: CloudRequest) =>
      findUserRecord(database, user, name) ?? new Refusal(404, notFound),
    [`PUT ${path}`]: (request: CloudRequest) => {
      const {
        database,
        path: { user },
      } = request
      const stored = findUserRecord(database, user, name)
      // A first PUT has no tag to be compared with. The check has to come before the write, or a
      // stale change would already have replaced the record.
      if (stored) checkTag(request, stored.etag)
      return storeUserRecord(database, user, name, { ...stored, ...readFields(request, rules) })
    },
  }
}

export function findUserRecord(database: Database, user: string, name: string): (object & { etag: string }) | null {
  const row = database
    .prepare<unknown[], { fields: string; etag: string }>('SELECT * FROM user_record WHERE user = ? AND name = ?')
    .get(user, name)
  // The column goes last: after a change, the JSON still holds the tag that was spread in from the
  // record before it.
  return row ? { ...(JSON.parse(row.fields) as object), etag: row.etag } : null
}

export function storeUserRecord(database: Database, user: string, name: string, fields: object): object {
  const etag = newTag()
  database
    .prepare('INSERT OR REPLACE INTO user_record VALUES (?, ?, ?, ?)')
    .run(user, name, JSON.stringify(fields), etag)
  return { ...fields, etag }
}
