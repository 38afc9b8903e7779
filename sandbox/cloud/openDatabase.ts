import { crc32 } from 'node:zlib'
import Sqlite, { type Database } from 'better-sqlite3'
import { renewTables } from '@sandbox/renewTables'

/** Opens the servers' file. Accounts and data outlive a change of the tables. */
export function openDatabase(file: string, schema: string): Database {
  const database = new Sqlite(file)
  database.pragma('journal_mode = WAL')
  database.pragma('synchronous = OFF')
  renewTables(database, schema, crc32(schema) | 0)
  return database
}
