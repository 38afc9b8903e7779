/** An object in an answer. */
export type Entry = Readonly<Record<string, unknown>>

/** By which names the servers know the members of a record. */
export type ServerNames<Target extends object> = { readonly [Member in keyof Target]?: string }

/** Copies what the entry has. What it lacks becomes `missing`, or stays as it is when that isn't given. */
export function readMembers<Target extends object>(
  target: Target,
  entry: Entry,
  names: ServerNames<Target>,
  missing?: null,
): Target {
  for (const [member, name] of Object.entries(names) as [keyof Target, string][]) {
    const value = entry[name] === undefined ? missing : entry[name]
    if (value !== undefined) target[member] = value as Target[typeof member]
  }
  return target
}

/** The same way back: what the servers get, in the order of the names. */
export const writeMembers = <Source extends object>(source: Source, names: ServerNames<Source>): Entry =>
  Object.fromEntries(
    Object.entries<string>(names as Record<string, string>).map(([member, name]) => [
      name,
      source[member as keyof Source],
    ]),
  )
