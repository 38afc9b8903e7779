import type { Database } from 'better-sqlite3'
import { findUserRecord } from '@sandbox/cloud/userRecords'

/** The time zone that the user has chosen in the app. */
export function zoneOf(database: Database, user: string): string {
  const configuration = findUserRecord(database, user, 'application_config') as { time_zone?: string } | null
  return configuration?.time_zone ?? 'utc'
}
