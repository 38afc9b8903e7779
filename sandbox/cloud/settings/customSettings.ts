/*
 * Keeps small texts for a user in one table, each under up to three keys and a client. Reading
 * treats the given keys as a filter and may find many entries, whereas storing and deleting
 * address exactly one. Keys left out are stored as empty texts, which lets them be part of the
 * primary key, and `describe` turns them into null for the app.
 */
import { checkTag, newTag, readRecord } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'

interface Entry {
  readonly key1: string
  readonly key2: string
  readonly key3: string
  readonly client: string
  readonly value: string
  readonly etag: string
}

/** Whatever the app wants to remember of a user, under keys of its own choice. An empty text stands for no key. */
export const customSettings: Slice = {
  schema: `
    CREATE TABLE custom_setting (
      user TEXT NOT NULL, key1 TEXT NOT NULL, key2 TEXT NOT NULL, key3 TEXT NOT NULL, client TEXT NOT NULL,
      value TEXT NOT NULL, etag TEXT NOT NULL, PRIMARY KEY (user, key1, key2, key3, client)
    ) WITHOUT ROWID;
  `,
  resources: {
    'GET /1/halcyx/users/{user}/custom_settings/': find,
    'PUT /1/halcyx/users/{user}/custom_settings/': store,
    'DELETE /1/halcyx/users/{user}/custom_settings/': remove,
  },
}

/**
 * The order is that of the table's columns after `user`. The INSERT in `store` names no columns
 * and depends on it, as do the values bound in `findExactly`.
 */
const columns = ['key1', 'key2', 'key3', 'client'] as const

/** An entry without a client is everybody's. */
function find({ database, path, query }: CloudRequest) {
  // A missing or empty parameter sets no condition. With key1=never and key2=8 the query ends in
  // "AND key1 = ? AND key2 = ?", and the values are bound in the same order.
  const given = columns.filter((column) => query.get(column))
  const conditions = given.map((column) => (column === 'client' ? `AND client IN ('', ?)` : `AND ${column} = ?`))
  const items = database
    .prepare<unknown[], Entry>(`SELECT * FROM custom_setting WHERE user = ? ${conditions.join(' ')}`)
    .all(path.user, ...given.map((column) => query.get(column)))
  return { items: items.map(describe) }
}

function store(request: CloudRequest) {
  const { value } = readRecord<Entry>(request)
  const keys = columns.map((column) => request.query.get(column) ?? '')
  // The first key is required, and the value must be a text, though it may be empty.
  if (!keys[0] || typeof value !== 'string') throw new Refusal(400, 'validation_error')
  request.database
    .prepare('INSERT OR REPLACE INTO custom_setting VALUES (?, ?, ?, ?, ?, ?, ?)')
    .run(request.path.user, ...keys, value, newTag())
  return describe(findExactly(request)!)
}

function remove(request: CloudRequest) {
  // Nothing to delete is no error. A key left out means the empty one here, so key1 alone doesn't
  // remove entries that also have a key2.
  const entry = findExactly(request)
  if (!entry) return
  checkTag(request, entry.etag)
  // The tag takes the place of the four keys, which relies on a user's entries having different
  // tags.
  request.database.prepare('DELETE FROM custom_setting WHERE user = ? AND etag = ?').run(request.path.user, entry.etag)
}

const findExactly = ({ database, path, query }: CloudRequest): Entry | undefined =>
  database
    .prepare<unknown[], Entry>(
      'SELECT * FROM custom_setting WHERE user = ? AND key1 = ? AND key2 = ? AND key3 = ? AND client = ?',
    )
    .get(path.user, ...columns.map((column) => query.get(column) ?? ''))

const describe = ({ key1, key2, key3, client, value, etag }: Entry) => ({
  key1,
  key2: key2 || null,
  key3: key3 || null,
  client: client || null,
  value,
  etag,
})
