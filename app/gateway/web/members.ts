import { parseDate, type DateTime } from '@/base/dates'

/** An object in an answer. */
export type Entry = Readonly<Record<string, unknown>>

export interface EntryList {
  readonly items: readonly Entry[]
}

export const listOf =
  <Item>(read: (entry: Entry) => Item) =>
  ({ items }: EntryList): Item[] =>
    items.map((entry) => read(entry))

/** By which names the servers know the members of a record. */
export type ServerNames<Target extends object> = { readonly [Member in keyof Target]?: string }
/** The same with members that need a conversion. */
export type ServerMembers<Target extends object> = {
  readonly [Member in keyof Target]?: string | readonly [name: string, read: (value: never) => Target[Member]]
}

/** A member that is a date: it keeps the offset that was written, and is null where nothing was. */
export const date = (name: string): readonly [string, (text: string) => DateTime | null] => [name, parseDate]

/** Copies what the entry has. What it lacks becomes `missing`, or stays as it is when that isn't given. */
export function readMembers<Target extends object>(
  target: Target,
  entry: Entry,
  members: ServerMembers<Target>,
  missing?: null,
): Target {
  for (const member of Object.keys(members) as (keyof Target)[]) {
    const told = members[member]!
    const [name, read] = typeof told === 'string' ? [told] : told
    const value = read ? read(entry[name] as never) : entry[name] === undefined ? missing : entry[name]
    if (value !== undefined) target[member] = value as Target[typeof member]
  }
  return target
}

/** What the servers get, in the order of the names. */
export const writeMembers = <Source extends object>(source: Source, names: ServerNames<Source>): Entry =>
  Object.fromEntries((Object.keys(names) as (keyof Source)[]).map((member) => [names[member]!, source[member]]))
