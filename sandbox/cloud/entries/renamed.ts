/** The values of a record under the names by which the app asks for them; what the record lacks is null. */
export function renamed<Source extends object, Names extends Readonly<Record<string, keyof Source>>>(
  source: Source,
  names: Names,
): { [Name in keyof Names]: NonNullable<Source[Names[Name]]> | null } {
  return Object.fromEntries(Object.entries(names).map(([name, member]) => [name, source[member] ?? null])) as {
    [Name in keyof Names]: NonNullable<Source[Names[Name]]> | null
  }
}
