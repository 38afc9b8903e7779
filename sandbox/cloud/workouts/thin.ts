type Marks = readonly { readonly index: number }[]

/** Track or graph with so many points at most, evenly taken from all. Marks move to the next point that is left. */
export function thin(part: object, most: number): object {
  const lists = Object.values(part).filter((value) => Array.isArray(value)) as unknown[][]
  const length = Math.max(0, ...lists.map((list) => list.length))
  if (length <= most) return part
  const kept = Array.from({ length: most }, (_, place) => Math.round((place * (length - 1)) / Math.max(most - 1, 1)))
  const marked = (marks: Marks) =>
    kept.length ? marks.map((mark) => ({ ...mark, index: kept.findIndex((index) => index >= mark.index) })) : []
  const entries = Object.entries(part).map(([name, value]) => {
    if (name.endsWith('_index')) return [name, marked(value as Marks)]
    return [name, Array.isArray(value) ? kept.map((index) => (value as unknown[])[index]) : (value as unknown)]
  })
  return Object.fromEntries(entries) as object
}
