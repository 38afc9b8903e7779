type Members = Record<string, unknown>

/** These members of a stored record; null for those that it lacks. */
export const pick = (record: Members, names: readonly string[]): Members =>
  Object.fromEntries(names.map((name) => [name, record[name] ?? null]))
