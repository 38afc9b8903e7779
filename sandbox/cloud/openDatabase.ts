import { rmSync } from 'node:fs'
import { crc32 } from 'node:zlib'
import Sqlite, { type Database } from 'better-sqlite3'

/** Opens the servers' file. One whose tables are from another day of development gives way to an empty one. */
export function openDatabase(file: string, schema: string): Database {
  const version = crc32(schema) | 0
  const database = new Sqlite(file)
  const found = database.pragma('user_version', { simple: true })
  if (found === 0) {
    database.pragma('journal_mode = WAL')
    database.exec(schema)
    database.pragma(`user_version = ${version}`)
  } else if (found !== version) {
    database.close()
    for (const end of ['', '-wal', '-shm']) rmSync(file + end, { force: true })
    return openDatabase(file, schema)
  }
  return database
}
