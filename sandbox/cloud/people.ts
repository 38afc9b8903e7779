/*
 * Keeps accounts and checks their passwords. A password is stored as salt and scrypt hash, joined
 * by a colon; checking hides the given one with the stored salt and compares the two texts.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import type { Database } from 'better-sqlite3'

export interface Person {
  readonly id: string
  readonly email_address: string
  readonly password: string
}

/** Everybody who has an account. */
export const personSchema = `
  CREATE TABLE person (
    id TEXT PRIMARY KEY, email_address TEXT NOT NULL UNIQUE COLLATE NOCASE, password TEXT NOT NULL
  ) WITHOUT ROWID;
`

/**
 * Throws if the address is taken, even in other letter case, because the column is unique without
 * regard to case.
 */
export function addPerson(database: Database, emailAddress: string, password: string): string {
  const id = randomBytes(8).toString('hex')
  database
    .prepare('INSERT INTO person (id, email_address, password) VALUES (?, ?, ?)')
    .run(id, emailAddress, hide(password))
  return id
}

export const findPerson = (database: Database, emailAddress: string): Person | undefined =>
  database.prepare<unknown[], Person>('SELECT * FROM person WHERE email_address = ?').get(emailAddress)

/** The form in which a password is kept: salt and hash. */
function hide(password: string, salt = randomBytes(16).toString('base64url')): string {
  // Normalizing lets the same characters match however a keyboard composes them. The colon can't
  // occur in base64url, so it splits the text clearly.
  return `${salt}:${scryptSync(password.normalize('NFKC'), salt, 32).toString('base64url')}`
}

export function isPassword(given: string, kept: string): boolean {
  // `timingSafeEqual` throws on unequal lengths; the same salt and a hash of 32 bytes keep them
  // equal.
  return timingSafeEqual(Buffer.from(hide(given, kept.split(':')[0])), Buffer.from(kept))
}
