import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import type { Database } from 'better-sqlite3'
import type { CloudRequest } from '@sandbox/cloud/resource'

export interface Person {
  readonly id: string
  readonly email_address: string
  readonly password: string
  /** Wrong passwords since the last right one. */
  readonly failures: number
  /** No password opens the account before this moment. */
  readonly locked_until: number
  /** What the user has said about themselves, as JSON. */
  readonly profile: string
  /** 1 for who uses this service and not just another one of the house. */
  readonly is_registered: 0 | 1
}

/** Everybody who has an account. */
export const personSchema = `
  CREATE TABLE person (
    id TEXT PRIMARY KEY,
    email_address TEXT NOT NULL UNIQUE COLLATE NOCASE,
    password TEXT NOT NULL,
    failures INTEGER NOT NULL DEFAULT 0,
    locked_until INTEGER NOT NULL DEFAULT 0,
    profile TEXT NOT NULL DEFAULT '{}',
    is_registered INTEGER NOT NULL DEFAULT 0
  ) WITHOUT ROWID;
`

const mostFailures = 5
const lockTime = 10 * 60_000

export function addPerson(database: Database, emailAddress: string, password: string): string {
  const id = randomBytes(8).toString('hex')
  database
    .prepare('INSERT INTO person (id, email_address, password) VALUES (?, ?, ?)')
    .run(id, emailAddress, hide(password))
  return id
}

export const findPerson = (database: Database, emailAddress: string): Person | undefined =>
  database.prepare<unknown[], Person>('SELECT * FROM person WHERE email_address = ?').get(emailAddress)

export const getPerson = (database: Database, id: string): Person =>
  database.prepare<unknown[], Person>('SELECT * FROM person WHERE id = ?').get(id)!

/** Who it is, or why nobody gets in. Counts wrong passwords, so what the request writes must stay. */
export function signIn(
  { database, now }: Pick<CloudRequest, 'database' | 'now'>,
  emailAddress: string,
  password: string,
): Person | 'invalid_grant' | 'account_locked' {
  const person = findPerson(database, emailAddress)
  if (!person) return 'invalid_grant'
  if (person.locked_until > now.toMillis()) return 'account_locked'
  const isRight = isPassword(password, person.password)
  const failures = isRight ? 0 : person.failures + 1
  const isLocked = failures === mostFailures
  database
    .prepare('UPDATE person SET failures = ?, locked_until = ? WHERE id = ?')
    .run(isLocked ? 0 : failures, isLocked ? now.toMillis() + lockTime : 0, person.id)
  if (isRight) return person
  return isLocked ? 'account_locked' : 'invalid_grant'
}

/** Whoever was signed in with the old password no longer is. */
export function changePassword(database: Database, id: string, password: string): void {
  database
    .prepare('UPDATE person SET password = ?, failures = 0, locked_until = 0 WHERE id = ?')
    .run(hide(password), id)
  database.prepare('DELETE FROM secret WHERE owner = ?').run(id)
}

/** Everything that the service keeps of somebody goes; the account stays. */
export function leaveService(database: Database, user: string): void {
  const tables = database
    .prepare<unknown[], { name: string }>(
      `SELECT m.name FROM sqlite_master m JOIN pragma_table_info(m.name) c WHERE m.type = 'table' AND c.name = 'user'`,
    )
    .all()
  for (const { name } of tables) database.prepare(`DELETE FROM "${name}" WHERE user = ?`).run(user)
  database.prepare('UPDATE person SET is_registered = 0 WHERE id = ?').run(user)
}

/** Access tokens on other phones work on until they end, and find nobody. */
export function deletePerson(database: Database, id: string): void {
  leaveService(database, id)
  database.prepare(`DELETE FROM secret WHERE owner = ? AND purpose != 'access'`).run(id)
  database.prepare('DELETE FROM person WHERE id = ?').run(id)
}

/** The form in which a password is kept: salt and hash. */
function hide(password: string, salt = randomBytes(16).toString('base64url')): string {
  return `${salt}:${scryptSync(password.normalize('NFKC'), salt, 32).toString('base64url')}`
}

function isPassword(given: string, kept: string): boolean {
  return timingSafeEqual(Buffer.from(hide(given, kept.split(':')[0])), Buffer.from(kept))
}
