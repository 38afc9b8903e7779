import { checkTag, readFields, type Rules } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { findDays } from './findDays'
import { addRow, changeRow, findOwn, identity, removeOwn, shown, type Row } from './rows'

export interface Entries {
  /** Where they are found, up to the last "/". */
  readonly path: string
  readonly table: string
  readonly rules: Rules<Row>
  /** Without these members there is no entry. */
  readonly required: readonly string[]
  /** What no two entries of a user may share. */
  readonly key: readonly string[]
  /** What must hold between the members, as the database puts it. */
  readonly check?: string
  /** Lists are cut by the first, which is a day, and sorted by all. */
  readonly sort: readonly string[]
  /** The code for an entry that isn't there. */
  readonly missing: string
  /** What a registration or a change means for the members that it leaves out. */
  readonly complete?: (given: Row) => Row
  /** Called with an entry that came, and with one that went. */
  readonly onChange?: (request: CloudRequest, entry: Row) => void
}

/** What a user notes down day by day: a list, and single entries to register, change and delete. */
export function entriesOf(entries: Entries): Slice {
  const { path, table, rules, required, key, check = '1', missing } = entries
  const { complete = (given) => given, onChange = () => {} } = entries
  const columns = Object.keys(rules).map((name) => (required.includes(name) ? `${name} NOT NULL` : name))

  const read = (request: CloudRequest) => complete(readFields(request, rules) as Row)
  return {
    schema: `CREATE TABLE ${table} (${identity}, ${columns.join()}, UNIQUE (user, ${key.join()}), CHECK (${check}));`,
    resources: {
      [`GET ${path}`]: (request) => ({ items: findDays<Row>(request, entries).map(shown) }),
      [`POST ${path}`](request) {
        const entry = addRow(request.database, table, { ...read(request), user: request.path.user })
        onChange(request, entry)
        return shown(entry)
      },
      [`PUT ${path}{id}/`](request) {
        const before = findOwn(request, table)
        if (!before) throw new Refusal(404, missing)
        checkTag(request, before.etag as string)
        const entry = changeRow(request.database, table, before.id as string, read(request))
        onChange(request, before)
        onChange(request, entry)
        return shown(entry)
      },
      [`DELETE ${path}{id}/`](request) {
        const entry = removeOwn(request, table)
        if (!entry) throw new Refusal(404, missing)
        onChange(request, entry)
      },
    },
  }
}
