import type { Database } from 'better-sqlite3'
import { renewTables } from '@sandbox/renewTables'
import { schema } from './actions'

/** Of one night or measurement that is there several times one stays: the one that the web knows, or else the last. */
const keepOne = (table: string) => `
  DELETE FROM ${table} AS one WHERE EXISTS (
    SELECT 1 FROM ${table} AS other WHERE user = one.user AND started = one.started AND ended = one.ended
    AND (resource_id IS NOT NULL, id) > (one.resource_id IS NOT NULL, one.id)
  );`

/**
 * What a version asks of the rows of the one before, so that the tables can be made anew from them. Whoever changes a
 * table adds one, be it empty. The first takes the files that had no version yet.
 */
const steps: readonly string[] = [keepOne('sleep') + keepOne('pulse')]

export const makeTables = (database: Database): void =>
  renewTables(database, schema, steps.length, (from) => steps.slice(from).forEach((step) => database.exec(step)))
