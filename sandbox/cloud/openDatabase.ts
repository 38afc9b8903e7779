import { crc32 } from 'node:zlib'
import Sqlite, { type Database } from 'better-sqlite3'

/** Opens the servers' file. Tables from another day of development make room for empty ones. */
export function openDatabase(file: string, schema: string): Database {
  const version = crc32(schema) | 0
  const database = new Sqlite(file)
  database.pragma('journal_mode = WAL')
  database.pragma('synchronous = OFF')
  if (database.pragma('user_version', { simple: true }) === version) return database
  database.transaction(() => {
    const tables = database.prepare<unknown[], { name: string }>(
      `SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'`,
    )
    for (const { name } of tables.all()) database.exec(`DROP TABLE "${name}"`)
    database.exec(schema)
    database.pragma(`user_version = ${version}`)
  })()
  return database
}
