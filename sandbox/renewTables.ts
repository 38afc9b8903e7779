import type { Database } from 'better-sqlite3'

interface Orphan {
  readonly table: string
  readonly rowid: number
}

/**
 * Makes the tables of a file of another version as `schema` has them now. Their rows stay, with all columns that are
 * still there; what is computed is computed anew. Rows that can't stand in the new table go, with all that belongs to
 * them. `prepare` changes them before.
 */
export function renewTables(
  database: Database,
  schema: string,
  version: number,
  prepare = (_from: number) => {},
): void {
  const names = (sql: string, ...given: string[]) =>
    database
      .prepare(sql)
      .pluck()
      .all(...given) as string[]
  const found = database.pragma('user_version', { simple: true }) as number
  const renew = () => {
    const tables = () => names(`SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'`)
    if (tables().length) prepare(found)
    const former = tables()
    const indexes = names(`SELECT name FROM sqlite_schema WHERE type = 'index' AND sql IS NOT NULL`)
    for (const index of indexes) database.exec(`DROP INDEX "${index}"`)
    for (const table of former) database.exec(`ALTER TABLE "${table}" RENAME TO "former ${table}"`)
    database.exec(schema)
    // An id that was given out once belongs to nobody else.
    const counts = names(`SELECT name FROM sqlite_schema WHERE name = 'sqlite_sequence'`)
    if (counts.length) database.exec(`UPDATE sqlite_sequence SET name = substr(name, ${'former '.length + 1})`)
    for (const table of former) {
      const columns = names(
        'SELECT name FROM pragma_table_info(?) INTERSECT SELECT name FROM pragma_table_info(?)',
        table,
        `former ${table}`,
      )
      const all = columns.map((name) => `"${name}"`).join()
      if (all) database.exec(`INSERT OR IGNORE INTO "${table}" (${all}) SELECT ${all} FROM "former ${table}"`)
    }
    for (const table of former) database.exec(`DROP TABLE "former ${table}"`)
    removeOrphans(database)
    database.pragma(`user_version = ${version}`)
  }
  if (found === version) return
  // Renamed tables would take along what refers to them.
  database.pragma('foreign_keys = OFF')
  database.transaction(renew)()
  database.pragma('foreign_keys = ON')
}

function removeOrphans(database: Database): void {
  const find = () => database.pragma('foreign_key_check') as Orphan[]
  for (let found = find(); found.length; found = find()) {
    for (const { table, rowid } of found) database.prepare(`DELETE FROM "${table}" WHERE rowid = ?`).run(rowid)
  }
}
