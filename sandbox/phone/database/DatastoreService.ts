import { rmSync } from 'node:fs'
import Sqlite, { type Database } from 'better-sqlite3'
import { formatDate, type DateTime } from '@/base/dates'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import type { NativeCall, NativeService } from '../NativeService'
import { actions } from './actions'
import { KeyStore } from './KeyStore'
import type { Action } from './statements'
import { makeTables } from './versions'
import { WriterTurns } from './WriterTurns'

interface PhoneFacts {
  readonly now: () => DateTime
  /** Sent along with what the app uploads. */
  readonly versions: { readonly applicationVersionName: string; readonly osVersionName: string }
}

interface Connection {
  readonly database: Database
  /** Whether the open unit was marked successful; null while none is open. */
  unit: { marked: boolean } | null
}

/** The phone's local database: one file, and a connection for each page. */
export class DatastoreService implements NativeService {
  private readonly connections = new Map<string, Connection>()
  private readonly turns = new WriterTurns()
  private readonly keys: KeyStore
  private readonly frame: Readonly<Record<string, (call: NativeCall) => void>> = {
    openDatabase: (call) => this.open(call),
    beginTransaction: (call) => this.begin(call),
    setTransactionSuccessful: (call) => this.mark(call),
    endTransaction: (call) => this.end(call),
    getUploaderInfo: (call) => call.succeed(JSON.stringify(this.phone.versions)),
  }

  constructor(
    private readonly file: string,
    private readonly phone: PhoneFacts,
  ) {
    this.keys = new KeyStore(`${file}.key`)
  }

  call(call: NativeCall): void {
    if (Object.hasOwn(this.frame, call.action)) return guard(call, () => this.frame[call.action](call))
    if (!Object.hasOwn(actions, call.action)) {
      return fail(call, new Error(`The database has no action "${call.action}"`))
    }
    const action = actions[call.action]
    const answered = action.neverFails ? { ...call, fail: () => call.succeed(null) } : call
    guard(answered, () => this.act(action, answered))
  }

  pageGone(page: string): void {
    this.turns.drop(page)
    // Closing a connection takes back what it has not committed.
    this.connections.get(page)?.database.close()
    this.connections.delete(page)
    this.turns.release(page)
  }

  close(): void {
    for (const page of this.connections.keys()) this.pageGone(page)
  }

  erase(): void {
    this.close()
    for (const ending of ['', '-wal', '-shm']) rmSync(this.file + ending, { force: true })
  }

  /** Makes the disk full once the file has so many pages more than now. */
  limitSize(pagesMore: number): void {
    for (const { database } of this.connections.values()) {
      const pages = database.pragma('page_count', { simple: true }) as number
      database.pragma(`max_page_count = ${pages + pagesMore}`)
    }
  }

  private act(action: Action, call: NativeCall): void {
    const connection = this.connection(call)
    const { database } = connection
    if ('read' in action) return call.succeed(action.read(database, ...(call.args as never[])))
    const write = database.transaction(() => action.write(database, ...(call.args as never[])))
    const start = () =>
      guard(call, () => {
        requireWhole(connection)
        const answer = write() ?? null
        // Until then the log next to the file still has it.
        if (action.leavesNoTrace && !connection.unit) database.pragma('wal_checkpoint(TRUNCATE)')
        call.succeed(answer)
      })
    this.turns.forStatement(call.page, start, () => fail(call))
  }

  private open(call: NativeCall): void {
    if (!this.connections.has(call.page)) {
      // Waiting inside a call would freeze the other page, which has to finish first: the turns do the waiting.
      const database = new Sqlite(this.file, { timeout: 0 })
      database.pragma('journal_mode = WAL')
      // Nobody cuts the power here, and waiting for the disk takes longer than the rest.
      database.pragma('synchronous = OFF')
      database.pragma('secure_delete = ON')
      // SQLite's own knows no letters but those of English, and one letter can be written in two ways.
      database.function(
        'lower',
        { deterministic: true },
        (text) => (text as string | null)?.normalize('NFKC').toLowerCase() ?? null,
      )
      database.function('seal', (text) => this.keys.seal(text as string))
      database.function('unseal', (sealed) => this.keys.unseal(sealed as Buffer))
      // The watch's times are its clock's at offset zero, and the app asks which of both is later.
      database.function('phone_clock', () => formatDate(this.phone.now(), 'YYYY-MM-DDTHH:mm:ss[+00:00]'))
      makeTables(database)
      this.connections.set(call.page, { database, unit: null })
    }
    call.succeed(null)
  }

  private begin(call: NativeCall): void {
    const connection = this.connection(call)
    const start = () => {
      try {
        connection.database.exec('BEGIN IMMEDIATE')
        connection.unit = { marked: false }
        call.succeed(null)
      } catch (error) {
        this.turns.release(call.page)
        fail(call, error)
      }
    }
    this.turns.forUnit(call.page, start, () => fail(call))
  }

  private mark(call: NativeCall): void {
    const { unit } = this.connection(call)
    if (unit) unit.marked = true
    call.succeed(null)
  }

  private end(call: NativeCall): void {
    const connection = this.connection(call)
    if (connection.unit) {
      try {
        if (connection.unit.marked) {
          requireWhole(connection)
          connection.database.exec('COMMIT')
        }
      } finally {
        if (connection.database.inTransaction) connection.database.exec('ROLLBACK')
        connection.unit = null
        this.turns.release(call.page)
      }
    }
    call.succeed(null)
  }

  private connection({ page }: NativeCall): Connection {
    const connection = this.connections.get(page)
    if (!connection) throw new Error(`The page "${page}" has not opened the database`)
    return connection
  }
}

/** A full disk takes the whole unit back at once. What follows must not be written by itself, nor the unit succeed. */
function requireWhole({ unit, database }: Connection): void {
  if (unit && !database.inTransaction) throw new Error('An earlier write of this unit failed')
}

function guard(call: NativeCall, act: () => void): void {
  try {
    act()
  } catch (error) {
    fail(call, error)
  }
}

function fail(call: NativeCall, error?: unknown): void {
  const isFull = error instanceof Sqlite.SqliteError && error.code === 'SQLITE_FULL'
  if (!isFull) console.error(`Database action "${call.action}" failed`, error ?? 'It waited too long for its turn')
  const errorCode = isFull ? DatastoreError.DB_DISC_FULL_ERROR : DatastoreError.DB_FATAL_ERROR
  call.fail(JSON.stringify({ errorCode }))
}
