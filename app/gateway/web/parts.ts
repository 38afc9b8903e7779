import { readMembers, type Entry, type ServerMembers } from './members'
import { convertOptionalValueToString } from './values'

/** Members of answers that are more than one value, for the tables of `readMembers`. */

/** Reads a record by its table. What an answer lacks is null. */
export const reader =
  <Target extends object>(Record: new () => Target, members: ServerMembers<Target>) =>
  (entry: Entry): Target =>
    readMembers(new Record(), entry, members, null)

/** Null where there is none, or where nobody asked for it. */
export const part = <Part>(name: string, read: (entry: Entry) => Part) =>
  [name, (entry: Entry | null | undefined) => (entry ? read(entry) : null)] as const

/** Where there is none the list is empty. */
export const parts = <Part>(name: string, read: (entry: Entry) => Part) =>
  [name, (entries: readonly Entry[] | null | undefined) => (entries ?? []).map((entry) => read(entry))] as const

/** One value for each point, in one text. */
export const series = (name: string) => [name, convertOptionalValueToString] as const
