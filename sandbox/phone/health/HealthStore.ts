/*
 * Plays the phone's health store on top of an SQLite file. A call from the app arrives in `call`,
 * which passes it to `act` and turns the outcome into success or an error as JSON. Writing actions
 * make an entry and go through `write`, which may hold it for a later retry; reading ones go
 * through `read`. The other public members let a test or a person at the controls add
 * measurements, refuse kinds, withdraw the permission or queue up failures.
 */
import Sqlite, { type Database } from 'better-sqlite3'
import { DateTime, FixedOffsetZone, isoDay, recordText } from '@/base/dates'
import { HealthComponentServiceError, HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealType } from '@/domain/entity/wellness/MealType'
import type { NativeCall, NativeService } from '@sandbox/phone/NativeService'
import { entryMakers, type Entry } from './entries'

/** Kilograms, percent, kilocalories. */
export type Measured = 'weight' | 'fat' | 'meal'

/**
 * These names are put into the SQL text itself, where a bound value can't stand, so the type has
 * to remain a fixed set of table names.
 */
type Table = 'entry' | 'held'
/**
 * Both days are included, written as YYYY-MM-DD, and the offset is in minutes east of Greenwich.
 */
type Days = [from: string, to: string, offset: number]

/**
 * The file may have its tables from an earlier start, hence `IF NOT EXISTS`. The unique pair of
 * kind and key is what lets `keep` replace an entry instead of adding a second one.
 */
const schema = `
  CREATE TABLE IF NOT EXISTS permission (given INTEGER);
  CREATE TABLE IF NOT EXISTS measured (kind TEXT NOT NULL, second INTEGER NOT NULL, value REAL NOT NULL);
  CREATE TABLE IF NOT EXISTS entry (kind TEXT, key TEXT, title TEXT, samples TEXT, UNIQUE (kind, key));
  CREATE TABLE IF NOT EXISTS held (kind TEXT, key TEXT, title TEXT, samples TEXT, UNIQUE (kind, key));
`

/** What may succeed another time is held until then. */
const passing: ReadonlySet<unknown> = new Set([
  HealthError.NETWORK_ERROR,
  HealthError.GOOGLE_PLAY_SERVICES_ERROR,
  HealthError.TIMEOUT_ERROR,
])

/**
 * The ranges include their first hour and not their last: 9 is breakfast, 10 is other, 14 is
 * lunch, 15 and 16 are other, 21 is dinner and 22 is other again.
 */
const typeAt = (hour: number): MealType => {
  if (hour >= 4 && hour < 10) return MealType.BREAKFAST
  if (hour >= 11 && hour < 15) return MealType.LUNCH
  return hour >= 17 && hour < 22 ? MealType.DINNER : MealType.OTHER
}

/** The record that the app gets of something measured. */
const records: Readonly<Record<Measured, (at: DateTime, value: number) => object>> = {
  weight: (at, bodyWeight) => ({ date: isoDay(at), bodyWeight }),
  fat: (at, bodyFat) => ({ date: isoDay(at), bodyFat }),
  meal: (at, calorieIn) => ({
    startDatetime: recordText(at),
    type: typeAt(at.hour),
    amount: AmountType.SET_CALORIE,
    calorieIn,
  }),
}

/** The phone's health store: what this app wrote into it, and what others measured. Both pages share it. */
export class HealthStore implements NativeService {
  isSupported = true
  /** Whether the person at the phone lets the app use the store; asked once. */
  askPerson: () => Promise<boolean> = () => Promise.resolve(true)
  /** Kinds of measurements and entries that the person keeps from the app. */
  readonly refused = new Set<string>()
  private readonly database: Database
  /**
   * Taken from the front, so failures come in the order in which they were queued.
   */
  private readonly failures: HealthError[] = []

  private readonly actions: Readonly<Record<string, (...args: never[]) => unknown>> = {
    beginCooperation: (isForced: boolean) => this.begin(isForced),
    endCooperation() {},
    // `list` has read all held rows before the first write, so `write` can delete from the table
    // meanwhile. An error ends the loop, and the entries not yet reached stay held.
    retrySetHoldingHealthData: () => this.list('held').forEach((entry) => this.write(entry)),
    deleteAllHoldingHealthData: () => void this.database.exec('DELETE FROM held'),
    getBodyWeights: (...days: Days) => this.read('weight', ...days),
    getBodyFats: (...days: Days) => this.read('fat', ...days),
    getDietaryEnergies: (...days: Days) => this.read('meal', ...days),
  }

  constructor(file: string) {
    this.database = new Sqlite(file)
    this.database.pragma('journal_mode = WAL')
    // SQLite doesn't wait for the disk here, which is faster; a loss of power could cost or damage
    // data, a crash of the process alone does not.
    this.database.pragma('synchronous = OFF')
    this.database.exec(schema)
  }

  /** The app that was allowed is gone. */
  forgetPermission(): void {
    this.database.exec('DELETE FROM permission')
  }

  /** As a pair of scales or another app would. */
  measure(kind: Measured, value: number, at: DateTime): void {
    // Nothing makes a measurement unique, so two of one kind in the same second are both kept.
    this.database.prepare('INSERT INTO measured VALUES (?, ?, ?)').run(kind, at.toUnixInteger(), value)
  }

  /** As the app that measured it would, for a correction too. */
  forget(kind: Measured, at: DateTime): void {
    // Finds by the whole second, so fractions of it don't matter, and removes every measurement of
    // that kind in it.
    this.database.prepare('DELETE FROM measured WHERE kind = ? AND second = ?').run(kind, at.toUnixInteger())
  }

  /** Each fails one call. */
  failNext(...codes: HealthError[]): void {
    this.failures.push(...codes)
  }

  /** What the app wrote last. */
  latest(count: number): Entry[] {
    // Replacing an entry gives it a new place at the end of the table, so one that was written
    // again counts as the latest.
    return this.list('entry', count)
  }

  call({ action, args, succeed, fail }: NativeCall): void {
    // `act` is async, so whatever it throws arrives here as a rejection. Errors of the store's own
    // kind go to the app with their code; others are logged and reach it as an unknown error.
    this.act(action, args).then(succeed, (error: unknown) => {
      if (error instanceof HealthComponentServiceError) return fail(JSON.stringify(error))
      console.error(`Health store action "${action}" failed`, error)
      fail(JSON.stringify(failure(HealthError.UNKNOWN_ERROR)))
    })
  }

  close(): void {
    this.database.close()
  }

  private async act(action: string, args: readonly unknown[]): Promise<unknown> {
    if (action === 'getSupportedStatus') return this.isSupported
    if (!this.isSupported) throw failure(HealthError.UNKNOWN_ERROR)
    // Goes ahead of `failIfTold` because `write` asks that itself. Asked here too, one write could
    // use up two queued failures, and the first would strike before the entry could be held.
    if (Object.hasOwn(entryMakers, action)) return this.write(entryMakers[action](...(args as never[])))
    // `Object.hasOwn` keeps inherited names such as `toString` from passing for actions.
    if (!Object.hasOwn(this.actions, action)) throw new Error('There is no such action')
    this.failIfTold()
    return this.actions[action](...(args as never[]))
  }

  /**
   * An earlier permission ends this at once, without asking again. Without one, an unforced call
   * fails instead of bothering the person, and a refusal is told apart from that by its own code.
   */
  private async begin(isForced: boolean): Promise<void> {
    if (this.isAllowed) return
    if (!isForced) throw failure(HealthError.DATA_ACCESS_ERROR)
    if (!(await this.askPerson())) throw failure(HealthError.AUTH_CANCEL)
    this.database.exec('INSERT INTO permission VALUES (1)')
  }

  private write(entry: Entry): void {
    try {
      this.failIfTold()
      this.requirePermission(entry.kind)
      this.keep('entry', entry)
      // An empty sleep entry serves as a deletion: `keep` has just put it in place of the earlier
      // one with that key, and this takes it away.
      this.database.exec("DELETE FROM entry WHERE kind = 'sleep' AND samples = '[]'")
      // What was held under this key is older than what has now been stored, and a retry would
      // bring it back.
      this.database.prepare('DELETE FROM held WHERE kind = ? AND key = ?').run(entry.kind, entry.key)
    } catch (error) {
      // The entry is held and the error still goes on to the app. A missing permission isn't among
      // the passing errors, so such an entry isn't kept.
      if (error instanceof HealthComponentServiceError && passing.has(error.errorCode)) this.keep('held', entry)
      throw error
    }
  }

  private read(kind: Measured, from: string, to: string, offset: number): string {
    this.requirePermission(kind)
    // The offset moves each second onto the local clock before the day is taken. With 540, a
    // measurement at 20:00 UTC on 1 May falls on 2 May.
    const rows = this.database
      .prepare(
        `SELECT second, value FROM measured
         WHERE kind = :kind AND date(second + :offset * 60, 'unixepoch') BETWEEN :from AND :to
         ORDER BY second DESC, rowid DESC`,
      )
      .all({ kind, from, to, offset }) as { second: number; value: number }[]
    // The records use the same offset as the query, so the day they show is one of those asked
    // for.
    const zone = FixedOffsetZone.instance(offset)
    return JSON.stringify(rows.map(({ second, value }) => records[kind](DateTime.fromSeconds(second, { zone }), value)))
  }

  private keep(table: Table, { kind, key, title, samples }: Entry): void {
    this.database.prepare(`REPLACE INTO ${table} VALUES (?, ?, ?, ?)`).run(kind, key, title, samples)
  }

  /**
   * SQLite reads a negative limit as none, so leaving out the count gives the whole table.
   */
  private list(table: Table, count = -1): Entry[] {
    return this.database.prepare(`SELECT * FROM ${table} ORDER BY rowid DESC LIMIT ?`).all(count) as Entry[]
  }

  private get isAllowed(): boolean {
    return this.database.prepare('SELECT 1 FROM permission').get() !== undefined
  }

  private requirePermission(kind: string): void {
    if (!this.isAllowed || this.refused.has(kind)) throw failure(HealthError.DATA_ACCESS_ERROR)
  }

  private failIfTold(): void {
    const code = this.failures.shift()
    if (code) throw failure(code)
  }
}

/**
 * `Object.assign` makes the code an own enumerable member, which `JSON.stringify` needs in order
 * to carry it to the app.
 */
const failure = (errorCode: HealthError): HealthComponentServiceError =>
  Object.assign(new HealthComponentServiceError(), { errorCode })
