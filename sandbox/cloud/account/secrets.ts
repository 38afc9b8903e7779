/*
 * Issues random secrets with a purpose, an owner and an end, and finds them again. The caller gets
 * the secret itself just once; the table keeps its fingerprint, so every lookup hashes what was
 * presented and compares.
 */
import { createHash, randomBytes } from 'node:crypto'
import type { CloudRequest } from '@sandbox/cloud/resource'

/** What somebody who holds the secret may do. */
export type Purpose = 'access' | 'renew' | 'code' | 'enter once' | 'stay' | 'new password' | 'link'

interface Held<Details> {
  readonly owner: string
  readonly details: Details
}
type Place = Pick<CloudRequest, 'database' | 'now'>

/** Whoever reads this table can do nothing with it: only fingerprints are kept. */
export const secretSchema = `
  CREATE TABLE secret (
    fingerprint TEXT PRIMARY KEY, purpose TEXT NOT NULL, owner TEXT NOT NULL, ends INTEGER NOT NULL, details TEXT NOT NULL
  ) WITHOUT ROWID;
`

/**
 * Has no salt, unlike the passwords, since the same text must give the same fingerprint for a
 * lookup to work.
 */
export const fingerprint = (text: string): string => createHash('sha256').update(text).digest('base64url')

export function issueSecret(
  { database, now }: Place,
  purpose: Purpose,
  owner: string,
  seconds: number,
  details: object = {},
): string {
  const secret = randomBytes(32).toString('base64url')
  // Expired rows are swept only here and may linger until then, which is why findSecret checks the
  // end itself.
  database.prepare('DELETE FROM secret WHERE ends <= ?').run(now.toMillis())
  database
    .prepare('INSERT INTO secret VALUES (?, ?, ?, ?, ?)')
    .run(fingerprint(secret), purpose, owner, now.toMillis() + seconds * 1000, JSON.stringify(details))
  return secret
}

export function findSecret<Details = object>(
  { database, now }: Place,
  purpose: Purpose,
  secret: string | null | undefined,
): Held<Details> | null {
  const row = database
    .prepare<unknown[], { owner: string; details: string }>(
      'SELECT owner, details FROM secret WHERE fingerprint = ? AND purpose = ? AND ends > ?',
    )
    .get(fingerprint(secret ?? ''), purpose, now.toMillis())
  // Unknown, expired and meant for another purpose all give the same null. The details are cast,
  // not checked.
  return row ? { owner: row.owner, details: JSON.parse(row.details) as Details } : null
}

/** Finds a secret that works once. */
export function useSecret<Details = object>(
  place: Place,
  purpose: Purpose,
  secret: string | null | undefined,
): Held<Details> | null {
  const held = findSecret<Details>(place, purpose, secret)
  // Deletes only what was found, so a secret tried for the wrong purpose stays usable for its own.
  if (held) place.database.prepare('DELETE FROM secret WHERE fingerprint = ?').run(fingerprint(secret!))
  return held
}
